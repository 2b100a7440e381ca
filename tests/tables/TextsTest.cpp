#include "tables/Texts.h"
#include "engine/services/Files.h"
#include "tables/DataBase.h"
#include "tests/support/Scratch.h"

#include <gtest/gtest.h>

#include <array>
#include <filesystem>
#include <fstream>
#include <set>

TEST(Texts, FillsPlaceholdersFromLeftToRight) {
    struct Case {
        const char* format;
        Value::List values;
        const char* filled;
    };
    for (const auto& [format, values, filled] : std::vector<Case>{
             {"%d小时%d分钟", {3, 59.9}, "3小时59分钟"},
             {"%d天%02d小时", {6, 5}, "6天05小时"},
             {"%02d:%02d", {123, 0}, "123:00"},
             {"%s折", {7.5}, "7.5折"},
             {"获得%s金币", {5000.0}, "获得5000金币"},
             {"购买 %s ?", {"50%d钻石%s", "x"}, "购买 50%d钻石%s ?"},
             {"%s的%s", {"关羽"}, "关羽的%s"},
             {"%s", {Value()}, ""},
             {"%d级", {"十"}, "十级"},
             {"伤害减少50%，受到的伤害增加50%", {1}, "伤害减少50%，受到的伤害增加50%"},
             {"%d%%%n%", {99}, "99%%n%"},
             {"", {1}, ""},
         })
        EXPECT_EQ(fill(format, values), filled);
}

TEST(Texts, ReadsEveryShape) {
    EXPECT_EQ(text("DialogText", 4), "网络异常，请重新挑战");
    EXPECT_EQ(text("DialogText", 1), "确定");
    EXPECT_EQ(text("EquipMergeText", 10), "需求武将等级:%s");
    EXPECT_EQ(textItem("Activity7DaysText", 1, 7), "第七天");
    EXPECT_EQ(textItem("TreasureText", "defenderDlgDesp", 5), "%d区");
    EXPECT_EQ(textEntry("TreasureText", "retreatDesp")["hasAward"]["line1"]["desp2"].text(), "%d");
    EXPECT_EQ(textEntry("HomeText", 35)[3]["key"].text(), "powerRecovered");

    EXPECT_EQ(textColor("EquipMergeText", 10), (Color{255, 100, 100}));
    EXPECT_EQ(textColor("HeroText", 12), (Color{254, 234, 210}));
    EXPECT_EQ(textColor("DialogText", 1), Color());

    for (int64_t outside : {-1, 0, 5, 1 << 30}) EXPECT_EQ(textItem("HomeText", 48, outside), "");
    EXPECT_EQ(text("HomeText", 60), "");
    EXPECT_EQ(text("NoSuchText", 1), "");
}

TEST(Texts, AnOlderUpdateTakesNoWordsAway) {
    std::string shipped = Files::writableFolder(), updated = scratchFolder("older");
    Files::useFolder(updated);
    Files::makeFolders(updated + "cache/res/texts");
    Files::write(updated + "cache/res/texts/DialogText.json", R"({"1": "好"})");
    Files::replaced();
    EXPECT_EQ(text("DialogText", 1), "好");
    EXPECT_EQ(text("DialogText", 4), "网络异常，请重新挑战");
    Files::useFolder(shipped);
    Files::replaced();
}

TEST(Texts, TellsWhatAnErrorCodeMeans) {
    for (auto [code, message] : std::vector<std::pair<int, const char*>>{
             {204, "军粮不足"}, {277, ""}, {261, "连接超时，请稍后再试"}, {-1, "连接超时，请稍后再试"}})
        EXPECT_EQ(errorText(code), message) << code;
}

TEST(Texts, EveryFileIsReadable) {
    for (const auto& file : std::filesystem::directory_iterator("res/texts")) {
        std::ifstream content(file.path());
        EXPECT_GT(Value::parse(std::string(std::istreambuf_iterator<char>(content), {})).size(), 0u)
            << file.path();
    }
}

// Screens find these entries by counting on from the first: day, month, kind, floor and so on.
TEST(Texts, CountedEntriesStandWithoutGaps) {
    struct Block {
        const char* table;
        int first;
        int last;
    };
    for (auto [table, first, last] : std::vector<Block>{
             {"HeroText", 73, 78},
             {"HeroText", 106, 130},
             {"MosterTowerText", 5, 19},
             {"SignInText", 4, 15},
             {"StartGameText", 34, 36},
             {"ActivityText", 34, 36},
         })
        for (int key = first; key <= last; ++key) EXPECT_NE(text(table, key), "") << table << " " << key;

    struct Listing {
        const char* table;
        TextKey key;
        int count;
    };
    for (const auto& [table, key, count] : std::vector<Listing>{
             {"DestinyText", 5, 5},
             {"GangText", 49, 3},
             {"GangText", 55, 4},
             {"GangText", 61, 3},
             {"GangText", 116, 2},
             {"GangText", 146, 4},
             {"GangText", 164, 5},
             {"GangText", 202, 4},
             {"GangText", 219, 3},
             {"GemText", 47, 4},
             {"HomeText", 48, 4},
             {"MailText", 6, 4},
             {"ShopText", 40, 5},
             {"TriggerText", 9, 4},
             {"BaGuaText", "chooseDiffDesp", 5},
             {"BaGuaText", "diffText", 4},
             {"MartialFieldText", "diffText", 4},
             {"TreasureText", "remainTimeDesp", 6},
         })
        for (int item = 1; item <= count; ++item)
            EXPECT_NE(textItem(table, key, item), "") << table << " " << key.view() << " " << item;
}

TEST(Texts, PrivilegePagesTellWhatEachLevelBrings) {
    constexpr int Highest = 15;
    const Table& levels = DataBase::table("s_vip");
    std::array<std::set<std::string>, Highest + 1> told;
    std::set<std::string> privileges;
    for (int level = 1; level <= Highest; ++level) {
        const Value& page = textEntry("VipText", "vip" + std::to_string(level));
        EXPECT_TRUE(page[page.size() - 1]["ln"].toBool()) << level;
        for (const Value& piece : page.items()) {
            if (piece["type"].toInt() != 2) continue;
            const std::string& column = piece["text"].text();
            EXPECT_GT(levels.byId(level + 1)[column].toInt(), 0) << level << column;
            told[static_cast<size_t>(level)].insert(column);
            privileges.insert(column);
        }
    }
    for (int level = 1; level <= Highest; ++level)
        for (const std::string& column : privileges) {
            bool rises = levels.byId(level + 1)[column].toInt() > levels.byId(level)[column].toInt();
            EXPECT_TRUE(!rises || told[static_cast<size_t>(level)].contains(column)) << level << column;
        }
}

// The words decide whether an attribute counts as a fixed value or as a percentage.
TEST(Texts, AttributeKindsAreWrittenAsTheTableHasThem) {
    for (const Table::Row& attribute : DataBase::table("s_attribute_desc").all()) {
        const std::string& name = attribute["attrName"].text();
        EXPECT_TRUE(name.ends_with("|" + text("HeroText", 82)) || name.ends_with("|" + text("HeroText", 83)))
            << name;
    }
}
