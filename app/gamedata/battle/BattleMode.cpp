#include "gamedata/battle/BattleMode.h"

#include "gamedata/LordDM.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr ModeRow rows[] = {
    {VIEW_FOR_NONE, HERO_FIGHT_FOR_NONE, NO_EMPLOY, false},
    {VIEW_FOR_CHAPTER, HERO_FIGHT_FOR_COMBAT, NO_EMPLOY, false},
    {VIEW_FOR_ELITE, HERO_FIGHT_FOR_COMBAT, NO_EMPLOY, false},
    {VIEW_FOR_YANWU_MUREN, HERO_FIGHT_FOR_YANWU_MUREN, YANWU_MUREN_EMPLOY, false},
    {VIEW_FOR_YANWU_MEIREN, HERO_FIGHT_FOR_YANWU_MEIREN, YANWU_MEIREN_EMPLOY, false},
    {VIEW_FOR_BAGUA_GOLD, HERO_FIGHT_FOR_BAGUA_GOLD, BAGUA_GOLD_EMPLOY, false},
    {VIEW_FOR_BAGUA_WOOD, HERO_FIGHT_FOR_BAGUA_WOOD, BAGUA_WOOD_EMPLOY, false},
    {VIEW_FOR_BAGUA_WATER, HERO_FIGHT_FOR_BAGUA_WATER, BAGUA_WATER_EMPLOY, false},
    {VIEW_FOR_BAGUA_FIRE, HERO_FIGHT_FOR_BAGUA_FIRE, BAGUA_FIRE_EMPLOY, false},
    {VIEW_FOR_BAGUA_EARTH, HERO_FIGHT_FOR_BAGUA_EARTH, BAGUA_EARTH_EMPLOY, false},
    {VIEW_FOR_TOWER, HERO_FIGHT_FOR_TOWER, TOWER_EMPLOY, true, MODULE_TOWER},
    {VIEW_FOR_ARENA_ATK, HERO_FIGHT_FOR_ARENA_ATK, NO_EMPLOY, false},
    {VIEW_FOR_ARENA_DEF, HERO_FIGHT_FOR_ARENA_DEF, NO_EMPLOY, false},
    {VIEW_FOR_ORE_ATK, HERO_FIGHT_FOR_ORE_ATK, CAIHUANG_EMPLOY, true, MODULE_ORE},
    {VIEW_FOR_ORE_DEF, HERO_FIGHT_FOR_ORE_DEF, NO_EMPLOY, false, MODULE_ORE},
    {VIEW_FOR_GANG_COMBAT, HERO_FIGHT_FOR_GANG_COMBAT, GANG_COMBAT_EMPLOY, false},
    {VIEW_FOR_ARENA_REPLAY, HERO_FIGHT_FOR_ARENA_REPLAY, NO_EMPLOY, false},
    {VIEW_FOR_ORE_REPLAY, HERO_FIGHT_FOR_ORE_REPLAY, NO_EMPLOY, false},
    {VIEW_FOR_RING_PREPARE, HERO_FIGHT_FOR_RING, NO_EMPLOY, false},
    {VIEW_FOR_RING_FIGHT, HERO_FIGHT_FOR_RING, NO_EMPLOY, false},
    {VIEW_FOR_MANOR, HERO_FIGHT_FOR_MANOR, MANOR_EMPLOY, false, MODULE_MANOR},
    {VIEW_FOR_PURGATORY, HERO_FIGHT_FOR_COMBAT, NO_EMPLOY, false},
    {VIEW_FOR_PARTY_CAPTURE, HERO_FIGHT_FOR_PARTY_CAPTURE, NO_EMPLOY, false},
    {VIEW_FOR_PARTY_BOSS, HERO_FIGHT_FOR_PARTY_BOSS, PARTY_BOSS_EMPLOY, true},
};

} // namespace

const ModeRow& modeRow(BattleMode mode) {
    auto row =
        std::find_if(std::begin(rows), std::end(rows), [mode](const ModeRow& r) { return r.mode == mode; });
    return row == std::end(rows) ? rows[0] : *row;
}

EmployType employTypeOf(FormationPurpose purpose) {
    auto row = std::find_if(std::begin(rows), std::end(rows),
                            [purpose](const ModeRow& r) { return r.purpose == purpose; });
    return row == std::end(rows) ? NO_EMPLOY : row->employ;
}
