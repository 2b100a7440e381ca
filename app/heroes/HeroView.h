#pragma once

#include "kit/UIView.h"

#include <map>

class AllHeroListView;
class MultiPageView;

/// All heroes of the player, and those still to be won, on a page for all and one for each class. With an
/// experience item it shows only the own heroes, to feed it to them.
class HeroView : public UIView {
public:
    struct Options {
        int64_t itemId = 0;      ///< 0: none
        int64_t firstHeroId = 0; ///< stands before all others
    };
    explicit HeroView(const Options& options);

    /// What a tap on a hero's card does: the hero screen, or the question whether to call the hero.
    void open(int64_t heroId);

private:
    void fillPage(Node* page, size_t index);
    void compose(int64_t heroId);

    Options options_;
    MultiPageView* pages_;
    /// Those that were opened so far, by class; 0: all.
    std::map<size_t, AllHeroListView*> lists_;
};
