#pragma once

#include "gamedata/items/EquipDM.h"
#include "items/equip/EquipPanel.h"
#include "player/heroes/EquipBO.h"

#include <map>
#include <vector>

class CheckBox;
class Label;

/// Imbues a piece of equipment: rolls its extra lines anew, apart from those that the player locks, and lets
/// the player keep the old ones or the new.
class FuMoView : public EquipPanel {
public:
    FuMoView(Node* sheet, const EquipPiece& piece);

    void refresh() override;
    void leave(std::function<void()> left) override;

private:
    void showLines();
    void showProposal();
    void addCurrentLines(bool proposing);
    void keepOneOpen(int64_t ticked);
    std::vector<int64_t> locked() const;
    void showCost();

    void roll();
    void save();
    void discard();
    void askToGiveUp(const std::string& question, std::function<void()> agreed);
    void reveal(std::vector<Node*> lines);
    bool isKept(const EquipDM::Imbued& line) const;
    bool isStrong(const HeroTable& proposed) const;

    Node* box_ = nullptr;
    Node* cost_ = nullptr;
    /// By their lines on the piece, 1 to 3.
    std::map<int64_t, CheckBox*> locks_;
    /// Lines that stay ticked from one roll to the next.
    std::vector<int64_t> kept_;
    /// What the server proposed and the player has not decided on.
    std::optional<EquipBO::Lines> proposed_;
    bool revealing_ = false;
};
