#include "art/tables/Families.h"

#include <cstdio>
#include <exception>

int main(int count, char** words) {
    if (count != 3) {
        std::fprintf(stderr, "maketables RES_IN RES_OUT   write the tables that follow a rule\n");
        return 2;
    }
    std::filesystem::path in = words[1], out = words[2];
    Places places{in / "tables", in / "rules", out / "tables"};
    try {
        makeHeroGrowth(places);
        makeEquipment(places);
        makeGems(places);
        makeMaterials(places);
        makeSkills(places);
        makeArticles(places);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "maketables: %s\n", error.what());
        return 1;
    }
    return 0;
}
