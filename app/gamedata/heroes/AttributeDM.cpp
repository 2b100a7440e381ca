#include "gamedata/heroes/AttributeDM.h"

#include "tables/Cached.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>
#include <iterator>

namespace {

/// In the order of `Attribute`.
constexpr std::string_view Names[] = {"maxHp", "attack", "defence", "hurtAmp", "hurtDr",
                                      "crit",  "dodge",  "magAtk",  "magDef",  "magCrit",
                                      "heal",  "energy", "suck",    "thorns",  "frequency"};

AttributeDM::Kind kindOf(int64_t id, std::string_view word) {
    if (word == text("HeroText", 82)) return AttributeDM::Flat;
    if (word == text("HeroText", 83)) return AttributeDM::Percent;
    // An update may have reworded only one of the two. Of each pair the first is flat; the last have no pair.
    constexpr int64_t Pairs = 26;
    return id <= Pairs && id % 2 == 1 ? AttributeDM::Flat : AttributeDM::Percent;
}

std::map<int64_t, AttributeDM::Description> readDescriptions() {
    std::map<int64_t, AttributeDM::Description> all;
    for (const Table::Row& row : DataBase::table("s_attribute_desc").all()) {
        std::string_view words = row["attrName"].text();
        size_t bar = std::min(words.find('|'), words.size());
        auto name = std::find(std::begin(Names), std::end(Names), row["prop"].text());
        if (name == std::end(Names)) continue;
        int64_t id = row["attributeId"].toInt();
        all[id] = {.name = std::string(words.substr(0, bar)),
                   .kind = kindOf(id, words.substr(std::min(bar + 1, words.size()))),
                   .attribute = static_cast<Attribute>(name - std::begin(Names))};
    }
    return all;
}

} // namespace

const AttributeDM::Description& AttributeDM::getAttribute(int64_t id) {
    static const Description none;
    static Cached<std::map<int64_t, Description>> all(readDescriptions);
    auto found = all->find(id);
    return found == all->end() ? none : found->second;
}

std::string_view AttributeDM::getName(Attribute attribute) {
    return Names[static_cast<size_t>(attribute)];
}

std::string AttributeDM::formatAttriTypeValue(Kind kind, double value) {
    if (kind == None) return {};
    return Value(value).toText() + (kind == Percent ? "%" : "");
}

std::string AttributeDM::formatBonus(int64_t id, double value) {
    return "+" + formatAttriTypeValue(getAttribute(id).kind, value);
}

AttributeSums AttributeDM::parse(const std::string& cell) {
    AttributeSums sums;
    for (const Value& pair : Value::parse(cell).items())
        if (double value = pair[1].toReal(); value > 0) sums[pair[0].toInt()] += value;
    return sums;
}

void AttributeDM::add(AttributeSums& sums, const AttributeSums& more) {
    for (auto [id, value] : more) sums[id] += value;
}

void AttributeDM::add(Bonuses& bonuses, const AttributeSums& sums) {
    for (auto [id, value] : sums) {
        const Description& description = getAttribute(id);
        Bonus& bonus = bonuses[description.attribute];
        if (description.kind == Flat) bonus.value += value;
        if (description.kind == Percent) bonus.rate += value;
    }
}
