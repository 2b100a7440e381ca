#pragma once

#include "kit/lists/ListView.h"

#include <optional>
#include <string>
#include <string_view>

/// What all lists of like things have in common, whatever the things are; `CardList` is the one to use. A card
/// is drawn when it first comes into sight.
class GridList : public ListView {
public:
    /// Nothing beyond the last.
    Node* card(size_t index);
    /// Words in the middle of the list when it was filled with nothing. Before that its things may be on their
    /// way.
    void setEmptyText(std::string_view text);
    /// Heard at each tap on a card; the click at first, none with an empty name.
    void setSound(std::string_view name) { sound_ = name; }
    /// Scrolls to a card.
    void show(size_t index, bool animated = false);

    /// A frame that lies over the chosen card and moves on to each that is tapped.
    void setMark(Ref<Node> mark);
    void select(std::optional<size_t> index);
    /// Nothing chosen, or no things at all.
    std::optional<size_t> selected() const { return selected_; }

protected:
    using Draw = std::function<void(Node* card, size_t index)>;
    GridList(Rect place, size_t perRow, double rowLength, Draw draw, Direction direction = DIRECTION_VERTICAL);

    /// Shows so many things anew, from the start.
    void fill(size_t count);
    /// The same, but stays where it was scrolled to, as far as it still can.
    void refill(size_t count);
    /// Draws one card anew, if it was drawn at all.
    void redraw(size_t index);
    size_t count() const { return count_; }
    void whenTapped(std::function<void(size_t index)> tapped) { tapped_ = std::move(tapped); }

    void onScrolled() override;

private:
    struct Row;

    void draw(Row* row);
    void fillCard(Node* card, size_t index);
    void drawSeen();
    void showEmptyText();
    void tap(size_t index);

    size_t perRow_;
    double rowLength_;
    Draw draw_;
    std::function<void(size_t)> tapped_;
    std::string sound_ = "ui_click_button";
    std::vector<Row*> rows_;
    size_t count_ = 0;
    bool filled_ = false;
    std::optional<size_t> selected_;
    Ref<Node> mark_;
    std::string emptyText_;
    Handle<Node> emptyLabel_;
};
