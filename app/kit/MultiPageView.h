#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <string>
#include <vector>

class Button;

/// Pages under tabs, one seen at a time. A page is filled when it is first shown, and keeps its state.
///
///     auto* pages = panel->add<MultiPageView>(
///         Rect{40, 30, 560, 400}, std::vector<std::string>{"战力榜", "等级榜"},
///         [this](Node* page, size_t index) { fillRanks(page, index); });
///     pages->setPageIndex(0);
class MultiPageView : public Node {
public:
    /// Tabs above the page, wide or narrow, upright ones without words at its left, or a switch between two
    /// pages, whose captions are pictures: a tap anywhere on it slides to the other one.
    enum Style { VIEW_STYLE_NORMAL, VIEW_STYLE_SMALL, VIEW_STYLE_VERTICAL, VIEW_STYLE_SLIDE };
    using Fill = std::function<void(Node* page, size_t index)>;
    /// The rectangle is that of the pages; the tabs stand outside it. Nothing is filled before the first
    /// `setPageIndex`.
    MultiPageView(Rect place, const std::vector<std::string>& captions, Fill fill = {},
                  Style style = VIEW_STYLE_NORMAL);

    /// Tabs of the screen's own making: two buttons at the same place, one for the chosen state. They are
    /// children of this view. A page may have none: then only `setPageIndex` leads to it, and while it is seen
    /// no tab is the chosen one.
    using MakeTab = std::function<Ref<Button>(size_t index, bool chosen)>;
    MultiPageView(Rect place, size_t count, const MakeTab& makeTab, Fill fill = {});

    /// Told when the player has gone to another page. It may lead back.
    void whenChanged(std::function<void(size_t index)> changed) { changed_ = std::move(changed); }

    /// Counts from 0. A switch may slide there.
    void setPageIndex(size_t index, bool animate = false);
    size_t getPageIndex() const { return current_; }
    size_t count() const { return tabs_.size(); }
    /// Nothing for a page that was not shown yet.
    Node* getPage(size_t index) const { return tabs_[index].page; }
    /// For a red dot or a guide's finger: the tab as it is seen now, if the page has one.
    Button* getTab(size_t index) const;

private:
    struct Tab {
        Button* chosen;
        Button* other;
        Node* page = nullptr;
    };

    MultiPageView(Rect place, Fill fill);
    void addTabs(size_t count, const MakeTab& makeTab);
    void addSwitch(const std::vector<std::string>& titles);
    void showTabs(bool animate = false);
    void showSwitch(bool animated);
    Vec2 stop(size_t index) const;
    void choose(size_t index);

    /// Between two pages; nothing in other styles.
    struct Switch {
        Button* track = nullptr;
        Node* knob = nullptr;
        std::vector<Node*> titles;
        bool sliding = false;
    };

    std::vector<Tab> tabs_;
    Switch switch_;
    size_t current_ = 0;
    Fill fill_;
    std::function<void(size_t)> changed_;
};
