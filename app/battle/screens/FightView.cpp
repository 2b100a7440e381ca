#include "battle/screens/FightView.h"

#include "battle/fighter/BaseEntity.h"
#include "battle/view/AutoFightButton.h"
#include "battle/view/FightBackView.h"
#include "battle/view/FightHeadGroup.h"
#include "battle/view/FightTitleBar.h"
#include "engine/services/Nth.h"
#include "engine/world/Loop.h"
#include "gamedata/VipDM.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "player/SystemDM.h"
#include "player/UserBO.h"
#include "player/battle/FightDoors.h"
#include "player/battle/FightGameBO.h"
#include "player/guide/NewerDM.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "tables/Texts.h"

FightView::FightView(Fight game, const std::string& background)
    : game_(std::move(game))
    , field_(make<FightBackView>(background))
    , battle_(std::make_unique<Battle>(game_->viewFor, field_.get())) {
    addChild(field_, FieldZ);

    constexpr double pitch = 184;
    Vec2 upper = {140, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 120};
    for (int lane = 1; lane <= Piece::MAX_ROW; ++lane)
        nth(touchCells_, lane) = place(add<FightHeadGroup>(lane), upper - Vec2{0, (lane - 1) * pitch});
    titleBar_ = add<FightTitleBar>([this] { pause(); });
    autoBtn_ = place(add<AutoFightButton>([this] { switchAutoFight(); }),
                     {GAME_SIZE_WIDTH - 50, GAME_ORIGIANL_Y + 50});
    autoBtn_->setVisible(false);
    if (NewerDM::autoCombat()) showAutoFight();
    everyStep([this] { step(); });
}

FightView::~FightView() = default;

void FightView::onEnter() {
    UserBO::leaveUncovered(this);
    playMusic();
    ManagerSound::playSound("ui_battle_begin");
}

void FightView::playMusic() {
    ManagerSound::playMusic("fight1", true);
    ManagerSound::setMusicVolume(ManagerSound::UI_MUSIC_VOLUME);
}

void FightView::onExit() {
    Loop::setTimeScale(1);
    ManagerSound::stopMusic();
}

void FightView::step() {
    const FightManager& manager = battle_->manager();
    battle_->step();
    field_->update();
    for (FightHeadGroup* heads : touchCells_) heads->update(manager.info);
    if (auto left = battle_->timeLeft()) titleBar_->updateTime(*left);
    titleBar_->updateBtn(manager.battleStart && !manager.battleCompleted());
    titleBar_->setPauseEable(!manager.spotlight.scenePaused());
}

void FightView::setFighters(const std::vector<Fighter>& fighters, const std::vector<Fighter>& opponents) {
    battle_->setFighters(fighters, true);
    battle_->setOpponents(opponents);
    bindHeads();
}

void FightView::nextWave(const std::vector<Fighter>& opponents) {
    battle_->nextWave(opponents);
    bindHeads();
}

void FightView::bindHeads() {
    ByLane<HeadGroup*> shown = {};
    for (size_t lane = 0; lane < shown.size(); ++lane) {
        touchCells_[lane]->clear();
        if (hasHeads_[lane]) shown[lane] = touchCells_[lane];
    }
    battle_->manager().setCells(shown);
}

std::optional<Vec2> FightView::headPlace(const BaseEntity& entity) const {
    return nth(touchCells_, entity.lane())->placeOf(entity);
}

void FightView::delayShow(double seconds, std::function<void()> callback) {
    std::erase_if(delays_, [](const Timer& timer) { return !timer.pending(); });
    delays_.push_back(battle_->manager().clock.delay(seconds, std::move(callback)));
}

void FightView::pause() {
    Listener<const Value&> answered{this, [this](const Value& answer) {
                                        if (answer == "music") return playMusic();
                                        battle_->resume();
                                    }};
    if (FightDoors::open("GamePauseDlg", game_, {}, answered)) battle_->pause();
}

void FightView::showAutoFight() {
    if (autoBtn_->visible()) return;
    autoBtn_->setVisible(true);
    if (!SystemDM::getBattleStatus().autoFight) return;
    battle_->switchAutoFight();
    autoBtn_->setState(AutoFightButton::Auto);
}

void FightView::lockAutoFight() {
    battle_->lockAutoFight();
    autoBtn_->setState(AutoFightButton::Locked);
}

void FightView::switchAutoFight() {
    SystemDM::BattleStatus status = SystemDM::getBattleStatus();
    status.autoFight = battle_->switchAutoFight();
    autoBtn_->setState(status.autoFight ? AutoFightButton::Auto : AutoFightButton::Manual);
    SystemDM::setBattleStatus(status);
    ManagerUI::outlastDoubleTap(this);
}

void FightView::setAccelEnabled() {
    bool enabled = VipDM::privilege("unlockSpeedCombat") > 0;
    auto tapped = [this, enabled] {
        if (enabled)
            switchSpeed();
        else
            Toast::show(text("StartGameText", 32));
    };
    speedButton_ = place(add<MenuButton>("btn_fight_1", tapped), {GAME_SIZE_WIDTH - 140, GAME_ORIGIANL_Y + 50});
    if (enabled) applySpeed(SystemDM::getBattleStatus().speed);
}

void FightView::switchSpeed() {
    SystemDM::BattleStatus status = SystemDM::getBattleStatus();
    status.speed = status.speed == 1 ? 2 : 1;
    SystemDM::setBattleStatus(status);
    applySpeed(status.speed);
    ManagerUI::outlastDoubleTap(this);
}

void FightView::applySpeed(int speed) {
    constexpr double battleSpeed = 1.1;
    speedButton_->setLook("btn_fight_" + std::to_string(speed));
    Loop::setTimeScale(speed * battleSpeed);
}
