#pragma once

#include "engine/world/Node.h"
#include "gamedata/heroes/Hero.h"

class Label;

/// A hero's portrait with frame, class, grade and stars: in rosters, lineups and rewards. Its ground has the
/// colour of the hero's quality. It is 140 units wide and high, and is scaled to its place.
class HeroHead : public Node {
public:
    /// A hero with all that was made of it: the frame tells of its divine weapon.
    explicit HeroHead(const HeroTable& hero, bool showLevel = true);
    /// A hero as such: won, for sale, or not yet the player's.
    explicit HeroHead(const HeroKind& hero);

    int64_t heroId() const { return heroId_; }

    enum Cover { None, Dark, Chosen, Fallen, InLineup };
    /// What lies over the portrait; one at a time.
    void setCover(Cover cover);
    Cover cover() const { return cover_; }

    /// The mark of the hero's kingdom in the upper right corner.
    void addHeroHeadCamp(int camp);
    void deleteHeroHeadCamp();

    /// Tells about the hero while it is pressed.
    void extendItemViewToShowTipInfo();
    /// The same on another view that stands for a hero: one as such, or one with all that was made of it.
    static void extendItemViewToShowTipInfo(Node* view, int64_t heroId);
    static void extendItemViewToShowTipInfo(Node* view, const HeroTable& hero);

private:
    void build(const HeroKind& hero, int star, const std::string& frame, int ground);

    int64_t heroId_;
    /// Absent for a hero as such.
    std::optional<HeroTable> hero_;
    Cover cover_ = None;
    Node* shade_ = nullptr;
    Node* camp_ = nullptr;
};

/// Five stars and more are told by colour, not by number.
struct Stars {
    int count;
    bool red;
};
Stars starsOf(int star);

/// The file of the bare portrait, on a plain ground.
std::string heroPortrait(const HeroKind& hero);
/// The file of the coloured ground, by the quality that it tells of.
std::string portraitGround(int quality);
/// The quality that stands for the grade of a hero who is nobody's yet; 0, and no ground, without one.
int groundOfGrade(int grade);

/// The round head of the battle and its lineups; a question mark without a hero.
Ref<Node> createHeroFightHead(const HeroTable* hero);

/// Puts a row of large stars on a node, each `pitch` to the right of the one before.
Node* showBigStar(Node* on, int star, Vec2 start, double pitch);

/// The kingdom's banner with the hero's name and level.
Ref<Node> createHeroPlate(const HeroTable& hero);
