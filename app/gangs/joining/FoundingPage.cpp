#include "gangs/joining/FoundingPage.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/services/Utf8.h"
#include "gamedata/Lord.h"
#include "gamedata/WordsDM.h"
#include "gamedata/gangs/GangDM.h"
#include "gangs/GangIcon.h"
#include "gangs/SelectGangIconDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "kit/text/InputField.h"
#include "kit/text/NumberHelper.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr size_t MaxNameLength = 6;
constexpr int MaxTyped = 10;
constexpr Size Sheet = {640, 356};
constexpr double Column = 214;

} // namespace

FoundingPage::FoundingPage(Size size) {
    setSize(size);
    auto* sheet = place(add<NinePatch>(commonImage("info_bg_75.png"), Sheet), middleOf(this));
    auto addCaption = [sheet](int words, double height) {
        place(sheet->add<Label>(coloredText("GangText", words), FONTS_SIZE_MEDIUM), {Column - 16, height},
              Right);
    };
    addCaption(4, 306);
    name_ = place(sheet->add<InputField>(Size{340, 58}), {Column, 306}, Left);
    name_->setMaxLength(MaxTyped);
    addCaption(5, 208);
    icon_ = place(sheet->add<GangIcon>(selectedGangIconId_), {Column, 208}, Left);
    place(sheet->add<MenuButton>(
              "btn_1", [this] { choseIcon(); }, text("GangText", 7)),
          {Column + 210, 208});
    addCaption(6, 122);
    auto* ingot = place(sheet->add<Sprite>(commonImage("icon_ingot.png")), {Column, 122}, Left);
    std::string price = NumberHelper::whole(GangDM::creatCost);
    place(sheet->add<Label>(price, FONTS_SIZE_MEDIUM, Hue::Cream), {Column + ingot->size().width + 8, 122},
          Left);
    place(sheet->add<MenuButton>(
              "btn_2", [this] { found(); }, text("GangText", 8)),
          {Sheet.width / 2, 52});
}

void FoundingPage::choseIcon() {
    Listener<int64_t> chosen{this, [this](int64_t icon) {
                                 selectedGangIconId_ = icon;
                                 icon_->setIcon(icon);
                             }};
    make<SelectGangIconDlg>(chosen)->open();
}

void FoundingPage::found() {
    std::string name = name_->text();
    if (Utf8::isBlank(name)) return Toast::show(text("GangText", 9));
    if (WordsDM::hasSensitiveWords(name)) return Toast::show(text("GangText", 96));
    if (Utf8::length(name) > MaxNameLength) return Toast::show(fill(text("GangText", 95), {MaxNameLength}));
    if (session<Lord>().ingot < GangDM::creatCost) return Toast::show(text("GangText", 11));
    make<ConfirmDialog>(text("GangText", 10), Listener<>{this, [this, name] { create(name); }})->open();
}

void FoundingPage::create(const std::string& name) {
    ManagerRequest::requestPartyCreate([] { Toast::show(text("GangText", 19)); }, name, selectedGangIconId_);
}
