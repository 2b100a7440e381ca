#include "engine/world/SceneQuery.h"
#include "engine/world/Touch.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Bag.h"
#include "gamedata/items/EquipDM.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/heroes/HeroRecord.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "tests/play/Play.h"

namespace {

constexpr int64_t ZhangFei = 8;
constexpr int64_t GreenStone = 16, ImbueStone = 12;

class ItemsTest : public Play {
protected:
    void enter() {
        World& world = server.world;
        world.lord().set("level", 60).set("vip", 6).set("coin", 3000000).set("ingot", 5000);
        world.hero(ZhangFei).set("level", 60).set("equipQuality", 3).set("spEqLv1", 5);
        for (int slot = 1; slot <= 4; ++slot)
            world.hero(ZhangFei).set("equipLv" + std::to_string(slot), slot == 1 ? 9 : 10);
        for (int64_t material = 1; material <= 60; ++material) world.give(ITEM_TYPE_MATERIAL, material, 20);
        for (int64_t stone : {ImbueStone, GreenStone}) world.give(ITEM_TYPE_PROP, stone, 100);
        start();
        enterGame();
    }
    void openPiece(int slot) {
        Doors::open("EquipMergeDlg", Value::record({{"heroId", ZhangFei}, {"slot", slot}}));
        play("wait 0.5");
    }
    static HeroTable& hero() { return *session<Roster>().find(ZhangFei); }
    void expectAsked(const char* request, const char* param) {
        EXPECT_EQ(asked(request), Value::parse(param)) << request << asked(request).json();
    }
    /// What client and server think the lord has.
    void expectSameBag() {
        for (const Award& stack : session<Bag>().stacks)
            EXPECT_EQ(stack.count, server.world.has(stack.kind, stack.id)) << stack.kind << "/" << stack.id;
        EXPECT_EQ(session<Lord>().coin, server.world.has(ITEM_TYPE_COIN));
        EXPECT_EQ(session<Lord>().ingot, server.world.has(ITEM_TYPE_INGOT));
    }
    void hold(const char* picture, const char* seconds) {
        Vec2 at = SceneQuery::find(picture).value();
        Touches::began(at);
        play(std::string("wait ") + seconds);
        Touches::ended(at);
        play("wait 0.3");
    }
};

} // namespace

TEST_F(ItemsTest, TheBagSellsUsesAndMerges) {
    server.world.give(ITEM_TYPE_PIECE, 12001, 1);
    enter();
    play("btn_bag_normal.png; wait 0.5; 出售; wait 0.5; btn_add_3_normal.png; 出售; see 出售成功; wait 1");
    expectAsked("sellItem", R"({"sells":[{"itemType":1,"itemId":1,"itemCount":2}]})");
    play("出售; wait 0.5; 最大");
    double gone = BagBO::count(BAG_KIND_CAILIAO, 1) - 3;
    server.world.pay(ITEM_TYPE_MATERIAL, 1, gone);
    BagBO::addBag(BAG_KIND_CAILIAO, 1, -gone);
    play("出售; see 出售成功; wait 1");
    expectAsked("sellItem", R"({"sells":[{"itemType":1,"itemId":1,"itemCount":3}]})");
    play("碎片; 合成; wait 0.5; 确定合成; see 合成成功; wait 2; 确定合成; see 碎片不足，无法合成; wait 1; "
         "btn_close.png; see 这里还没有物品");
    expectAsked("composeMeta", R"({"metaId":12})");
    expectSameBag();
}

TEST_F(ItemsTest, NothingIsMergedWithoutTheCoinsForIt) {
    server.world.give(ITEM_TYPE_PIECE, 12001, 1);
    enter();
    session<Lord>().coin = 1;
    play("btn_bag_normal.png; 碎片; 合成; wait 0.5; 确定合成; see 铜币不足");
    EXPECT_TRUE(asked("composeMeta").isAbsent());
}

TEST_F(ItemsTest, ConsumablesGiveWhatTheyPromise) {
    for (int64_t item : {10, 15, 18, 301}) server.world.give(ITEM_TYPE_PROP, item, 3);
    enter();
    int64_t power = UserInfo::getPower();
    play("btn_bag_normal.png; 消耗品; wait 0.5; p_power_1.png; 使用; see 粮袋使用成功; wait 1.5");
    EXPECT_EQ(UserInfo::getPower(), power + 60);
    play("p_skill_stone.png; 使用; wait 0.5; 最大; 使用; see 技能石使用成功; wait 2");
    play("drag 300,200 300,400; wait 1; p_tianming_bag.png; 使用; wait 0.5; 最大; 使用; wait 1; see 确定");
    expectAsked("useItem", R"({"heroId":0,"itemCount":8,"itemId":15})");
    expectAsked("useBox", R"({"count":3,"itemId":301})");
    expectSameBag();
}

TEST_F(ItemsTest, EquipmentGrowsInEveryWay) {
    enter();
    openPiece(1);
    play("装备升级; see 升级成功; wait 2; 附魔; 开始附魔; wait 3; 保存; wait 0.5; 精炼; wait 0.5");
    hold("p_jinglian_stone.png", "1.15");
    expectAsked("upgradeEquip", R"({"heroId":8,"index":1})");
    expectAsked("imbueEquip", R"({"equipType":1,"heroId":8})");
    expectAsked("refineEquip", R"({"equipType":1,"heroId":8,"items":"[[16,3]]"})");
    EXPECT_EQ(hero(), HeroRecord::parseHeroTable(server.world.hero(ZhangFei)));
    expectSameBag();
}

TEST_F(ItemsTest, ALockedLineIsKnownByItsPlaceOnThePiece) {
    enter();
    hero().quality = EQUIP_QUALITY_PURPLE;
    hero().equipFumo[0] = {{{}, {3, 50}, {15, 20}}};
    openPiece(1);
    play("附魔; wait 0.3; btn_20_unchecked.png; 开始附魔; wait 1");
    expectAsked("imbueEquip", R"({"equipType":1,"heroId":8,"lockIndex":"[3]"})");
}

TEST_F(ItemsTest, MaterialsLeadToTheirParts) {
    enter();
    for (const Award& part : EquipDM::getEquipMergeTable(hero(), 1)) BagBO::addBag(part.kind, part.id, -20);
    openPiece(1);
    play("see 材料不足; 装备升级; see 需要先获得该材料; wait 1.2; aside; wait 0.5");
    // The stage of this name in the second chapter holds no weapons.
    openPiece(EquipDM::EQUIP_TYPE_SHENBING);
    play("icon_piece.png; see 炼狱第2章; see 荥阳");
}

TEST_F(ItemsTest, WhatIsNotSavedAsksBeforeItIsLost) {
    enter();
    openPiece(1);
    play("附魔; 开始附魔; wait 3");
    for (const char* way : {"升级", "精炼", "aside"})
        play(way + std::string("; see 确定放弃本次附魔吗; 取消; wait 0.5; see 保存"));
    play("aside; 确定; wait 1; see icon_coin.png");
    EXPECT_TRUE(asked("acceptImbue").isAbsent());
    EXPECT_EQ(hero(), HeroRecord::parseHeroTable(server.world.hero(ZhangFei)));
}

TEST_F(ItemsTest, TheServerKnowsBetter) {
    enter();
    play("btn_hero_normal.png; wait 0.5");
    openPiece(1);
    server.world.pay(ITEM_TYPE_PROP, GreenStone, 100);
    play("精炼; wait 0.5");
    hold("p_jinglian_stone.png", "0.5");
    play("see 网络异常，请重新挑战; 确定; wait 1");
    EXPECT_FALSE(SceneQuery::has("精炼"));
    EXPECT_EQ(hero().equipPurify[0].value, 0);

    openPiece(1);
    for (const Award& part : EquipDM::getEquipMergeTable(hero(), 1))
        server.world.pay(part.kind, part.id, server.world.has(part.kind, part.id));
    play("装备升级; see 材料不足; wait 1.5; btn_bag_normal.png; see 碎片");
    EXPECT_EQ(hero().equipLv[0], 9);
    expectSameBag();
}

TEST_F(ItemsTest, RefusalsAreExplained) {
    enter();
    hero().quality = 1;
    hero().equipLv = {2, 2, 2, 2, 0};
    openPiece(1);
    Lord& lord = session<Lord>();
    struct {
        int lordLevel;
        const char* tap;
        const char* toast;
    } cases[] = {
        {23, "附魔", "主公等级达到24级开启装备附魔"},
        {24, "附魔", "装备品质不足，请提升装备品质到绿阶开启附魔"},
        {49, "精炼", "主公等级达到50级开启装备精炼"},
        {50, "精炼", "装备品质不足，请提升装备品质到绿色再使用装备精炼"},
        {50, "装备升级", "当前品质下不能再升级"},
    };
    for (const auto& [level, tap, toast] : cases) {
        lord.level = level;
        play(tap + std::string("; see ") + toast + "; wait 1.5");
    }
}
