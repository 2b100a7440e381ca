#include "art/tables/Families.h"
#include "art/tables/TableFile.h"

#include <array>
#include <cmath>

namespace {
constexpr int MaxStar = 7, StepsPerStar = 10;

struct Attribute {
    const char* name;
    /// The column of a hero's own percentage; null for attributes that all heroes of a job share.
    const char* talent;
    /// The column that tells how it grows over the stars.
    const char* stars;
};
constexpr std::array<Attribute, 10> AttributeList{{{"maxHp", "maxHp", "maxHp"},
                                                   {"attack", "attack", "attack"},
                                                   {"defence", "defence", "defence"},
                                                   {"hurtAmp", nullptr, "others"},
                                                   {"hurtDr", nullptr, "others"},
                                                   {"crit", nullptr, "others"},
                                                   {"dodge", nullptr, "others"},
                                                   {"magAtk", "magAtk", "attack"},
                                                   {"magDef", "magDef", "defence"},
                                                   {"magCrit", nullptr, "others"}}};

struct Growth {
    double growth = 0, perLevel = 0, base = 0;
};

double hundredths(double value) {
    return std::round(value * 100) / 100;
}
} // namespace

void makeHeroGrowth(const Places& places) {
    RuleFile jobs(places.rules / "growth.json"), stars(places.rules / "stars.json");
    RuleFile heroes(places.rules / "heroes.json");

    TableFile factor("first",
                     "heroId maxHp1 maxHp2 attack1 attack2 defence1 defence2 hurtAmp1 hurtAmp2 hurtDr1 "
                     "hurtDr2 crit1 crit2 dodge1 dodge2 magAtk1 magAtk2 magDef1 magDef2 magCrit1 "
                     "magCrit2 frequency1 frequency2");
    TableFile star("position",
                   "keyid heroId heroStar heroStarStep maxHp attack defence hurtAmp hurtDr crit dodge "
                   "magAtk magDef magCrit frequency");
    int key = 0;
    for (auto& hero : heroes.rows()) {
        std::array<Growth, AttributeList.size()> own;
        Value::List factors{hero[0]};
        for (size_t a = 0; a < own.size(); a++) {
            auto& attribute = AttributeList[a];
            double share = attribute.talent ? heroes.cell(hero, attribute.talent).toReal() / 100 : 1;
            const Value& shared = jobs.row(heroes.cell(hero, "job"), attribute.name);
            own[a] = {shared[2].toReal() * share, shared[3].toReal() * share, shared[4].toReal() * share};
            factors.push_back(hundredths(own[a].perLevel));
            factors.push_back(std::round(own[a].base));
        }
        factors.insert(factors.end(), {0, 0});
        factor.add(factors);

        for (int s = 1; s <= MaxStar; s++) {
            auto& from = stars.row(s);
            auto& to = s < MaxStar ? stars.row(s + 1) : from;
            for (int step = 0; step < StepsPerStar; step++) {
                Value::List row{++key, hero[0], s, step + 1};
                for (size_t a = 0; a < own.size(); a++) {
                    // Whole hit points; everything else to the hundredth, as the star page shows it.
                    const char* column = AttributeList[a].stars;
                    double low = own[a].growth * stars.cell(from, column).toReal() / 100;
                    double high = own[a].growth * stars.cell(to, column).toReal() / 100;
                    double value = low + (high - low) * step / StepsPerStar;
                    row.push_back(a == 0 ? std::round(value) : hundredths(value));
                }
                row.push_back(0);
                star.add(row);
            }
        }
    }
    factor.save(places.out, "s_hero_attr_factor");
    star.save(places.out, "s_hero_attr_star");
}
