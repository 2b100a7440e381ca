#include "kit/lists/ItemPagesView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemSummary.h"
#include "player/BagBO.h"
#include "shell/Global.h"

#include <utility>

namespace {

constexpr Rect Pages = {54, 46, 556, 388};
constexpr Vec2 SheetCorner = {634, 42};

} // namespace

ItemPagesView::ItemPagesView(std::string_view name, const std::vector<std::string>& captions,
                             ItemPages::Style style)
    : UIView(name)
    , pages_(getPanel()->add<ItemPages>(Pages, captions, style))
    , sheet_(getPanel()->add<NinePatch>(commonImage("info_bg_76.png"), Sheet)) {
    addTitleView();
    place(sheet_, SheetCorner, LowerLeft);
    pages_->whenChosen([this] { showChosen(); });
}

void ItemPagesView::showItems(Read read) {
    follow(this, std::move(read), [this](std::vector<ItemPages::Items> pages) {
        // A server ahead of the tables may give what can't be shown yet.
        for (ItemPages::Items& page : pages)
            std::erase_if(
                page, [](const Award& item) { return BagBO::getItemInfo(item.kind, item.id).asset.empty(); });
        pages_->setItems(std::move(pages));
    });
}

void ItemPagesView::showChosen() {
    sheet_->removeAllChildren();
    const Award* item = pages_->chosen();
    sheet_->setVisible(item);
    if (item) tellAbout(*item);
}

ItemSummary* ItemPagesView::addSummary(const Award& item, std::optional<double> count) {
    auto* summary = place(sheet_->add<ItemSummary>(item.kind, item.id, count), {10, Sheet.height - 14});
    place(sheet_->add<Sprite>(commonImage("style_14.png")), {Sheet.width / 2, 304})->setScale(0.42, 1);
    auto* words = sheet_->add<Label>(BagBO::getItemInfo(item.kind, item.id).desc, FONTS_SIZE_SMALL, Hue::Ink);
    words->setBox({Sheet.width - 40, 0});
    place(words, {20, 292}, UpperLeft);
    return summary;
}
