#include "kit/text/AttributeRows.h"

#include "gamedata/battle/FormulaDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/text/NumberHelper.h"
#include "tables/Texts.h"

namespace {

struct Line {
    int caption;
    Attribute attribute;
};

/// The three that belong to the main skill rather than to the attributes stand before these.
constexpr std::array<Line, 2> Lines[] = {
    {{{61, Attribute::dodge}, {68, Attribute::crit}}},
    {{{62, Attribute::hurtAmp}, {69, Attribute::magCrit}}},
    {{{63, Attribute::hurtDr}, {70, Attribute::energy}}},
    {{{64, Attribute::attack}, {71, Attribute::heal}}},
    {{{65, Attribute::defence}, {72, Attribute::suck}}},
};

/// Values below 1 are shares.
std::string written(double value) {
    if (value < 1) return NumberHelper::whole(value * 100 + 1e-9) + "%";
    return NumberHelper::whole(value);
}

AttributeEntry entry(int caption, const std::string& value) {
    return {coloredText("HeroText", caption), value};
}

} // namespace

std::vector<std::array<AttributeEntry, 2>> attributeRows(const HeroTable& hero, const AttributeValues& values) {
    const HeroKind& kind = *hero.kind;
    double cells = FormulaDM::needMp(kind.spacial) / (FormulaDM::maxMp / 3);
    std::vector<std::array<AttributeEntry, 2>> rows = {
        {entry(58, written(cells) + text("HeroText", 86)), entry(66, written(values[Attribute::magAtk]))},
        {entry(57, written(kind.actBp)), entry(67, written(values[Attribute::magDef]))},
        {entry(59, written(kind.skillCd) + text("HeroText", 87)), entry(60, written(values[Attribute::maxHp]))},
    };
    for (const auto& [left, right] : Lines)
        rows.push_back({entry(left.caption, written(values[left.attribute])),
                        entry(right.caption, written(values[right.attribute]))});
    return rows;
}
