#include "engine/input/TextBox.h"

#include "engine/pictures/Canvas.h"
#include "engine/pictures/Font.h"
#include "engine/pictures/Label.h"
#include "engine/services/Utf8.h"
#include "engine/world/Loop.h"

#include <SDL.h>

#include <algorithm>

namespace {

Handle<TextBox> filled;

void watchPresses() {
    Touches::setPressWatcher([](const Touch& touch) {
        TextBox* box = TextBox::active();
        if (box && !box->covers(touch.point)) box->endEntry();
    });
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
        if (touch.phase == TouchPhase::Began) beginEntry();
        return true;
    });
    show();
}

TextBox::~TextBox() = default;

void TextBox::setText(std::string_view text) {
    text_ = text;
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
    if (SDL_WasInit(SDL_INIT_VIDEO)) {
        SDL_StartTextInput();
        // Some desktops let go only of an input method that was just called. A phone's keyboard would go too.
        if (keysOnly_ && !SDL_HasScreenKeyboardSupport()) SDL_StopTextInput();
    }
    watch_ = everyStep([this] {
        if (!shown()) endEntry();
    });
    tell(Change::Began);
}

void TextBox::endEntry() {
    // What an input method still composes is what the player has written.
    if (active() == this && !composing_.empty()) type(std::string(composing_));
    if (active() != this) return;
    filled = {};
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
    stopTimer(watch_);
    composing_.clear();
    show();
    tell(Change::Ended);
}

void TextBox::onExit() {
    endEntry();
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
        size_t length = Utf8::length(text_), most = static_cast<size_t>(maxLength_);
        taken = Utf8::start(taken, most > length ? most - length : 0);
    }
    text_ += taken;
    show();
    if (!taken.empty()) tell(Change::Changed);
}

void TextBox::compose(std::string_view text) {
    composing_ = numeric_ ? std::string_view() : text;
    show();
}

void TextBox::eraseLast() {
    // The input method takes back its own letters.
    if (!composing_.empty() || text_.empty()) return;
    text_ = Utf8::withoutLast(text_);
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
    std::string text = text_ + composing_;
    if (masked_) text = std::string(Utf8::length(text), '*');
    label_->setBox({multiline_ ? size().width : 0, 0});
    label_->setText(text);
    if (multiline_) {
        label_->setAnchor({0, 1});
        label_->setPosition(0, size().height);
    } else {
        // While it is filled, the end of a long text stays in sight.
        bool long_ = active() == this && label_->size().width > size().width;
        label_->setAnchor({long_ ? 1.0 : 0.0, 0.5});
        label_->setPosition(long_ ? size().width : 0, size().height / 2);
    }
}

void TextBox::paint(Canvas& canvas) {
    constexpr int BlinkSteps = 30;
    if (active() != this || Loop::stepCount() / BlinkSteps % 2) return;
    std::string_view shownText = label_->text();
    double line = label_->lineHeight();
    Rect box = label_->boxInParent();
    std::vector<std::string> lines = Font::wrap(shownText, label_->fontSize(), multiline_ ? size().width : 0);
    double x = box.x + (lines.empty() ? 0 : Font::width(lines.back(), label_->fontSize()));
    double y = shownText.empty() ? box.y + box.height / 2 - (multiline_ ? line : line / 2) : box.y;
    canvas.rectangle({std::min(x + 1, size().width - 2), y, 2, line});
}
