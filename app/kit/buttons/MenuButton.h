#pragma once

#include "engine/pictures/ColoredText.h"
#include "kit/buttons/Button.h"

#include <optional>

class Label;

/// What a button shows in each state; only the normal picture is needed.
struct ButtonLook {
    Ref<Node> normal;
    Ref<Node> selected = {};
    Ref<Node> disabled = {};

    ButtonLook(Ref<Node> normal, Ref<Node> selected = {}, Ref<Node> disabled = {});
    /// A family of pictures: "btn_1" is "btn_1_normal.png" with "btn_1_selected.png" and "btn_1_disabled.png"
    /// where they exist. The name of a file, "btn_close.png", is that one picture.
    ButtonLook(const char* family);
    ButtonLook(const std::string& family);
    /// The same, stretched to a size.
    ButtonLook(const std::string& family, Size size);
};

/// The usual button: pictures for its states, and words if wanted.
///
///     add<MenuButton>("btn_2", [this] { buy(); }, "购买");
class MenuButton : public Button {
public:
    /// Of words without a colour of their own: on buttons wider than 180, which are gold, and on the others,
    /// which are lacquer.
    static constexpr Color BUTTON_BIG_LABEL_COLOR = {60, 42, 80};
    static constexpr Color BUTTON_SMALL_LABEL_COLOR = {251, 250, 246};

    explicit MenuButton(ButtonLook look, Tapped tapped = {}, std::string_view label = {},
                        std::optional<Color> labelColor = {});
    MenuButton(ButtonLook look, Tapped tapped, const ColoredText& label);

    /// The words; the first call decides their colour.
    void setLabel(std::string_view text, std::optional<Color> color = {});
    /// How they look can be changed there.
    Label* label();

    /// New pictures on a button of the same size.
    void setLook(ButtonLook look);
    void setEnabled(bool enabled) override;

    void dispatchTouchEvent(bool) override {}

protected:
    void onPressed(Vec2 point) override;
    void onMoved(Vec2 point) override;
    void onReleased(Vec2 point) override;

private:
    void show(const Ref<Node>& picture);
    void showResting();

    ButtonLook look_;
    Label* label_ = nullptr;
};
