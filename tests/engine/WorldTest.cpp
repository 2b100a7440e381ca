#include "engine/pictures/Canvas.h"
#include "engine/world/Action.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"

#include <gtest/gtest.h>

#include <cmath>
#include <sstream>

namespace {

/// What happened in a case, word by word.
class Story {
public:
    template<class Word>
    Story& operator<<(const Word& word) {
        std::ostringstream text;
        text << word;
        if (!words_.empty()) words_ += ' ';
        words_ += text.str();
        return *this;
    }
    std::string take() { return std::exchange(words_, {}); }

private:
    std::string words_;
};
Story story;
int64_t start = 0;

/// Steps since the case began.
int64_t now() {
    return Loop::stepCount() - start;
}

std::function<void()> tell(const std::string& word) {
    return [word] { story << word; };
}

std::function<void()> tellStep() {
    return [] { story << now(); };
}

Scene* scene() {
    return Scene::running();
}

Node* box(Node* parent, Rect place) {
    Node* node = parent->add<Node>();
    node->setPosition(place.x, place.y);
    node->setSize({place.width, place.height});
    return node;
}

const char* const phaseNames[] = {"began", "moved", "ended", "cancelled"};

/// A box of 100 x 100 that claims touches and tells of them.
Node* touchable(Node* parent, const std::string& name, bool claims = true, bool swallow = true) {
    Node* node = box(parent, {0, 0, 100, 100});
    auto handler = [=](const Touch& touch) {
        story << name + ":" + phaseNames[int(touch.phase)];
        return claims;
    };
    node->onTouch(handler, swallow);
    return node;
}

void tap(Vec2 point) {
    Touches::began(point);
    Touches::moved(point);
    Touches::ended(point);
}

/// Tells the opacity and colour of each node that draws itself, by tag.
class Notes : public Canvas {
public:
    void picture(const Texture&, Rect, Rect, Blend) override {}
    void triangles(const Texture*, const Corner*, size_t, Blend) override {}
    void rectangle(Rect place) override { story << place.width << ":" << opacity << "/" << int(color.r); }
    void pushClip(Rect) override { story << "("; }
    void popClip() override { story << ")"; }
    bool hides(Rect rect) const override { return transform.apply({rect.x, 0}).x > Screen::size().width; }
};

/// Draws a rectangle as wide as its name.
class Block : public Node {
public:
    explicit Block(double name) { setSize({name, 1}); }

protected:
    void paint(Canvas& canvas) override { canvas.rectangle({0, 0, size().width, size().height}); }
};

void drawScene() {
    Notes notes;
    Scene::drawRunning(notes);
}

class Dialog : public Node {
public:
    ~Dialog() override { story << "freed"; }
    std::string field = "still here";
};

struct Case {
    const char* name;
    void (*play)();
    const char* expected;
};

const Case cases[] = {
    {"ScreenFollowsTheWindow",
     [] {
         for (auto [width, height] : {std::pair(1024, 768), {960, 640}, {1920, 1080}}) {
             Screen::setPixels(width, height);
             story << std::round(Screen::size().width * 10) / 10 << Screen::size().height;
         }
         Screen::setPixels(1136, 640);
     },
     "1136 852 960 640 1137.8 640"},

    {"ScreenKeepsItsShapeInAWindowThatIsResized",
     [] {
         for (auto [width, height] : {std::pair(2272, 1500), {600, 320}, {0, 0}}) {
             Screen::fit(width, height);
             story << Screen::size().width << Screen::size().height << Screen::scale() << Screen::pixels().width
                   << "|";
         }
         Screen::setPixels(1136, 640);
     },
     "1136 640 2 2272 | 1136 640 0.5 568 | 1136 640 0.5 568 |"},

    {"LongFrameFiresEveryDueTick",
     [] {
         scene()->every(0.1, tellStep());
         Loop::advance(0.25);
         story << "|";
         Loop::advance(0.05);
     },
     "6 12 | 18"},
    {"FramesThatComeUnevenlyBringAStepEach",
     [] {
         constexpr double Display = 1 / 59.94, Late = 0.001;
         int uneven = 0;
         for (int frame = 0; frame < 3000; ++frame) {
             int64_t before = now();
             Loop::advance(Display + (frame % 2 ? Late : -Late));
             bool settled = frame > 100;
             uneven += settled && now() != before + 1;
         }
         story << uneven;
     },
     "0"},
    {"TimeScaleFiresMoreTicksButWallTimersKeepTheirPace",
     [] {
         scene()->every(0.1, tellStep());
         auto wall = Loop::everyWallSeconds(0.2, tell("wall"));
         Loop::setTimeScale(2.2);
         Loop::advance(0.25);
         Loop::setTimeScale(1);
         Loop::stop(wall);
     },
     "6 12 18 24 wall 30"},
    {"ShortIntervalsFireOnceAStep",
     [] {
         scene()->every(0.01, tellStep());
         scene()->after(0.01, tell("once"));
         Loop::steps(3);
     },
     "1 once 2 3"},
    {"TimerStopsAnotherOfItsStepAndStartsOne",
     [] {
         static TimerId b;
         scene()->after(0.1, [] {
             story << "A";
             scene()->stopTimer(b);
             scene()->after(0.1, [] { story << "C" << now(); });
         });
         b = scene()->after(0.1, tell("B"));
         Loop::steps(20);
     },
     "A C 12"},
    {"ErrorEndsOneCallbackOnly",
     [] {
         Loop::setErrorHandler([](const std::string& message) { story << message; });
         scene()->every(0.1, [] { throw std::runtime_error("broken"); });
         scene()->every(0.1, tell("other"));
         scene()->run(sequence({call([] { throw std::runtime_error("call"); }), call(tell("next"))}));
         Loop::steps(12);
         Loop::setErrorHandler({});
     },
     "call next broken other other"},

    {"RepeatsDontDrift",
     [] {
         static int calls;
         calls = 0;
         for (double wait : {0.1, 0.01})
             scene()->run(repeatForever(sequence({call([=] {
                                                      ++calls;
                                                      if (now() == 181) story << wait;
                                                  }),
                                                  delay(wait)})));
         Loop::steps(181);
         story << calls;
     },
     "0.1 0.01 212"},
    {"WhatIsSetGoingLateInAStepOrAfterItIsSeenWhereItBegins",
     [] {
         static Node *called, *updated;
         scene()->run(call([] { (called = scene()->add<Node>())->run(fadeIn(0.5)); }));
         scene()->everyStep([] { (updated = scene()->add<Node>())->run(fadeIn(0.5)); });
         Loop::step();
         Node* pressed = scene()->add<Node>();
         pressed->run(fadeIn(0.5));
         Loop::advance(0);
         story << called->opacity() << updated->opacity() << pressed->opacity();
     },
     "0 0 0"},
    {"TimeLeftOverGoesIntoTheNextPart",
     [] {
         scene()->run(sequence({repeat(30, sequence({delay(0.02), delay(0.03)})), call(tellStep())}));
         scene()->run(sequence({together({delay(0.3), delay(0.5)}), removeSelf(), call(tellStep())}));
         Loop::steps(100);
     },
     "31 91"},
    {"CallStopsItsOwnNodeAndStartsAnew",
     [] {
         scene()->run(sequence({delay(0.1), call([] {
                                    scene()->stopAllActions();
                                    scene()->run(sequence({call(tell("new")), delay(0.1), call(tell("end"))}));
                                }),
                                call(tell("old")), delay(0.1), call(tell("old"))}));
         Loop::steps(30);
     },
     "new end"},
    {"MovesEndExactly",
     [] {
         Node* strip = scene()->add<Node>();
         for (Ease ease : {Ease::Linear, Ease::BackOut, Ease::ExponentialOut}) {
             strip->run(moveBy(0.4, {-820, 0}, ease));
             Loop::steps(25);
         }
         story << (strip->position() == Vec2{-2460, 0});
         strip->setOpacity(200);
         strip->run(fadeIn(0.5));
         Loop::step();
         story << strip->opacity();
         Loop::steps(30);
         story << strip->opacity();
     },
     "1 0 255"},
    {"RemovedNodesNeverCallDetachedOnesLater",
     [] {
         for (bool forGood : {true, false}) {
             Ref<Node> node = scene()->add<Node>();
             node->run(sequence({delay(0.2), call(tellStep())}));
             node->every(0.2, tellStep());
             Loop::steps(6);
             if (forGood)
                 node->remove();
             else
                 node->detach();
             Loop::steps(30);
             scene()->addChild(node);
             Loop::steps(10);
         }
     },
     "88 89"},

    {"ButtonRemovesItsDialogAndScreen",
     [] {
         static Node* screen;
         screen = scene()->add<Node>();
         screen->whenExit([] {
             story << "screen";
             screen->removeAllChildren();
         });
         Node* first = screen->add<Node>();
         Node* second = screen->add<Node>();
         first->whenExit([second] {
             story << "first";
             second->remove();
         });
         second->whenExit(tell("second"));
         Dialog* dialog = screen->add<Dialog>();
         dialog->whenExit(tell("dialog"));
         Node* button = touchable(dialog, "button");
         button->onTouch([dialog](const Touch&) {
             dialog->remove();
             screen->remove();
             screen->remove();
             story << dialog->field;
             return true;
         });
         tap({50, 50});
         Loop::step();
     },
     "dialog screen first second still here freed"},
    {"EnterAndExitReachEachNodeOnceAStay",
     [] {
         Node* view = make<Node>().get();
         view->whenGone(tell("unbound"));
         view->whenEnter([view] {
             story << "view";
             view->removeAllChildren();
             view->add<Node>()->whenEnter(tell("new"));
             view->children()[0]->whenExit(tell("exit"));
         });
         view->add<Node>()->whenEnter(tell("old"));
         scene()->addChild(view);
         Ref<Node> kept = view->detach();
         make<Node>()->whenGone(tell("never shown"));
         Loop::step();
     },
     "view unbound exit never shown"},
    {"CycleOfCallbacksIsFreed",
     [] {
         Ref<Dialog> dialog = scene()->add<Dialog>();
         dialog->onTouch([dialog](const Touch&) { return true; });
         dialog->addEventListener("closed", [dialog](Event&) {});
         dialog->every(1, [dialog] {});
         Handle<Dialog> handle = dialog;
         dialog->remove();
         dialog = {};
         story << bool(handle);
         Loop::step();
         story << bool(handle);
     },
     "1 freed 0"},
    {"ListenersChangeDuringADispatch",
     [] {
         static ListenerId second;
         Node* node = scene();
         node->addEventListener("onClick", [node](Event& event) {
             story << 1;
             node->removeEventListener(second);
             if (event.data) node->addEventListener("ONCLICK", [](Event& event) { story << 3 << event.name; });
         });
         second = node->addEventListener("onclick", [](Event&) { story << 2; });
         node->dispatchEvent({.name = "onClick", .data = true});
         story << "|";
         node->dispatchEvent({.name = "OnClick"});
     },
     "1 | 1 3 ONCLICK"},
    {"RemovedDialogStillTellsItsOpener",
     [] {
         Node* dialog = scene()->add<Node>();
         dialog->addEventListener("closed", [](Event&) { story << "heard"; });
         dialog->remove();
         dialog->dispatchEvent({.name = "closed"});
     },
     "heard"},

    {"SiblingsAreTouchedFromTheTop",
     [] {
         Node* a = touchable(scene(), "A", false);
         Node* b = touchable(scene(), "B", false);
         Touches::began({50, 50});
         a->setZ(1);
         Touches::began({50, 50});
         a->setZ(0);
         touchable(b, "child", false)->setZ(-1);
         Touches::began({50, 50});
     },
     "B:began A:began A:began B:began B:began child:began A:began"},
    {"TouchFallsThroughUntilSwallowed",
     [] {
         touchable(scene(), "4");
         touchable(scene(), "3");
         touchable(scene(), "2", false);
         touchable(scene(), "1", true, false);
         tap({50, 50});
     },
     "1:began 2:began 3:began 1:moved 3:moved 1:ended 3:ended"},
    {"HiddenHolderKeepsItsTouchRemovedOneLosesIt",
     [] {
         Node* node = touchable(scene(), "");
         node->onTouch([node](const Touch& touch) {
             story << phaseNames[int(touch.phase)];
             node->setVisible(false);
             if (touch.phase == TouchPhase::Moved) node->remove();
             return true;
         });
         Touches::began({50, 50});
         Touches::moved({500, 50});
         Touches::ended({500, 50});
     },
     "began moved"},
    {"EachFingerIsItsOwn",
     [] {
         touchable(scene(), "below");
         touchable(scene(), "top")->setSize({70, 100});
         Touches::began({50, 50}, 1);
         Touches::began({60, 50}, 3);
         story << "|";
         Touches::began({80, 50}, 2);
         Touches::ended({50, 50}, 1);
         Touches::cancelAll();
     },
     "top:began | below:began top:ended below:cancelled"},
    {"TouchCancelledByItsOwnBeginningEndsThere",
     [] {
         touchable(scene(), "beneath");
         touchable(scene(), "top")
             ->onTouch(
                 [](const Touch& touch) {
                     story << phaseNames[int(touch.phase)];
                     if (touch.phase == TouchPhase::Began) Touches::cancelAll();
                     return true;
                 },
                 false);
         tap({50, 50});
     },
     "began cancelled"},
    {"NothingIsTouchedOutsideAClipInAHiddenViewOrFlattened",
     [] {
         touchable(scene(), "beneath");
         Node* strip = box(scene(), {0, 0, 100, 100});
         strip->setClip({0, 0, 40, 100});
         touchable(strip, "page");
         Node* view = box(scene(), {0, 0, 100, 100});
         touchable(view, "button");
         view->setVisible(false);
         Node* flat = touchable(scene(), "flat");
         flat->setScale(1, 0);
         Touches::began({50, 50});
         Touches::began({30, 50});
     },
     "beneath:began beneath:cancelled page:began"},
    {"TouchFollowsTurnedMirroredAndScaledParents",
     [] {
         Node* parent = scene()->add<Node>();
         parent->setPosition(300, 300);
         parent->setScale(-2, 1);
         Node* child = touchable(parent, "child");
         child->setRotation(90);
         Touches::began({250, 250});
         Touches::began({350, 250});
         Rect area = child->boxInParent();
         story << std::round(area.y) << std::round(area.width) << parent->totalScale().x;
     },
     "child:began child:cancelled -100 100 -2"},

    {"OpacityAndColourReachChildrenByCascadeOnly",
     [] {
         Node* parent = scene()->add<Block>(1);
         parent->add<Block>(2);
         parent->addChild(make<Block>(3), -1);
         parent->setOpacity(0);
         parent->setColor({150, 150, 150});
         drawScene();
         story << "|";
         parent->setCascadeOpacity(true);
         drawScene();
         parent->setOpacity(51);
         parent->setCascadeColor(true);
         drawScene();
         touchable(parent, "unseen");
         parent->setOpacity(0);
         Touches::began({50, 50});
     },
     "3 : 255 / 255 2 : 255 / 255 | 3 : 51 / 150 1 : 51 / 150 2 : 51 / 150 unseen:began"},
    {"HiddenFlattenedAndClippedAwayBranchesAreNotDrawn",
     [] {
         Node* hidden = scene()->add<Block>(1);
         hidden->setVisible(false);
         Node* flat = scene()->add<Block>(2);
         flat->setScale(0);
         Node* away = scene()->add<Block>(3);
         away->setPosition(5000, 0);
         away->setClip({0, 0, 10, 10});
         Node* seen = scene()->add<Block>(4);
         seen->setClip({0, 0, 10, 10});
         for (Node* node : {hidden, flat, away, seen}) node->add<Block>(5);
         drawScene();
     },
     "( 4 : 255 / 255 5 : 255 / 255 )"},

    {"OldSceneExitsBeforeTheNewOneEnters",
     [] {
         for (double fade : {0.0, 0.5}) {
             Loop::setTimeScale(2.2);
             scene()->whenExit([] {
                 story << "exit";
                 Loop::setTimeScale(1);
             });
             Ref<Scene> next = make<Scene>();
             next->whenEnter([next = next.get()] {
                 story << "enter" << (next == scene()) << Loop::timeScale();
                 touchable(next, "next");
             });
             scene()->after(0.1, [next, fade] { Scene::show(next, fade); });
             Loop::steps(7);
             Touches::began({50, 50});
             Loop::steps(30);
             Touches::began({50, 50});
         }
     },
     "exit enter 1 1 next:began next:cancelled next:began exit enter 1 1 next:began"},
};

class World : public testing::TestWithParam<Case> {
protected:
    void SetUp() override {
        Scene::show(make<Scene>());
        Loop::step();
        start = Loop::stepCount();
        story.take();
    }
    void TearDown() override {
        Touches::cancelAll();
        Scene::clear();
        Loop::step();
        EXPECT_EQ(Scene::running(), nullptr);
    }
};

TEST_P(World, Plays) {
    GetParam().play();
    EXPECT_EQ(story.take(), GetParam().expected);
}

INSTANTIATE_TEST_SUITE_P(, World, testing::ValuesIn(cases),
                         [](const auto& info) { return std::string(info.param.name); });

} // namespace
