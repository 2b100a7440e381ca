#include "campaign/CombatScrollViewCell.h"

#include "campaign/StageChest.h"
#include "campaign/StageStars.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/lists/Cell.h"
#include "player/campaign/CombatProgress.h"
#include "shell/Global.h"

namespace {

constexpr Vec2 MapFromCorner = {5, -4};
/// From the map's edge to where the stages' places count from.
constexpr double StagesFrom = 148;
constexpr Vec2 Unplaced = {200, 200};
constexpr Vec2 ChestFromFoot = {70, 65};
constexpr double StarPitch = 65.0 / 3;

enum Layer { Map, Stages, MarkedStage, Mark, Chests };

Vec2 footOf(const Combat& combat) {
    return combat.place == Vec2() ? Unplaced : combat.place + Vec2{StagesFrom, 0};
}

std::string pictureOf(const Combat& combat, bool open) {
    std::string name = combat.isElite() ? combat.asset : "level_n";
    return IMAGE_LEVEL + name + (open ? "_open.png" : "_close.png");
}

/// A ring of light round a town, or an arrow over a camp.
Ref<Node> createMark(const Combat& combat) {
    bool town = combat.isElite();
    auto mark = make<Sprite>(
        commonImage(town ? "choseLevel/level_b_chose_ind.png" : "choseLevel/level_n_chose_ind.png"));
    mark->run(repeatForever(
        town ? sequence({scaleTo(1, 0.8, Ease::SineInOut), scaleTo(1, 1, Ease::SineInOut)})
             : sequence({moveBy(1, {0, -15}, Ease::SineInOut), moveBy(1, {0, 15}, Ease::SineInOut)})));
    return mark;
}

} // namespace

CombatScrollViewCell::CombatScrollViewCell(Size size, int chapter, std::function<void(int64_t)> chosen)
    : whenChosen_(std::move(chosen)) {
    setSize(size);
    auto* map = add<Sprite>("image/map/" + CombatDM::getChapter(chapter).asset + ".jpg");
    place(map, Vec2{0, size.height} + MapFromCorner, UpperLeft)->setZ(Map);
    for (const Combat* combat : CombatDM::getCombatsByChapter(chapter)) addStage(*combat);
    indicateCombat(CombatProgress::getLastestOpenCombatId(chapter));
}

void CombatScrollViewCell::dropCallbacks() {
    whenChosen_ = {};
    Node::dropCallbacks();
}

void CombatScrollViewCell::addStage(const Combat& combat) {
    int64_t combatId = combat.combatId;
    bool next = CombatProgress::combatIsNewOpen(VIEW_FOR_CHAPTER, combatId);
    bool won = !next && CombatProgress::hasFighted(VIEW_FOR_CHAPTER, combatId);

    auto* stage = add<ScaleButton>(make<Sprite>(pictureOf(combat, next || won)), [this, combatId] {
        indicateCombat(combatId);
        if (auto chosen = whenChosen_) chosen(combatId);
    });
    place(stage, footOf(combat), Bottom)->setZ(Stages);
    stage->setSound("ui_combat_chosen");
    // Camps are passed once and for all.
    stage->setEnabled(next || (won && combat.isElite()));
    stages_[combatId] = stage;

    if (!combat.isElite()) return;
    auto* name = stage->add<Label>(combat.combatName, FONTS_SIZE_SMALL, next || won ? Hue::Gold : Hue::Muted);
    place(name, {stage->size().width / 2, 0});
    name->setOutline({52, 28, 14}, 2);
    if (won) {
        const CombatRecord* record = CombatProgress::getFightCombat(VIEW_FOR_CHAPTER, combatId);
        if (record) addStageStars(stage, {stage->size().width / 2, 20}, StarPitch, record->star);
    }
    if (StageChest::waits(VIEW_FOR_CHAPTER, combat))
        place(add<StageChest>(VIEW_FOR_CHAPTER, combat), footOf(combat) + ChestFromFoot)->setZ(Chests);
}

void CombatScrollViewCell::indicateCombat(int64_t combatId) {
    auto stage = stages_.find(combatId);
    if (stage == stages_.end()) return;
    if (auto before = stages_.find(chosen_); before != stages_.end()) before->second->setZ(Stages);
    chosen_ = combatId;
    mark(*CombatDM::getById(combatId));
}

void CombatScrollViewCell::mark(const Combat& combat) {
    ScaleButton* stage = stages_[combat.combatId];
    if (mark_) mark_->remove();
    mark_ = createMark(combat);
    Vec2 middle = footOf(combat) + Vec2{0, stage->size().height / 2};
    mark_->setPosition(combat.isElite() ? middle : middle + Vec2{0, 20});
    addChild(mark_, Mark);
    if (combat.isElite()) stage->setZ(MarkedStage);
}
