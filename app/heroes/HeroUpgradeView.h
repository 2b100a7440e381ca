#pragma once

#include "heroes/ShownHero.h"
#include "kit/UIView.h"

#include <array>
#include <vector>

class HeroCard;
class HeroPage;
class MenuButton;

/// The screen on which a hero grows: equipment, attributes, stars, skills, training and destiny, each on a page
/// of its own. Arrows lead to the hero before and the one behind.
class HeroUpgradeView : public UIView {
public:
    /// One of the player's own heroes, and all that the arrows lead to.
    HeroUpgradeView(int64_t heroId, std::vector<int64_t> allHerosId);
    /// Another lord's hero, to look at.
    explicit HeroUpgradeView(const ShownHero& hero);

    enum Page { SHOW_ATTRIBUTE, SHOW_EQUIP, SHOW_SKILL, SHOW_TRAIN, SHOW_STAR, SHOW_TIANMING, PageCount };
    void show(Page page);
    int64_t heroId() const { return shown_.get().heroId; }

private:
    enum Area { Card, Equip, Gem, Attribute, Skill, Star, Train, Destiny, AreaCount };
    struct Parts;
    static const Parts& partsOf(Page page);

    /// Everything anew for the hero that is shown, on the same page.
    void build();
    void addTabs();
    void addTab(Page page, int slot, double lockSeconds);
    void choose(Page page, double lockSeconds);
    void showTabs();

    void addArrow(int way);
    void turn(int way);

    /// Made when it is first seen.
    HeroPage* open(Area area);
    HeroCard* card();
    Vec2 placeOf(int area) const;
    void hide(int area);
    /// Puts everything where it belongs on the page, at once.
    void settle();

    ShownHero shown_;
    std::vector<int64_t> allHerosId_;
    Page page_ = SHOW_EQUIP;
    Node* content_ = nullptr;
    std::array<HeroPage*, AreaCount> areas_ = {};
    std::array<MenuButton*, PageCount> tabs_ = {};
    ActionId changing_ = 0;
    /// Tabs and arrows wait while the pages change.
    bool locked_ = false;
    TimerId lock_ = 0;
};
