#include "engine/world/Sight.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/Roster.h"
#include "guide/GuideTip.h"
#include "player/BagBO.h"
#include "player/campaign/CombatProgress.h"
#include "player/guide/NewerDM.h"
#include "shell/Session.h"
#include "tests/play/Play.h"

namespace {

bool won(int64_t combatId) {
    return CombatProgress::hasFighted(VIEW_FOR_CHAPTER, combatId);
}

class LessonsTest : public Play {
protected:
    void createLord() {
        start();
        play("label_click_screen_star.png; 注册; 请输入账号; write liubei; 请输入密码; write taoyuan; "
             "请确认密码; write taoyuan; 注册; 三顾茅庐; 进入游戏; r_zb02.png; 确定");
    }
    /// Does what the guide asks for until something has come true, leaves what opens by itself, and goes into
    /// the battle when the guide has no more to say about it.
    void followUntil(const std::function<bool()>& done) {
        constexpr double patience = 300, pause = 0.5;
        for (double time = 0; !done(); time += pause) {
            ASSERT_LT(time, patience) << "The guide gets nowhere";
            if (GuideTip::wantedNow())
                play("guide");
            else if (Sight::find("btn_continue_normal.png"))
                play("btn_continue_normal.png");
            else if (Sight::sees("军粮上限"))
                play("@40,300");
            else if (Sight::sees("总战力") && waitsForTheLord())
                play("btn_fight_normal.png");
            play("wait " + std::to_string(pause));
        }
    }
    bool waitsForTheLord() {
        play("wait 3");
        return !GuideTip::wantedNow() && Sight::find("btn_fight_normal.png");
    }
    /// Whether the player can do as he likes: go from the map to the town, and open something there.
    void expectFree() {
        play("btn_return_normal.png; btn_bag_normal.png; btn_return_normal.png; see btn_bag_normal.png");
    }
};

} // namespace

TEST_F(LessonsTest, LeadANewPlayerThroughTheFirstStages) {
    createLord();
    followUntil([] { return session<Lord>().newState == 100; });
    followUntil([] { return session<Roster>().heroes.size() == 3; });
    followUntil([] { return won(102); });
    EXPECT_EQ(session<Lord>().newCombatState, 205);
    followUntil([] { return session<Lord>().newCombatState == 268 && !GuideTip::wantedNow(); });
    EXPECT_EQ(server.world.lord()["newState"].toText(), "1062680000");
    EXPECT_TRUE(won(106));
    expectFree();

    NewerDM::dispatchEvent(NewerDM::TRIGGER_TYPE_COMBATEND, 108);
    followUntil([] { return session<Lord>().newPromoteState == 300 && !GuideTip::wantedNow(); });
    constexpr int64_t Horsehair = 49;
    EXPECT_EQ(BagBO::count(BAG_KIND_CAILIAO, Horsehair), server.world.has(ITEM_TYPE_MATERIAL, Horsehair));
    EXPECT_EQ(session<Lord>().coin, server.world.lord()["coin"].toReal());
}
