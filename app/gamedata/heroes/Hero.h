#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>

struct HeroKind;

/// One line of an imbued piece of equipment; id 0 is an empty line.
struct ImbueLine {
    int64_t id = 0;
    double value = 0;
    bool operator==(const ImbueLine&) const = default;
};

/// How far a piece of equipment is refined: the level, and the experience within it.
struct Refinement {
    int level = 1;
    double value = 0;
    bool operator==(const Refinement&) const = default;
};

/// A hero with all that was made of it: the player's own, a hired one, a rival's or an enemy's.
struct HeroTable {
    int64_t heroId = 0;
    const HeroKind* kind = nullptr; ///< never absent: a hero without a row has an empty kind
    int heroLv = 1;
    int64_t heroExp = 0;
    int heroStar = 1;
    int heroStarStep = 0;
    int quality = 1;                              ///< of the equipment set
    std::array<int, 5> equipLv = {1, 1, 1, 1, 0}; ///< the fifth is the divine weapon
    std::array<std::array<ImbueLine, 3>, 5> equipFumo = {};
    std::array<Refinement, 5> equipPurify = {};
    std::array<int, 5> skillLv = {1, 0, 0, 0, 0};
    std::array<int64_t, 3> gemKey = {}; ///< 0: empty slot
    int destinyLevel = 1;
    int destinyEnergy = 0;
    std::array<double, 5> train = {}; ///< hit points, attack, hurt reduction, magic attack, magic defence

    std::optional<int64_t> heroHp = {}; ///< absent: full
    std::optional<int64_t> heroMaxHp = {};
    int position = 0;          ///< slot 1 to 6 in a server's lineup
    int group = 0;             ///< 1 to 3 in a gang's lineup
    bool isEmploy = false;     ///< hired
    std::string lordName = {}; ///< who lent it
    double atkCof = 100;       ///< percent, for enemies
    double hpCof = 100;
    bool operator==(const HeroTable&) const = default;
};
