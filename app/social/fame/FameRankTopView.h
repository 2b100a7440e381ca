#pragma once

#include "kit/UIView.h"
#include "player/social/FameRankBo.h"

#include <optional>
#include <vector>

class FamePlace;
class Label;
class MenuButton;

/// The hall of fame: the first six lords of a board on their plinths, to be praised. Whoever stands there may
/// leave a word.
class FameRankTopView : public UIView {
public:
    FameRankTopView();

private:
    void addBar();
    void addSwitch();

    void show();
    void switchRank(FameRankBo::Board board);
    void praiseHandle(int64_t lordId);
    void rankHandle();
    void showTip();

    FameRankBo::Board board_ = FameRankBo::RANK_FIGHT;
    Label* myPraise_;
    Label* praiseCount_;
    MenuButton* signature_;
    MenuButton* switch_;
    std::vector<FamePlace*> places_;
    /// Whose word is seen; none before the first turn.
    std::optional<size_t> speaker_;
    TimerId turns_ = 0;
};
