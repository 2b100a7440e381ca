#include "home/encyclopedia/EncyclopediaView.h"

#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "home/encyclopedia/GameStrategyListView.h"
#include "home/encyclopedia/HeroIntroduceListView.h"
#include "home/encyclopedia/SystemIntroduceListView.h"
#include "kit/Place.h"
#include "kit/lists/TabList.h"
#include "tables/Texts.h"

namespace {

constexpr int64_t Pages = 3;
constexpr size_t HeroPage = 1;
constexpr double MenuWidth = 150;
constexpr Size PageSize = {UIView::Inside.width - MenuWidth - 10, UIView::Inside.height};
constexpr Rect ListPlace = {8, 8, PageSize.width - 16, PageSize.height - 16};

} // namespace

EncyclopediaView::EncyclopediaView()
    : UIView("EncyclopediaView") {
    setTitle("image/title/ui/title_encyclo.png");
    std::vector<std::string> names;
    for (int64_t page = 1; page <= Pages; ++page) names.push_back(textItem("EncyclopediaText", 3, page));
    menu_ = getPanel()->add<TabList>(Rect{Inside.x, Inside.y, MenuWidth, Inside.height}, names);
    menu_->setSound("");
    menu_->whenTapped([this](size_t index) { choseItem(index); });
    choseItem(HeroPage);
}

void EncyclopediaView::choseItem(size_t index) {
    menu_->choose(index);
    if (page_) page_->remove();
    page_ = getPanel()->add<NinePatch>(commonImage("info_bg_13.png"), PageSize);
    place(page_, {Inside.x + Inside.width - PageSize.width, Inside.y}, LowerLeft);
    switch (index) {
    case 0: addStrategies(); break;
    case HeroPage: page_->add<HeroIntroduceListView>(ListPlace); break;
    default: page_->add<SystemIntroduceListView>(ListPlace); break;
    }
}

void EncyclopediaView::addStrategies() {
    constexpr double BarHeight = 40;
    place(page_->add<Sprite>(commonImage("info_bg_109.png")), {PageSize.width / 2, ListPlace.y}, Bottom);
    page_->add<GameStrategyListView>(
        Rect{ListPlace.x, ListPlace.y + BarHeight, ListPlace.width, ListPlace.height - BarHeight});
}
