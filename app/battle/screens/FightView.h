#pragma once

#include "battle/Battle.h"
#include "engine/services/Nth.h"
#include "engine/world/Node.h"
#include "gamedata/battle/Fighter.h"
#include "player/battle/Fight.h"

#include <array>

class AutoFightButton;
class FightBackView;
class FightHeadGroup;
class FightTitleBar;
class MenuButton;

/// The base of every battle screen: a battle that was prepared, the field on which it is seen, the player's
/// heads, the clock and the buttons for pause, speed and casting by itself. A kind of battle adds its waves and
/// its end:
///
///     ArmsDrillView::ArmsDrillView(const Fight& game)
///         : FightView(game, "bj_mrz1") {
///         battle().onComplete = [this](Battle::Result result) { ... };
///     }
///
/// The base prepares all that, and the derived screen starts the battle. It lives by the steps of the screen
/// and ends with it.
class FightView : public Node {
public:
    /// `background` names the place.
    FightView(Fight game, const std::string& background);
    ~FightView() override;

    const Fight& game() const { return game_; }
    Battle& battle() { return *battle_; }
    const Battle& battle() const { return *battle_; }
    /// Starts its music: after the player has switched it on again.
    static void playMusic();

protected:
    /// What belongs to the field lies behind the controls.
    static constexpr int FieldZ = -2, DropsZ = -1;
    FightBackView* field() const { return field_.get(); }
    /// Where the head of one of the player's fighters is on the screen.
    std::optional<Vec2> headPlace(const BaseEntity& entity) const;
    FightTitleBar* titleBar() const { return titleBar_; }

    /// Battles that can be sped up have a button for it. Below some VIP level it only tells who may.
    void setAccelEnabled();
    /// The button that lets the player's fighters cast by themselves, also for who hasn't earned it yet.
    void showAutoFight();
    /// The player's fighters always cast by themselves.
    void lockAutoFight();
    /// Nobody is led by the player: there are no heads to tap.
    void hideHeads() { hasHeads_ = {}; }
    /// Only one lane is fought in.
    void hideHeadsBut(int lane) {
        hasHeads_ = {};
        nth(hasHeads_, lane) = true;
    }

    /// The fighters of the next wave, the player's with their heads.
    void setFighters(const std::vector<Fighter>& fighters, const std::vector<Fighter>& opponents);
    /// The same fighters as they are now, against others.
    void nextWave(const std::vector<Fighter>& opponents);
    /// On the clock of the battle.
    void delayShow(double seconds, std::function<void()> callback);

    void onEnter() override;
    void onExit() override;

private:
    void step();
    void bindHeads();
    void pause();
    void switchAutoFight();
    void switchSpeed();
    void applySpeed(int speed);

    Fight game_;
    Ref<FightBackView> field_;
    std::unique_ptr<Battle> battle_;
    ByLane<FightHeadGroup*> touchCells_;
    ByLane<bool> hasHeads_ = {true, true, true};
    FightTitleBar* titleBar_;
    AutoFightButton* autoBtn_;
    MenuButton* speedButton_ = nullptr;
    std::vector<Timer> delays_;
};
