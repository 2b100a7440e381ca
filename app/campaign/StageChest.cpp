#include "campaign/StageChest.h"

#include "campaign/ShowCombatAwardDlg.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/lists/Cell.h"
#include "player/campaign/CombatBO.h"
#include "player/campaign/CombatProgress.h"

namespace {

constexpr int StarsNeeded = 3;

bool isOpened(BattleMode mode, int64_t combatId) {
    const CombatRecord* record = CombatProgress::getFightCombat(mode, combatId);
    return record && record->pass;
}

bool isReady(BattleMode mode, int64_t combatId) {
    const CombatRecord* record = CombatProgress::getFightCombat(mode, combatId);
    return record && record->star >= StarsNeeded;
}

} // namespace

bool StageChest::waits(BattleMode mode, const Combat& combat) {
    return !CombatDM::getPassAward(mode, combat.combatId).empty() && !isOpened(mode, combat.combatId);
}

StageChest::StageChest(BattleMode mode, const Combat& combat)
    : mode_(mode)
    , combatId_(combat.combatId)
    , ready_(isReady(mode, combat.combatId))
    , button_(add<ScaleButton>(ready_ ? "btn_16_normal.png" : "btn_17_normal.png", [this] { tap(); })) {
    button_->setScale(ready_ ? 0.9 : 0.7);
    if (ready_) floatInLight();
    follow(
        this, [this] { return isOpened(mode_, combatId_); },
        [this](bool opened) {
            if (!opened) return;
            if (auto told = opened_) told();
            remove();
        });
}

void StageChest::onEnter() {
    // Towns and cards lie close to it, and would take its taps.
    for (Node* above = parent(); above; above = above->parent())
        if (auto* cell = dynamic_cast<Cell*>(above)) return cell->setButtonPriority(button_, 1);
}

void StageChest::floatInLight() {
    auto* light = add<Sprite>(commonImage("light_3.png"));
    light->setScale(0.5);
    light->setBlend(Blend::Add);
    light->setZ(-1);
    light->run(repeatForever(rotateBy(3, 360)));
    auto sway = [](double seconds, double up) { return moveBy(seconds, {0, up}, Ease::SineInOut); };
    run(repeatForever(sequence({sway(2.2, 5), sway(2.2, -10), sway(2.6, 18), sway(2.6, -15), sway(0.3, 2)})));
}

void StageChest::tap() {
    if (!ready_) return make<ShowCombatAwardDlg>(mode_, combatId_)->open();
    // The prizes are shown also when the chest has gone with its screen.
    CombatBO::asynGetCombatAward(mode_, combatId_, [](const Granted& prizes) { BagBO::show(prizes); });
}
