#include "engine/services/Files.h"
#include "tables/DataBase.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

Value answer(const std::string& name) {
    return Value::parse(Files::read("data/" + name + ".json").value_or(""));
}

/// Whether an item of the server's type exists; money of all kinds always does.
bool exists(int64_t type, const Value& id) {
    switch (type) {
    case 1:
    case 4:
    case 14:
    case 15: return bool(DataBase::table("s_meta").byId(id));
    case 2: return bool(DataBase::table("s_prop").byId(id));
    case 3:
    case 7: return bool(DataBase::table("s_hero").byId(id));
    default: return type == 5 || type == 6 || type == 8 || type == 11 || type == 12;
    }
}

void expectExists(const Value& type, const Value& id, const std::string& where) {
    EXPECT_TRUE(exists(type.toInt(), id)) << where << ": type " << type.json() << ", item " << id.json();
}

/// Rewards come as records with "type", "item" and "count", and as lists of those three numbers.
void expectRewardsExist(const Value& value, const std::string& where) {
    if (value["item"].isInt() && value["count"]) expectExists(value["type"], value["item"], where);
    for (const Value& item : value.items()) expectRewardsExist(item, where);
    for (const auto& [key, field] : value.fields()) {
        expectRewardsExist(field, where);
        bool rewards = key.starts_with("award") || key.ends_with("Awards") || key == "gifts" || key == "dayHot";
        if (!rewards) continue;
        for (const Value& item : field.items())
            if (item.isList() && item.size() == 3) expectExists(item[0], item[1], where);
    }
}

} // namespace

// Without a server these answers are the player's whole world, so they must agree with the tables.
TEST(CannedAnswers, TellOfThingsThatExist) {
    for (const auto& file : std::filesystem::directory_iterator("res/data")) {
        std::string name = file.path().stem();
        Value content = answer(name);
        EXPECT_TRUE(content.isRecord()) << name;
        expectRewardsExist(content, name);
    }
    Value bag = answer("getBag"), heroes = answer("getHeroList"), tasks = answer("getAllTask");
    for (const Value& item : bag["bag"].items()) expectExists(item["itemType"], item["itemId"], "getBag");
    for (const Value& hero : heroes["heroList"].items())
        EXPECT_TRUE(DataBase::table("s_hero").byId(hero["heroId"])) << hero.json();
    for (const Value& task : tasks["taskInfos"].items())
        EXPECT_TRUE(DataBase::table("s_task").byId(task["taskId"])) << task.json();
}

TEST(CannedAnswers, AnswerEveryRequestOfTheLoading) {
    for (const char* name : {"lordData",
                             "getTime",
                             "getHeroList",
                             "getBag",
                             "getCombats",
                             "getElites",
                             "getPurgatories",
                             "getIngotBuyInfo",
                             "getDayActive",
                             "getAllTask",
                             "getLotteryInfo",
                             "hotHero",
                             "getSign",
                             "getMyTreasures",
                             "getRecharge",
                             "GetGround",
                             "getBaguaData",
                             "getShop",
                             "JJCRecord",
                             "getManors",
                             "getAchievement.1",
                             "getAchievement.2",
                             "getAchievement.3",
                             "getMails",
                             "ringInfo",
                             "gemNpcInfo",
                             "getBuff",
                             "getFundData",
                             "getSevenData",
                             "getCornucopiaData",
                             "getFirstTopup",
                             "activityContent",
                             "getActivityInfo",
                             "christmasData",
                             "get7DaysActivity",
                             "fameRankTop",
                             "getAchievementStatus",
                             "GetNames",
                             "getChatBlack",
                             "towerRecord",
                             "getDoubleFunc"})
        EXPECT_GT(answer(name).size(), 0u) << name;
}

// "回本" and "150%" beside a step tell the buyer how much of the price has come back by then.
TEST(CannedAnswers, TheFundPaysWhatItsStepsPromise) {
    Value fund = answer("getFundData");
    int64_t type = 0, price = 0, paid = 0;
    for (const Value& step : fund["reward"].items()) {
        if (step["type"] != type) {
            type = step["type"].toInt(), paid = 0;
            price = DataBase::table("s_fund_buy").byId(type)["ingot"].toInt();
        }
        paid += step["awardList"][0][2].toInt();
        int64_t percent = step["desc"] == "回本" ? 100 : std::stoi(step["desc"].toText());
        EXPECT_EQ(paid * 100, price * percent) << step.json();
        EXPECT_EQ(DataBase::table("s_fund").byId(step["fundId"])["ingot"], step["awardList"][0][2])
            << step.json();
    }
}
