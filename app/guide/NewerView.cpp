#include "guide/NewerView.h"

#include "engine/pictures/Armature.h"
#include "engine/services/Http.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "engine/world/Screen.h"
#include "gamedata/Lord.h"
#include "guide/AssistSceneTipView.h"
#include "guide/GuideActs.h"
#include "guide/MaskBtnView.h"
#include "guide/SelectTipView.h"
#include "kit/Effect.h"
#include "kit/Interlude.h"
#include "kit/UIView.h"
#include "kit/dialogs/Dialog.h"
#include "kit/dialogs/NetErrorDlg.h"
#include "kit/dialogs/Toast.h"
#include "player/UserInfo.h"
#include "player/campaign/CombatBO.h"
#include "player/guide/GuideAims.h"
#include "player/guide/GuideSteps.h"
#include "shell/Doors.h"
#include "shell/ManagerScenes.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double Beat = 0.1;
/// Seconds after which the next thing is looked for.
constexpr double Breath = 0.3;
/// For so many seconds the player sees where he has come, before somebody speaks or leads him elsewhere.
constexpr double Looking = 1;
/// For so many seconds news stand, unless the player taps them away.
constexpr double Reading = 2;
/// For so many seconds a screen may take to come up; then the player gets a free hand.
constexpr double Coming = 1.2;
/// Then the lesson is over.
constexpr double Patience = 6;
/// It leads into a battle of the story, which has to be won.
constexpr const char* StoryBattle = "GoGuideBattle2";

/// The guide covers all that it points at: while this lives, it isn't there.
class Aside {
public:
    explicit Aside(Node* guide)
        : guide_(guide) {
        guide_->setVisible(false);
    }
    ~Aside() { guide_->setVisible(true); }
    Aside(const Aside&) = delete;

private:
    Node* guide_;
};

template<class Kind>
bool shows(const Node* node) {
    if (!node->visible()) return false;
    if (dynamic_cast<const Kind*>(node)) return true;
    return std::ranges::any_of(node->children(),
                               [](const Ref<Node>& child) { return shows<Kind>(child.get()); });
}

/// The lost connection's question stands over everything, and its button is not the one that a lesson means.
bool isCutOff() {
    return std::ranges::any_of(Scene::running()->children(), [](const Ref<Node>& child) {
        return dynamic_cast<const NetErrorDlg*>(child.get()) != nullptr;
    });
}

bool isTapped(const GuideAction& step) {
    return step.type == GuideAction::Tap || step.type == GuideAction::Hold || step.type == GuideAction::LineUp;
}

/// Whether it stands on the screen, alone.
bool isWritten(std::string words) {
    std::erase(words, ' ');
    return std::ranges::count(SceneQuery::texts(), words) > 0;
}

/// The player has something before him that opened by itself, and must be done with it first.
bool isBusy() {
    Scene* scene = Scene::running();
    return shows<Dialog>(scene) || shows<Interlude>(scene) || UIView::top("ActivityLoginDaysView");
}

/// Whether the player still has to gather the power for the battle with which a lesson begins.
bool lacksPower(const GuideRecord& lesson) {
    if (lesson.process.empty() || lesson.process.front().act != StoryBattle) return false;
    int64_t combatId = lesson.process.front().actParam[0].toInt();
    return UserInfo::getPower() < CombatBO::combatTakeAction(VIEW_FOR_CHAPTER, combatId);
}

} // namespace

NewerView::NewerView()
    : cover_(add<Node>())
    , people_(add<AssistSceneTipView>()) {
    setSize(Screen::size());
    setZ(Dialog::Z + 1);
    cover_->setSize(size());
    cover_->onTouch([this](const Touch& touch) {
        if (touch.phase == TouchPhase::Ended && state_ == Resting && step_.type == GuideAction::News) {
            Toast::unshow();
            rest_ = 0;
        }
        return true;
    });
    cover_->setTouchEnabled(false);
    auto call = [this](const Value& cause) {
        auto type = static_cast<NewerDM::Trigger>(cause["type"].toInt32());
        causes_.push_back({type, cause["combatId"].toInt(), cause["level"].toInt32()});
        // A level may have been gained where no lesson could begin.
        if (type == NewerDM::TRIGGER_TYPE_GAMESTART)
            causes_.push_back({NewerDM::TRIGGER_TYPE_LEVELUP, 0, session<Lord>().level});
    };
    addEventListener(ShowNewerEvent, [call](Event& event) { call(event.data); });
    NotificationData::bindUpdate(this, ShowNewerEvent, call);
    NotificationData::bindUpdate(this, DestinyNewerEvent, [this] { letGoOfStone(); });
    NotificationData::bindUpdate(
        this, RefusedEvent, [this](const Value& refusal) { followRefusal(refusal["mayBeDone"].toBool()); });
    every(Beat, [this] { beat(); });
}

void NewerView::beat() {
    setVisible(!isCutOff());
    if (!visible()) return;
    goOn();
    // Whoever speaks on, or leads elsewhere, does it in the dark.
    bool hasMore = lesson_ > 0 ? state_ != Aiming : ManagerUI::hasShadow();
    if (!hasMore) people_->lightUp();
}

void NewerView::goOn() {
    if (lesson_ == 0) {
        rest_ = Looking;
        return beginDue();
    }
    if (state_ == Aiming) return aim();
    // What a tap asks for comes up after the answer, however late that is.
    if (state_ == Resting && !ManagerUI::hasShadow() && (rest_ -= Beat) <= 0) nextStep();
}

void NewerView::beginDue() {
    if (causes_.empty() || Scene::fading() || ManagerUI::hasShadow() || isBusy()) return;
    Cause cause = causes_.front();
    GuideRecord* lesson = NewerDM::choose(cause.type, cause.combatId, cause.level);
    // He must be free to get some.
    if (lesson && lacksPower(*lesson)) return;
    causes_.pop_front();
    if (!lesson) return;
    begin(lesson->id);
    // A finger may be on a button already, which would lead away.
    Touches::cancelAll();
}

void NewerView::begin(int lessonId) {
    lesson_ = lessonId;
    taps_.clear();
    cover_->setTouchEnabled(true);
    state_ = Resting;
    GuideRecord* lesson = NewerDM::getCon(lessonId);
    if (lesson->process.empty()) return;
    // A question brings its own picture, and until then the scene is black.
    if (lesson->process.front().type == GuideAction::Choose) rest_ = 0;
    bool canBePlayed = lesson->screen.empty() || Doors::has(lesson->screen);
    if (canBePlayed && !GuideAims::isReached(lesson->until)) return GuideSteps::begin(lessonId);
    lesson->process.clear();
    GuideSteps::learn(lessonId);
}

void NewerView::nextStep() {
    if (std::exchange(refused_, false)) stepBack();
    GuideRecord* lesson = NewerDM::getCon(lesson_);
    if (!lesson || lesson->process.empty()) return end();
    if (lesson->detoursLeft < 0) return giveUp();
    step_ = lesson->process.front();
    // A battle that is lost on the way is offered again.
    if (step_.act == StoryBattle)
        --lesson->detoursLeft;
    else
        lesson->process.pop_front();
    if (GuideAims::isReached(step_.until)) return leaveOut();
    // Who has heard all of it needn't hear it again, though he leaves over the last words.
    if (lesson->process.empty() && !isTapped(step_)) learn(lesson_);
    cover_->setTouchEnabled(true);
    switch (step_.type) {
    case GuideAction::Say: return speak();
    case GuideAction::Choose: return choose();
    case GuideAction::Tap:
    case GuideAction::Hold:
    case GuideAction::LineUp:
        state_ = Aiming;
        missed_ = 0;
        seen_.reset();
        return;
    case GuideAction::News:
        people_->lightUp();
        Toast::show(step_.text, Reading);
        return stepIsDone();
    case GuideAction::Act: return stepIsDone();
    }
}

void NewerView::learn(int lesson) {
    const Value& aim = NewerDM::getCon(lesson)->until;
    if (!aim || GuideAims::isReached(aim)) GuideSteps::learn(lesson);
}

/// Between two lessons the screen stays covered: a tap would lead away from what the next one is about.
void NewerView::end() {
    const GuideRecord* next = NewerDM::getNow(lesson_);
    if (next && !lacksPower(*next)) {
        begin(next->id);
        return nextStep();
    }
    // It comes when he has got some.
    if (next) causes_.push_back({NewerDM::TRIGGER_TYPE_GAMESTART, 0, 0});
    lesson_ = 0;
    state_ = Resting;
    cover_->setTouchEnabled(false);
    beginDue();
}

void NewerView::stepIsDone() {
    if (hand_) hand_->remove();
    state_ = Resting;
    rest_ = std::max(timeToSee(), step_.time / 1000.0);
    if (!step_.act.empty()) GuideActs::run(step_.act, step_.actParam, lesson_);
    // Mere words change nothing.
    else if (rest_ == 0)
        nextStep();
}

/// Seconds that the player has for what the step has brought.
double NewerView::timeToSee() const {
    if (step_.type == GuideAction::News) return Reading;
    if (!isTapped(step_)) return step_.act.empty() ? 0 : Breath;
    const auto& ahead = NewerDM::getCon(lesson_)->process;
    return !ahead.empty() && isTapped(ahead.front()) ? Breath : Looking;
}

/// The server has refused what the last tap led to.
void NewerView::followRefusal(bool mayBeDone) {
    letGoOfStone();
    if (lesson_ == 0 || state_ != Resting || step_.type != GuideAction::Tap) return;
    refused_ = !mayBeDone;
    rest_ = Looking;
    // It must not be done, and paid, again. But the next step is about the answer, which nobody has heard.
    auto& ahead = NewerDM::getCon(lesson_)->process;
    if (mayBeDone && !ahead.empty()) ahead.front().optional = std::max(ahead.front().optional, 1);
}

/// To the last thing tapped that is still there: what was refused may have closed the screen on which it stood.
void NewerView::stepBack() {
    auto isThere = [this](const GuideAction& tap) {
        step_ = tap;
        return look().has_value();
    };
    auto last = std::find_if(taps_.rbegin(), taps_.rend(), isThere);
    if (last == taps_.rend()) return;
    GuideRecord* lesson = NewerDM::getCon(lesson_);
    --lesson->detoursLeft;
    lesson->process.insert(lesson->process.begin(), last.base() - 1, taps_.end());
    taps_.erase(last.base() - 1, taps_.end());
}

void NewerView::speak() {
    state_ = Speaking;
    people_->say({step_.text, step_.picType}, [this] { stepIsDone(); });
    if (step_.skip) people_->offerSkip([this] { skipGuide(); });
}

void NewerView::choose() {
    state_ = Speaking;
    auto answered = [this](bool agreed) {
        agreed_ = agreed;
        stepIsDone();
    };
    addChild(step_.question ? SelectTipView::question(step_.text, answered)
                            : SelectTipView::outcome(agreed_, step_.text, [this] { stepIsDone(); }));
}

/// Where the thing to tap is, if nothing but the guide covers it.
std::optional<Vec2> NewerView::look() {
    if (step_.on == "beside")
        return shows<Dialog>(Scene::running()) ? std::optional(MaskBtnView::beside()) : std::nullopt;
    // A hero's picture may hang elsewhere, too.
    if (step_.type == GuideAction::LineUp && !UIView::top("StartGameView")) return {};
    Aside aside(this);
    if (!step_.when.empty() && std::ranges::none_of(wordings(step_.when), isWritten)) return {};
    for (const std::string& words : wordings(step_.on))
        if (isWritten(words))
            if (auto place = SceneQuery::find(words)) return place;
    return SceneQuery::find(step_.on);
}

/// The next for the lineup; false when there is nobody, or no place.
bool NewerView::chooseHero() {
    Aside aside(this);
    step_.on = GuideActs::freeHero();
    return !step_.on.empty();
}

void NewerView::aim() {
    // Under a finger a button looks different, and the destiny stones may run out.
    if (pressed_) return;
    if (GuideAims::isReached(step_.until)) return leaveOut();
    if (step_.type == GuideAction::LineUp && !chooseHero()) return stepIsDone();
    std::optional<Vec2> place = look();
    bool still = place && seen_ && std::hypot(place->x - seen_->x, place->y - seen_->y) < 2;
    seen_ = place;
    if (!place) return lose();
    missed_ = 0;
    if (hand_) return hand_->pointAt(*place);
    if (!still) return;
    cover_->setTouchEnabled(true);
    if (std::exchange(step_.showOpen, false))
        opening_ = playEffect(this, *place, {"kaiqi_mc", "ui_build_open"});
    if (opening_) return;
    hand_ = add<MaskBtnView>(*place, [this](TouchPhase phase) { press(phase); });
}

void NewerView::lose() {
    if (ManagerUI::hasShadow()) return;
    // For a blink anything may be hidden.
    bool blink = missed_ <= Breath;
    missed_ += Beat;
    if (blink && missed_ > Breath) {
        if (hand_) hand_->remove();
        if (!isBusy()) GuideActs::bringForward(step_.on);
    }
    if (missed_ < Coming) return;
    bool isOnItsWay = Http::pending() > 0;
    if (step_.optional > 0 && !isOnItsWay) return leaveOut();
    cover_->setTouchEnabled(false);
    if (isOnItsWay || isBusy()) missed_ = Coming;
    if (missed_ < Patience) return;
    Loop::reportError("Lesson " + std::to_string(lesson_) + " finds nothing to point at: " + step_.on);
    giveUp();
}

/// Else it would come again after each login, and keep back all that follow.
void NewerView::giveUp() {
    NewerDM::getCon(lesson_)->process.clear();
    learn(lesson_);
    end();
}

void NewerView::leaveOut() {
    auto& process = NewerDM::getCon(lesson_)->process;
    // The step itself is taken out already.
    for (int others = step_.optional - 1; others > 0 && !process.empty(); --others) process.pop_front();
    if (process.empty()) learn(lesson_);
    step_ = {};
    stepIsDone();
}

/// The tap goes on to the thing itself, straight at its middle.
void NewerView::press(TouchPhase phase) {
    if (phase == TouchPhase::Began) {
        pressed_ = look();
        if (!pressed_) return;
        Aside aside(this);
        return Touches::began(*pressed_, MaskBtnView::Finger);
    }
    // An answer may just have been awaited.
    if (!pressed_) return;
    Vec2 place = *std::exchange(pressed_, {});
    if (phase != TouchPhase::Ended) return Touches::cancelled(MaskBtnView::Finger);
    bool done = step_.type == GuideAction::Tap;
    int learnt = done && NewerDM::getCon(lesson_)->process.empty() ? lesson_ : 0;
    if (done) {
        taps_.push_back(step_);
        stepIsDone();
    }
    // It may lead out of here.
    Touches::ended(place, MaskBtnView::Finger);
    if (learnt > 0) learn(learnt);
    if (done) bringForward();
}

/// Who is pointed at next stands before all others from the first moment on.
void NewerView::bringForward() {
    const GuideRecord* lesson = NewerDM::getCon(lesson_);
    if (lesson && !lesson->process.empty()) GuideActs::bringForward(lesson->process.front().on);
}

void NewerView::letGoOfStone() {
    if (state_ != Aiming || step_.type != GuideAction::Hold) return;
    if (std::exchange(pressed_, {})) Touches::cancelled(MaskBtnView::Finger);
    stepIsDone();
}

void NewerView::skipGuide() {
    GuideSteps::skip({this, [] { ManagerScenes::switchScene("main"); }});
}
