#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <map>

/// The values that make a fighter. The first ten grow with level and star; the others come only from equipment,
/// gems and bonds.
enum class Attribute {
    maxHp,
    attack,
    defence,
    hurtAmp,
    hurtDr,
    crit,
    dodge,
    magAtk,
    magDef,
    magCrit,
    heal,
    energy,
    suck,
    thorns,
    frequency,
};
inline constexpr int BaseAttributes = 10;

/// Something for each attribute: `totals[Attribute::attack]`.
template<class T>
struct ByAttribute {
    std::array<T, 15> all = {};
    T& operator[](Attribute attribute) { return all[static_cast<size_t>(attribute)]; }
    const T& operator[](Attribute attribute) const { return all[static_cast<size_t>(attribute)]; }
};
using AttributeValues = ByAttribute<double>;

/// What raises an attribute: a flat value, and percents of that value and the attribute together.
struct Bonus {
    double value = 0;
    double rate = 0;
    double on(double base) const { return value + rate * (value + base) / 100; }
};
using Bonuses = ByAttribute<Bonus>;
/// What training, equipment and gems add to a hero, apart from each other: each works on what the one before
/// has given.
struct HeroBonuses {
    Bonuses train;
    Bonuses equip;
    Bonuses gems;
};

/// Sums by attribute id, as tables and servers number flat values and percents; `AttributeDM` knows them.
using AttributeSums = std::map<int64_t, double>;
