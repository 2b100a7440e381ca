#include "art/tables/Families.h"
#include "art/tables/TableFile.h"

#include <array>

namespace {
constexpr int Qualities = 4, Stars = 3;
/// How much the steps of each quality add, against the very first step.
constexpr std::array<std::array<double, Stars>, Qualities> StepGains{
    {{1, 1, 1.5}, {2, 2, 3}, {3.5, 3.5, 5}, {6, 6, 9}}};

/// The first gem of a hero guards him, the second sharpens him, the third quickens him.
std::string gains(int slot, double step, bool magic) {
    Attributes list;
    switch (slot) {
    // Defence grows no further: a hero who cannot be hurt makes dull battles.
    case 1: return list.add(1, 124 * step).add(5, 10).add(17, 8).text();
    case 2:
        return list.add(magic ? 15 : 3, 9 * step)
            .add(magic ? 19 : 11, 6 * step)
            .add(magic ? 1 : 7, 5 * step)
            .text();
    default: return list.add(1, 80 * step).add(9, 3 * step).add(13, 3 * step).text();
    }
}
} // namespace

void makeGems(const Places& places) {
    RuleFile heroes(places.rules / "heroes.json"), gems(places.rules / "gems.json");
    RuleFile fixed(places.rules / "gem_fixed.json"), costs(places.rules / "gem_upgrades.json");

    TableFile table(
        "first", "keyid gemId quality star pos gemName icon heroId gemType gemSkillId attributes descs asset");
    TableFile models("first",
                     "keyid type gemModelId gemId quality star gemOrder whiteCream greenCream blueCream "
                     "purpleCream gemNum");
    for (auto& row : costs.rows()) models.add(row.items());
    for (auto& gem : gems.rows()) {
        int64_t id = gem[0].toInt(), hero = id / 100;
        int slot = static_cast<int>(id % 100);
        const std::string& job = heroes.cell(heroes.row(hero), "job").text();
        bool magic = job == "mage" || job == "breaker" || job == "healer";
        for (int quality = 1; quality <= Qualities; quality++) {
            for (int star = 1; star <= Stars; star++) {
                int64_t key = id * 100 + quality * 10 + star;
                auto& told = fixed.find(key);
                Value attributes = told ? told[1] : Value(gains(slot, StepGains[quality - 1][star - 1], magic));
                Value text = quality == 1 && star == 1 ? gems.cell(gem, "descs") : Value();
                table.add({key, id, quality, star, slot, gems.cell(gem, "gemName"), 0, hero, slot,
                           hero * 100 + 6, attributes, text, id});
            }
            int64_t handbook = handbookOf(id, quality);
            Value::List row{handbook, 1, handbook, id, quality, 1, 0, 0, 0, 0, 0, 0};
            row[6 + static_cast<size_t>(quality)] = 5;
            models.add(row);
        }
    }
    table.save(places.out, "s_gem");
    models.save(places.out, "s_gem_model");
}
