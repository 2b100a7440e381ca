#include "shops/VipView.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/buttons/PageArrow.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ScrollPage.h"
#include "kit/text/RichLabel.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double TitleHeight = 56, Side = 110;

Color colorOf(const char* style) {
    const Value& color = textEntry("VipText", "TYPE")[style]["COLOR"];
    auto part = [&color](int i) { return static_cast<uint8_t>(color[i].toInt()); };
    return {part(0), part(1), part(2)};
}

/// The text of a level names columns of the table of levels; their values stand out.
void writePrivileges(Cell* page, int level) {
    constexpr int Parameter = 2;
    auto* words = place(page->add<RichLabel>(), {40, page->size().height - 28});
    words->setSpaceY(23);
    Color plain = colorOf("TEXT"), bright = colorOf("PARAM");
    for (const Value& piece : textEntry("VipText", "vip" + std::to_string(level)).items()) {
        bool isValue = piece["type"] == Parameter;
        std::string said = piece["text"].toText();
        if (isValue)
            said = VipDM::getVipRecordByVipLevel(level)[said].toText() + piece["numberFormat"].toText();
        Color color = isValue ? bright : plain;
        if (piece["ln"].toBool())
            words->println(said, FONTS_SIZE_SMALL, color);
        else
            words->print(said, FONTS_SIZE_SMALL, color);
    }
}

} // namespace

VipView::VipView(Size size) {
    setSize(size);
    Rect sheet = {Side, 6, size.width - 2 * Side, size.height - TitleHeight - 6};
    place(add<NinePatch>(commonImage("info_bg_73.png"), Size{sheet.width, sheet.height}), {sheet.x, sheet.y},
          LowerLeft);
    auto* vip =
        place(add<Sprite>(commonImage("icon_vip.png")), {size.width / 2, size.height - TitleHeight / 2});
    vip->setScale(1.4);
    title_ = place(vip->add<BitmapLabel>(numberFont(15)), {64, 17}, Center);

    pages_ = add<ScrollPage>(sheet);
    double middle = sheet.y + sheet.height / 2;
    back_ = addPageArrow(this, {Side / 2, middle}, -1, [this] { turn(-1); });
    on_ = addPageArrow(this, {size.width - Side / 2, middle}, 1, [this] { turn(1); });
    pages_->whenShown([this](size_t index) { showTitle(static_cast<int>(index) + 1); });
    pages_->fill(numbers(1, VipDM::getMaxVipLevel()), writePrivileges);
    follow(
        this, [] { return session<Lord>().vip; },
        [this](int vip) { pages_->scrollToCell(static_cast<size_t>(std::max(vip, 1) - 1)); });
}

void VipView::showTitle(int level) {
    title_->setText(std::to_string(level));
    back_->setVisible(level > 1);
    on_->setVisible(level < VipDM::getMaxVipLevel());
}

void VipView::turn(int way) {
    pages_->scrollToCell(static_cast<size_t>(static_cast<int>(pages_->getCurrentIndex()) + way), true);
}
