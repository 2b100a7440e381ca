#include "gangs/GangMainView.h"

#include "gamedata/Lord.h"
#include "gangs/GangHome.h"
#include "gangs/joining/FoundingPage.h"
#include "gangs/joining/GangOfferCard.h"
#include "gangs/joining/SearchPage.h"
#include "kit/Follow.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/dialogs/Dialog.h"
#include "kit/lists/CardList.h"
#include "protocol/requests/GangRequests.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>
#include <array>

namespace {

constexpr Rect Pages = {42, 42, 916, 386};
/// Asks for the player's gang, or for those that he may join.
constexpr int64_t Own = 0;

void addOffers(Node* page) {
    constexpr double Width = GangOfferCard::Extent.width;
    Rect area = {(Pages.width - Width) / 2, 0, Width, Pages.height - 8};
    auto draw = [](Node* card, const GangOffer& offer) {
        place(card->add<GangOfferCard>(offer), middleOf(card));
    };
    auto* list = page->add<CardList<GangOffer>>(area, 1, GangOfferCard::Extent.height, draw);
    list->createSlider();
    list->addShades();
    list->setEmptyText(text("GangText", "noGang"));
    follow(
        list, [] { return session<GangOffers>().partyList; },
        [list](const std::vector<GangOffer>& offers) { list->refill(offers); });
}

/// Whether the player is where only members have any business.
bool isInRoom() {
    constexpr std::array Rooms = {"GangFunView", "PartyContributeView", "PartyActiveView", "GangShopView"};
    return std::ranges::any_of(Rooms, UIView::top);
}

} // namespace

GangMainView::GangMainView()
    : UIView("GangMainView") {
    setTitle("image/title/ui/title_gonghui.png");
    // Whoever joins or founds one, is accepted or sent away.
    follow(
        this, [] { return session<Lord>().partyId; },
        [this](int64_t gang) {
            closeDialogs();
            // The page's own answer may have told of it.
            if (gang != shown_) show();
        });
    // He may have been sent away during a battle, and come back from it.
    follow(
        this, [] { return session<Lord>().partyId == 0 && isInRoom(); },
        [](bool stranger) {
            if (stranger) UIDirector::pop();
        });
    // Gifts and offerings begin anew. Whoever is in none may just be writing the name of one.
    NotificationData::bindUpdate(this, ReloadedEvent, [] {
        constexpr bool Mask = false;
        if (session<Lord>().partyId > 0) ManagerRequest::requestGetPartyList({}, Own, Mask);
    });
}

/// They were about the gang of before.
void GangMainView::closeDialogs() {
    for (const Ref<Node>& child : std::vector(children()))
        if (auto* dialog = dynamic_cast<Dialog*>(child.get())) dialog->startCloseDialog();
}

void GangMainView::show() {
    auto answered = [this] {
        if (content_) content_->remove();
        shown_ = session<Lord>().partyId;
        if (shown_ > 0)
            content_ = place(getPanel()->add<GangHome>(), {Inside.x, Inside.y});
        else
            showOffers();
    };
    // A battle for the gang may lie over it.
    ManagerRequest::requestGetPartyList({this, answered}, Own, visible());
}

void GangMainView::showOffers() {
    auto fill = [](Node* page, size_t index) {
        if (index == 0) addOffers(page);
        if (index == 1) page->add<FoundingPage>(page->size());
        if (index == 2) page->add<SearchPage>(page->size());
    };
    std::vector<std::string> captions = {text("GangText", 1), text("GangText", 2), text("GangText", 3)};
    auto* pages = getPanel()->add<MultiPageView>(Pages, captions, fill);
    pages->setPageIndex(0);
    content_ = pages;
}
