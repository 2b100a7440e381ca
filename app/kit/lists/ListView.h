#pragma once

#include "engine/world/Node.h"
#include "engine/world/Wheel.h"

#include <array>
#include <functional>
#include <optional>
#include <vector>

class Cell;
class ListViewSlider;

/// Rows that scroll under the finger, glide on and spring back at the ends. For rows or grids of like things,
/// `CardList` is shorter; this is for rows of their own making:
///
///     auto* list = bg()->add<ListView>(Rect{30, 30, 785, 380});
///     for (const Mail& mail : mails) list->addCell(make<MailRow>(mail));
///     list->createSlider();
///
/// A touch that starts on it goes to the row under the finger until it begins to scroll (see `Cell`). What
/// lies beneath the list gets the touch too.
class ListView : public Node, public Wheeled {
public:
    enum Direction { DIRECTION_VERTICAL, DIRECTION_HORIZONTAL };
    /// Stands in its parent where the rectangle says.
    explicit ListView(Rect place, Direction direction = DIRECTION_VERTICAL);
    ~ListView() override;

    Direction direction() const { return direction_; }

    /// Every change of the rows leads back to the start of the list.
    void addCell(Ref<Cell> cell);
    void insertCellAtIndex(Ref<Cell> cell, size_t index);
    void removeCellAtIndex(size_t index);
    void removeAllCell();
    size_t getTotalCellNum() const { return cells_.size(); }
    /// Nothing beyond the last.
    Cell* getCellAtIndex(size_t index) const;
    /// The row that was touched last; nothing in an empty list.
    Cell* getCurrentCell() const { return getCellAtIndex(current_); }

    /// The bar beside the list, in the list's own parent.
    ListViewSlider* createSlider();
    /// Darkens the edges behind which more rows lie, while the list moves.
    void addShades(double depth = 60);
    /// Off: the rows never leave the ends of the list.
    void setBounceable(bool on) { bounceable_ = on; }
    /// The room that the rows are led through, when others show beyond it, and what of them is drawn.
    void setTouchRect(Rect rect);
    void setClippingRect(Rect rect) { setClip(rect); }

    /// How far it has moved from its start, in units.
    double scrolled() const;
    /// As far as the list goes.
    void scrollTo(double distance, bool animated = false);
    /// Where the rows stand: 0 at the left end of a horizontal list, and at the foot of an upright one,
    /// whatever grows above it. Towards the other end it falls to `minContainerOffset`. Only a list that
    /// doesn't bounce holds it between the two.
    void setContentOffset(double offset, bool animated = false);
    double getContentOffset() const;
    double minContainerOffset() const { return viewLength() - contentLength(); }
    /// Leads back what stands beyond an end.
    void relocateContainer(bool animated = false);
    /// Told of each move.
    void whenScrolled(std::function<void()> moved) { moved_ = std::move(moved); }
    /// The node that the rows stand on, of the size of them all.
    Node* getView() const { return container_; }

    /// Gives the rows a swing, as a finger would.
    bool onWheel(Vec2 notches) override;

protected:
    virtual void onScrolled();
    /// Changes the rows and stays where it was, as far as it still can. A glide goes on.
    void changeInPlace(const std::function<void()>& change);
    double viewLength() const;

private:
    enum Edge { Start, End };
    struct Shade {
        Node* node = nullptr;
        bool shown = false;
    };

    bool take(const Touch& touch);
    void press(const Touch& touch);
    void drag(const Touch& touch);
    void lift(const Touch& touch);
    void lose(const Touch& touch);
    /// The row that was pressed. Nothing when another has come under the finger since.
    Ref<Cell> touched() const;
    void advance();
    void glide();
    void glideStep();
    void glideTo(double distance);
    void rest();
    void stopMoving();

    void layOut();
    void move(double distance, bool animated);
    void put(double distance);
    Vec2 placeAt(double distance) const;
    /// A point's place along the list, growing towards its end.
    double along(Vec2 point) const { return direction_ == DIRECTION_VERTICAL ? -point.y : point.x; }
    double contentLength() const;
    /// What the view can't hold; 0 for a short list.
    double hidden() const;
    double inRange(double distance) const;
    void showShades();
    void showShade(Edge edge, bool show);

    Direction direction_;
    /// The whole list where none was set.
    std::optional<Rect> touchRect_;
    Node* container_;
    std::vector<Ref<Cell>> cells_;
    size_t current_ = 0;
    bool bounceable_ = true;
    std::function<void()> moved_;

    Handle<Cell> touched_;
    bool dragging_ = false;
    Vec2 touchPoint_;
    /// Units a step towards the end, while dragged and gliding.
    double speed_ = 0;
    TimerId gliding_ = 0;
    TimerId scrolling_ = 0;

    Handle<ListViewSlider> slider_;
    std::array<Shade, 2> shades_;
};
