#pragma once

#include "heroes/HeroPage.h"

class GridList;
class SubPages;

/// What the hero is worth in all its attributes, how they grow with its stars, and its bonds with others.
class AttributePage : public HeroPage {
public:
    explicit AttributePage(const ShownHero& shown);
    void refresh() override;

private:
    void fillPage(Node* page, size_t index);
    void addAttributes(Node* page);
    void addGrowth(Node* page);
    void addBonds(Node* page);

    SubPages* pages_;
    /// Those that were opened so far.
    std::vector<GridList*> lists_;
};
