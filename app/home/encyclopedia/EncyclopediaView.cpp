#include "home/encyclopedia/EncyclopediaView.h"

#include "engine/Label.h"
#include "engine/NinePatch.h"
#include "engine/Sprite.h"
#include "home/encyclopedia/GameStrategyListView.h"
#include "home/encyclopedia/HeroIntroduceListView.h"
#include "home/encyclopedia/SystemIntroduceListView.h"
#include "kit/Place.h"
#include "kit/lists/GridList.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr size_t Pages = 3, HeroPage = 1;
constexpr double MenuWidth = 150;
constexpr double MenuRow = 74;
constexpr Color Chosen = {85, 36, 29};
constexpr Color Other = {177, 171, 155};
constexpr Size PageSize = {UIView::Inside.width - MenuWidth - 10, UIView::Inside.height};
constexpr Rect ListPlace = {8, 8, PageSize.width - 16, PageSize.height - 16};

} // namespace

EncyclopediaView::EncyclopediaView()
    : UIView("EncyclopediaView") {
    setTitle("image/title/ui/title_encyclo.png");
    auto draw = [this](Node* card, size_t index) {
        bool chosen = index == chosen_;
        auto* tab = card->add<Sprite>(commonImage(chosen ? "btn_14_selected.png" : "btn_14_normal.png"));
        place(tab, middleOf(card));
        auto* name = tab->add<Label>(textItem("EncyclopediaText", 3, static_cast<int64_t>(index) + 1),
                                     FONTS_SIZE_MEDIUM, chosen ? Chosen : Other);
        place(name, middleOf(tab));
    };
    Rect place = {Inside.x, Inside.y, MenuWidth, Inside.height};
    menu_ = getPanel()->add<GridList>(place, 1, MenuRow, draw);
    menu_->whenTapped([this](size_t index) { choseItem(index); });
    choseItem(HeroPage);
}

void EncyclopediaView::choseItem(size_t index) {
    chosen_ = index;
    menu_->refill(Pages);

    if (page_) page_->remove();
    page_ = getPanel()->add<NinePatch>(commonImage("info_bg_13.png"), PageSize);
    place(page_, {Inside.x + Inside.width - PageSize.width, Inside.y}, LowerLeft);
    switch (index) {
    case 0: page_->add<GameStrategyListView>(ListPlace); break;
    case HeroPage: page_->add<HeroIntroduceListView>(ListPlace); break;
    default: page_->add<SystemIntroduceListView>(ListPlace); break;
    }
}
