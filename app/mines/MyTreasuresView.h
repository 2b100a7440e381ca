#pragma once

#include "kit/UIView.h"
#include "player/mines/Mine.h"

class ScrollPage;

/// The player's treasure mines, one a page, and the search for others.
class MyTreasuresView : public UIView {
public:
    /// With the mine to begin with; otherwise it is the last one.
    explicit MyTreasuresView(int64_t treasureId = 0);

private:
    void addFoot();
    void updateView(int64_t treasureId);
    void showPage(size_t index);
    void showStrip(size_t chosen);
    void turn(int direction);

    void onFindClick();
    void find();
    void showFound();

    void onPostClick(int64_t treasureId, size_t post);
    void garrison(const Mine& mine);
    void onTreasureOver(int64_t treasureId);
    void showOver(const Mine& mine);
    void showRecords();

    std::vector<Mine> mines_; ///< as they are shown, one a page
    ScrollPage* pages_;
    Node* previous_;
    Node* next_;
    Node* mirror_;
    Node* strip_;
    Node* cost_;
    MenuButton* findButton_;
    MenuButton* recordsButton_;

    int64_t shown_ = 0; ///< the mine on the page that is seen
    /// What covers the screen while a mine takes shape, and the one that was found meanwhile.
    Handle<Node> search_;
    int64_t found_ = 0;
};
