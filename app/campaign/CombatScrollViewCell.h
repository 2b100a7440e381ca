#pragma once

#include "engine/Node.h"

#include <functional>
#include <map>

class ScaleButton;
struct Combat;

/// The map of one chapter: its stages along the road, their stars and chests, and a mark at the chosen one.
class CombatScrollViewCell : public Node {
public:
    CombatScrollViewCell(Size size, int chapter, std::function<void(int64_t combatId)> chosen);

    /// Marks a stage of this chapter.
    void indicateCombat(int64_t combatId);
    /// 0: none.
    int64_t getChosenCombatId() const { return chosen_; }

protected:
    void dropCallbacks() override;

private:
    void addStage(const Combat& combat);
    void mark(const Combat& combat);

    std::map<int64_t, ScaleButton*> stages_;
    std::function<void(int64_t)> whenChosen_;
    int64_t chosen_ = 0;
    Ref<Node> mark_;
};
