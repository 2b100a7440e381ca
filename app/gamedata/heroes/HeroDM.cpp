#include "gamedata/heroes/HeroDM.h"

#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/heroes/AttributeDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "shell/Session.h"
#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace {

using BaseValues = std::array<double, BaseAttributes>;

BaseValues readValues(const Table::Row& row, const char* suffix = "") {
    BaseValues values;
    for (size_t i = 0; i < values.size(); ++i)
        values[i] = row[std::string(AttributeDM::getName(static_cast<Attribute>(i))) + suffix].toReal();
    return values;
}

/// A level gives a hero what it has by nature and what its star adds; a part doesn't depend on the level.
struct Talents {
    BaseValues perLevel;
    BaseValues fixed;
    std::array<BaseValues, HeroDM::heroMaxStar* HeroDM::heroStarStep> stars = {};
};

std::optional<size_t> starIndex(int64_t star, int64_t step) {
    if (star < 1 || star > HeroDM::heroMaxStar || step < 0 || step >= HeroDM::heroStarStep) return {};
    return (star - 1) * HeroDM::heroStarStep + step;
}

std::unordered_map<int64_t, Talents> readTalents() {
    std::unordered_map<int64_t, Talents> all;
    for (const Table::Row& row : DataBase::table("s_hero_attr_factor").all())
        all[row["heroId"].toInt()] = {readValues(row, "1"), readValues(row, "2")};
    for (const Table::Row& row : DataBase::table("s_hero_attr_star").all()) {
        auto hero = all.find(row["heroId"].toInt());
        auto star = starIndex(row["heroStar"].toInt(), row["heroStarStep"].toInt() - 1);
        if (hero != all.end() && star) hero->second.stars[*star] = readValues(row);
    }
    return all;
}

const Talents* talentsOf(int64_t heroId) {
    static Cached<std::unordered_map<int64_t, Talents>> talents(readTalents);
    auto hero = talents->find(heroId);
    return hero == talents->end() ? nullptr : &hero->second;
}

struct Hiring {
    std::map<EmployType, HeroTable> hired;
    std::vector<HeroDM::HireOffer> offers;
};

double at(const std::array<double, 8>& perStar, int star) {
    return star >= 1 && star <= HeroDM::heroMaxStar ? perStar[star] : 0;
}

} // namespace

std::vector<const HeroKind*> HeroDM::getAllHero() {
    std::vector<const HeroKind*> kinds;
    for (const Table::Row& row : DataBase::table("s_hero").all("canGet", 0))
        kinds.push_back(&heroKind(row["heroId"].toInt()));
    return kinds;
}

Table::Row HeroDM::getHeroView(const std::string& asset) {
    return DataBase::table("c_hero_view").byId(asset);
}

AttributeValues HeroDM::getHeroAttribute(int64_t heroId, int star, int starStep, int level) {
    AttributeValues values;
    const Talents* talents = talentsOf(heroId);
    auto index = starIndex(star, starStep);
    if (!talents || !index) return values;
    const auto& [perLevel, fixed, stars] = *talents;
    for (size_t i = 0; i < BaseAttributes; ++i)
        values.all[i] = std::ceil((stars[*index][i] + perLevel[i]) * level + fixed[i]);
    return values;
}

AttributeValues HeroDM::getAttrStar(int64_t heroId, int star, int starStep) {
    AttributeValues values;
    const Talents* talents = talentsOf(heroId);
    if (auto index = starIndex(star, starStep); talents && index)
        std::ranges::copy(talents->stars[*index], values.all.begin());
    return values;
}

int HeroDM::getHeroMaxLevel() {
    return static_cast<int>(DataBase::table("s_hero_level").size());
}

int64_t HeroDM::getExpByLevel(int level) {
    return DataBase::table("s_hero_level").byId(level)["needExp"].toInt();
}

HeroDM::Growth HeroDM::addExp(int level, int64_t exp, int64_t gain) {
    int last = getHeroMaxLevel(), cap = LordDM::getHeroMaxLevel(session<Lord>().level);
    exp += std::clamp<int64_t>(gain, 0, INT32_MAX);
    for (; exp >= getExpByLevel(level); ++level) {
        if (level >= last) return {0, level};
        if (level >= cap) return {getExpByLevel(level) - 1, level};
        exp -= getExpByLevel(level);
    }
    return {exp, level};
}

int64_t HeroDM::getUpgradeYuanshenNum(int from, int to) {
    constexpr std::array<int64_t, 8> souls = {0, 10, 20, 50, 100, 180, 300, 500};
    if (from < 0 || to <= from || to >= static_cast<int>(souls.size())) return 0;
    return souls[to] - souls[from];
}

double HeroDM::getHeroRecruitCost(int defaltStar) {
    return at({0, 50000, 80000, 150000, 300000, 500000, 800000, 1200000}, defaltStar);
}

HeroDM::StepCost HeroDM::getStarStepCost(int star) {
    auto souls = static_cast<double>(getUpgradeYuanshenNum(star, star + 1));
    double coins = at({0, 30000, 70000, 150000, 200000, 300000, 400000, 0}, star);
    return {souls / heroStarStep, coins / heroStarStep};
}

const HeroTable* HeroDM::getEmployHero(EmployType type) {
    const auto& hired = session<Hiring>().hired;
    auto found = hired.find(type);
    return found == hired.end() ? nullptr : &found->second;
}

void HeroDM::setEmployHero(EmployType type, std::optional<HeroTable> hero) {
    auto& hired = session<Hiring>().hired;
    if (hero)
        hired.insert_or_assign(type, *std::move(hero));
    else
        hired.erase(type);
}

void HeroDM::updateEmployHeroHp(EmployType type, std::optional<int64_t> hp) {
    auto& hired = session<Hiring>().hired;
    if (auto found = hired.find(type); found != hired.end()) found->second.heroHp = hp;
}

const std::vector<HeroDM::HireOffer>& HeroDM::getAllCanEmployHero() {
    return session<Hiring>().offers;
}

void HeroDM::setAllCanEmployHero(std::vector<HireOffer> offers) {
    session<Hiring>().offers = std::move(offers);
}
