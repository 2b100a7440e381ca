#pragma once

#include "lineup/LineupView.h"

class EmployListView;
class EnemyShowView;
class ConfirmDialog;

/// The screen before every battle that the player starts: the enemies, the own lineup, heroes to hire, and the
/// button that begins it.
class StartGameView : public LineupView {
public:
    /// What is to be fought, {viewFor, combatId}, and why, `indicateData`, which goes on to the battle. For a
    /// mine also {orePosition}: the post that is attacked.
    explicit StartGameView(const Value& data);

private:
    void onResponseEvent(const FightEvent& event) override;

    void addEnemies();
    /// What both sides have left from earlier fights.
    void showWounds();
    void addEmployButton();
    void onEmployBtnCallback();
    void showEmployList(bool shown);

    void gotoFight();
    void begin();

    EnemyShowView* enemies_ = nullptr;
    MenuButton* employButton_ = nullptr;
    Node* employIcon_ = nullptr;
    EmployListView* employList_ = nullptr;
    bool offersAsked_ = false;
    Handle<ConfirmDialog> question_;
};
