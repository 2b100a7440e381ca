#include "gamedata/HeroDM.h"

#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "shell/Session.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <array>

int HeroDM::getHeroMaxLevel() {
    return static_cast<int>(DataBase::table("s_hero_level").size());
}

int64_t HeroDM::getExpByLevel(int level) {
    return DataBase::table("s_hero_level").byId(level)["needExp"].toInt();
}

HeroDM::Growth HeroDM::addExp(int level, int64_t exp, int64_t gain) {
    int last = getHeroMaxLevel(), cap = std::min(last, LordDM::getHeroMaxLevel(session<Lord>().level));
    exp += gain;
    for (; level > cap || exp >= getExpByLevel(level); ++level) {
        if (level >= cap) return {cap == last ? 0 : getExpByLevel(cap) - 1, cap};
        exp -= getExpByLevel(level);
    }
    return {exp, level};
}

int64_t HeroDM::getUpgradeYuanshenNum(int from, int to) {
    constexpr std::array<int64_t, 8> souls = {0, 10, 20, 50, 100, 180, 300, 500};
    if (from < 0 || to <= from || to >= static_cast<int>(souls.size())) return 0;
    return souls[static_cast<size_t>(to)] - souls[static_cast<size_t>(from)];
}
