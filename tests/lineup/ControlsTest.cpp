#include "battle/fighter/BaseEntity.h"
#include "battle/screens/FightView.h"
#include "engine/world/Loop.h"
#include "engine/world/SceneQuery.h"
#include "kit/UIView.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"

#include <algorithm>

namespace {

/// A stage of the campaign, fought by the player.
class ControlsTest : public Play {
protected:
    ControlsTest() {
        server.world.lord().set("vip", 1);
        start();
        enterGame();
        play("btn_fight_normal.png; see 普通; wait 1; 酸枣; wait 1; btn_continue_normal.png; wait 1");
        play("r_zhangfei.png; r_liubei.png; r_taisc.png; r_huatuo.png; r_weiyan.png; btn_fight_normal.png; "
             "确定");
        play("see btn_pause_normal.png");
    }

    static Battle& battle() { return dynamic_cast<FightView*>(UIDirector::getTopUI())->battle(); }
    static const FightManager& field() { return battle().manager(); }
};

} // namespace

TEST_F(ControlsTest, ATapOnAHeadCastsItsSkill) {
    auto hasCast = [] {
        return std::ranges::any_of(field().attackers(),
                                   [](const BaseEntity* hero) { return bool(hero->mainSkill.cdTimeData()); });
    };
    play("@140,520; wait 1");
    EXPECT_FALSE(hasCast()) << "without energy";
    for (int tries = 0; tries < 400 && !hasCast(); ++tries) play("@140,520; wait 0.1");
    ASSERT_TRUE(hasCast());
    EXPECT_TRUE(field().spotlight.scenePaused());
    double left = *battle().timeLeft();
    play("btn_pause_normal.png; wait 0.3");
    EXPECT_EQ(*battle().timeLeft(), left) << "the limit waits for the caster";
    EXPECT_FALSE(SceneQuery::has("继续战斗")) << "nobody pauses meanwhile";
    play("wait 2");
    EXPECT_LT(*battle().timeLeft(), left);
}

TEST_F(ControlsTest, SpeedAndCastingByItselfAreKept) {
    play("btn_fight_1_normal.png; fight_auto1.png; wait 0.1");
    EXPECT_EQ(Loop::timeScale(), 2.2);
    EXPECT_TRUE(field().info.autoFlag());
    play("btn_pause_normal.png; wait 1");
    double left = *battle().timeLeft();
    play("wait 1");
    EXPECT_EQ(*battle().timeLeft(), left);
    play("继续战斗; wait 1");
    EXPECT_LT(*battle().timeLeft(), left);

    play("btn_pause_normal.png; wait 1; 退出战斗; wait 1");
    EXPECT_TRUE(UIView::top("ChoseLevelView"));
    EXPECT_EQ(Loop::timeScale(), 1);
    EXPECT_TRUE(
        std::ranges::none_of(server.asked, [](const Value& each) { return each["request"] == "endCombat"; }));
    play("酸枣; wait 1; btn_continue_normal.png; wait 1; btn_fight_normal.png; 确定; see btn_pause_normal.png");
    EXPECT_EQ(Loop::timeScale(), 2.2);
    EXPECT_TRUE(field().info.autoFlag());
}
