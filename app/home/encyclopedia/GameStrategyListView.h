#pragma once

#include "kit/lists/ListView.h"

#include <optional>

class Sprite;

/// Articles under their titles. A tap on a title unfolds its article below it, and folds the one before.
class GameStrategyListView : public ListView {
public:
    explicit GameStrategyListView(Rect place);

private:
    struct Title {
        Cell* cell;
        Sprite* closed;
        Sprite* open;
    };

    void addTitle(const std::string& words);
    void onChosenTitle(size_t article);
    void stretchOut(size_t article);
    /// `done` runs when it is folded; at once when nothing is open.
    void drawBack(std::function<void()> done);
    Ref<Cell> createContent(size_t article) const;

    std::vector<Title> titles_;
    std::optional<size_t> open_;
};
