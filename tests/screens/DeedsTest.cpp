#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "engine/world/Touch.h"
#include "kit/UIView.h"
#include "kit/dialogs/Dialog.h"
#include "kit/lists/ListView.h"
#include "player/trials/TowerBO.h"
#include "shell/Doors.h"
#include "shell/ManagerScenes.h"
#include "shell/ManagerUI.h"
#include "shell/UIDirector.h"
#include "tests/screens/Explorer.h"

#include <map>

namespace {

/// Something that the player does by himself.
struct Errand {
    const char* door; ///< nothing in the town itself
    const char* way;  ///< from there to where it is done
    const char* steps;
    const char* request; ///< by which it is known to have been done
};

class DeedsTest : public Explorer {
protected:
    static constexpr double Press = 0.05;
    void go(const Errand& errand) {
        if (*errand.door) open(errand.door);
        play(errand.way + std::string("; wait 1"));
    }
    /// A click as a hand does it, and a pause before the next.
    void click(Vec2 there, double pause) {
        Touches::began(there);
        wait(Press);
        Touches::ended(there);
        wait(pause);
    }
    /// All that lies open, from the front to the town.
    std::map<std::string, ScreenSnapshot> lookBack() {
        std::map<std::string, ScreenSnapshot> seen;
        for (int open = 0; open < 9; ++open) {
            Node* screen = UIDirector::getTopUI();
            auto* view = dynamic_cast<UIView*>(screen);
            seen.emplace(view ? view->name() : "the town", ScreenSnapshot(screen));
            std::vector<Ref<Dialog>> dialogs = all<Dialog>(Scene::running());
            if (!dialogs.empty()) {
                seen.emplace(typeid(*dialogs.back()).name(), ScreenSnapshot(dialogs.back().get()));
                dialogs.back()->close();
                wait(0.1);
            } else if (view) {
                play("btn_return_normal.png; wait 1");
            } else {
                return seen;
            }
        }
        ADD_FAILURE() << "There is no way back from " << screen();
        return seen;
    }
    /// What lies open after an errand shows what it would if opened now. Tells what wouldn't open any more.
    std::string expectFollowed(const Errand& errand) {
        std::map<std::string, ScreenSnapshot> followed = lookBack();
        ManagerScenes::switchScene("main");
        wait(2);
        goHome();
        go(errand);
        wait(2);
        std::map<std::string, ScreenSnapshot> fresh = lookBack();
        std::string gone;
        for (const auto& [layer, look] : followed)
            if (fresh.contains(layer))
                look.expectSame(fresh[layer], layer);
            else
                gone += layer;
        return gone;
    }
};

} // namespace

TEST_F(DeedsTest, WhatLiesOpenFollowsThePlayersDeeds) {
    const Errand errands[] = {
        {"HeroView", "张飞; wait 1", "进阶; wait 3; aside", "promoteEquip"},
        {"HeroView", "张飞; wait 1", "升级; wait 0.5; p_exp_1.png; wait 0.5; aside", "useItem"},
        {"HeroView", "张飞; wait 1; item_q_3.png#1; wait 0.5", "装备升级; wait 1", "upgradeEquip"},
        {"HeroView", "张飞; wait 1; item_q_3.png#1; wait 0.5; 附魔; wait 0.5", "开始附魔; wait 2; 保存",
         "acceptImbue"},
        {"HeroView", "张飞; wait 1; item_q_3.png#1; wait 0.5; 精炼; wait 0.5", "@935,150", "refineEquip"},
        {"HeroView", "张飞; wait 1; 武将升星; wait 1", "一键升星; 确定; wait 8; aside", "promoteHero"},
        {"HeroView", "张飞; wait 1; 技能升级; wait 1", "升级; wait 2", "upgradeSkill"},
        {"HeroView", "张飞; wait 1; 武将培养; wait 1", "培养; 确定; wait 2", "fosterHero"},
        {"HeroView", "张飞; wait 1; 天命; wait 1", "@778,202; wait 2", "destinyHero"},
        {"HeroView", "张飞; wait 1; 宝物; wait 1", "gem_801.png; wait 1; @220,440; 装备宝物; wait 1; aside",
         "gemEquiped"},
        {"HeroView", "张飞; wait 1; 宝物; wait 1; gem_801.png; wait 1", "升级; wait 2", "gemUpgradeStar"},
        {"HeroView", "张飞; wait 1; 神兵; wait 1", "shenbing_shade_merge.png; wait 1; 合成; wait 2; aside",
         "upgradeSuperEquip"},
        {"GemView", "", "合成; wait 1; 合成; wait 2; aside", "gemMade"},
        {"ChoseLevelView", "",
         "荥阳; wait 1; btn_continue_normal.png; wait 1; r_zhangfei.png; btn_fight_normal.png; wait 1; 确定; "
         "wait 100; btn_continue_normal.png; wait 2",
         "endCombat"},
        {"HeroView", "张飞; wait 1; 武将升星; wait 1",
         "btn_add_3_normal.png#4; 荥阳; wait 2; 荥阳; wait 1; btn_continue_normal.png; wait 1; "
         "btn_fight_normal.png; wait 1; 确定; wait 100; btn_continue_normal.png; wait 2; btn_return_normal.png",
         "endElite"},
        {"ChoseLevelView", "", "@312,285; wait 1; 确定; wait 1", "getCombatAward"},
        {"HeroView", "", "label_can_recruit_hero.png; 确定; wait 2; 确定", "composeHero"},
        {"BagView", "消耗品; p_power_1.png", "使用; wait 1", "usePowerItem"},
        {"BagView", "", "出售; wait 0.5; btn_add_3_normal.png; 出售; wait 1", "sellItem"},
        {"ChoseLevelView", "酸枣; wait 1", "征收; wait 5; btn_close.png", "wipeCombat"},
        {"ActivityView", "", "技能王; wait 1; 确定", "dayActiveAward"},
        {"TaskView", "", "主公升级; wait 1; 确定", "taskAward"},
        {"SignInView", "", "info_bg_61.png; wait 1; 确定", "doSign"},
        {"MailsView", "", "维护补偿; wait 1; 领 取; wait 1; aside", "mailAward"},
        {"BlackShopView", "取消; wait 1", "刷新; wait 1; 确定; wait 3", "refreshShop"},
        {"MonsterTowerView", "", "重新开始; wait 1; 确定", "resetTower"},
        {"MonsterTowerView", "mouse.png; wait 1; 出击; wait 1; 援军; wait 1", "孟德; wait 1; 确定; wait 1",
         "employHero"},
        {"GangMainView", "", "修 改; wait 1; box 确认修改; write 有福同享; 确认修改; wait 1", "partyOperate"},
        {"GangMainView", "", "1.png; wait 1; btn_prev_normal.png#3; 确认修改; wait 1", "partySet"},
        {"GangMainView", "军团大厅; wait 1", "赠送; wait 1", "givePartyPower"},
        {"GangMainView", "军团大厅; wait 1; 申请; wait 1", "公孙婉; wait 1; 同 意; wait 1", "auditApply"},
        {"GangMainView", "军团大厅; wait 1; 申请; wait 1", "上官飞; wait 1; 拒 绝; wait 1", "auditApply"},
        {"GangMainView", "军团大厅; wait 1", "夏侯霜; wait 1; 降为成员; wait 1; 确定; wait 1",
         "partyLordGovern"},
        {"GangMainView", "", "军团贡献; wait 1; kowtow1.png; wait 1; aside; btn_return_normal.png",
         "partyContribute"},
        {"GangMainView", "军机营地; wait 1", "派出武将; wait 1; r_zhangfei.png; wait 1; 确定; wait 1",
         "partyHeroUp"},
        {"", "info_bg_37.png; wait 1",
         "更换昵称; wait 1; box 确定; write 常山赵子龙; 确定; wait 1; 确定; wait 1", "updateNick"},
        {"", "info_bg_37.png; wait 1", "更换头像; wait 1; r_zhaoyun.png; wait 1", "updatePortrait"},
    };
    enterTown();
    for (const Errand& errand : errands) {
        SCOPED_TRACE(errand.request);
        go(errand);
        long before = timesAsked(errand.request);
        play(errand.steps + std::string("; wait 1"));
        EXPECT_GT(timesAsked(errand.request), before);
        expectFollowed(errand);
    }
}

/// Asked for again, it is refused: by then it has been done.
TEST_F(DeedsTest, WhatLiesOpenFollowsWhatALostAnswerHasDone) {
    const Errand errands[] = {
        {"ManorView", "manor_1_open.png; wait 1", "派遣武将; wait 1; 张飞", "manorPatrol"},
        {"ManorView", "manor_2_open.png; wait 1", "领取", "patrolAward"},
        {"ChoseLevelView", "btn_qiyu_normal.png; wait 1", "item2.png#1", "triggerAccept"},
        {"HeroView", "张飞; wait 1; item_q_3.png#1; wait 0.5", "装备升级", "upgradeEquip"},
        {"HeroView", "张飞; wait 1; item_q_3.png#1; wait 0.5; 附魔; wait 0.5", "开始附魔; wait 3; 保存",
         "acceptImbue"},
        {"GemView", "已装备宝物; wait 1; 升级; wait 1", "升级", "gemUpgradeStar"},
        {"HeroView", "张飞; wait 1; 宝物; wait 1; gem_802.png; wait 1", "@220,440; 装备宝物", "gemEquiped"},
        {"GemView", "", "合成; wait 1; 合成", "gemMade"},
        {"GangMainView", "军机营地; wait 1; 派出武将; wait 1", "r_zhangfei.png; wait 1; 确定", "partyHeroUp"},
        {"MonsterTowerView", "", "@168,85", "boxTower"},
        {"ManorView", "manor_3_open.png; wait 1; 挑战; wait 1; 援军; wait 1", "孟德; wait 1; 确定",
         "employHero"},
        {"ZhanXingTaiView", "", "前往", "gemNpcSeek"},
        {"VarietyShopView", "取消; wait 1", "购买; wait 1; 确定", "buyInShop"},
    };
    constexpr int64_t ZhangFei = 8, WornGem = 80111;
    server.world.hero(ZhangFei).set("equipQuality", 3).set("gemKey1", WornGem);
    server.world.answer("getManors") = Value::parse(
        R"({"manors":[{"manorId":1},{"manorId":2,"patrol":{"heroId":1,"begin":1000,"period":1,"type":1}}]})");
    server.world.answer("triggerList") =
        Value::parse(R"({"triggerList":[{"keyId":12111202,"triggerId":12111202,"disappear":9000}]})");
    server.world.answer("getTowerInfo").set("towerId", 1).set("status", TowerBO::TOWER_BOX);
    enterTown();
    for (const Errand& errand : errands) {
        SCOPED_TRACE(errand.request);
        go(errand);
        bool lost = false;
        server.setMood([&](const Value& item, const std::function<Value()>& honest) {
            if (item["request"] != errand.request) return honest();
            if (std::exchange(lost, true)) return Value(Overloaded);
            server.loseNextAnswer();
            return honest();
        });
        play(errand.steps + std::string("; see 请重试; 确定; wait 6"));
        server.setMood({});
        EXPECT_EQ(timesAsked(errand.request), 2);
        EXPECT_EQ(expectFollowed(errand), "");
    }
}

/// It only tells what has become of the deed.
TEST_F(DeedsTest, AReloadAfterALostAnswerTakesNothingFromUnderTheFinger) {
    const struct {
        const char* door;
        const char* way;
    } cases[] = {
        {"ArenaShopView", "item_q_0.png"},
        {"ArenaShopView", "刷新"},
        {"BlackShopView", "取消; wait 1; item_q_0.png"},
        {"BaGuaView", "jin.png"},
        {"MartialFieldView", "排行榜; wait 1; info_bg_40.png"},
        {"GangMainView", "修 改"},
        {"HeroView", "武将说明"},
    };
    enterTown();
    for (const auto& [door, way] : cases) {
        SCOPED_TRACE(way);
        open(door);
        play(way + std::string("; wait 1"));
        size_t dialogs = all<Dialog>(Scene::running()).size();
        EXPECT_GT(dialogs, 0u);
        std::vector<std::pair<Ref<ListView>, double>> lists;
        for (const Ref<ListView>& list : all<ListView>(Scene::running())) {
            list->scrollTo(100);
            lists.emplace_back(list, list->scrolled());
        }
        Doors::open("renewAfterLoss", false);
        bool covered = false;
        for (int steps = 0; steps < 300; ++steps) {
            step();
            covered = covered || ManagerUI::hasShadow();
        }
        EXPECT_FALSE(covered);
        EXPECT_EQ(all<Dialog>(Scene::running()).size(), dialogs);
        for (const auto& [list, seen] : lists) EXPECT_EQ(list->scrolled(), seen);
        goHome();
    }
}

TEST_F(DeedsTest, ADoubleClickBuysNothingUnseen) {
    const struct {
        const char* door;
        const char* way;
        Vec2 what;
        const char* opened;
        const char* request;
        double pause = 0.1;
    } cases[] = {
        {"BlackShopView", "取消; wait 1", {690, 190}, "购买", "buyInShop"},
        {"GangMainView", "wait 1", {330, 190}, "花费", "partyContribute"},
        {"HeroEquipGemDlg", "wait 1", {330, 50}, "前往宝物", "gemNpcSeek"},
        {"ZhanXingTaiView", "btn_2_normal.png#1; 开始点化; wait 1", {885, 77}, "点化共放入", "gemConvert"},
        {"GemView", "wait 1", {864, 102}, "图鉴", "gemMade", 0.35},
        {"HeroView",
         "刘备; wait 1; @168,386; wait 1; @883,310; wait 1; see 返回",
         {791, 66},
         "装备升级",
         "upgradeEquip",
         0.35},
    };
    constexpr int64_t LiuBei = 1;
    server.world.hero(LiuBei).set("level", 50);
    enterTown();
    for (const auto& [door, way, what, opened, request, pause] : cases) {
        SCOPED_TRACE(door);
        open(door);
        play(way);
        click(what, pause);
        click(what, pause);
        play(std::string("see ") + opened + "; wait 1");
        EXPECT_EQ(timesAsked(request), 0);
        goHome();
    }
}

TEST_F(DeedsTest, WhoTapsOnPaysForNothingUnseen) {
    constexpr double AtFirst = ManagerUI::ToRead, AtAll = 4;
    const struct {
        const char* door;
        const char* way;
        Vec2 where;
        const char* request;
        double time;
    } cases[] = {
        {"GangMainView", "wait 1", {345, 200}, "partyContribute", AtFirst},
        {"PartyContributeView", "btn_add_3_normal.png; wait 1", {470, 195}, "partyContribute", AtFirst},
        {"GangMainView", "军团大厅; wait 1; 夏侯霜; wait 1", {730, 200}, "partyLordGovern", AtAll},
        {"GangMainView", "军团大厅; wait 1; 夏侯霜; wait 1", {772, 200}, "partyLordGovern", AtAll},
        {"ChoseLevelView", "酸枣; wait 1", {694, 222}, "ingotBuy", AtAll},
        {"BlackShopView", "取消; wait 1", {740, 190}, "buyInShop", AtAll},
        {"RecruitView", "btn_add_3_normal.png#1; wait 1", {515, 150}, "doLottery", AtFirst},
        {"HeroEquipGemDlg", "wait 1", {345, 76}, "gemNpcSeek", AtFirst},
        {"GemView", "wait 1", {864, 102}, "gemMade", AtFirst},
        {"HeroView", "张飞; wait 1; @168,386; wait 1; 附魔; wait 1", {850, 66}, "acceptImbue", AtAll},
    };
    server.world.lord().set("power", 0);
    enterTown();
    for (const auto& [door, way, where, request, time] : cases) {
        for (double pause : {0.3, 0.45, 0.7}) {
            SCOPED_TRACE(request);
            open(door);
            play(way);
            double stray = 0;
            for (double passed = 0; passed < time; passed += Press + pause) {
                // No finger comes down twice on quite the same spot.
                stray = 8 - stray;
                click(where - Vec2{stray, 0}, pause);
            }
            EXPECT_EQ(timesAsked(request), 0) << "every " << pause;
            goHome();
        }
    }
}

TEST_F(DeedsTest, WhoTapsOnTheHallsSignDrawsNothingUnseen) {
    enterTown();
    for (double pause : {0.45, 0.7, 0.9, 1.2}) {
        goHome();
        // As the guide leaves the town: the sign lies where ten are drawn.
        UIDirector::getTopUI()->dispatchEvent({.name = "showHouse", .data = 635});
        wait(1);
        Vec2 sign = SceneQuery::find("title_zxg_normal.png").value_or(Vec2());
        ASSERT_NEAR(sign.x, 578, 60);
        click(sign, pause);
        click(sign, 1);
        EXPECT_EQ(timesAsked("doLottery"), 0) << "every " << pause;
    }
    // A tab under the finger, as for who comes from a daily goal, costs nothing.
    Vec2 tab = SceneQuery::find("high_sel.png").value_or(Vec2());
    goHome();
    click(tab, 0);
    open("RecruitView");
    click(tab, 1);
    EXPECT_TRUE(SceneQuery::has("high_name.png"));
}
