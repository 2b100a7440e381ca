#pragma once

#include "kit/UIView.h"

struct ArenaRival;

/// The arena: the player's rank and defence, and three lords to challenge. What it shows was asked for before
/// (`ArenaBO::asynGetJJCInfo`).
class ArenaView : public UIView {
public:
    ArenaView();

private:
    void addDefence();
    void addButtons();
    void addVigor();

    void onShowFightList();
    void onShowRivalDetail();
    Ref<Node> createCard(const ArenaRival* rival);

    void gotoFight(const ArenaRival& rival);
    void gotoRank();
    void gotoRecord();
    void resetAndBuyBtnCallback();

    Node* defence_ = nullptr;
    Node* lineup_ = nullptr;
    Node* rivals_ = nullptr;
};
