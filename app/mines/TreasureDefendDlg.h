#pragma once

#include "kit/dialogs/BaseDialog.h"

struct Mine;
struct MinePost;

/// A guarded post of a mine: who holds it with which heroes, and what the player can do about it.
class TreasureDefendDlg : public BaseDialog {
public:
    /// The post counts from 0. `left` is called when the player has given up the mine.
    TreasureDefendDlg(const Mine& mine, size_t post, std::function<void()> left);

private:
    /// The mine as it is now; closes when it has gone.
    void renew();
    void show(const Mine& mine);
    void addLord(const MinePost& post);
    void addLines(const Mine& mine);
    void addButtons(const Mine& mine);

    void retreat();
    void changeLineup();
    void attack();

    int64_t treasureId_;
    size_t post_;
    std::function<void()> left_;
    Node* content_ = nullptr;
};
