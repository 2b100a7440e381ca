#include "tests/monkey/Monkey.h"

#include "engine/input/FormKeys.h"
#include "engine/input/TextBox.h"
#include "engine/services/Log.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "engine/world/Screen.h"
#include "engine/world/Touch.h"
#include "engine/world/Wheel.h"
#include "guide/GuideTip.h"
#include "player/guide/GuideSteps.h"
#include "shell/Doors.h"
#include "shell/MainScene.h"
#include "shell/ManagerUI.h"
#include "shell/UIDirector.h"
#include "shell/start/StartUp.h"
#include "tests/monkey/Eyes.h"
#include "tests/server/Invariants.h"

#include <algorithm>
#include <cmath>
#include <ctime>
#include <malloc.h>

#ifdef __SANITIZE_ADDRESS__
// Its header isn't installed with every compiler.
extern "C" size_t __sanitizer_get_current_allocated_bytes();
#endif

namespace {

constexpr size_t StoryLength = 60;
/// Deeds until somebody who wants to leave a screen gives up, with a second for each.
constexpr int Patience = 1000;

/// The way from the splash to the town.
constexpr const char* WayIn[] = {"label_click_screen_star.png", "登录", "进入游戏", "确定",
                                 // Not every area is open.
                                 "点击换区", "一区"};
/// What ends a dialog or a screen.
constexpr const char* WaysOut[] = {"btn_return", "btn_close", "取消", "确定", "返回", "关闭"};

constexpr const char* Anywhere = "the screen";

constexpr const char* Names[] = {"test", "liubei", "guanyu", "zhangfei"};
constexpr const char* Nonsense[] = {
    "",       " ",    "0",      "-1",   "99999999999999999999",
    "%s%n%d", "\"}]", "<html>", "刘备", "🐎",
    "\n",     "\\u",  "测试",   "1",    "a b c d e f g h i j k l m n o p q r s t u v w x y z"};

size_t countAll(const Node* node) {
    size_t all = 1;
    for (const Ref<Node>& child : node->children()) all += countAll(child.get());
    return all;
}

size_t bytesInUse() {
#ifdef __SANITIZE_ADDRESS__
    return __sanitizer_get_current_allocated_bytes();
#else
    return mallinfo2().uordblks;
#endif
}

/// This thread's own work in milliseconds, however busy the machine is.
double workDone() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return 1e3 * double(time.tv_sec) + 1e-6 * double(time.tv_nsec);
}

bool inTown() {
    return dynamic_cast<MainScene*>(Scene::running()) != nullptr;
}

/// Nothing lies over the town: a touch in its middle reaches it.
bool isHome() {
    if (!inTown() || UIDirector::getCurUILevel() != UIDirector::UI_LEVEL_TOP || ManagerUI::hasShadow())
        return false;
    Node* town = UIDirector::getTopUI();
    auto touched = Scene::running()->touchedAt({Screen::size().width / 2, Screen::size().height / 2});
    const Node* node = touched.empty() ? nullptr : touched.front().get();
    while (node && node != town) node = node->parent();
    return town && node;
}

bool isLogin(const Eyes& eyes) {
    return eyes.place == "LoginScene" && !ManagerUI::hasShadow();
}

Vec2 anyPoint(Luck& luck) {
    Size screen = Screen::size();
    return {luck.between(0, screen.width), luck.between(0, screen.height)};
}

std::string print(Vec2 point) {
    return std::to_string(int(point.x)) + "," + std::to_string(int(point.y));
}

} // namespace

Monkey::Monkey(uint32_t seed, bool aloud)
    : aloud_(aloud)
    , luck_(seed)
    , phone_([this](const std::string& message) {
        if (!message.starts_with("Lesson") || !faults_.hasMisled()) fail("error report: " + message);
    })
    , faults_(phone_, luck_, [this](const std::string& words) { tell("(" + words + ")"); }) {
    phone_.start();
}

std::string Monkey::story() const {
    std::string all;
    for (const std::string& deed : story_) all += deed + "\n";
    return all;
}

void Monkey::tell(const std::string& deed) {
    for (char each : deed) fingerprint_ = (fingerprint_ ^ static_cast<unsigned char>(each)) * 1099511628211u;
    if (aloud_) printf("%s\n", deed.c_str());
    story_.push_back(deed);
    if (story_.size() > StoryLength) story_.pop_front();
}

void Monkey::fail(const std::string& what) {
    if (fault_.empty()) fault_ = what;
}

void Monkey::wait(double seconds) {
    for (int64_t steps = std::lround(seconds / Loop::Step); steps > 0 && fault_.empty(); --steps) {
        step();
    }
    if (!Loop::quitting()) return;
    tell("(the game ends and is started again)");
    Loop::resume();
    StartUp::restart();
}

void Monkey::step() {
    constexpr size_t Noted = 10;
    double start = workDone();
    Clock::pass(Loop::Step);
    Loop::step();
    double taken = workDone() - start;
    if (longestSteps_.size() == Noted && taken < longestSteps_.begin()->first) return;
    longestSteps_.emplace(taken, story_.empty() ? "" : story_.back());
    if (longestSteps_.size() > Noted) longestSteps_.erase(longestSteps_.begin());
}

bool Monkey::tap() {
    int errors = Log::errorCount();
    if (luck_.onceIn(200)) goHome();
    faults_.inject();
    // Under the cover a player waits, most of the time.
    if (ManagerUI::hasShadow() && !luck_.onceIn(4)) wait(luck_.between(0.1, 5));
    Eyes eyes;
    curiosity_.arrive(eyes.place);
    if (!eyes.fault.empty()) fail("broken tree: " + eyes.fault);
    if (luck_.onceIn(100)) openHidden();
    if (TextBox::active() && luck_.onceIn(2))
        type();
    else if (auto wanted = GuideTip::wantedNow(); wanted && !luck_.onceIn(4))
        obey(*wanted);
    else if (!inTown() && !luck_.onceIn(3))
        enter(eyes);
    else if (eyes.place == "StartGameView" && luck_.onceIn(5))
        giveBattle(eyes);
    else
        touch(eyes);
    constexpr double Pauses[] = {0, 0.02, 0.05, 0.1, 0.1, 0.2, 0.3, 0.4, 0.5, 1, 2};
    wait(luck_.any(Pauses));
    if (luck_.onceIn(eyes.place.find("Battle") == eyes.place.npos ? 100 : 6)) {
        tell("watches " + eyes.place);
        wait(luck_.between(5, 40));
    }
    if (Log::errorCount() > errors) fail("an error was logged");
    return fault_.empty();
}

/// What no button leads to. Elsewhere it would lead astray.
void Monkey::openHidden() {
    if (!isHome() || GuideSteps::current() > 0) return;
    constexpr const char* Hidden[] = {"PartyCombatDlg"};
    const char* door = luck_.any(Hidden);
    tell(std::string("finds ") + door);
    Loop::guard([door] { Doors::open(door); });
}

/// What draws most of some things within reach, most of the time. Nothing in particular may draw more.
Node* Monkey::choose(const Eyes& eyes) {
    // Most of it may lie beneath a dialog.
    constexpr int Looks = 80, Enough = 10;
    int within = 0;
    Node* best = nullptr;
    double least = curiosity_.boredom(Anywhere);
    for (int look = 0; look < Looks && within < Enough; ++look) {
        const auto& things = luck_.onceIn(4) ? eyes.painted : eyes.touchable;
        if (things.empty()) continue;
        Node* thing = luck_.any(things);
        if (!SceneQuery::reach(thing)) continue;
        if (luck_.onceIn(40)) return thing;
        ++within;
        double boredom = curiosity_.boredom(Eyes::words(thing));
        if (boredom < least) {
            best = thing;
            least = boredom;
        }
        if (luck_.onceIn(20)) break;
    }
    return best;
}

void Monkey::touch(const Eyes& eyes) {
    Vec2 point = anyPoint(luck_);
    std::string words = Anywhere;
    if (Node* thing = choose(eyes)) {
        words = Eyes::words(thing);
        point = *SceneQuery::reach(thing);
    }
    curiosity_.choose(words);
    std::string where = " " + words + " at " + print(point) + " in " + eyes.place;
    size_t way = luck_.below(100);
    if (way < 70) {
        tell("taps" + where);
        press(point, luck_.onceIn(3) ? 0.1 : 0);
    } else if (way < 78) {
        tell("taps twice" + where);
        press(point, 0);
        wait(luck_.onceIn(2) ? 0 : 0.05);
        press(point, 0);
    } else if (way < 87) {
        tell("drags" + where);
        drag(point);
    } else if (way < 90) {
        tell("turns the wheel over" + where);
        turnWheel(point, {0, std::round(luck_.between(-4, 4))});
    } else if (way < 94) {
        tell("holds" + where);
        press(point, 1.5);
    } else {
        Node* other = choose(eyes);
        Vec2 second = other ? *SceneQuery::reach(other) : point;
        tell("taps with two fingers" + where + " and " + print(second));
        Touches::began(point, 1);
        Touches::began(second, 2);
        wait(luck_.between(0, 0.2));
        Touches::ended(point, 1);
        if (luck_.onceIn(2))
            Touches::ended(second, 2);
        else
            Touches::cancelAll();
    }
}

void Monkey::press(Vec2 point, double seconds, int finger) {
    Touches::began(point, finger);
    wait(seconds);
    Touches::ended(point, finger);
}

void Monkey::drag(Vec2 from) {
    Vec2 to = anyPoint(luck_);
    size_t moves = luck_.below(10) + 1;
    Touches::began(from);
    for (size_t i = 1; i <= moves; ++i) {
        Touches::moved(from + (to - from) * (double(i) / double(moves)));
        wait(Loop::Step);
    }
    Touches::ended(to);
}

void Monkey::type() {
    std::string text = luck_.any(Nonsense);
    if (!inTown() && !luck_.onceIn(8)) text = luck_.onceIn(8) ? luck_.any(Names) : Names[0];
    tell("types " + text);
    TextBox* box = TextBox::active();
    if (!luck_.onceIn(50)) box->markAll();
    box->press(TextBox::Key::Backspace);
    if (!(box = TextBox::active())) return;
    box->type(text);
    if (luck_.onceIn(3)) luck_.onceIn(2) ? FormKeys::pressTab() : FormKeys::pressEnter();
}

/// Does what the guide asks for.
void Monkey::obey(Vec2 point) {
    tell("obeys the guide at " + print(point));
    press(point, luck_.onceIn(3) ? 0.1 : 0);
}

/// Does what leads from the splash to the town: fills the boxes, taps what goes on.
void Monkey::enter(const Eyes& eyes) {
    for (Node* thing : eyes.touchable) {
        auto* box = dynamic_cast<TextBox*>(thing);
        auto point = box ? SceneQuery::reach(box) : std::nullopt;
        if (!point || (box->text() == Names[0] && !luck_.onceIn(10))) continue;
        press(*point, 0);
        if (!TextBox::active()) return;
        type();
        if (luck_.onceIn(2)) return;
    }
    const char* words = luck_.any(WayIn);
    auto point = SceneQuery::find(words);
    if (!point) return touch(eyes);
    tell(std::string("taps ") + words + " to enter, in " + eyes.place);
    press(*point, 0);
}

/// Does what leads into a battle: sends heroes, then sets out.
void Monkey::giveBattle(const Eyes& eyes) {
    constexpr int Most = 6;
    tell("gives battle");
    for (int heroes = 0; heroes < Most; ++heroes) {
        // Each may have changed the list.
        Eyes now;
        if (now.place != eyes.place) return;
        std::vector<Vec2> heads;
        for (const Node* thing : now.painted)
            if (Eyes::words(thing).find("head_q_") != std::string::npos)
                if (auto point = SceneQuery::reach(thing)) heads.push_back(*point);
        if (heads.empty()) break;
        press(luck_.any(heads), 0.05);
        wait(0.3);
    }
    for (const char* words : {"btn_fight_normal.png", "确定"}) {
        if (auto point = SceneQuery::find(words)) press(*point, 0);
        wait(0.5);
    }
}

/// Whatever is open can be left: for the town, or for the login. There all must be in order.
void Monkey::goHome() {
    faults_.pause();
    Touches::cancelAll();
    Eyes eyes;
    std::string start = eyes.place;
    tell("wants to leave " + start);
    for (int deeds = 0; !isHome() && !isLogin(eyes); ++deeds) {
        if (deeds == Patience) return fail("no way out of " + start + ", ended in " + eyes.place);
        leave(eyes);
        wait(1);
        if (!fault_.empty()) return;
        eyes = Eyes();
        curiosity_.arrive(eyes.place);
    }
    settle();
    if (std::string what = brokenInvariant(); !what.empty()) fail(what);
    checkMemory();
    faults_.resume();
}

void Monkey::leave(const Eyes& eyes) {
    if (luck_.onceIn(4)) return touch(eyes);
    if (auto wanted = GuideTip::wantedNow()) return obey(*wanted);
    if (!inTown()) return enter(eyes);
    std::vector<Node*> exits;
    for (Node* thing : eyes.touchable) {
        std::string words = Eyes::words(thing);
        bool leads =
            std::ranges::any_of(WaysOut, [&](const char* way) { return words.find(way) != std::string::npos; });
        if (leads && SceneQuery::reach(thing)) exits.push_back(thing);
    }
    if (exits.empty()) {
        // Many a dialog closes by a press beside it.
        Vec2 point = anyPoint(luck_);
        tell("taps beside at " + print(point) + " in " + eyes.place);
        return press(point, 0);
    }
    Node* exit = luck_.any(exits);
    tell("leaves by " + Eyes::words(exit) + " in " + eyes.place);
    press(*SceneQuery::reach(exit), 0);
}

/// Until nothing has been on its way for some seconds. Then nothing may cover the screen.
void Monkey::settle() {
    constexpr int Longest = 60;
    for (int quiet = 0, seconds = 0; quiet < 3 && seconds < Longest; ++seconds) {
        wait(1);
        quiet = Http::pending() > 0 || ManagerUI::hasShadow() ? 0 : quiet + 1;
    }
    if (ManagerUI::hasShadow()) fail("the screen stays covered");
}

/// A node may be kept for later outside the scene. But who never lets go keeps more with each visit.
void Monkey::checkMemory() {
    constexpr int Patience = 3;
    size_t kept = Node::living() - countAll(Scene::running());
    if (aloud_) printf("memory %zu KB, %zu nodes outside the scene\n", bytesInUse() / 1024, kept);
    if (kept != kept_) growths_ = kept > kept_ ? growths_ + 1 : 0;
    kept_ = kept;
    if (growths_ == Patience) fail("nodes outlive their screens: " + std::to_string(kept));
}
