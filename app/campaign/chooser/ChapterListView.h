#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <map>

class CombatView;
template<class T>
class CardList;

/// A smaller way to choose a stage: the chapters in a list, and beside it the map of the chosen one.
class ChapterListView : public Node {
public:
    /// Told of each stage that the player taps.
    explicit ChapterListView(std::function<void(int64_t combatId)> chosen);

    /// Shows a stage's chapter and marks it, without choosing it.
    void indicateCombat(int64_t combatId);

private:
    void onChosenChapter(int chapter);
    void show(int chapter);

    std::function<void(int64_t)> chosen_;
    CardList<int>* list_;
    /// By chapter, those that were seen; each keeps its own chosen stage.
    std::map<int, CombatView*> maps_;
    int shown_ = 0;
};
