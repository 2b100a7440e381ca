#include "simulator/TestData.h"

#include "engine/services/Files.h"
#include "engine/services/Nth.h"
#include "engine/services/Value.h"
#include "gamedata/Within.h"
#include "gamedata/items/GemDM.h"
#include "player/heroes/HeroRecord.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <optional>

namespace {

using TestData::HeroCfg;

/// Figures of stories and of the guide come behind all others.
constexpr int64_t FirstExtra = 2000;

struct Team {
    std::vector<HeroTable> heroes;
    Lineup lineup = {};
};

Team& team(TestData::Side side) {
    static std::array<Team, 2> teams;
    return teams[side - TestData::PLAYER_HERO];
}

std::string file(const char* name) {
    return Files::cacheFolder() + name;
}

std::string cfgFile(TestData::Side side) {
    return file(side == TestData::PLAYER_HERO ? "test_hero_cfg_file" : "test_enemy_cfg_file");
}

/// Without gems and divine weapon.
HeroCfg defaultCfg(int64_t heroId, int destinyLevel) {
    HeroCfg cfg = {heroId, 1, 1, 1, 1, 1, 1, 0, 1, 1, 1, 1};
    cfg[TestData::Destiny] = destinyLevel;
    return cfg;
}

void setUp(const HeroCfg& cfg, HeroTable& hero) {
    auto number = [&cfg](size_t column) { return static_cast<int>(cfg[column]); };
    hero.heroLv = number(TestData::Level);
    hero.heroStar = number(TestData::Star);
    for (size_t i = 0; i < hero.skillLv.size(); ++i) hero.skillLv[i] = number(TestData::Skill + i);
    for (size_t i = 0; i < hero.equipLv.size(); ++i) hero.equipLv[i] = number(TestData::Equip + i);
    hero.quality = 1;
    for (size_t i = 0; i < hero.gemKey.size(); ++i)
        hero.gemKey[i] = GemDM::getGemKeyId(hero.heroId, static_cast<int>(i) + 1,
                                            number(TestData::GemQuality + i), number(TestData::GemStar + i));
    hero.destinyLevel = number(TestData::Destiny);
}

const HeroCfg* find(const std::vector<HeroCfg>& rows, int64_t heroId) {
    auto found = std::ranges::find(rows, heroId, [](const HeroCfg& row) { return row[TestData::Id]; });
    return found == rows.end() ? nullptr : &*found;
}

void updateHeroData(TestData::Side side) {
    constexpr int NewcomersDestiny = 20;
    std::vector<HeroCfg> rows = TestData::readAllHeroCfg(side);
    std::vector<HeroTable>& heroes = team(side).heroes;
    heroes.clear();
    for (const Table::Row& row : DataBase::table("s_hero").all()) {
        int64_t heroId = row["heroId"].toInt();
        if (heroId >= FirstExtra) continue;
        const HeroCfg* cfg = find(rows, heroId);
        HeroTable hero = HeroRecord::defaultHeroTable(heroId);
        setUp(cfg ? *cfg : defaultCfg(heroId, rows.empty() ? 0 : NewcomersDestiny), hero);
        heroes.push_back(std::move(hero));
    }
}

constexpr const char* FightFile = "test_fight_file";
constexpr TestData::Side Sides[] = {TestData::PLAYER_HERO, TestData::ENEMY_HERO};

void readFightList() {
    Value lineups = Value::parse(Files::read(file(FightFile)).value_or(""));
    for (TestData::Side side : Sides)
        for (int slot = 1; slot <= SLOTS; ++slot) {
            int64_t heroId = lineups[side - 1][slot - 1].toInt();
            if (TestData::getHeroById(side, heroId)) TestData::setHeroAtIndex(side, slot, heroId);
        }
}

} // namespace

void TestData::init() {
    for (Side side : Sides) updateHeroData(side);
    readFightList();
}

const std::vector<HeroTable>& TestData::getAllHeros(Side side) {
    return team(side).heroes;
}

const HeroTable* TestData::getHeroById(Side side, int64_t heroId) {
    const std::vector<HeroTable>& heroes = team(side).heroes;
    auto found = std::ranges::find(heroes, heroId, &HeroTable::heroId);
    return found == heroes.end() ? nullptr : &*found;
}

FightList TestData::getFightList(Side side) {
    FightList heroes = {};
    for (size_t i = 0; i < heroes.size(); ++i) heroes[i] = getHeroById(side, team(side).lineup[i]);
    return heroes;
}

void TestData::setHeroAtIndex(Side side, int slot, int64_t heroId) {
    nth(team(side).lineup, slot) = heroId;
}

int TestData::findHeroInList(Side side, int64_t heroId) {
    const auto& lineup = team(side).lineup;
    auto found = std::ranges::find(lineup, heroId);
    return found == lineup.end() ? 0 : static_cast<int>(found - lineup.begin()) + 1;
}

bool TestData::writeFightList() {
    Value lineups = Value::list();
    for (Side side : Sides) {
        Value lineup = Value::list();
        for (int64_t heroId : team(side).lineup) lineup.push(heroId);
        lineups.push(lineup);
    }
    return Files::write(file(FightFile), lineups.json());
}

HeroCfg TestData::getHeroCfg(const HeroTable& hero) {
    HeroCfg cfg = {hero.heroId, hero.heroLv, hero.heroStar};
    std::ranges::copy(hero.skillLv, &cfg[Skill]);
    std::ranges::copy(hero.equipLv, &cfg[Equip]);
    for (size_t i = 0; i < hero.gemKey.size(); ++i)
        if (const Gem* gem = GemDM::getGemByKeyId(hero.gemKey[i])) {
            cfg[GemQuality + i] = gem->quality;
            cfg[GemStar + i] = gem->star;
        }
    cfg[Destiny] = hero.destinyLevel;
    return cfg;
}

std::vector<HeroCfg> TestData::readAllHeroCfg(Side side) {
    constexpr int64_t Most = 9999;
    std::vector<HeroCfg> rows;
    for (const Value& numbers : Value::parse(Files::read(cfgFile(side)).value_or("")).items()) {
        if (numbers.size() != Columns) continue;
        HeroCfg& row = rows.emplace_back();
        for (size_t i = 0; i < Columns; ++i) row[i] = within<int64_t>(numbers[i], 0, Most);
    }
    return rows;
}

bool TestData::writeAllHeroCfg(const std::vector<HeroCfg>& rows, Side side) {
    Value all = Value::list();
    for (const HeroCfg& row : rows) {
        Value numbers = Value::list();
        for (int64_t number : row) numbers.push(number);
        all.push(numbers);
        for (HeroTable& hero : team(side).heroes)
            if (hero.heroId == row[Id]) setUp(row, hero);
    }
    return Files::write(cfgFile(side), all.json());
}
