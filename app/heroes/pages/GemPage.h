#pragma once

#include "heroes/HeroPage.h"

#include <array>

class SubPages;

/// The hero's divine weapon, and the three gems that only this hero can carry.
class GemPage : public HeroPage {
public:
    explicit GemPage(const ShownHero& shown);
    void refresh() override;

private:
    void addWeapon(Node* page);
    void addGems(Node* page);
    void showWeapon();
    void showGem(int pos);
    void openGem(int pos);

    SubPages* pages_;
    Node* weapon_ = nullptr;
    std::array<Node*, 3> gems_ = {};
};
