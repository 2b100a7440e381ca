#include "gamedata/battle/ModeRow.h"

#include "gamedata/LordDM.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr ModeRow stage(BattleMode mode) {
    return {.mode = mode,
            .purpose = HERO_FIGHT_FOR_COMBAT,
            .battle = "CombatBattleView",
            .home = "ChoseLevelView",
            .shown = ModeRow::Shown::Last,
            .again = true,
            .reports = true};
}

constexpr ModeRow drill(BattleMode mode, FormationPurpose purpose, EmployType employ) {
    return {.mode = mode,
            .purpose = purpose,
            .employ = employ,
            .battle = "ArmsDrillView",
            .home = "MartialFieldView",
            .again = true};
}

constexpr ModeRow element(BattleMode mode, FormationPurpose purpose, EmployType employ) {
    return {.mode = mode,
            .purpose = purpose,
            .employ = employ,
            .battle = "EightDiagramsView",
            .home = "BaGuaView",
            .shown = ModeRow::Shown::Last,
            .again = true};
}

constexpr ModeRow rows[] = {
    {},
    stage(VIEW_FOR_CHAPTER),
    stage(VIEW_FOR_ELITE),
    drill(VIEW_FOR_YANWU_MUREN, HERO_FIGHT_FOR_YANWU_MUREN, YANWU_MUREN_EMPLOY),
    drill(VIEW_FOR_YANWU_MEIREN, HERO_FIGHT_FOR_YANWU_MEIREN, YANWU_MEIREN_EMPLOY),
    element(VIEW_FOR_BAGUA_GOLD, HERO_FIGHT_FOR_BAGUA_GOLD, BAGUA_GOLD_EMPLOY),
    element(VIEW_FOR_BAGUA_WOOD, HERO_FIGHT_FOR_BAGUA_WOOD, BAGUA_WOOD_EMPLOY),
    element(VIEW_FOR_BAGUA_WATER, HERO_FIGHT_FOR_BAGUA_WATER, BAGUA_WATER_EMPLOY),
    element(VIEW_FOR_BAGUA_FIRE, HERO_FIGHT_FOR_BAGUA_FIRE, BAGUA_FIRE_EMPLOY),
    element(VIEW_FOR_BAGUA_EARTH, HERO_FIGHT_FOR_BAGUA_EARTH, BAGUA_EARTH_EMPLOY),
    {.mode = VIEW_FOR_TOWER,
     .purpose = HERO_FIGHT_FOR_TOWER,
     .employ = TOWER_EMPLOY,
     .module = MODULE_TOWER,
     .battle = "DemonTowerView",
     .home = "MonsterTowerView",
     .wounds = Wounds::Hp,
     .carriesHp = true,
     .showsHp = true,
     .reports = true},
    {.mode = VIEW_FOR_ARENA_ATK,
     .purpose = HERO_FIGHT_FOR_ARENA_ATK,
     .battle = "ArenaBattleView",
     .home = "ArenaView",
     .amongLords = true},
    {.mode = VIEW_FOR_ARENA_DEF, .purpose = HERO_FIGHT_FOR_ARENA_DEF, .amongLords = true},
    {.mode = VIEW_FOR_ORE_ATK,
     .purpose = HERO_FIGHT_FOR_ORE_ATK,
     .employ = CAIHUANG_EMPLOY,
     .module = MODULE_ORE,
     .battle = "MineBattleView",
     .home = "MyTreasuresView",
     .homeByFought = true,
     .wounds = Wounds::Hp,
     .carriesHp = true,
     .showsHp = true,
     .amongLords = true},
    {.mode = VIEW_FOR_ORE_DEF,
     .purpose = HERO_FIGHT_FOR_ORE_DEF,
     .module = MODULE_ORE,
     .showsHp = true,
     .amongLords = true},
    {.mode = VIEW_FOR_GANG_COMBAT,
     .purpose = HERO_FIGHT_FOR_GANG_COMBAT,
     .employ = GANG_COMBAT_EMPLOY,
     .battle = "UnionBattleView",
     .home = "ChoseLevelView",
     .shown = ModeRow::Shown::Reached,
     .wounds = Wounds::HpAndMax,
     .byPlan = false},
    {.mode = VIEW_FOR_ARENA_REPLAY, .purpose = HERO_FIGHT_FOR_ARENA_REPLAY, .amongLords = true},
    {.mode = VIEW_FOR_ORE_REPLAY,
     .purpose = HERO_FIGHT_FOR_ORE_REPLAY,
     .wounds = Wounds::Hp,
     .amongLords = true},
    {.mode = VIEW_FOR_RING_PREPARE, .purpose = HERO_FIGHT_FOR_RING},
    {.mode = VIEW_FOR_RING_FIGHT, .purpose = HERO_FIGHT_FOR_RING, .battle = "ChallengeBattleView"},
    {.mode = VIEW_FOR_MANOR,
     .purpose = HERO_FIGHT_FOR_MANOR,
     .employ = MANOR_EMPLOY,
     .module = MODULE_MANOR,
     .battle = "ManorBattleView",
     .home = "ManorView",
     .shown = ModeRow::Shown::Last},
    stage(VIEW_FOR_PURGATORY),
    {.mode = VIEW_FOR_PARTY_CAPTURE,
     .purpose = HERO_FIGHT_FOR_PARTY_CAPTURE,
     .battle = "PartyCaptureBattleView"},
    {.mode = VIEW_FOR_PARTY_BOSS,
     .purpose = HERO_FIGHT_FOR_PARTY_BOSS,
     .employ = PARTY_BOSS_EMPLOY,
     .battle = "PartyBossBattleView",
     .wounds = Wounds::HpAndMax,
     .carriesHp = true,
     .showsHp = true},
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
