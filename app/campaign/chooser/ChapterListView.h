#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <vector>

class CombatView;
class GridList;

/// A smaller way to choose a stage: the chapters in a list, and beside it the map of the chosen one.
class ChapterListView : public Node {
public:
    /// Told of each stage that the player taps.
    explicit ChapterListView(std::function<void(int64_t combatId)> chosen);

    /// Shows a stage's chapter and marks it, without choosing it.
    void indicateCombat(int64_t combatId);

private:
    void drawChapter(Node* card, size_t index);
    void tap(size_t index);
    void show(size_t index);

    std::function<void(int64_t)> chosen_;
    GridList* list_;
    /// Each keeps its own chosen stage; nothing for those that were not seen yet.
    std::vector<CombatView*> maps_;
    size_t shown_ = 0;
};
