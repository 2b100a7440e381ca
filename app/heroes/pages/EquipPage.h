#pragma once

#include "heroes/HeroPage.h"

#include <array>
#include <functional>

class MenuButton;
class SubPages;

/// The hero's four pieces of equipment, and the promotion of all of them together.
class EquipPage : public HeroPage {
public:
    /// `promoted` shows the promotion on the hero itself, then calls.
    using Celebrate = std::function<void(std::function<void()> ended)>;
    EquipPage(const ShownHero& shown, Celebrate promoted);
    void refresh() override;

private:
    void fillPieces(Node* page);
    void promote();
    void celebrate();

    Celebrate promoted_;
    SubPages* pages_;
    std::array<Node*, 4> beds_ = {};
    MenuButton* promote_ = nullptr;
    Node* glow_ = nullptr;
};

/// A slot's piece in its bed, which opens the dialog where it grows.
void showEquipSlot(Node* bed, const ShownHero& shown, int slot);
