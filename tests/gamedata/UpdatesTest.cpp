#include "engine/services/Files.h"
#include "gamedata/TopUp.h"
#include "gamedata/VipDM.h"
#include "gamedata/WordsDM.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/campaign/EnemyDM.h"
#include "gamedata/heroes/AttributeDM.h"
#include "shell/Session.h"
#include "tables/DataBase.h"
#include "tests/support/Scratch.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

/// What another server's update brings in place of the shipped tables and texts.
class Updates : public testing::Test {
protected:
    Updates() { Files::useFolder(scratchFolder("updates")); }
    ~Updates() override {
        Files::useFolder(shipped_);
        Files::replaced();
    }
    static void bring(const std::string& file, const std::string& json) {
        std::string path = Files::writableFolder() + "cache/res/" + file;
        Files::makeFolders(path.substr(0, path.rfind('/')));
        Files::write(path, json);
        Files::replaced();
    }

private:
    std::string shipped_ = Files::writableFolder();
};

} // namespace

TEST_F(Updates, AMonthCardMayCostAsMuchAsALimitedOffer) {
    bring("tables/s_recharge.json",
          R"({"title":["rechargeId","money","buyCnt","monthCard"],"key":"first",
              "records":[[3,30,1,0],[4,30,0,0],[5,30,0,0],[12,30,0,1]]})");
    Session::begin();
    auto offered = [] {
        std::vector<int> ids;
        for (const RechargeOffer& offer : VipDM::getRechargeListData()) ids.push_back(offer.rechargeId);
        return ids;
    };
    EXPECT_EQ(offered(), (std::vector{12, 3, 5}));
    session<TopUp>().records = {3};
    EXPECT_EQ(offered(), (std::vector{12, 4, 5}));
}

TEST_F(Updates, EnemiesMayHaveMoreStarsAndFewerNumbers) {
    bring("tables/s_trial.json", R"({"title":["trialId","monsterLv","group1"],"key":"first",
                                     "records":[[1,30,"[[1,3,9,100,100],[2,3,7,100,100],[3,3,7]]"]]})");
    Wave wave = EnemyDM::readGroup(DataBase::table("s_trial").byId(1), "group1");
    std::optional<int64_t> strongest = makeFighter(wave[1]->hero).hero.heroMaxHp;
    EXPECT_GT(strongest, 1000);
    for (size_t slot : {0, 2}) {
        EXPECT_EQ(makeFighter(wave[slot]->hero).hero.heroMaxHp, strongest);
        EXPECT_EQ(wave[slot]->hero.hpCof, 100);
    }
}

TEST_F(Updates, OtherWordsChangeNoRules) {
    bring("texts/HeroText.json", R"({"82": "固定", "83": "百分"})");
    EXPECT_EQ(AttributeDM::getAttribute(3).kind, AttributeDM::Flat);
    for (int64_t percent : {4, 27, 28})
        EXPECT_EQ(AttributeDM::getAttribute(percent).kind, AttributeDM::Percent);

    bring("texts/SensitiveWords.json", R"(["", "坏人"])");
    EXPECT_FALSE(WordsDM::hasSensitiveWords("关羽"));
    EXPECT_TRUE(WordsDM::hasSensitiveWords("你是坏人"));
}
