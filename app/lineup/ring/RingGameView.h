#pragma once

#include "lineup/LineupView.h"

class RingVsView;

/// The screen before duels in the ring. First the player settles on five heroes; then it shows the opponents,
/// and the player sends one hero after another against them.
class RingGameView : public LineupView {
public:
    /// {viewFor, combatId}: the ring to enter, or the one that the player is in.
    explicit RingGameView(const Value& data);

private:
    void onResponseEvent(const FightEvent& event) override;
    void onReturnCallback() override;

    void onStartRing();
    void updateRingFight();
    void showDuel();
    void gotoFight();
    MenuButton* addButton(const char* look, std::string_view words, std::function<void()> tapped);

    RingVsView* duel_ = nullptr;
    Node* rules_ = nullptr;
    MenuButton* button_ = nullptr;
};
