#pragma once

#include <filesystem>

/// Where the hand-written files lie, and where the finished tables go.
struct Places {
    std::filesystem::path tables;
    std::filesystem::path rules;
    std::filesystem::path out;
};

/// The material that teaches how to make a gem of a quality.
constexpr int64_t handbookOf(int64_t gemId, int quality) {
    return 6000000 + gemId * 100 + quality;
}

/// What a hero's attributes grow by: a row a hero, and one for each star and star step.
void makeHeroGrowth(const Places& places);
/// Every piece of gear by level, by refine level, and the values that imbuing can give it.
void makeEquipment(const Places& places);
/// Gems by quality and star, and what making and raising them costs.
void makeGems(const Places& places);
/// All that things are made of: `materials.json`, and a handbook for each gem in each quality.
void makeMaterials(const Places& places);
/// The prices of skill levels, and the divine-weapon skills with their formulas.
void makeSkills(const Places& places);
/// The encyclopedia's article on each hero: who it was, what its skills do and when to use them.
void makeArticles(const Places& places);
