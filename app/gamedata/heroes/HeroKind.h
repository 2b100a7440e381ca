#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

/// What is fixed about a hero or an enemy figure: its row of the hero table, read once.
struct HeroKind {
    int64_t heroId = 0;
    std::string heroName = {};
    int vocation = 0; ///< class of the roster and of class bonds
    int camp = 0;     ///< kingdom
    int spacial = 0;  ///< energy class of the main skill
    int defaltStar = 1;
    int pos = 1;                          ///< 1 front, 2 rear
    int canGet = 0;                       ///< 0: can be collected
    int64_t skill = 0;                    ///< the normal attack
    std::array<int64_t, 6> skills = {};   ///< skillA to skillF
    std::array<int64_t, 5> equips = {};   ///< equipA to equipD, spEquipA (the divine weapon)
    std::vector<int64_t> skillOrder = {}; ///< opening actions, once
    std::vector<int64_t> skillLoop = {};  ///< actions repeated after them
    double interval = 0;                  ///< seconds
    int actBp = 90;
    int hurtBp = 700;
    double skillCd = 0; ///< seconds
    int grade = 0;
    std::string descs = {};
    std::string descs1 = {};
    std::string descs2 = {};
    std::string asset = {};
};

/// An id without a row gives an empty kind.
const HeroKind& heroKind(int64_t heroId);
