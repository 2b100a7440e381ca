#include "kit/dialogs/InputDialog.h"

#include "engine/pictures/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/text/InputField.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

namespace {

constexpr Size Field = {420, 62};

} // namespace

InputDialog::InputDialog(std::string_view prompt, std::function<void()> ok)
    : BaseDialog("dlg_bg_3.png", {.alpha = 100, .enter = ENTER_ACTION_NONE}) {
    double middle = bg()->size().width / 2;
    place(bg()->add<Label>(prompt, FONTS_SIZE_MEDIUM, Hue::Gold), {middle, 290});
    field_ = place(bg()->add<InputField>(Field), {middle, 200});

    auto* no = bg()->add<MenuButton>(
        "btn_1", [this] { startCloseDialog(); }, text("DialogText", 2));
    place(no, {middle - 115, 85})->setSound("ui_cancel_return");
    ok_ = place(bg()->add<MenuButton>("btn_2", std::move(ok), text("DialogText", 1)), {middle + 115, 85});
    hasCloseButton();
}

std::string InputDialog::input() const {
    return field_->text();
}

void InputDialog::setInput(std::string_view text) {
    field_->setText(text);
}

void InputDialog::addDice(std::function<void()> rolled) {
    field_->setPosition(field_->position() - Vec2{30, 0});
    auto* dice = bg()->add<ScaleButton>("icon_dice.png", std::move(rolled));
    place(dice, field_->position() + Vec2{Field.width / 2 + 44, 0})->setScale(0.85);
}

void InputDialog::cancel() {
    ManagerSound::playSound("ui_cancel_return");
    startCloseDialog();
}
