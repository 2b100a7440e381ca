#include "tables/DataBase.h"

#include <gtest/gtest.h>

// Servers reckon with these numbers too. Whoever balances the game turns other screws.
TEST(Tables, KeepTheNumbersThatServersShare) {
    struct Case {
        const char* table;
        const char* keyColumn;
        Value key;
        std::vector<std::pair<const char*, Value>> cells;
    };
    for (const auto& [table, keyColumn, key, cells] : std::vector<Case>{
             {"s_formula",
              "formulaId",
              101,
              {{"a1", 1}, {"b1", 1}, {"c1", 1}, {"d1", 0.9}, {"d2", 1.1}, {"e1", 1}}},
             {"s_formula", "formulaId", 10101, {{"a1", 1}, {"b1", 1}, {"c1", 1}, {"d1", 0}, {"d2", 4}}},
             {"s_formula", "formulaId", 10302, {{"a1", 600}, {"a2", 50}}},
             {"s_formula", "formulaId", 10402, {{"a1", 0.2}, {"a2", 0.02}}},
             {"s_hero_attr_factor",
              "heroId",
              1,
              {{"maxHp1", 13}, {"maxHp2", 200}, {"attack1", 1.4}, {"magAtk2", 15}}},
             {"s_hero_attr_star", "keyid", 1, {{"maxHp", 11}, {"attack", 1.6}, {"magAtk", 1.9}, {"crit", 0.5}}},
             {"s_hero_attr_star", "keyid", 10, {{"maxHp", 19}, {"attack", 2.77}}},
             {"s_hero_attr_star", "keyid", 11, {{"maxHp", 20}, {"attack", 2.9}}},
             {"s_equip", "equipId", 151, {{"attributes", "[[3,3],[11,2],[15,3]]"}}},
             {"s_gem", "keyid", 10113, {{"attributes", "[[1,188],[5,22],[17,14]]"}}},
             {"s_combat",
              "combatId",
              101,
              {{"group1", "[[2,1005,1,8,30]]"}, {"group2", "[[1,1005,1,8,30],[2,19,1,8,30],[3,1005,1,8,30]]"}}},
             {"s_manor", "manorId", 1, {{"group3", "[[1,1013,1,50,30],[2,18,1,60,35],[3,1013,1,50,30]]"}}},
             {"s_manor",
              "manorId",
              5,
              {{"group1", "[[1,1003,4,741,606],[2,1001,4,741,606],[3,1003,4,741,606],[4,1004,4,741,606],[5,"
                          "1007,4,741,606],[6,1004,4,741,606]]"}}},
             {"s_trial", "trialId", 1, {{"group1", "[[1,1005,1,40,105],[2,1004,1,40,105],[3,1005,1,40,105]]"}}},
         })
        for (const auto& [column, cell] : cells)
            EXPECT_EQ(DataBase::table(table).first(keyColumn, key)[column], cell) << table << " " << key.json();
}
