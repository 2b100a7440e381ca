#include "guide/NewerView.h"

#include "engine/services/Http.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "engine/world/Sight.h"
#include "guide/AssistSceneTipView.h"
#include "guide/GuideActs.h"
#include "guide/MaskBtnView.h"
#include "guide/SelectTipView.h"
#include "kit/Effect.h"
#include "kit/UIView.h"
#include "kit/dialogs/Dialog.h"
#include "kit/dialogs/Toast.h"
#include "player/UserData.h"
#include "player/guide/GuideSteps.h"
#include "protocol/ManagerRequest.h"
#include "shell/Doors.h"
#include "shell/ManagerScenes.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double Beat = 0.1;
/// Seconds after which the next thing is looked for.
constexpr double Breath = 0.3;
/// For so many seconds a screen may take to come up; then the player gets a free hand.
constexpr double Coming = 1.2;
/// Then the lesson is given up.
constexpr double Patience = 6;
/// Whose touch the guide hands on.
constexpr int GuideFinger = 99;
/// Up to the end of the first battle, who leaves begins anew.
constexpr int FirstBattle = 100;

bool opens(const Node* node) {
    if (!node->visible()) return false;
    if (dynamic_cast<const Dialog*>(node)) return true;
    return std::ranges::any_of(node->children(), [](const Ref<Node>& child) { return opens(child.get()); });
}

/// These lessons lead to a hero whom the player may have by now.
bool isNeedless(int lesson) {
    constexpr int DianWei = 20, HuaTuo = 26;
    return (lesson == 275 && UserData::hasHero(DianWei)) || (lesson == 280 && UserData::hasHero(HuaTuo));
}

void save(int lesson) {
    if (lesson > FirstBattle && !GuideSteps::isDone(lesson)) ManagerRequest::requestNewState(lesson, {});
}

} // namespace

NewerView::NewerView()
    : cover_(add<Node>()) {
    setSize(Screen::size());
    setZ(Dialog::Z + 1);
    cover_->setSize(size());
    cover_->onTouch([](const Touch&) { return true; });
    cover_->setTouchEnabled(false);
    auto call = [this](const Value& cause) {
        causes_.push_back({static_cast<NewerDM::Trigger>(cause["type"].toInt()), cause["combatId"].toInt(),
                           static_cast<int>(cause["level"].toInt())});
    };
    addEventListener(ShowNewerEvent, [call](Event& event) { call(event.data); });
    NotificationData::bindUpdate(this, ShowNewerEvent, call);
    NotificationData::bindUpdate(this, DestinyNewerEvent, [this](const Value& destiny) {
        if (state_ == Aiming && step_.type == GuideAction::Hold && destiny["levelUp"].toBool()) stepIsDone();
    });
    every(Beat, [this] { beat(); });
}

void NewerView::beat() {
    if (lesson_ == 0) return beginDue();
    if (state_ == Aiming) return aim();
    if (state_ == Resting && (rest_ -= Beat) <= 0) nextStep();
}

void NewerView::beginDue() {
    if (causes_.empty() || Scene::fading() || opens(Scene::running())) return;
    Cause cause = causes_.front();
    causes_.pop_front();
    if (GuideRecord* lesson = NewerDM::choose(cause.type, cause.combatId, cause.level)) begin(lesson->id);
}

void NewerView::begin(int lessonId) {
    lesson_ = lessonId;
    state_ = Resting;
    rest_ = Breath;
    GuideRecord* lesson = NewerDM::getCon(lessonId);
    bool canBePlayed = lesson->screen.empty() || Doors::has(lesson->screen);
    if (canBePlayed && !isNeedless(lessonId)) return GuideSteps::begin(lessonId);
    lesson->process.clear();
    save(lessonId);
}

void NewerView::nextStep() {
    GuideRecord* lesson = NewerDM::getCon(lesson_);
    if (!lesson || lesson->process.empty()) return end();
    step_ = std::move(lesson->process.front());
    lesson->process.pop_front();
    // Whoever has come to the last step has learnt it, even if that leads out of here.
    if (lesson->process.empty()) save(lesson_);

    cover_->setTouchEnabled(true);
    switch (step_.type) {
    case GuideAction::Say: return speak();
    case GuideAction::Choose: return choose();
    case GuideAction::Tap:
    case GuideAction::Hold:
        state_ = Aiming;
        missed_ = 0;
        seen_.reset();
        return;
    case GuideAction::News: Toast::show(step_.text, 2); return stepIsDone();
    case GuideAction::Act: return stepIsDone();
    }
}

void NewerView::end() {
    cover_->setTouchEnabled(false);
    const GuideRecord* next = NewerDM::getNow(lesson_);
    while (next && GuideSteps::isDone(next->id)) next = NewerDM::getNow(next->id);
    lesson_ = 0;
    if (next) begin(next->id);
}

void NewerView::stepIsDone() {
    if (hand_) hand_->remove();
    state_ = Resting;
    rest_ = std::max(Breath, step_.time / 1000.0);
    if (!step_.act.empty()) GuideActs::run(step_.act, step_.actParam, lesson_);
}

void NewerView::speak() {
    state_ = Speaking;
    auto* tip = add<AssistSceneTipView>(AssistSceneTipView::Speech{step_.text, step_.picType},
                                        [this] { stepIsDone(); });
    if (step_.skip) tip->offerSkip([this] { skipGuide(); });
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
    constexpr Vec2 corner = {120, 90};
    if (step_.on == "beside") return opens(Scene::running()) ? std::optional(corner) : std::nullopt;
    // A hero's picture may hang elsewhere, too.
    if (step_.act == "GoInToBattle" && !UIView::top("StartGameView")) return {};
    setVisible(false);
    bool isTime = step_.when.empty() || Sight::sees(step_.when);
    std::optional<Vec2> place = isTime ? Sight::find(step_.on) : std::nullopt;
    setVisible(true);
    return place;
}

void NewerView::aim() {
    if (step_.act == "GoInToBattle") {
        step_.on = GuideActs::freeHero();
        if (step_.on.empty()) return stepIsDone();
    }
    std::optional<Vec2> place = look();
    bool still = place && seen_ && std::hypot(place->x - seen_->x, place->y - seen_->y) < 2;
    seen_ = place;
    if (!place) return lose();
    missed_ = 0;
    if (hand_) return hand_->pointAt(*place);
    if (!still) return;
    if (std::exchange(step_.showOpen, false)) playEffect(this, *place, {"kaiqi_mc", "ui_build_open"});
    cover_->setTouchEnabled(true);
    hand_ = add<MaskBtnView>(*place, [this](TouchPhase phase) { press(phase); });
}

void NewerView::lose() {
    if (Http::pending() > 0 || ManagerUI::hasShadow()) return;
    missed_ += Beat;
    // For a blink anything may be hidden.
    if (missed_ > Breath && hand_) hand_->remove();
    if (missed_ < Coming) return;
    if (step_.optional > 0) return leaveOut(step_.optional - 1);
    cover_->setTouchEnabled(false);
    if (missed_ < Patience) return;
    NewerDM::getCon(lesson_)->process.clear();
    save(lesson_);
    end();
}

void NewerView::leaveOut(int steps) {
    auto& process = NewerDM::getCon(lesson_)->process;
    for (; steps > 0 && !process.empty(); --steps) process.pop_front();
    if (process.empty()) save(lesson_);
    stepIsDone();
}

/// The tap goes on to the thing itself, straight at its middle.
void NewerView::press(TouchPhase phase) {
    if (phase == TouchPhase::Began) {
        pressed_ = look();
        if (!pressed_) return;
        setVisible(false);
        Touches::began(*pressed_, GuideFinger);
        setVisible(true);
        return;
    }
    // An answer may just have been awaited.
    if (!pressed_) return;
    Vec2 place = *std::exchange(pressed_, {});
    if (phase != TouchPhase::Ended) return Touches::cancelled(GuideFinger);
    if (step_.type == GuideAction::Tap && step_.act != "GoInToBattle") stepIsDone();
    Touches::ended(place, GuideFinger);
}

void NewerView::skipGuide() {
    save(lesson_);
    ManagerRequest::requestSkipGuide({});
    ManagerScenes::switchScene("main");
}
