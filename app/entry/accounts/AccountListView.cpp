#include "entry/accounts/AccountListView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"

namespace {

constexpr double RowHeight = 64;

} // namespace

AccountListView::AccountListView(Rect place, std::vector<Value> accounts, Picked picked, Picked forgotten)
    : CardList(place, 1, RowHeight, [forgotten](Node* card, const Value& account) {
        auto* row = ::place(card->add<Sprite>(commonImage("login/accountbg.png")), middleOf(card));
        double middle = row->size().height / 2;
        ::place(row->add<Label>(account["accountId"].toText(), 25, Hue::Cream), {22, middle}, Left);
        row->add<ScaleButton>("login/del.png", [forgotten, account] { forgotten(account); })
            ->setPosition(row->size().width - 34, middle);
    }) {
    whenTapped(std::move(picked));
    fill(std::move(accounts));
}
