#pragma once

#include "kit/lists/GridList.h"

#include <algorithm>
#include <numeric>
#include <utility>

/// The things of a list that are known by their number, as chapters and levels are.
inline std::vector<int> numbers(int first, int last) {
    std::vector<int> all(static_cast<size_t>(std::max(last - first + 1, 0)));
    std::iota(all.begin(), all.end(), first);
    return all;
}

/// Like things in rows, or one a row, that scroll: most lists of the game. It keeps its own copy of what it
/// shows, so whatever becomes of the player's state meanwhile, a card is drawn from the thing that it stands
/// for, and a tap tells that very thing:
///
///     heroes_ = panel->add<CardList<HeroTable>>(Rect{20, 20, 560, 420}, 4, 130,
///                                               [](Node* card, const HeroTable& hero) {
///                                                   place(card->add<HeroHead>(hero), middleOf(card));
///                                               });
///     heroes_->whenTapped([this](const HeroTable& hero) { show(hero.heroId); });
///     heroes_->fill(session<Roster>().heroes);
///
/// Buttons on a card work as anywhere; a tap on one does not count as a tap on the card. What a button needs of
/// the thing it copies, since `refill` brings new ones.
template<class T>
class CardList : public GridList {
public:
    using Draw = std::function<void(Node* card, const T& thing)>;
    /// `perRow` cards share the width of the list. A horizontal list has columns of cards that are `rowLength`
    /// wide.
    CardList(Rect place, size_t perRow, double rowLength, Draw draw, Direction direction = DIRECTION_VERTICAL)
        : GridList(
              place, perRow, rowLength, [this](Node* card, size_t i) { draw_(card, things_[i]); }, direction)
        , draw_(std::move(draw)) {}

    /// Shows other things, from the start.
    void fill(std::vector<T> things) {
        things_ = std::move(things);
        GridList::fill(things_.size());
    }
    /// The same, but stays where it was scrolled to, as far as it still can.
    void refill(std::vector<T> things) {
        things_ = std::move(things);
        GridList::refill(things_.size());
    }
    /// One thing has changed; its card is drawn anew. Nothing happens beyond the last.
    void change(size_t place, T thing) {
        note(place, std::move(thing));
        redraw(place);
    }
    /// The same for a card that shows it already.
    void note(size_t place, T thing) {
        if (place < things_.size()) things_[place] = std::move(thing);
    }
    /// Draws all that is seen anew, when something beside the things has changed.
    void renew() { GridList::refill(things_.size()); }
    const std::vector<T>& things() const { return things_; }
    /// Where a thing stands now, for `change` and `card`; beyond the last when it has gone. It may be known by
    /// one of its fields: `goods_->placeOf(sold.index, &ShopSlot::index)`.
    template<class Wanted, class Field = std::identity>
    size_t placeOf(const Wanted& wanted, Field field = {}) const {
        return static_cast<size_t>(std::ranges::find(things_, wanted, field) - things_.begin());
    }
    /// Nothing chosen, or nothing there.
    const T* chosen() const { return selected() ? &things_[*selected()] : nullptr; }

    /// Heard with the click of a button. The thing is the listener's own: it may fill the list anew.
    void whenTapped(std::function<void(const T& thing)> tapped) {
        GridList::whenTapped([this, tapped = std::move(tapped)](size_t i) { tapped(T(things_[i])); });
    }

private:
    Draw draw_;
    std::vector<T> things_;
};
