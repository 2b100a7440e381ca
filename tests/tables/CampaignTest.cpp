#include "tables/DataBase.h"

#include <gtest/gtest.h>

#include <set>

TEST(Campaign, EnemiesOfAWaveStandInPlacesOfTheirOwn) {
    const char* waves[] = {"group1",  "group2",  "group3",  "sgroup1", "sgroup2",
                           "sgroup3", "pgroup1", "pgroup2", "pgroup3"};
    for (const char* table : {"s_combat", "s_trial", "s_manor", "s_party_monster", "s_party_combat"})
        for (const Table::Row& battle : DataBase::table(table).all())
            for (const char* wave : waves) {
                if (!battle[wave]) continue;
                std::set<int64_t> slots;
                Value enemies = Value::parse(battle[wave].text());
                for (const Value& enemy : enemies.items())
                    if (enemy[0].toInt() >= 1 && enemy[0].toInt() <= 6) slots.insert(enemy[0].toInt());
                EXPECT_TRUE(slots.size() > 0 && slots.size() == enemies.size())
                    << table << " " << battle[0].json() << " " << wave;
            }
}

// A material that is neither merged nor dropped would stop every hero who needs it for good.
TEST(Campaign, EveryMaterialHasASource) {
    std::set<int64_t> dropped;
    for (const Table::Row& stage : DataBase::table("s_combat").all()) {
        for (const Value& drop : Value::parse(stage["metaDrops"].text()).items())
            dropped.insert(drop[0].toInt());
        dropped.insert(Value::parse(stage["purgatoryDropShow"].text())[1].toInt());
    }
    constexpr int Material = 0, Piece = 1;
    for (const Table::Row& item : DataBase::table("s_meta").all()) {
        int64_t type = item["metaType"].toInt();
        bool merged = type == Material && item["meta1"].toInt() > 0;
        if (merged || type > Piece) continue;
        EXPECT_TRUE(dropped.contains(item["metaId"].toInt()))
            << item["metaName"].text() << " is in no metaDrops or purgatoryDropShow of s_combat.json";
    }
}
