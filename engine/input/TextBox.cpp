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
    text_ = text;
    caret_ = markStart_ = text_.size();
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
    caret_ = markStart_ = text_.size();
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
        caret_ = markStart_ = placeAt(fromScreen(touch.point));
        beginEntry();
        show();
    }
    if (touch.phase == TouchPhase::Moved && active() == this && composing_.empty()) {
        Vec2 way = touch.point - Touches::lastPress();
        caret_ = std::hypot(way.x, way.y) < LeastPull ? markStart_ : placeAt(fromScreen(touch.point));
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
        size_t length = Utf8::length(text_) - Utf8::length(mark()), most = static_cast<size_t>(maxLength_);
        taken = Utf8::start(taken, most > length ? most - length : 0);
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
    bool erases = key == Key::Backspace || key == Key::Delete;
    if (!erases || mark().empty()) caret_ = goal(key, shift);
    if (erases) return replaceMark("");
    if (!shift) markStart_ = caret_;
    show();
}

size_t TextBox::goal(Key key, bool shift) {
    bool leavesMark = !mark().empty() && !shift;
    Rect from = caret();
    Vec2 point = {from.x, from.y + from.height / 2};
    switch (key) {
    case Key::Left:
        if (leavesMark) return std::min(caret_, markStart_);
        [[fallthrough]];
    case Key::Backspace: return TextLines::before(text_, caret_);
    case Key::Right:
        if (leavesMark) return std::max(caret_, markStart_);
        [[fallthrough]];
    case Key::Delete: return TextLines::after(text_, caret_);
    case Key::Up: point.y += from.height; break;
    case Key::Down: point.y -= from.height; break;
    case Key::Home: point.x = -HUGE_VAL; break;
    case Key::End: point.x = HUGE_VAL; break;
    }
    return placeAt(point);
}

void TextBox::markAll() {
    if (!composing_.empty()) return;
    markStart_ = 0;
    caret_ = text_.size();
    show();
}

std::string TextBox::marked() const {
    return masked_ ? std::string() : std::string(mark());
}

std::string_view TextBox::mark() const {
    size_t start = beforeMark().size();
    return std::string_view(text_).substr(start, std::max(caret_, markStart_) - start);
}

std::string_view TextBox::beforeMark() const {
    return std::string_view(text_).substr(0, std::min(caret_, markStart_));
}

void TextBox::replaceMark(std::string_view text) {
    if (mark().empty() && text.empty()) return;
    size_t start = beforeMark().size();
    text_.replace(start, mark().size(), text);
    caret_ = markStart_ = start + text.size();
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
    std::string text = text_;
    if (!composing_.empty()) text.replace(beforeMark().size(), mark().size(), composing_);
    if (masked_) text = std::string(Utf8::length(text), '*');
    label_->setBox({multiline_ ? size().width : 0, 0});
    label_->setText(text);
    label_->setAnchor({0, multiline_ ? 1.0 : 0.5});
    double left = 0;
    if (!multiline_ && active() == this) {
        // The caret stays in sight, and a long text leaves no room behind it.
        double seen = label_->position().x, room = size().width - caret().width;
        double way = lines().caret(shownCaret()).x - seen;
        left = std::max({seen, -way, std::min(room - label_->size().width, 0.0)});
        left = std::min({left, room - way, 0.0});
    }
    label_->setPosition(left, multiline_ ? size().height : size().height / 2);
    shownSince_ = Loop::stepCount();
}

TextLines TextBox::lines() const {
    double height = label_->lineHeight() * std::max(label_->lineCount(), 1);
    double top = multiline_ ? size().height : (size().height + height) / 2;
    return {label_->text(), label_->fontSize(), multiline_ ? size().width : 0, {label_->position().x, top}};
}

size_t TextBox::shownLength(std::string_view text) const {
    return masked_ ? Utf8::length(text) : text.size();
}

size_t TextBox::shownCaret() const {
    // What is being composed takes the place of what is marked.
    std::string_view before = composing_.empty() ? std::string_view(text_).substr(0, caret_) : beforeMark();
    return shownLength(before) + shownLength(composing_);
}

Rect TextBox::caret() const {
    Rect place = lines().caret(shownCaret(), caret_ == lineEnd_);
    place.x = std::min(place.x, size().width - place.width);
    return place;
}

Rect TextBox::entryPlace() const {
    Rect place = lines().caret(shownLength(beforeMark()));
    place.x = std::clamp(place.x, 0.0, size().width);
    return place;
}

size_t TextBox::placeAt(Vec2 point) {
    size_t shown = lines().placeAt(point);
    Rect usual = lines().caret(shown);
    size_t place = masked_ ? Utf8::start(text_, shown).size() : shown;
    lineEnd_ = usual.y + usual.height < point.y ? place : std::string::npos;
    return place;
}

void TextBox::paint(Canvas& canvas) {
    if (active() != this) return;
    constexpr int BlinkSteps = 30, MarkShade = 3;
    constexpr double Underline = 2;
    bool composes = !composing_.empty();
    size_t from = shownLength(beforeMark()), to = from + shownLength(composes ? composing_ : mark());
    int opacity = std::exchange(canvas.opacity, composes ? canvas.opacity : canvas.opacity / MarkShade);
    for (Rect part : lines().cover(from, to))
        canvas.rectangle({part.x, part.y, part.width, composes ? Underline : part.height});
    canvas.opacity = opacity;
    if ((Loop::stepCount() - shownSince_) / BlinkSteps % 2 == 0) canvas.rectangle(caret());
}
