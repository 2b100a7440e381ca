#include "art/tables/Families.h"
#include "art/tables/TableFile.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

namespace {
constexpr int WeaponSlot = 5, Qualities = 4, MaxRefine = 70;
/// The last level of each quality, for gear and for the divine weapon.
constexpr std::array<int, Qualities> GearCaps{2, 5, 10, 14}, WeaponCaps{2, 6, 12, 18};
/// Hero levels that gear levels 1 to 14 and weapon levels 0 to 18 ask for.
constexpr std::array<int, 14> GearHeroLevels{1, 1, 7, 13, 20, 25, 30, 34, 39, 44, 51, 58, 66, 74};
constexpr std::array<int, 19> WeaponHeroLevels{1,  10, 22, 25, 28, 31, 34, 37, 40, 44,
                                               48, 52, 56, 60, 64, 68, 72, 76, 80};
/// Pieces of the weapon that each of its levels takes to leave; the last has nowhere to go.
constexpr std::array<int, 19> WeaponPieces{10, 5,  8,  10, 12, 15, 18, 20, 22, 25,
                                           28, 30, 35, 40, 45, 50, 55, 60, 0};
/// What one level of gear adds, in the measure of physical attack; the other attributes follow it.
constexpr std::array<double, 14> GearGains{3, 2, 6, 7, 13, 16, 23, 33, 40, 50, 62, 76, 92, 110};

int quality(const std::array<int, Qualities>& caps, int level) {
    for (int q = 0; q < Qualities; q++)
        if (level <= caps[q]) return q + 1;
    return Qualities;
}

/// The first level of a quality carries its name and picture.
bool opensQuality(const std::array<int, Qualities>& caps, int level) {
    return level == 1 || (level > 1 && quality(caps, level) != quality(caps, level - 1));
}

/// Equipment ids count the slots 1 to 5 as 51, 53, 52, 54, 55.
int64_t equipId(int64_t hero, int slot) {
    constexpr std::array<int, 5> Endings{51, 53, 52, 54, 55};
    return hero * 100 + Endings[slot - 1];
}

bool castsMagic(const std::string& job) {
    return job == "mage" || job == "breaker" || job == "healer";
}

/// Physical and magic attack for a measure of 1: commanders use both, the others mostly their own. Armour and
/// agility grow too, so that arms need more than spells.
std::pair<double, double> attackShares(const std::string& job) {
    if (job == "commander") return {1, 0.88};
    if (job == "archer") return {2.1, 0.25};
    if (job == "blade") return {2, 0.25};
    if (job == "wall") return {1.7, 0.25};
    return {0.3, job == "healer" ? 0.95 : 0.8};
}

std::string gains(int slot, double gain, const std::string& job) {
    auto [physical, magic] = attackShares(job);
    Attributes list;
    switch (slot) {
    case 1:
        return list.add(3, gain * physical)
            .add(castsMagic(job) ? 19 : 11, gain * 0.22)
            .add(15, gain * magic)
            .text();
    // Bonds multiply what a hero regains between two waves, and nothing else gives him any.
    case 2: return list.add(1, gain * 2.8).add(17, gain * 0.4).add(23, gain * 0.8).text();
    case 3: return list.add(1, gain * 3.5).add(5, gain * 0.2).text();
    case 4: return list.add(1, gain * 2.2).add(9, gain * 0.2).add(13, gain * 0.15).text();
    default:
        return list.add(1, gain * 3.5).add(3, gain * physical).add(7, gain * 0.3).add(15, gain * magic).text();
    }
}

/// Materials of gear grow from two common ones to the two rarest of its slot.
std::vector<std::pair<const char*, int>> gearRecipe(int level) {
    switch (level) {
    case 1: return {{"common1", 1}};
    case 2: return {{"common2", 1}};
    case 3: return {{"common1", 1}, {"common2", 1}};
    case 4: return {{"good1", 1}};
    case 5: return {{"good2", 1}};
    case 6:
    case 7: return {{"fine", 1}};
    case 8: return {{"fine", 1}, {"extra1", 1}, {"extra2", 1}};
    case 9: return {{"fine", 2}, {"extra1", 1}, {"extra2", 1}};
    case 10: return {{"top1", 1}, {"fine", 1}};
    case 11: return {{"top1", 1}, {"fine", 1}, {"extra1", 2}};
    case 12: return {{"top1", 1}, {"top2", 1}, {"extra2", 2}};
    case 13: return {{"top1", 2}, {"top2", 1}, {"fine", 2}};
    default: return {};
    }
}

/// "云燕套装" names gear "云燕...".
std::string suitPrefix(const std::string& suit) {
    constexpr size_t TwoCharacters = 6;
    return suit.substr(0, std::max(suit.size(), TwoCharacters) - TwoCharacters);
}

/// "亮银" and "银盔" make "亮银盔".
std::string gearName(const std::string& suit, const std::string& noun) {
    constexpr size_t Character = 3;
    return suit + (suit.ends_with(noun.substr(0, Character)) ? noun.substr(Character) : noun);
}

class EquipmentMaker {
public:
    explicit EquipmentMaker(const Places& places)
        : heroes_(places.rules / "heroes.json")
        , outfits_(places.rules / "outfits.json")
        , recipes_(places.rules / "recipes.json")
        , fixed_(places.rules / "equip_fixed.json")
        , imbue_(places.rules / "imbue.json")
        , skills_(places.tables / "s_skill.json")
        , materials_(places.rules / "materials.json")
        , weapons_(places.rules / "weapons.json") {
        RuleFile views(places.tables / "c_hero_view.json"), rows(places.tables / "s_hero.json");
        for (auto& hero : rows.rows()) {
            const Value& view = views.row(rows.cell(hero, "asset"));
            for (const char* suit : {"suit2", "suit3", "suit4"})
                suits_[hero[0].toInt()].push_back(suitPrefix(views.cell(view, suit).text()));
        }
    }

    void make(const Places& places) {
        for (auto& rule : imbue_.rows())
            for (int q : {3, 4}) addImbue(rule, 0, q);
        for (auto& hero : heroes_.rows()) {
            if (heroes_.cell(hero, "outfit").toInt() == 0) continue;
            for (int slot = 1; slot <= WeaponSlot; slot++) {
                slot == WeaponSlot ? addWeapon(hero) : addGear(hero, slot);
                addRefining(hero, slot);
                for (auto& rule : imbue_.rows())
                    for (int q = 2; q <= Qualities; q++)
                        if (imbue_.cell(rule, "slot").toInt() == slot)
                            addImbue(rule, equipId(hero[0].toInt(), slot), q);
            }
        }
        equip_.save(places.out, "s_equip");
        refine_.save(places.out, "s_refine");
        imbued_.save(places.out, "s_imbue_attr");
    }

private:
    void addGear(const Value& hero, int slot) {
        int64_t id = hero[0].toInt(), outfit = heroes_.cell(hero, "outfit").toInt();
        auto& nouns = outfits_.row(outfit);
        const Value& noun = outfits_.cell(nouns, "slot" + std::to_string(slot));
        const Value& materials = recipes_.row(outfit, slot);
        for (int level = 1; level <= GearCaps.back(); level++) {
            Value name, asset;
            if (opensQuality(GearCaps, level)) {
                int q = quality(GearCaps, level);
                name = gearName(q > 1 ? suits_[id][q - 2] : "", noun.text());
                asset =
                    "equip_" + std::to_string(outfit) + "_" + std::to_string(slot) + "_" + std::to_string(q);
            }
            Value::List row{++equipKey_, equipId(id, slot), name, slot, level, GearHeroLevels[level - 1]};
            for (auto& [column, count] : gearRecipe(level)) {
                row.push_back(recipes_.cell(materials, column));
                row.push_back(count);
            }
            row.resize(14, 0);
            row.push_back(gains(slot, GearGains[level - 1], heroes_.cell(hero, "job").text()));
            row.push_back(nullptr);
            row.push_back(asset);
            applyFixed(row);
            equip_.add(row);
        }
    }

    void addWeapon(const Value& hero) {
        constexpr std::array<const char*, Qualities> Ranks{"", "灵光", "地煞", "天罡"};
        int64_t id = hero[0].toInt(), piece = equipId(id, WeaponSlot) * 100 + 99;
        auto& skill = skills_.row(id * 100 + 1);
        bool strikes = skills_.cell(skill, "dmgFormula").toInt() > 0;
        for (int level = 0; level <= WeaponCaps.back(); level++) {
            auto& rule = weapons_.row(level);
            int q = quality(WeaponCaps, level);
            Value name, asset, text;
            if (opensQuality(WeaponCaps, level)) {
                name = Ranks[q - 1] + heroes_.cell(hero, "weapon").text();
                // It looks like what its pieces show.
                asset = materials_.cell(materials_.row(piece), "asset").text() + "_" + std::to_string(q);
            }
            if (level > 0)
                text = "释放" + skills_.cell(skill, "skillName").text() + "时，有" + step(level, "prob") +
                       "几率触发神兵之力，" +
                       (strikes ? "威力为" + step(level, "power") + "。" : "附带额外的神兵效果。");
            Value::List row{++equipKey_, equipId(id, WeaponSlot), name, WeaponSlot,
                            level,       WeaponHeroLevels[level]};
            if (WeaponPieces[level] > 0) {
                row.insert(row.end(), {piece, WeaponPieces[level]});
                for (const char* material : {"meta", "meta2"})
                    if (int64_t meta = weapons_.cell(rule, material).toInt())
                        row.insert(row.end(), {meta, 1 + level / 6});
            }
            row.resize(14, 0);
            row.push_back(level == 0 ? "[]"
                                     : gains(WeaponSlot, 12 + 4.0 * level, heroes_.cell(hero, "job").text()));
            row.push_back(text);
            row.push_back(asset);
            equip_.add(row);
        }
    }

    /// What a level of the weapon is worth, and what the next one will be: "15%→20%".
    std::string step(int level, const char* column) {
        auto percent = [&](int of) { return weapons_.cell(weapons_.row(of), column).toText() + "%"; };
        std::string now = percent(level), next = percent(std::min(level + 1, WeaponCaps.back()));
        return now == next ? now : now + "→" + next;
    }

    /// Rows told one by one win over the rule; their empty cells leave it as it is.
    void applyFixed(Value::List& row) {
        for (auto& fixed : fixed_.rows())
            if (fixed_.cell(fixed, "equipId") == row[1] && fixed_.cell(fixed, "equipLevel") == row[4]) {
                if (auto& name = fixed_.cell(fixed, "equipName")) row[2] = name;
                if (auto& attributes = fixed_.cell(fixed, "attributes")) row[14] = attributes;
            }
    }

    void addRefining(const Value& hero, int slot) {
        const std::string& job = heroes_.cell(hero, "job").text();
        auto [physical, magic] = attackShares(job);
        int total = 0;
        for (int level = 1; level <= MaxRefine; level++) {
            int q = level <= 10 ? 1 : level <= 30 ? 2 : level <= 50 ? 3 : 4;
            if (level > 1)
                total += q == 1   ? 60 + 20 * level
                         : q == 2 ? 300 + 40 * (level - 11)
                         : q == 3 ? 1200 + 60 * (level - 31)
                                  : 2600 + 100 * (level - 51);
            Attributes list;
            if (level > 1) {
                // Whole numbers that climb slowly: every few levels a point more.
                int strong = (level + 16) / 6, weak = (level + 21) / 8;
                if (slot == 1 || slot == WeaponSlot) {
                    if (job == "commander")
                        list.add(3, strong).add(15, weak);
                    else
                        list.add(physical > magic ? 3 : 15, strong + 1)
                            .add(physical > magic ? 7 : 19, weak / 2 + 1);
                } else {
                    list.add(1, strong * 5);
                    list.add(slot == 2 ? 17 : slot == 3 ? 5 : 13, weak / 4 + 1);
                }
            }
            refine_.add({++refineKey_, equipId(hero[0].toInt(), slot), level, q, total, list.text()});
        }
    }

    void addImbue(const Value& rule, int64_t equip, int q) {
        constexpr std::array<int, 5> Steps{5, 34, 101, 237, 507};
        constexpr std::array<const char*, 3> Weights{"[[1,160],[2,200]]", "[[1,160],[2,200],[3,30]]",
                                                     "[[1,160],[2,200],[3,30],[4,10]]"};
        Value stage = Value::list(), colours = Value::list();
        double scale = imbue_.cell(rule, "scale").toReal();
        for (int i = 0; i <= q; i++) stage.push(std::max<int64_t>(i + 1, std::lround(Steps[i] * scale)));
        for (int i = 1; i <= q; i++) colours.push(i);
        imbued_.add({++imbueKey_, imbue_.cell(rule, "attributeId"), imbue_.cell(rule, "slot"), equip, q,
                     Weights[q - 2], 1, stage.json(), colours.json()});
    }

    RuleFile heroes_, outfits_, recipes_, fixed_, imbue_, skills_, materials_, weapons_;
    std::map<int64_t, std::vector<std::string>> suits_;
    TableFile equip_{"position",
                     "keyid equipId equipName equipType equipLevel heroLv meta1 count1 meta2 count2 meta3 "
                     "count3 meta4 count4 attributes descs asset"};
    TableFile refine_{"position", "refineId equipId lv quality exp attributes"};
    TableFile imbued_{"first",
                      "imbueAttrId attributeId equipType equipId equipQuality gradeProb factor stage color"};
    int equipKey_ = 0, refineKey_ = 0, imbueKey_ = 0;
};
} // namespace

void makeEquipment(const Places& places) {
    EquipmentMaker(places).make(places);
}
