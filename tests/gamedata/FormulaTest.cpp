#include "gamedata/Dice.h"
#include "gamedata/Percent.h"
#include "gamedata/battle/FormulaDM.h"
#include "gamedata/heroes/AttributeDM.h"
#include "gamedata/heroes/HeroKind.h"

#include <gtest/gtest.h>

#include <string>

namespace {

/// Knows its values by heart and notes which are read.
class Fighter : public FormulaFighter {
public:
    Fighter(AttributeValues values, std::string& reads)
        : values_(values)
        , reads_(reads) {}
    double getAttribute(Attribute attribute) override {
        reads_.append(AttributeDM::getName(attribute)) += " ";
        return values_[attribute];
    }
    int getLevel() const override { return 40; }
    Dice& dice() override { return dice_; }
    double ignorePhysicalDefence(double defence) override { return defence * ignored; }
    double ignoreMagicDefence(double defence) override { return defence * ignored; }
    double ignored = 0;

private:
    AttributeValues values_;
    std::string& reads_;
    /// Its first draw of a hundred is 8.
    Dice dice_{1};
};

AttributeValues values(std::initializer_list<std::pair<Attribute, double>> some) {
    AttributeValues all;
    for (auto [attribute, value] : some) all[attribute] = value;
    return all;
}

} // namespace

TEST(Dice, RepeatTheSequenceOfASeed) {
    Dice dice(1);
    for (int expected : {8, 50, 74, 59, 31}) EXPECT_EQ(dice.randomInt(1, 100), expected);

    dice = Dice(1);
    EXPECT_EQ(dice.randomInt(5, 5), 5);
    EXPECT_EQ(dice.randomInt(7, 6), std::nullopt);
    EXPECT_EQ(dice.randomInt(1, 100), 74) << "both were draws";

    // The bounds, times 100, lie a hair above whole numbers; that decides.
    EXPECT_EQ(Dice(1).randomFloat(0.9, 1.1), 0.96);
    EXPECT_EQ(Dice(3).randomFloat(0.9, 1.1), 1.1);

    dice = Dice(1);
    EXPECT_TRUE(dice.happens(100));
    EXPECT_TRUE(dice.happens(150));
    EXPECT_TRUE(dice.happens(8)) << "certain things draw nothing";
    EXPECT_FALSE(dice.happens(49.5));
}

TEST(FormulaDM, ReckonsDamage) {
    constexpr Formula Physical{
        .a1 = 1, .a2 = 0.02, .b1 = 0.2, .b2 = 0.01, .c1 = 1, .c2 = 0.05, .d1 = 1, .d2 = 1, .e1 = 3, .e2 = 0.5};
    constexpr Formula Magic{.a1 = 1, .a2 = 0.05, .b1 = 1, .c1 = 2, .c2 = 0.05, .d1 = 5};
    constexpr Formula Both{.a1 = 1, .a2 = 0.1, .b1 = 1, .b2 = 1, .c1 = 1, .c2 = 0.1, .d1 = 5, .e1 = 8};
    struct {
        double defence, magDef, ignored;
        bool crit;
        double physical, magic, bothPhysical, bothMagic;
    } cases[] = {
        {0, 0, 0, false, 1853, 2255, 2068, 1205},
        {0, 0, 0, true, 3335.4, 4059, 3722.4, 1205},
        {900, 200, 0, false, 1283.9280902741, 1755, 1014.1631301373, 805},
        {900, 200, 2, false, 1853, 2255, 2068, 1205}, // no more than all can be ignored
        {1500, 5000, 0, false, 880.0100918637, 7.5, 266.1668367847, 7},
        {2000, 5000, 0, false, 880.0100918637, 7.5, 266.1668367847, 7}, // more defence doesn't help
    };
    for (const auto& c : cases) {
        std::string reads;
        Fighter attacker(
            values({{Attribute::attack, 1000}, {Attribute::hurtAmp, 50}, {Attribute::magAtk, 600}}), reads);
        attacker.ignored = c.ignored;
        Fighter target(
            values({{Attribute::defence, c.defence}, {Attribute::hurtDr, 20}, {Attribute::magDef, c.magDef}}),
            reads);
        constexpr int SkillLevel = 10;
        EXPECT_NEAR(FormulaDM::physicalDamage(SkillLevel, attacker, target, Physical, c.crit), c.physical,
                    1e-9);
        EXPECT_NEAR(FormulaDM::magicDamage(SkillLevel, attacker, target, Magic, c.crit), c.magic, 1e-9);
        auto [physical, magic] = FormulaDM::phyAndMagicDamage(SkillLevel, attacker, target, Both, c.crit);
        EXPECT_NEAR(physical, c.bothPhysical, 1e-9);
        EXPECT_NEAR(magic, c.bothMagic, 1e-9);
        EXPECT_EQ(reads, "attack defence hurtAmp hurtDr magAtk magDef "
                         "attack defence hurtAmp hurtDr magAtk magDef ")
            << "a replay draws in the order of reading";
    }
}

TEST(FormulaDM, ReckonsChancesAndEnergy) {
    std::string reads;
    auto hitRate = [&reads](double dodge) {
        Fighter target(values({{Attribute::dodge, dodge}}), reads);
        return FormulaDM::physicalHitRate(target);
    };
    EXPECT_EQ(hitRate(0), 98);
    EXPECT_EQ(hitRate(300), 88);
    EXPECT_EQ(hitRate(3000), hitRate(2000));

    Skill skill;
    skill.skillLevel = 40;
    EXPECT_EQ(FormulaDM::buffHitRate(50, skill), 50);
    EXPECT_EQ(FormulaDM::buffHitRate(50, skill, 20), 100);
    EXPECT_EQ(FormulaDM::buffHitRate(90, skill), 10);

    for (auto [crit, critical] : {std::pair(179.0, false), std::pair(180.0, true), std::pair(9000.0, true)}) {
        Fighter attacker(values({{Attribute::crit, crit}}), reads);
        EXPECT_EQ(FormulaDM::physicalCrit(attacker), critical) << crit;
    }

    EXPECT_EQ(FormulaDM::hurtMp(350, 1000, HeroKind()), 245);
    EXPECT_EQ(FormulaDM::hurtMp(1, 3000, HeroKind()), 1);
}

TEST(PercentTest, OnlyAllOfItIsAHundred) {
    const struct {
        double part, whole;
        int percent;
    } cases[] = {{58'000, 200'000, 29}, {57, 100, 57}, {0.29, 1, 29}, {93, 100, 93},
                 {1999, 2000, 99},      {1, 1, 100},   {1, 1000, 0},  {0, 0, 0}};
    for (auto [part, whole, percent] : cases) EXPECT_EQ(percentOf(part, whole), percent) << part;
}
