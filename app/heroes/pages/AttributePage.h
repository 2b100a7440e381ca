#pragma once

#include "heroes/HeroPage.h"

class SubPages;
template<class T>
class CardList;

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
    /// Rows by their number, from 1; a change of the hero draws them anew.
    void addRows(Node* page, Rect place, double height, size_t count,
                 std::function<void(Node* row, int number)> draw);

    SubPages* pages_;
    /// On the pages that were opened so far.
    std::vector<CardList<int>*> lists_;
};
