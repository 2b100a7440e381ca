#include "engine/world/Clock.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "player/social/FameRankBo.h"
#include "shell/Session.h"
#include "tests/play/Play.h"

namespace {

class FameTest : public Play {
protected:
    void enterHall(int level = 40) {
        server.world.lord().set("level", level);
        start();
        enterGame();
        play("drag 900,350 500,350; wait 1; drag 500,350 900,350; wait 1; title_fame_normal.png; see 排行榜; "
             "wait 1");
    }
};

} // namespace

TEST_F(FameTest, PraisesPayUntilTheyAreUsedUp) {
    server.world.answer("fameRankTop").set("praiseCount", 1);
    enterHall();
    double coins = session<Lord>().coin;
    play("icon_good.png; see 获取奖励5000铜币; see 今日点赞次数：0; wait 3; icon_good.png; "
         "see 今日点赞数量已用完");
    EXPECT_EQ(session<Lord>().coin, coins + 5000);
}

TEST_F(FameTest, TheHallFollowsItsHours) {
    enterHall();
    play("see 下次刷新时间:10点; see 夏侯霜");
    Value(server.world.answer("fameRankAll")["fightRank"][0]).set("lordName", "独孤青");
    Clock::pass(2 * 3600);
    play("see 下次刷新时间:12点; see 独孤青");
}

TEST_F(FameTest, OnlyWhoStandsThereLeavesAWord) {
    enterHall(61);
    EXPECT_FALSE(SceneQuery::has("签名"));
    play("等级榜; wait 1; 签名; wait 1; box 确定; write 天下英雄皆入吾彀中也; enter; see 修改成功; wait 2");
    EXPECT_EQ(FameRankBo::getMyMessage(FameRankBo::RANK_LEVEL), "天下英雄皆入吾彀中也");
    // The lords speak by chance.
    for (int turn = 0; turn < 90 && !SceneQuery::has("天下英雄皆入吾彀中也"); ++turn) play("wait 2");
    EXPECT_TRUE(SceneQuery::has("天下英雄皆入吾彀中也"));
    play(
        "签名; wait 1; 天下英雄皆入吾彀中也; write 天下英雄皆入吾彀中也矣; 确定; see 中文不能超过10位; wait 2");
    play("icon_dice.png; 确定; see 修改成功");
    EXPECT_EQ(FameRankBo::getMyMessage(FameRankBo::RANK_LEVEL), "么么哒");
}

TEST_F(FameTest, TheFullBoardsLeadToLineups) {
    enterHall();
    play("排行榜; see 未上榜; wait 1; 慕容白; see 排名; see 总战斗力; see 809000; aside; wait 1; "
         "btn_close.png; wait 1");
    EXPECT_FALSE(SceneQuery::has("未上榜"));
}
