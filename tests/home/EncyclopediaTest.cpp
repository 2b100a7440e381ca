#include "engine/world/SceneQuery.h"
#include "tests/play/Play.h"

using EncyclopediaTest = Play;

TEST_F(EncyclopediaTest, LeadsToArticlesHeroesAndSystems) {
    start();
    enterGame();
    play("btn_encyclo_normal.png; 刘备; see 中山靖王之后; wait 1; btn_close.png; wait 1");
    play("系统介绍; icon_arena.png; see 主公达到15级后开启; wait 1; btn_close.png; wait 1");

    play("游戏攻略; 新手必看; see 主公初入乱世; wait 1; 布阵之道; wait 2; see 战场分为三路");
    EXPECT_FALSE(SceneQuery::has("主公初入乱世")) << "One article at a time";
    play("布阵之道; wait 1");
    EXPECT_FALSE(SceneQuery::has("战场分为三路"));
    EXPECT_GT(SceneQuery::find("怒气与大招")->y, SceneQuery::find("三种武将类型")->y);
    EXPECT_GT(SceneQuery::find("布阵之道")->y, SceneQuery::find("怒气与大招")->y)
        << "Titles lie in their order again";
}
