#include "heroes/HeroView.h"

#include "engine/pictures/Label.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "heroes/AllHeroListView.h"
#include "heroes/FeedListView.h"
#include "heroes/HeroUpgradeView.h"
#include "heroes/dialogs/HeroUpStarConfirmDlg.h"
#include "heroes/dialogs/YuanShenDropWayDlg.h"
#include "kit/Follow.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "player/UserData.h"
#include "player/heroes/HeroBO.h"
#include "protocol/requests/ItemRequests.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Rect Pages = {52, 34, 896, 424};

/// The own heroes, and those who can be won now.
std::pair<size_t, std::vector<int64_t>> whoCanBeHad() {
    std::vector<int64_t> ready;
    for (const HeroKind* hero : UserData::getUnRecruitHeros())
        if (HeroBO::canRecruit(*hero)) ready.push_back(hero->heroId);
    return {session<Roster>().heroes.size(), ready};
}

} // namespace

HeroView::HeroView(const Options& options)
    : UIView("HeroView")
    , options_(options) {
    addTitleView();
    std::vector<std::string> captions = {text("HeroText", 34)};
    if (options_.itemId == 0)
        for (int vocation : {35, 36, 37}) captions.push_back(text("HeroText", vocation));
    pages_ = getPanel()->add<MultiPageView>(Pages, captions,
                                            [this](Node* page, size_t index) { fillPage(page, index); });
    pages_->setPageIndex(0);
    if (options_.itemId != 0) return;

    auto explain = [] { Doors::open("HeroExlpainDlg"); };
    auto* guide = getPanel()->add<MenuButton>("btn_1", explain, text("HeroText", "explain"));
    place(guide, {Pages.x + Pages.width - 74, Pages.y + Pages.height + 28});
    guide->label()->setFontSize(FONTS_SIZE_SMALL);
}

void HeroView::fillPage(Node* page, size_t index) {
    Rect area = {0, 0, page->size().width, page->size().height - 6};
    if (options_.itemId != 0) {
        auto* feeding = page->add<FeedListView>(area, options_.itemId);
        feeding->createSlider();
        // However the player leaves. The answer comes when this screen has gone.
        whenExit(Listener<>{Owner::login(), [this, feeding] {
                                ManagerRequest::requestUseItem({}, feeding->used(), options_.itemId);
                            }});
        return;
    }
    auto* list = page->add<AllHeroListView>(area, [this](int64_t heroId) { open(heroId); });
    // Who has grown keeps its place while the player looks.
    follow(list, whoCanBeHad, [this, list, index](const auto&) {
        list->fill(orderRoster(static_cast<int>(index), options_.firstHeroId));
    });
    list->createSlider();
    lists_[index] = list;
}

void HeroView::open(int64_t heroId) {
    const HeroKind& kind = heroKind(heroId);
    if (!UserData::hasHero(heroId)) {
        if (HeroBO::canRecruit(kind)) return compose(heroId);
        return make<YuanShenDropWayDlg>(heroId)->open();
    }
    constexpr int Pieces = 4; // besides the divine weapon
    if (std::count(kind.equips.begin(), kind.equips.begin() + Pieces, 0) > 0)
        return Toast::show(text("HeroText", 101));
    std::vector<int64_t> heroes;
    // As the cards stand, whatever has become of the heroes since.
    for (int64_t other : lists_[pages_->getPageIndex()]->upper())
        if (UserData::hasHero(other)) heroes.push_back(other);
    UIDirector::pushUI(make<HeroUpgradeView>(heroId, heroes));
}

void HeroView::compose(int64_t heroId) {
    const HeroKind& kind = heroKind(heroId);
    double cost = HeroDM::getHeroRecruitCost(kind.defaltStar);
    auto pay = [heroId, cost] {
        if (cost > session<Lord>().coin) return void(Doors::open("ExchangeCoinDlg"));
        HeroBO::asynComposeHero(heroId, {});
    };
    make<HeroUpStarConfirmDlg>(kind.heroName, cost, pay, HeroUpStarConfirmDlg::Recruit)->open();
}
