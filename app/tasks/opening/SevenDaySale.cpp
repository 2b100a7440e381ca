#include "tasks/opening/SevenDaySale.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "kit/text/RichLabel.h"
#include "player/BagBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr double ItemX = 110, TextX = 190;

} // namespace

SevenDaySale::SevenDaySale(Rect place, int64_t id) {
    setPosition(place.x, place.y);
    setSize({place.width, place.height});
    auto now = [id] {
        const SevenDayTask* sale = ActivityBO::find(id);
        return sale ? *sale : SevenDayTask();
    };
    follow(this, now, [this](const SevenDayTask& sale) { show(sale); });
}

void SevenDaySale::show(const SevenDayTask& sale) {
    sale_ = sale;
    removeAllChildren();
    auto* board = place(add<NinePatch>(commonImage("info_bg_75.png"), size()), middleOf(this), Center);
    if (sale_.awards.empty()) return;
    double top = size().height;
    Award goods = sale_.awards[0];
    auto* item = place(board->add<ItemView>(goods.kind, goods.id), {ItemX, top - 80});
    item->setScale(0.8);
    item->extendItemViewToShowTipInfo();

    std::string name = BagBO::getItemInfo(goods.kind, goods.id).name;
    if (goods.count > 1) name += "*" + NumberHelper::whole(goods.count);
    place(board->add<Label>(name, FONTS_SIZE_BIG, Hue::Gold), {TextX, top - 52}, Left);
    auto* terms = place(board->add<RichLabel>(), {TextX, top - 104});
    std::string places = NumberHelper::whole(sale_.finishValue());
    terms->print(fill(text("Activity7DaysText", 7), {places}), FONTS_SIZE_SMALL, Hue::quality(5));
    terms->print(fill(text("Activity7DaysText", 8), {NumberHelper::whole(sale_.schedule), places}),
                 FONTS_SIZE_SMALL, sale_.schedule > 0 ? Hue::Good : Hue::Bad);
    addPrice(sale_.row()["price"].toReal());

    if (sale_.taken) return;
    // Beside the price. Further right lie the other pages' gifts, which a quick hand takes one after the other.
    place(board->add<MenuButton>(
              "btn_2", [this] { buy(); }, text("Activity7DaysText", 10)),
          {511, 52});
}

void SevenDaySale::addPrice(double price) {
    auto* line = place(add<RichLabel>(), {56, 52});
    auto print = [line](int64_t words, double amount, Color color) {
        line->print(textItem("Activity7DaysText", 9, words), FONTS_SIZE_SMALL, Hue::Cream);
        line->setSpaceX(6);
        Ref<Sprite> ingot = createItemSprite(BAG_KIND_INGOT);
        ingot->setScale(0.7);
        line->addIcon(ingot);
        line->print(NumberHelper::whole(amount), FONTS_SIZE_MEDIUM, color);
    };
    print(1, 2 * price, Hue::Muted);
    auto* slash = place(add<Sprite>(commonImage("activity/red_bias.png")), {178, 52});
    slash->setZ(1);
    line->setSpaceX(40);
    print(2, price, Hue::Gold);
}

void SevenDaySale::buy() {
    if (ActivityBO::getAwardTime() <= 0) return Toast::show(text("Activity7DaysText", 3));
    if (sale_.schedule <= 0) return Toast::show(text("Activity7DaysText", 19));
    if (session<Lord>().ingot < sale_.row()["price"].toReal()) {
        auto recharge = [] { UIDirector::pushUI(Doors::make("VipFrameView"), UIDirector::UI_LEVEL_MIN); };
        make<ConfirmDialog>(text("Activity7DaysText", 11), recharge)->open();
        return;
    }
    ActivityBO::getRewards(sale_.id, {});
}
