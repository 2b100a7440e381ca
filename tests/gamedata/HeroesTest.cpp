#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/battle/FormulaDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/heroes/SolderDM.h"
#include "gamedata/items/EquipDM.h"
#include "gamedata/items/GemDM.h"
#include "shell/Session.h"
#include "tables/DataBase.h"

#include <gtest/gtest.h>

#include <cmath>
#include <functional>

namespace {

constexpr int64_t LiuBei = 1, ZhaoYun = 3, ZhugeLiang = 4, CaoCao = 6, HuangGai = 25;

HeroTable hero(int64_t id, int level = 1, int star = 1) {
    return {.heroId = id, .kind = &heroKind(id), .heroLv = level, .heroStar = star};
}

void ownAll(const std::vector<HeroTable>& heroes) {
    Session::begin();
    session<Roster>().heroes = heroes;
}

} // namespace

TEST(HeroDM, GivesWhatLevelAndStarGive) {
    struct {
        int star, step, level;
        double maxHp, attack, magAtk;
    } cases[] = {
        {1, 0, 1, 224, 23, 19}, // 0.1 of a point counts as a whole one
        {1, 0, 10, 440, 50, 46},
        {1, 1, 10, 450, 52, 48},
        {8, 0, 10, 0, 0, 0},
    };
    for (const auto& c : cases) {
        AttributeValues values = HeroDM::getHeroAttribute(LiuBei, c.star, c.step, c.level);
        EXPECT_EQ(values[Attribute::maxHp], c.maxHp);
        EXPECT_EQ(values[Attribute::attack], c.attack);
        EXPECT_EQ(values[Attribute::magAtk], c.magAtk);
    }
}

TEST(HeroDM, StopsShortOfTheLevelThatTheLordForbids) {
    Session::begin();
    session<Lord>().level = 30;
    int cap = LordDM::getHeroMaxLevel(30);
    int64_t need = HeroDM::getExpByLevel(cap);
    struct {
        int level;
        int64_t exp, gain, left;
        int reached;
    } cases[] = {
        {1, 0, 19, 19, 1},
        {1, 0, 20, 0, 2},
        {1, 5, 50, 5, 3},
        {cap, 0, need - 2, need - 2, cap},
        {cap, 5, need, need - 1, cap},
        {cap - 1, 0, 1000000, need - 1, cap},
    };
    for (const auto& c : cases) {
        auto [exp, level] = HeroDM::addExp(c.level, c.exp, c.gain);
        EXPECT_EQ(exp, c.left) << c.level << " + " << c.gain;
        EXPECT_EQ(level, c.reached) << c.level << " + " << c.gain;
    }
}

TEST(EquipDM, KeepsLevelsWithinQualities) {
    struct {
        int slot, level, quality, plus;
    } cases[] = {
        {1, 2, 1, 1}, {1, 3, 2, 1}, {1, 5, 2, 3}, {1, 6, 3, 1},  {1, 10, 3, 5}, {1, 14, 4, 4}, {1, 15, 0, 0},
        {5, 0, 1, 0}, {5, 3, 2, 0}, {5, 6, 2, 3}, {5, 12, 3, 5}, {5, 13, 4, 0}, {5, 18, 4, 5}, {5, 19, 0, 0},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(EquipDM::getQuality(c.slot, c.level), c.quality) << c.slot << ": " << c.level;
        EXPECT_EQ(EquipDM::getPlus(c.quality, c.slot, c.level), c.plus) << c.slot << ": " << c.level;
    }
    EXPECT_EQ(EquipDM::getPlus(EQUIP_QUALITY_GREEN, 1, 2), 0) << "just promoted";

    HeroTable wearer = hero(LiuBei);
    wearer.equipLv = {2, 2, 2, 2, 0};
    EXPECT_TRUE(EquipDM::canSuitUpgrade(wearer));
    wearer.equipLv[3] = 1;
    EXPECT_FALSE(EquipDM::canSuitUpgrade(wearer));
    wearer.quality = EQUIP_QUALITY_PURPLE;
    wearer.equipLv = {14, 14, 14, 14, 18};
    EXPECT_FALSE(EquipDM::canSuitUpgrade(wearer));
}

TEST(EquipDM, RefinesAsFarAsTheQualityLets) {
    // Level 11 asks for green, 21 for blue.
    HeroTable wearer = hero(LiuBei);
    double green = EquipDM::getEquipPurify(wearer.kind->equips[0], 11)->exp;
    EXPECT_EQ(EquipDM::addPurify(wearer, 1, 225), 2);
    EXPECT_EQ(wearer.equipPurify[0].value, 5);
    EXPECT_EQ(EquipDM::getPurifyTotal(wearer, 1), 225);
    EXPECT_EQ(EquipDM::addPurify(wearer, 1, 1e6), 7);
    EXPECT_EQ(EquipDM::getPurifyTotal(wearer, 1), green - 1);
    EXPECT_FALSE(EquipDM::canPurifyUpgrade(wearer, 1));
    wearer.quality = EQUIP_QUALITY_GREEN;
    EXPECT_TRUE(EquipDM::canPurifyUpgrade(wearer, 1));
    EXPECT_EQ(EquipDM::addPurify(wearer, 1, 50), 1);
    wearer.quality = EQUIP_QUALITY_PURPLE;
    EquipDM::addPurify(wearer, 1, 1e9);
    EXPECT_EQ(wearer.equipPurify[0].level, EquipDM::EQUIP_PURIFY_MAX_LEVEL);
    EXPECT_EQ(wearer.equipPurify[0].value, 0);

    HeroTable figure = hero(999999);
    EXPECT_EQ(EquipDM::addPurify(figure, 1, 500), 0);
}

TEST(EquipDM, ColoursImbuedLinesByTheirValue) {
    HeroTable wearer = hero(LiuBei);
    struct {
        double value;
        int colour;
        double most;
    } cases[] = {{0, 1, 33}, {33, 1, 33}, {34, 2, 100}, {236, 3, 236}, {237, 3, 237}, {300, 3, 237}};
    wearer.quality = EQUIP_QUALITY_BLUE;
    for (const auto& c : cases) {
        auto line = EquipDM::getFuMoAttri(wearer, 1, {3, c.value});
        ASSERT_TRUE(line);
        EXPECT_EQ(line->colour, c.colour) << c.value;
        EXPECT_EQ(line->maxValue, c.most) << c.value;
    }
    constexpr int64_t Dodge = 13;
    EXPECT_FALSE(EquipDM::getFuMoAttri(wearer, 1, {Dodge, 5})) << "that piece can't have it";

    wearer.equipFumo[0] = {{{3, 50}, {15, 20}, {11, 4}}};
    double plain = EquipDM::getEquipInfo(wearer.kind->equips[0], 1)->total.at(3);
    for (auto [quality, lines] : {std::pair(1, 0u), std::pair(2, 1u), std::pair(3, 2u), std::pair(4, 3u)}) {
        wearer.quality = quality;
        EXPECT_EQ(EquipDM::getEquipFuMoAttriInfo(wearer, 1).size(), lines);
        EXPECT_EQ(EquipDM::getHeroEquipAttribute(wearer)[0][3], plain + (lines > 0 ? 50 : 0));
    }
}

TEST(SolderDM, CountsBondsInALineup) {
    HeroTable liu = hero(LiuBei, 30), zhao = hero(ZhaoYun, 30), zhuge = hero(ZhugeLiang, 30),
              cao = hero(CaoCao, 30);
    const Solder* guard = SolderDM::getHeroSolder(LiuBei)[0];    // with Zhao Yun: defence of Liu Bei
    const Solder* campBond = SolderDM::getHeroSolder(LiuBei)[2]; // alone: attack of his whole kingdom
    ASSERT_EQ(campBond->camp, 2);
    FightList lineup = {&liu, &zhao, nullptr, nullptr, &zhuge, &cao};
    EXPECT_TRUE(SolderDM::isHeroSolderActive(lineup, *guard));
    EXPECT_EQ(SolderDM::getHeroJiPanAttr(lineup, liu)[Attribute::defence], 15);
    EXPECT_GE(SolderDM::getHeroJiPanAttr(lineup, zhuge)[Attribute::attack], 10);
    EXPECT_EQ(SolderDM::getHeroJiPanAttr(lineup, cao)[Attribute::attack], 10) << "his own kingdom's alone";

    liu.heroLv = campBond->level - 1;
    EXPECT_FALSE(SolderDM::isHeroSolderActive(lineup, *campBond)) << "its owner is too young";
    lineup[1] = nullptr;
    EXPECT_FALSE(SolderDM::isHeroSolderActive(lineup, *guard));

    ownAll({liu, zhao});
    session<Formations>()[HERO_FIGHT_FOR_COMBAT].slots[0].heroId = LiuBei;
    EXPECT_EQ(SolderDM::getHeroSolderState(HERO_FIGHT_FOR_COMBAT, liu, *campBond),
              SolderDM::State::LevelTooLow);
    EXPECT_EQ(SolderDM::getHeroSolderState(HERO_FIGHT_FOR_COMBAT, zhao, *guard), SolderDM::State::HeroMissing);
    session<Formations>()[HERO_FIGHT_FOR_COMBAT].slots[4].heroId = ZhaoYun;
    EXPECT_EQ(SolderDM::getHeroSolderState(HERO_FIGHT_FOR_COMBAT, zhao, *guard), SolderDM::State::Active);
}

TEST(SolderDM, RaisesWhatItsHeroesHave) {
    for (const Table::Row& row : DataBase::table("s_hero").all("canGet", 0))
        for (const Solder* bond : SolderDM::getHeroSolder(row["heroId"].toInt()))
            for (int64_t id : bond->targets) {
                HeroTable helped = hero(id, 30);
                helped.equipLv = {2, 2, 2, 2, 0};
                AttributeValues has = HeroValueDM::getHeroValueWithAddition(helped, HERO_FIGHT_FOR_COMBAT);
                // To life steal and thorns, which follow, bonds add a share.
                for (size_t i = 0; i < static_cast<size_t>(Attribute::suck); ++i)
                    EXPECT_TRUE(bond->percent.all[i] == 0 || has.all[i] > 0) << bond->desc;
            }
}

TEST(HeroValueDM, AddsUpFightPower) {
    // Of the lowest grade, so that every part counts once.
    const HeroTable plain = hero(HuangGai, 50, 3);
    int64_t base = HeroValueDM::getHeroFightValue(plain);
    EXPECT_EQ(base, 50 * 35 + 10 + 62) << "level, a skill, destiny";
    auto gain = [&](auto change) {
        HeroTable changed = plain;
        change(changed);
        return HeroValueDM::getHeroFightValue(changed) - base;
    };
    struct {
        const char* what;
        int64_t expected, found;
    } cases[] = {
        {"star steps", 50 * 9, gain([](HeroTable& h) { h.heroStarStep = 9; })},
        {"a fourth star", 50 * 10 + 300 + 13, gain([](HeroTable& h) { h.heroStar = 4; })},
        {"skills", 490 + 500 + 390 + 290, gain([](HeroTable& h) {
             h.skillLv = {50, 50, 30, 10, 4};
         })},
        {"blue pieces, three with marks", 4 * 52 + 3 * 20, gain([](HeroTable& h) {
             h.quality = 3;
             h.equipLv = {8, 5, 5, 5, 0};
         })},
        {"a divine weapon", 128, gain([](HeroTable& h) { h.equipLv[4] = 7; })},
        {"refinement", 3 * 4, gain([](HeroTable& h) { h.equipPurify[1].level = 5; })},
        {"two gems", 120, gain([](HeroTable& h) {
             h.gemKey = {GemDM::getHeroGem(HuangGai, 1)->gemId * 100 + 23,
                         GemDM::getHeroGem(HuangGai, 2)->gemId * 100 + 23, 0};
         })},
        {"three gems", 480, gain([](HeroTable& h) {
             for (int pos = 1; pos <= 3; ++pos)
                 h.gemKey[pos - 1] = GemDM::getHeroGem(HuangGai, pos)->gemId * 100 + 23;
         })},
        {"destiny", 625 - 62, gain([](HeroTable& h) { h.destinyLevel = 10; })},
    };
    for (const auto& c : cases) EXPECT_EQ(c.found, c.expected) << c.what;
}

TEST(HeroValueDM, AddsEachSourceToWhatIsThere) {
    HeroTable zhao = hero(ZhaoYun, 10);
    ownAll({hero(LiuBei, 30), zhao});
    auto& slots = session<Formations>()[HERO_FIGHT_FOR_COMBAT].slots;
    slots[0].heroId = LiuBei;
    auto attack = [&zhao] {
        return HeroValueDM::getHeroValueWithAddition(zhao, HERO_FIGHT_FOR_COMBAT)[Attribute::attack];
    };
    constexpr int level = 10;
    constexpr int64_t swordsmanship = 30302;
    double nature = HeroDM::getHeroAttribute(ZhaoYun, zhao.heroStar, 0, level)[Attribute::attack];
    double equipment = attack() - nature;
    EXPECT_GT(equipment, 0);
    const Formula& passive = *FormulaDM::getFactor(swordsmanship);
    double skilled = (1.1 * (nature + 20) + equipment) * (1 + passive.a1 + passive.a2 * level);
    struct {
        const char* source;
        std::function<void()> add;
        double attack;
    } steps[] = {
        {"20 trained", [&] { zhao.train[1] = 20; }, nature + 20 + equipment},
        {"10 % by destiny, but not of equipment", [&] { zhao.destinyLevel = 3; },
         1.1 * (nature + 20) + equipment},
        {"a passive skill, of all that", [&] { zhao.skillLv[2] = level; }, skilled},
        {"9 from a gem", [&] { zhao.gemKey[1] = GemDM::getHeroGem(ZhaoYun, 2)->keyId; }, skilled + 9},
        {"10 % by a bond", [&] { slots[4].heroId = ZhaoYun; }, 1.1 * (skilled + 9)},
        {"nothing for a bond that he doesn't stand in", [&] { slots[4].heroId = 0; }, skilled + 9},
    };
    for (const auto& step : steps) {
        step.add();
        EXPECT_EQ(attack(), std::round(step.attack)) << step.source;
    }
}
