#include "gangs/joining/SearchPage.h"

#include "engine/pictures/Label.h"
#include "gangs/joining/GangOfferCard.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/text/InputField.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

SearchPage::SearchPage(Size size) {
    constexpr int MaxTyped = 10;
    setSize(size);
    Vec2 line = {size.width / 2, size.height - 90};
    place(add<Label>(coloredText("GangText", 20), FONTS_SIZE_MEDIUM), line - Vec2{186, 0}, Right);
    id_ = place(add<InputField>(Size{340, 58}), line);
    id_->setMaxLength(MaxTyped);
    place(add<MenuButton>(
              "btn_2", [this] { search(); }, text("GangText", 21)),
          line + Vec2{270, 0});
}

void SearchPage::search() {
    std::string id = id_->text();
    if (id.empty()) return Toast::show(text("GangText", 22));
    if (!std::ranges::all_of(id, [](char each) { return each >= '0' && each <= '9'; }))
        return Toast::show(text("GangText", 24));
    // No gang has the id 0, which stands for the player's own.
    if (id.find_first_not_of('0') == id.npos) return show({});
    ManagerRequest::requestGetPartyList({this, [this] { show(session<GangOffers>().partySearch); }}, id);
}

void SearchPage::show(const std::vector<GangOffer>& found) {
    if (found_) found_->remove();
    found_ = nullptr;
    if (found.empty()) return Toast::show(text("GangText", 23));
    found_ = place(add<GangOfferCard>(found.front()), {size().width / 2, size().height / 2 - 40});
}
