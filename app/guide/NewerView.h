#pragma once

#include "engine/world/Node.h"
#include "engine/world/Touch.h"
#include "player/guide/NewerDM.h"

#include <deque>
#include <optional>
#include <vector>

class AssistSceneTipView;
class MaskBtnView;

/// Plays the lessons of the newbie guide over the real screens: somebody speaks, a hand shows what to tap, and
/// the player's own tap does it.
///
/// It never holds the player up. What it points at it finds by looking at the screen; while that isn't there,
/// because a dialog is in the way or the connection is lost, all can be tapped as usual. A lesson that finds
/// nothing, which is reported, or is led back again and again, is over, and the next one follows.
class NewerView : public Node {
public:
    NewerView();

private:
    struct Cause {
        NewerDM::Trigger type;
        int64_t combatId;
        int level;
    };
    void beat();
    void goOn();
    void beginDue();
    void begin(int lessonId);
    void nextStep();
    void learn(int lesson);
    void end();

    void speak();
    void choose();
    void aim();
    void lose();
    void giveUp();
    void leaveOut();
    void press(TouchPhase phase);
    void bringForward();
    void stepIsDone();
    void followRefusal(bool mayBeDone);
    void stepBack();
    void letGoOfStone();
    double timeToSee() const;
    void skipGuide();

    std::optional<Vec2> look();
    bool chooseHero();

    /// What has called for a lesson, while another one was on.
    std::deque<Cause> causes_;
    int lesson_ = 0; ///< 0: none
    GuideAction step_;
    /// What the player has tapped in this lesson, and whether the last of it was refused.
    std::vector<GuideAction> taps_;
    bool refused_ = false;
    enum { Resting, Speaking, Aiming } state_ = Resting;
    double rest_ = 0; ///< seconds until the next step

    /// Keeps taps away while the guide has the word.
    Node* cover_;
    AssistSceneTipView* people_;
    Handle<MaskBtnView> hand_;
    /// A house that opens, before the hand points at it.
    Handle<Node> opening_;
    std::optional<Vec2> seen_;
    std::optional<Vec2> pressed_;
    double missed_ = 0; ///< seconds for which the thing to tap was not to be seen
    bool agreed_ = true;
};
