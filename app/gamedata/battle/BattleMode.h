#pragma once

/// The kinds of battle, by which lineup, battle, result and map screens tell them apart.
enum BattleMode : int {
    VIEW_FOR_NONE = 0,
    VIEW_FOR_CHAPTER = 1,
    VIEW_FOR_ELITE = 2,
    VIEW_FOR_YANWU_MUREN = 3,  ///< drill against wooden men
    VIEW_FOR_YANWU_MEIREN = 4, ///< drill against the beauties
    VIEW_FOR_BAGUA_GOLD = 5,   ///< the five element trials
    VIEW_FOR_BAGUA_WOOD = 6,
    VIEW_FOR_BAGUA_WATER = 7,
    VIEW_FOR_BAGUA_FIRE = 8,
    VIEW_FOR_BAGUA_EARTH = 9,
    VIEW_FOR_TOWER = 10,
    VIEW_FOR_ARENA_ATK = 11,
    VIEW_FOR_ARENA_DEF = 12,
    VIEW_FOR_ORE_ATK = 13,
    VIEW_FOR_ORE_DEF = 14,
    VIEW_FOR_GANG_COMBAT = 15,
    VIEW_FOR_ARENA_REPLAY = 16,
    VIEW_FOR_ORE_REPLAY = 17,
    VIEW_FOR_RING_PREPARE = 18,
    VIEW_FOR_RING_FIGHT = 19,
    VIEW_FOR_MANOR = 20,
    VIEW_FOR_PURGATORY = 21,
    VIEW_FOR_PARTY_CAPTURE = 22,
    VIEW_FOR_PARTY_BOSS = 23,
};

/// What a lineup is kept for; the player has one for each.
enum FormationPurpose : int {
    HERO_FIGHT_FOR_NONE = 0,
    HERO_FIGHT_FOR_COMBAT = 1, ///< chapter, elite and purgatory stages
    HERO_FIGHT_FOR_YANWU_MUREN = 2,
    HERO_FIGHT_FOR_YANWU_MEIREN = 3,
    HERO_FIGHT_FOR_BAGUA_GOLD = 4,
    HERO_FIGHT_FOR_BAGUA_WOOD = 5,
    HERO_FIGHT_FOR_BAGUA_WATER = 6,
    HERO_FIGHT_FOR_BAGUA_FIRE = 7,
    HERO_FIGHT_FOR_BAGUA_EARTH = 8,
    HERO_FIGHT_FOR_TOWER = 9,
    HERO_FIGHT_FOR_ARENA_ATK = 10,
    HERO_FIGHT_FOR_ARENA_DEF = 11,
    HERO_FIGHT_FOR_ORE_ATK = 12,
    HERO_FIGHT_FOR_ORE_DEF = 13,
    HERO_FIGHT_FOR_GANG_COMBAT = 14,
    HERO_FIGHT_FOR_MANOR = 15,
    HERO_FIGHT_FOR_PARTY_CAPTURE = 16,
    HERO_FIGHT_FOR_PARTY_BOSS = 17,
    HERO_FIGHT_FOR_ARENA_REPLAY = 18,
    HERO_FIGHT_FOR_ORE_REPLAY = 19,
    HERO_FIGHT_FOR_RING = 20,
    FORMATION_PURPOSES, ///< stands behind the last
};

/// For which battles a hero can be hired, as the server numbers them.
enum EmployType : int {
    NO_EMPLOY = 0,
    TOWER_EMPLOY = 1,
    CAIHUANG_EMPLOY = 2, ///< treasure mines
    BAGUA_GOLD_EMPLOY = 6,
    BAGUA_WOOD_EMPLOY = 7,
    BAGUA_WATER_EMPLOY = 8,
    BAGUA_FIRE_EMPLOY = 9,
    BAGUA_EARTH_EMPLOY = 10,
    YANWU_MUREN_EMPLOY = 11,
    YANWU_MEIREN_EMPLOY = 12,
    GANG_COMBAT_EMPLOY = 14,
    MANOR_EMPLOY = 15,
    PARTY_BOSS_EMPLOY = 16,
};

/// What fighters bring along from earlier fights.
enum class Wounds {
    None,    ///< all begin unhurt
    Hp,      ///< the fallen stay out
    HpAndMax ///< and the server knows how many they have at most
};
