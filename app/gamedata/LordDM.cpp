#include "gamedata/LordDM.h"
#include "gamedata/Within.h"

#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "shell/Session.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>
#include <array>

namespace {

const Table& levels() {
    return DataBase::table("s_lord_level");
}

/// What the pictures of a lord's portrait are called, without the prefix that tells head from body.
const char* portraitName(int64_t portrait) {
    constexpr std::array names = {"zb06",   "zhangfei", "zb02",   "nvbin",     "zb01",   "zb07",
                                  "zb04",   "xuchu",    "weiyan", "dianwei",   "zb05",   "zhaoyun",
                                  "caocao", "sunquan",  "simayi", "xiaoqiao",  "xushu",  "machao",
                                  "lusu",   "sunsx",    "daqiao", "zhangjiao", "guojia", "zhangbao"};
    bool known = portrait >= 1 && portrait <= static_cast<int64_t>(names.size());
    return names[static_cast<size_t>(known ? portrait : 2) - 1];
}

} // namespace

ModuleRow ModuleOpen(int module) {
    Table::Row row = DataBase::table("s_function_open").first("module", module);
    return {.lordLv = row["lordLv"].toInt32(),
            .heroLv = row["heroLv"].toInt32(),
            .name = row["name"].text(),
            .asset = row["asset"].text()};
}

bool LordDM::isOpen(int module) {
    return session<Lord>().level >= ModuleOpen(module).lordLv;
}

std::string LordDM::lockText(int module) {
    ModuleRow row = ModuleOpen(module);
    return fill(text("NewerText", 8), {row.lordLv, row.name});
}

int LordDM::getLordMaxLevel() {
    return static_cast<int>(levels().size());
}

int64_t LordDM::getExpByLevel(int level) {
    return levels().byId(level)["needExp"].toInt();
}

LordDM::Growth LordDM::addExp(int level, int64_t exp, int64_t gain) {
    exp += std::clamp<int64_t>(gain, 0, INT32_MAX);
    for (; exp >= getExpByLevel(level); ++level) {
        if (level >= getLordMaxLevel()) return {0, level};
        exp -= getExpByLevel(level);
    }
    return {exp, level};
}

int64_t LordDM::getLevelMaxPower(int level) {
    return countOf(levels().byId(level)["maxPower"]);
}

int64_t LordDM::getBackPowerByLevel(int level) {
    return levels().byId(level)["backPower"].toInt();
}

int LordDM::getHeroMaxLevel(int level) {
    return levels().byId(level)["maxHeroLv"].toInt32();
}

int64_t LordDM::getMaxSkillPoint() {
    return VipDM::privilege("skillPointLimit");
}

std::string LordDM::headPicture(int64_t portrait) {
    return std::string("image/head/r_") + portraitName(portrait) + ".png";
}

std::string LordDM::bodyPicture(int64_t portrait) {
    return std::string("image/npc/npc_") + portraitName(portrait) + ".png";
}
