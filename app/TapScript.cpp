#include "TapScript.h"

#include "engine/input/FormKeys.h"
#include "engine/input/TextBox.h"
#include "engine/pictures/Window.h"
#include "engine/services/Http.h"
#include "engine/world/SceneQuery.h"
#include "engine/world/Touch.h"
#include "guide/GuideTip.h"

#include <cmath>
#include <sstream>
#include <stdexcept>

namespace {

/// Seconds between two looks at the screen.
constexpr double Beat = 0.05;
/// Seconds of play, answers of servers not counted, until a step is given up.
constexpr double Patience = 15;
/// No dialog reaches so far.
constexpr Vec2 Corner = {5, 5};

std::string trimmed(const std::string& text) {
    size_t start = text.find_first_not_of(" \n");
    return start == text.npos ? "" : text.substr(start, text.find_last_not_of(" \n") + 1 - start);
}

Vec2 readPoint(std::istream& text) {
    Vec2 point;
    char comma;
    if (!(text >> point.x >> comma >> point.y)) throw std::invalid_argument("no point");
    return point;
}

bool write(const std::string& text) {
    TextBox* box = TextBox::active();
    if (!box) return false;
    box->markAll();
    box->press(TextBox::Key::Backspace);
    box->type(text);
    return true;
}

} // namespace

TapScript::TapScript(std::string_view steps)
    : timer_(Loop::every(Beat, [this] { beat(); })) {
    std::istringstream all{std::string(steps)};
    for (std::string step; std::getline(all, step, ';');)
        if (step = trimmed(step); !step.empty()) steps_.push_back(step);
}

TapScript::~TapScript() {
    Loop::stop(timer_);
}

void TapScript::beat() {
    if (over()) return end();
    if (pressed_ && !way_.empty()) {
        pressed_ = way_.front();
        way_.pop_front();
        Touches::moved(*pressed_);
    } else if (pressed_) {
        Touches::ended(*pressed_);
        pressed_.reset();
    } else {
        try {
            if (!take(steps_.front())) return wait();
        } catch (const std::logic_error&) {
            return fail("No step is written like \"" + steps_.front() + "\"");
        }
    }
    // A press is over when the finger is up.
    if (pressed_) return;
    waited_ = 0;
    steps_.pop_front();
    if (over()) end();
}

void TapScript::wait() {
    if (Http::pending() == 0) waited_ += Beat;
    if (waited_ < Patience || steps_.front().starts_with("wait")) return;
    std::string why = "The script is stuck at \"" + steps_.front() + "\". The screen says:";
    for (const std::string& text : SceneQuery::texts()) why += " " + text;
    why += "\nOne can tap:";
    for (const std::string& button : SceneQuery::buttons()) why += " " + button;
    fail(why);
}

void TapScript::fail(const std::string& why) {
    failure_ = why;
    end();
}

void TapScript::end() {
    if (auto ended = std::exchange(ended_, {})) ended();
}

bool TapScript::take(const std::string& step) {
    size_t blank = step.find(' ');
    std::string word = step.substr(0, blank), rest = blank == step.npos ? "" : trimmed(step.substr(blank));
    if (word == "wait") return waited_ + Beat / 2 >= std::stod(rest);
    if (word == "see") return SceneQuery::has(rest);
    if (word == "guide") return pressWhenStill(GuideTip::wantedNow());
    if (word == "box") return pressWhenStill(SceneQuery::findBox(rest));
    if (word == "aside") return pressWhenStill(Corner);
    if (word == "write") return write(rest);
    if (word == "tab") return FormKeys::pressTab(), true;
    if (word == "enter") return FormKeys::pressEnter(), true;
    if (word == "shot") return Window::renderToFile(rest);
    if (word == "drag") return drag(rest);
    if (word == "hold") return hold(rest);
    std::istringstream point(step.substr(1));
    return pressWhenStill(step[0] == '@' ? readPoint(point) : SceneQuery::find(step));
}

bool TapScript::drag(const std::string& points) {
    constexpr int Moves = 8;
    std::istringstream text(points);
    Vec2 start = readPoint(text), from = start;
    do {
        Vec2 to = readPoint(text);
        for (int i = 1; i <= Moves; ++i) way_.push_back(from + (to - from) * (i / double(Moves)));
        from = to;
    } while (!(text >> std::ws).eof());
    // Resting before it lets go, the finger gives no swing.
    way_.push_back(from);
    press(start);
    return true;
}

/// The next press takes it away.
bool TapScript::hold(const std::string& point) {
    std::istringstream text(point);
    Touches::began(readPoint(text));
    return true;
}

void TapScript::press(Vec2 point) {
    pressed_ = point;
    Touches::began(point);
}

/// A finger misses a button that is still coming in.
bool TapScript::pressWhenStill(std::optional<Vec2> point) {
    bool still = point && seen_ && std::hypot(point->x - seen_->x, point->y - seen_->y) < 2;
    seen_ = point;
    if (!still) return false;
    seen_.reset();
    press(*point);
    return true;
}
