#include "gamedata/mines/TreasureDM.h"

#include "engine/services/Nth.h"
#include "gamedata/CostDM.h"
#include "gamedata/ServerDM.h"
#include "gamedata/items/PropDM.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "tables/Cached.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

Award readYield(const Table::Row& row) {
    Value item = Value::parse(row["items"].text());
    switch (row["type"].toInt()) {
    case Ore::Exp: return {BAG_KIND_XIAOHAOPIN, item[0].toInt(), item[1].toReal()};
    case Ore::Ingot: return {BAG_KIND_INGOT, 0, row["ingot"].toReal()};
    default: return {BAG_KIND_COIN, 0, row["coin"].toReal()};
    }
}

std::vector<Ore> readOres() {
    std::vector<Ore> ores;
    for (const Table::Row& row : DataBase::table("s_ore").all())
        ores.push_back({.oreId = row["oreId"].toInt(),
                        .type = static_cast<int>(std::clamp<int64_t>(row["type"].toInt(), 1, 3)),
                        .name = row["name"].toText(),
                        .guard = static_cast<int>(
                            std::clamp<int64_t>(row["guard"].toInt(), 1, TreasureDM::MAX_DEFEND_COUNT)),
                        .perHour = readYield(row)});
    return ores;
}

/// For the kinds in the order of their types.
std::string picture(const Ore& ore, const std::array<const char*, 3>& names) {
    return IMAGE_COMMON + std::string(nth(names, ore.type));
}

const std::string& word(int number) {
    return textItem("TreasureText", "remainTimeDesp", number);
}

enum Word : int { Left = 1, AlmostOver, Hours, Minutes, Seconds, FightLeft };

/// Two units of time; one that is 0 is left out.
std::string span(int64_t large, Word largeUnit, int64_t small, Word smallUnit) {
    std::string words;
    if (large > 0) words = std::to_string(large) + word(largeUnit);
    if (small > 0 || large == 0) words += std::to_string(small) + word(smallUnit);
    return words;
}

} // namespace

const Ore* TreasureDM::getOreRecordByOreId(int64_t oreId) {
    static Cached<std::vector<Ore>> ores(readOres);
    auto found =
        std::find_if(ores->begin(), ores->end(), [oreId](const Ore& ore) { return ore.oreId == oreId; });
    return found == ores->end() ? nullptr : &*found;
}

double TreasureDM::getFactSpeed(const Ore& ore, size_t heroes) {
    constexpr double Income[] = {0, 0.25, 0.4, 0.55, 0.7, 0.85, 1};
    double speed = ore.perHour.count * Income[std::min(heroes, std::size(Income) - 1)];
    // Coins come whole, the others with one decimal.
    return ore.type == Ore::Coin ? std::floor(speed + 0.5) : std::nearbyint(speed * 10) / 10;
}

double TreasureDM::getMyRetreatTopup(double topup) {
    return std::floor(topup * 0.5 + 0.5);
}

double TreasureDM::getCost(int n) {
    return CostDM::price(COST_TYPE_FIND_ORE, n, n).value_or(0);
}

std::string TreasureDM::getRemainTimeDesp(int64_t seconds) {
    constexpr int64_t WillFinish = 10;
    ManagerTimer::Time left = ManagerTimer::time(seconds);
    if (left.hour == 0 && left.minute <= WillFinish) return word(AlmostOver);
    return fill(word(Left), {span(left.hour, Hours, left.minute, Minutes)});
}

std::string TreasureDM::getFightRemainTimeDesp(int64_t seconds) {
    ManagerTimer::Time left = ManagerTimer::time(seconds);
    return fill(word(FightLeft), {span(left.minute, Minutes, left.second, Seconds)});
}

std::string TreasureDM::getZoneName(int64_t serverId) {
    const Zone* zone = ServerDM::getItem(serverId);
    size_t blank = zone ? zone->name.find(' ') : std::string::npos;
    if (blank == std::string::npos) return " ";
    std::string name = zone->name.substr(blank + 1);
    return name.substr(0, name.find(' '));
}

std::string TreasureDM::getInfo(const Ore& ore) {
    return picture(ore, {"treasure/stove_3_", "treasure/stove_2_", "treasure/stove_1_"}) +
           std::to_string(ore.guard) + ".png";
}

std::string TreasureDM::getChatIcon(const Ore& ore) {
    return picture(ore, {"icon_money_tree_2.png", "icon_stove_2.png", "icon_stove_4.png"});
}

std::string TreasureDM::getFileName(const Ore& ore, bool selected) {
    return selected ? picture(ore, {"icon_money_tree_2.png", "icon_stove_2.png", "icon_stove_4.png"})
                    : picture(ore, {"icon_money_tree_3.png", "icon_stove_3.png", "icon_stove_5.png"});
}

std::string TreasureDM::getSearchMark(bool selected) {
    return IMAGE_COMMON + std::string(selected ? "icon_search_2.png" : "icon_search_1.png");
}

TreasureDM::Icon TreasureDM::getYieldIcon(const Ore& ore) {
    if (ore.type != Ore::Exp) return {picture(ore, {"icon_coin.png", "", "icon_ingot.png"}), 0.9};
    return {"image/items/prop/" + PropDM::getPropData(ore.perHour.id)["asset"].toText() + ".png", 0.3};
}

const char* TreasureDM::getTKGameType(const Ore& ore) {
    constexpr const char* Types[] = {"coin", "exp", "ingot"};
    return Types[ore.type - 1];
}
