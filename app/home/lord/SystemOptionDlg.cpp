/*
 * Builds one list: a cell with four buttons, a header strip, then a row for each reminder. The
 * rows are added at once on ios and mac; on android they wait until the phone has answered and
 * SystemDM has read its settings, and on other platforms the header stays without rows. The look
 * and caption of the sound button are drawn from ManagerSound's state, while each reminder row
 * keeps its own switch and writes every change to SystemDM.
 */
#include "home/lord/SystemOptionDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "home/lord/ConvertCodeDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ListView.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/phone/GameService.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Area = {45, 40, 380, 460};
constexpr double ButtonsHeight = 340;
constexpr double HeaderHeight = 64;
constexpr double ReminderHeight = 66;

} // namespace

SystemOptionDlg::SystemOptionDlg()
    : BaseDialog("dlg_bg_2.png", {.alpha = 100})
    , list_(bg()->add<ListView>(Area)) {
    addButtons();
    Ref<Cell> header = make<Cell>(Size{Area.width, HeaderHeight});
    auto* strip = place(header->add<Sprite>(commonImage("info_bg_67.png")), middleOf(header.get()));
    place(strip->add<Label>(text("HomeText", 34), FONTS_SIZE_SMALL, Hue::Cream), middleOf(strip));
    list_->addCell(header);
    list_->createSlider();
    hasCloseButton();
    closeOutside();

    std::string platform = GameService::platform();
    if (platform == "ios" || platform == "mac") addReminders();
    if (platform != "android") return;
    // There the phone keeps the switches.
    Handle<SystemOptionDlg> self = this;
    // The answer may come when the dialog is gone: SystemDM still reads it, and the handle keeps
    // rows from being added to a dead dialog. The reading has to come first, as addReminders draws
    // from the options SystemDM holds.
    GameService::getAllPushSettings([self](const std::string& answer) {
        SystemDM::readPushSettings(Value::parse(answer));
        if (self) self->addReminders();
    });
}

void SystemOptionDlg::addButtons() {
    Ref<Cell> cell = make<Cell>(Size{Area.width, ButtonsHeight});
    auto add = [&cell](const char* family, int column, int row, std::function<void()> tapped) {
        // Centres the columns at 95 and 285 of the width of 380, and the rows at 278 and 113 of
        // the height of 340.
        Vec2 at = {Area.width * (0.25 + 0.5 * column), ButtonsHeight - 62 - 165.0 * row};
        return place(cell->add<MenuButton>(family, std::move(tapped)), at);
    };
    auto caption = [&cell](MenuButton* button, const std::string& words) {
        return place(cell->add<Label>(words, FONTS_SIZE_SMALL, Hue::Ink), button->position() - Vec2{0, 74});
    };
    sound_ = add("btn_sound_on", 0, 0, [this] { soundMana(); });
    sound_->setSound("");
    soundCaption_ = caption(sound_, "");
    // Gives the empty caption its first words. showSound uses both sound_ and soundCaption_, so
    // both must be set by now.
    showSound();
    caption(add("btn_chat_black", 1, 0, [] { Doors::open("ChatBlackListDlg"); }), text("HomeText", 32));
    caption(add("btn_feedback", 0, 1, [] { Toast::show(text("HomeText", 45)); }), text("HomeText", 33));
    caption(add("btn_gift_code", 1, 1, [] { make<ConvertCodeDlg>()->open(); }), text("HomeText", 46));
    list_->addCell(cell);
}

void SystemOptionDlg::soundMana() {
    ManagerSound::setSoundEnable(!ManagerSound::soundEnable());
    // Tests the state after the flip, so the music is started only when sound has just gone on.
    if (ManagerSound::soundEnable()) ManagerSound::playMusic("main", true);
    showSound();
}

void SystemOptionDlg::showSound() {
    bool on = ManagerSound::soundEnable();
    sound_->setLook(on ? "btn_sound_on" : "btn_sound_off");
    soundCaption_->setText(text("HomeText", on ? 30 : 31));
}

void SystemOptionDlg::addReminders() {
    for (const SystemDM::CueOption& option : SystemDM::getCueOptions()) addReminder(option);
}

void SystemOptionDlg::addReminder(const SystemDM::CueOption& option) {
    Ref<Cell> cell = make<Cell>(Size{Area.width, ReminderHeight});
    double middle = ReminderHeight / 2;
    place(cell->add<Label>(option.label, FONTS_SIZE_SMALL, Hue::Ink), {20, middle}, Left);
    auto* button = place(cell->add<MenuButton>("btn_1"), {Area.width - 85, middle});
    auto show = [button](bool on) { button->setLabel(textItem("HomeText", 36, on ? 1 : 2)); };
    show(option.status);
    // The tap comes after this call has returned, so the key and the status are copied. The lambda
    // is mutable because its own `on` is what flips from tap to tap.
    button->whenTapped([show, key = option.key, on = option.status]() mutable {
        on = !on;
        SystemDM::setCueStatus(key, on);
        show(on);
    });
    list_->addCell(cell);
}
