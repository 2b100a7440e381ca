#include "kit/buttons/MenuButton.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/services/Files.h"
#include "kit/Place.h"
#include "shell/Global.h"

namespace {

constexpr int DisabledLabelOpacity = 150;
constexpr double LabelMargin = 12;
constexpr double WidestSmall = 180;

bool isLight(Color color) {
    return color.r + color.g + color.b > 3 * 128;
}

Ref<Node> picture(const std::string& file, Size size) {
    if (size == Size()) return make<Sprite>(file);
    return make<NinePatch>(file, size);
}

Ref<Node> pictureIfAny(const std::string& file, Size size) {
    return Files::exists(file) ? picture(file, size) : Ref<Node>();
}

} // namespace

ButtonLook::ButtonLook(Ref<Node> normal, Ref<Node> selected, Ref<Node> disabled)
    : normal(std::move(normal))
    , selected(std::move(selected))
    , disabled(std::move(disabled)) {}

ButtonLook::ButtonLook(const char* family)
    : ButtonLook(std::string(family)) {}

ButtonLook::ButtonLook(const std::string& family)
    : ButtonLook(family, Size()) {}

ButtonLook::ButtonLook(const std::string& family, Size size) {
    std::string path = commonImage(family);
    if (path.ends_with(".png") || path.ends_with(".jpg")) {
        normal = picture(path, size);
        return;
    }
    normal = picture(path + "_normal.png", size);
    selected = pictureIfAny(path + "_selected.png", size);
    disabled = pictureIfAny(path + "_disabled.png", size);
}

MenuButton::MenuButton(ButtonLook look, Tapped tapped, std::string_view label, std::optional<Color> labelColor)
    : Button(std::move(tapped))
    , look_(Ref<Node>()) {
    if (look.normal)
        setSize({look.normal->size().width * look.normal->scaleX(),
                 look.normal->size().height * look.normal->scaleY()});
    setLook(std::move(look));
    if (!label.empty()) setLabel(label, labelColor);
}

MenuButton::MenuButton(ButtonLook look, Tapped tapped, const ColoredText& label)
    : MenuButton(std::move(look), std::move(tapped), label.text, label.color) {}

void MenuButton::setLook(ButtonLook look) {
    for (const Ref<Node>& old : {look_.normal, look_.selected, look_.disabled})
        if (old) old->remove();
    look_ = std::move(look);
    for (const Ref<Node>& picture : {look_.normal, look_.selected, look_.disabled}) {
        if (!picture) continue;
        addChild(picture);
        place(picture.get(), middleOf(this), Center);
    }
    if (label_) label_->setZ(1);
    showResting();
}

void MenuButton::setLabel(std::string_view text, std::optional<Color> color) {
    if (!label_) {
        Color own = size().width > WidestSmall ? BUTTON_BIG_LABEL_COLOR : BUTTON_SMALL_LABEL_COLOR;
        label_ = add<Label>(text, FONTS_SIZE_BIG, color.value_or(own));
        // Some lacquer buttons turn to paper while pressed.
        if (isLight(color.value_or(own))) label_->setOutline({70, 22, 10});
        // Where the picture can't be read, the words alone are the button.
        if (size() == Size())
            setSize({label_->size().width + 2 * LabelMargin, label_->size().height + 2 * LabelMargin});
        label_->setPosition(middleOf(this) + Vec2{0, 5});
        showResting();
    }
    label_->setText(text);
    fit(label_, size().width - 2 * LabelMargin);
}

Label* MenuButton::label() {
    // An update may have no words for a button.
    if (!label_) setLabel("");
    return label_;
}

void MenuButton::setEnabled(bool enabled) {
    Button::setEnabled(enabled);
    showResting();
}

void MenuButton::show(const Ref<Node>& picture) {
    for (const Ref<Node>& each : {look_.normal, look_.selected, look_.disabled})
        if (each) each->setVisible(each == picture);
}

void MenuButton::showResting() {
    bool greyed = !isEnabled() && look_.disabled;
    show(greyed ? look_.disabled : look_.normal);
    if (label_) label_->setOpacity(greyed ? DisabledLabelOpacity : 255);
}

void MenuButton::onPressed(Vec2) {
    show(look_.selected ? look_.selected : look_.normal);
}

void MenuButton::onMoved(Vec2 point) {
    if (covers(point))
        onPressed(point);
    else
        showResting();
}

void MenuButton::onReleased(Vec2) {
    showResting();
}
