#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <map>

class ScaleButton;
struct Combat;

/// The map of one chapter: its stages along the road, their names and stars, and a mark at the chosen one. The
/// furthest open stage is chosen at first.
class CombatView : public Node {
public:
    /// The whole map with its chests, 1136 x 500; or a smaller one without, 690 x 455.
    enum Kind { Whole, Small };
    CombatView(Kind kind, int chapter, std::function<void(int64_t combatId)> chosen);

    /// Marks a stage of this chapter.
    void indicateCombat(int64_t combatId);
    /// 0: none.
    int64_t getChosenCombatId() const { return chosen_; }

private:
    void addStage(const Combat& combat);
    void decorate(ScaleButton* stage, const Combat& combat, bool next, bool won);
    void mark(const Combat& combat);
    Vec2 footOf(const Combat& combat) const;

    Kind kind_;
    std::map<int64_t, ScaleButton*> stages_;
    std::function<void(int64_t)> whenChosen_;
    int64_t chosen_ = 0;
    Handle<Node> mark_;
};
