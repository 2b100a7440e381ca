#include "engine/input/TextBox.h"

#include "engine/input/TextLines.h"
#include "engine/pictures/Canvas.h"
#include "engine/pictures/Font.h"
#include "engine/pictures/Label.h"
#include "engine/services/Utf8.h"
#include "engine/world/Loop.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

namespace {

Handle<TextBox> filled;

void watchPresses() {
    Touches::setPressWatcher([](const Touch& touch) {
        TextBox* box = TextBox::active();
        if (box && !box->covers(touch.point)) box->endEntry();
    });
}

/// Calls it anew: it forgets what it was composing.
void callInputMethod(bool keysOnly) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    SDL_StopTextInput();
    SDL_StartTextInput();
    // Some desktops let go only of an input method that was just called. A phone's keyboard would go too.
    if (keysOnly && !SDL_HasScreenKeyboardSupport()) SDL_StopTextInput();
}

} // namespace

TextBox::TextBox(Size size, double fontSize, Color color)
    : label_(add<Label>("", fontSize, color)) {
    watchPresses();
    setAnchor({0.5, 0.5});
    setSize(size);
    setClip({0, 0, size.width, size.height});
    setColor(color);
    onTouch([this](const Touch& touch) {
        follow(touch);
        return true;
    });
    show();
}

TextBox::~TextBox() = default;

void TextBox::setText(std::string_view text) {
    draft_ = {std::string(text)};
    composing_.clear();
    show();
}

void TextBox::setMasked(bool masked) {
    masked_ = masked;
    show();
}

void TextBox::setMultiline(bool multiline) {
    multiline_ = multiline;
    show();
}

void TextBox::setColor(Color color) {
    Node::setColor(color);
    label_->setColor(color);
}

void TextBox::onChange(std::function<void(Change)> handler) {
    handler_ = std::move(handler);
}

TextBox* TextBox::active() {
    return filled.get();
}

void TextBox::beginEntry() {
    if (active() == this || !running()) return;
    if (active()) active()->endEntry();
    filled = this;
    callInputMethod(keysOnly_);
    watch_ = everyStep([this] {
        if (!shown()) endEntry();
    });
    show();
    tell(Change::Began);
}

void TextBox::endEntry() {
    // What an input method still composes is what the player has written.
    if (active() == this && !composing_.empty()) type(std::string(composing_));
    if (active() != this) return;
    filled = {};
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
    stopTimer(watch_);
    draft_ = {draft_.text};
    composing_.clear();
    show();
    tell(Change::Ended);
}

void TextBox::onExit() {
    endEntry();
}

void TextBox::follow(const Touch& touch) {
    // A finger that only taps moves by less.
    constexpr double LeastPull = 8;
    if (touch.phase == TouchPhase::Began) {
        if (!composing_.empty()) {
            type(std::string(composing_));
            // It would go on with it elsewhere.
            callInputMethod(keysOnly_);
        }
        draft_.caret = draft_.anchor = placeAt(fromScreen(touch.point));
        beginEntry();
        show();
    }
    if (touch.phase == TouchPhase::Moved && active() == this && composing_.empty()) {
        Vec2 way = touch.point - Touches::lastPress();
        bool pulls = std::hypot(way.x, way.y) >= LeastPull;
        draft_.caret = pulls ? placeAt(fromScreen(touch.point)) : draft_.anchor;
        show();
    }
}

void TextBox::type(std::string_view text) {
    if (!shown()) return;
    std::string taken;
    for (size_t at = 0; at < text.size();) {
        size_t start = at;
        char32_t character = Utf8::next(text, at);
        bool wanted = numeric_ ? character >= '0' && character <= '9'
                               : !Utf8::isUnseen(character) && Font::has(character);
        if (wanted) taken += text.substr(start, at - start);
    }
    composing_.clear();
    if (maxLength_ > 0) {
        size_t kept = Utf8::length(draft_.text) - Utf8::length(draft_.marked());
        size_t most = static_cast<size_t>(maxLength_);
        taken = Utf8::start(taken, most > kept ? most - kept : 0);
    }
    show();
    if (!taken.empty()) replaceMark(taken);
}

void TextBox::compose(std::string_view text) {
    composing_ = numeric_ ? std::string_view() : text;
    show();
}

void TextBox::press(Key key, bool shift) {
    // The input method has its own use for them.
    if (!composing_.empty()) return;
    bool marks = !draft_.marked().empty();
    if (key == Key::Backspace || key == Key::Delete) {
        if (!marks) draft_.caret = goal(key);
        return replaceMark("");
    }
    if (marks && !shift && key == Key::Left)
        draft_.caret = draft_.markStart();
    else if (marks && !shift && key == Key::Right)
        draft_.caret = draft_.markEnd();
    else
        draft_.caret = goal(key);
    if (!shift) draft_.anchor = draft_.caret;
    show();
}

size_t TextBox::goal(Key key) {
    Rect from = caret();
    Vec2 point = {from.x, from.y + from.height / 2};
    switch (key) {
    case Key::Left:
    case Key::Backspace: return TextLines::before(draft_.text, draft_.caret);
    case Key::Right:
    case Key::Delete: return TextLines::after(draft_.text, draft_.caret);
    case Key::Up: point.y += from.height; break;
    case Key::Down: point.y -= from.height; break;
    case Key::Home: point.x = -HUGE_VAL; break;
    case Key::End: point.x = HUGE_VAL; break;
    }
    return placeAt(point);
}

void TextBox::markAll() {
    if (!composing_.empty()) return;
    draft_.anchor = 0;
    draft_.caret = draft_.text.size();
    show();
}

std::string TextBox::marked() const {
    return masked_ ? std::string() : std::string(draft_.marked());
}

void TextBox::replaceMark(std::string_view text) {
    if (draft_.marked().empty() && text.empty()) return;
    draft_.write(text);
    show();
    tell(Change::Changed);
}

void TextBox::pressReturn() {
    if (!composing_.empty()) return;
    Handle<TextBox> self = this;
    tell(Change::Return);
    if (self) endEntry();
}

void TextBox::tell(Change change) {
    // A copy: the handler may be replaced, or the box removed, while it runs.
    if (auto handler = handler_) handler(change);
}

void TextBox::show() {
    seen_ = draft_;
    if (!composing_.empty()) {
        seen_.write(composing_);
        seen_.anchor -= composing_.size();
    }
    if (masked_) seen_ = seen_.masked();
    label_->setBox({multiline_ ? size().width : 0, 0});
    label_->setText(seen_.text);
    label_->setAnchor({0, multiline_ ? 1.0 : 0.5});
    bool scrolls = !multiline_ && active() == this;
    label_->setPosition(scrolls ? leftWithCaret() : 0, multiline_ ? size().height : size().height / 2);
    shownSince_ = Loop::stepCount();
}

double TextBox::leftWithCaret() const {
    double room = size().width - TextLines::CaretWidth;
    double way = Font::width(std::string_view(seen_.text).substr(0, seen_.caret), label_->fontSize());
    // A long text leaves no room behind it.
    double left = std::clamp(label_->position().x, std::min(room - label_->size().width, 0.0), 0.0);
    return std::clamp(left, -way, room - way);
}

TextLines TextBox::lines() const {
    double height = label_->lineHeight() * std::max(label_->lineCount(), 1);
    double top = multiline_ ? size().height : (size().height + height) / 2;
    return {seen_.text, label_->fontSize(), multiline_ ? size().width : 0, {label_->position().x, top}};
}

Rect TextBox::caret() const {
    Rect place = lines().caret(seen_.caret, draft_.caret == lineEnd_);
    place.x = std::min(place.x, size().width - place.width);
    return place;
}

Rect TextBox::entryPlace() const {
    Rect place = lines().caret(seen_.markStart());
    place.x = std::clamp(place.x, 0.0, size().width);
    return place;
}

size_t TextBox::placeAt(Vec2 point) {
    size_t seen = lines().placeAt(point);
    size_t place = masked_ ? Utf8::start(draft_.text, seen).size() : seen;
    Rect usual = lines().caret(seen);
    bool usuallyBelow = usual.y + usual.height < point.y;
    lineEnd_ = usuallyBelow ? place : std::string::npos;
    return place;
}

void TextBox::paint(Canvas& canvas) {
    if (active() != this) return;
    constexpr int BlinkSteps = 30, MarkShade = 3;
    constexpr double Underline = 2;
    bool composes = !composing_.empty();
    int opacity = std::exchange(canvas.opacity, composes ? canvas.opacity : canvas.opacity / MarkShade);
    for (Rect part : lines().cover(seen_.markStart(), seen_.markEnd()))
        canvas.rectangle({part.x, part.y, part.width, composes ? Underline : part.height});
    canvas.opacity = opacity;
    if ((Loop::stepCount() - shownSince_) / BlinkSteps % 2 == 0) canvas.rectangle(caret());
}
