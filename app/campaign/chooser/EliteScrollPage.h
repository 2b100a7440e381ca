#pragma once

#include "kit/lists/ScrollPage.h"

#include <map>

struct Combat;

/// The elite stages that the player has reached, eight to a page, with their stars and chests.
class EliteScrollPage : public ScrollPage {
public:
    /// Told of each open stage that the player taps.
    EliteScrollPage(Rect place, std::function<void(int64_t combatId)> chosen);

    /// Shows a stage's page and marks it, without choosing it.
    void indicateElite(int64_t combatId);

private:
    void setData();
    void onEliteOpen();
    void createEliteCombat(Cell* page, size_t slot, const Combat& elite);
    void choseElite(int64_t combatId);
    void mark(int64_t combatId);

    std::function<void(int64_t)> chosen_;
    std::vector<const Combat*> elites_;
    std::map<int64_t, Node*> stages_;
    /// By page: the mark at the chosen stage, and which that is. With none chosen (0) the first one is marked.
    struct Choice {
        Handle<Node> mark;
        int64_t combatId = 0;
    };
    std::map<size_t, Choice> choices_;
};
