#include "heroes/SkillTip.h"
#include "engine/services/Files.h"
#include "gamedata/heroes/HeroKind.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <unistd.h>

namespace {

/// Tables of its own, until the next test: one skill for each way to write a line.
class SkillTipTest : public testing::Test {
protected:
    SkillTipTest() {
        Files::useFolder(device_);
        publish("s_skill", R"({"title":["skillId","upTip","hitDescs"],"key":"first","records":[
[1,"[\"伤害+,7,8,7\",\"几率+,7,2,1\",\"持续,7,2,1,秒\",\"治疗+,7,2,1,500\",\"穿透\",\"减免+,7,10,9\"]",1],
[2,"[\"几率+,8,2,1\",\"持续,8,2,1,秒\"]",0],[3,"[]",0],[4,"[\"恢复生命,9,2,1\"]",0]]})");
        publish(
            "s_formula",
            R"({"title":["formulaId","formulaType","a1","a2","b1","b2","c1","c2","d1","d2","e1","e2"],"key":"first",
"records":[[7,3,0.2,0.01,0,0,0,0,120,15,0,0],[8,3,0.2,0.01,0,0,0,0,0,0,0,0],[9,3,0.05,0.001,0,0,0,0,0,0,0,0]]})");
        publish("s_buffer", R"({"title":["buffId","effectTypeA"],"key":"first","records":[[8,1],[9,1]]})");
        Files::replaced();
    }
    ~SkillTipTest() override {
        std::filesystem::remove_all(device_);
        Files::replaced();
    }
    void publish(const std::string& table, const std::string& rows) {
        Files::makeFolders(device_ + "cache/res/tables");
        Files::write(device_ + "cache/res/tables/" + table + ".json", rows);
    }
    HeroTable hero(int64_t heroId, std::array<int64_t, 6> skills, std::array<int, 5> levels) {
        kind_.heroId = heroId;
        kind_.skills = skills;
        return {.heroId = heroId, .kind = &kind_, .skillLv = levels};
    }

private:
    HeroKind kind_;
    const std::string device_ = testing::TempDir() + "tips" + std::to_string(getpid()) + "/";
};

using Lines = std::vector<std::string>;

} // namespace

TEST_F(SkillTipTest, CountsEachLineFromItsFormula) {
    HeroTable some = hero(5, {3, 2, 1, 1}, {9, 80, 4, 4});
    EXPECT_EQ(SkillTip::getTipText(some, 3, true),
              Lines({"伤害+180", "几率+24%", "持续0.24秒", "治疗+120", "穿透", "对24级以下敌人必命中"}));
    EXPECT_EQ(SkillTip::getTipText(some, 4, true).back(), "对44级以下敌人必命中");
    EXPECT_EQ(SkillTip::getTipText(some, 2, true), Lines({"几率+1", "持续1秒"}));
    EXPECT_EQ(SkillTip::getTipText(some, 1, true), Lines());
    EXPECT_EQ(SkillTip::getTipText(some, 3, false), Lines());

    EXPECT_EQ(SkillTip::getGains(1, 3, 4),
              Lines({"伤害+15", "几率+1%", "持续0.01", "治疗+5", "穿透", "", "对24级以下敌人必命中"}));
    EXPECT_EQ(SkillTip::getGains(2, 2, 4), Lines({"几率+1%", "持续1%"}));
    EXPECT_EQ(SkillTip::getGains(2, 2, 1)[0], "几率+21%");
    // Two levels lie a hair less than their step apart.
    for (int level = 2; level <= 90; ++level)
        EXPECT_EQ(SkillTip::getGains(4, 2, level), Lines({"恢复生命0.1%"}));
}

TEST_F(SkillTipTest, TellsOfAMainSkillThatOthersFeed) {
    EXPECT_EQ(SkillTip::getTipText(hero(29, {1, 2, 2, 2}, {4, 10, 0, 9}), 1, false),
              Lines({"伤害+180.3", "持续30%"}));
}
