#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/heroes/TrainDM.h"
#include "gamedata/items/Bag.h"
#include "gamedata/items/GemDM.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/heroes/DestinyBo.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/GemBO.h"
#include "player/heroes/HeroBO.h"
#include "player/heroes/HeroRecord.h"
#include "protocol/Request.h"
#include "protocol/requests/HeroRequests.h"
#include "server/rules/Rules.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

namespace {

constexpr int64_t LiuBei = 1, ZhangFei = 8;

class HeroesTest : public LoggedIn {
protected:
    void give(BagKind kind, int64_t id, double count) {
        BagBO::addBag(kind, id, count);
        server.world.give(kind, id, count);
    }
    /// What the next levels of a slot take.
    void giveRecipes(int64_t heroId, int slot, int levels) {
        HeroTable hero = own(heroId);
        for (; levels > 0; --levels, ++hero.equipLv[slot - 1])
            for (const Award& part : EquipDM::getEquipMergeTable(hero, slot))
                give(part.kind, part.id, part.count);
    }
    static HeroTable& own(int64_t heroId) { return *session<Roster>().find(heroId); }
    /// On both sides.
    void set(int64_t heroId, const char* field, int64_t value) {
        server.world.hero(heroId).set(field, value);
        own(heroId) = HeroRecord::parseHeroTable(server.world.hero(heroId));
    }
    std::function<void()> done() {
        return [this] { story += "done "; };
    }
    /// Lets the server answer; both must then see the same.
    void finish(const std::string& expected = "done ") {
        settle();
        EXPECT_EQ(story, expected);
        story.clear();
        expectInSync();
    }
};

} // namespace

TEST_F(HeroesTest, RiseTrainAndLearn) {
    give(BAG_KIND_COIN, 0, 1000000);
    give(BAG_KIND_INGOT, 0, 1000);
    give(BAG_KIND_YUANSHEN, LiuBei, 100);
    set(LiuBei, "starStep", 8);
    EXPECT_TRUE(HeroBO::haveAnyHeroCanUpStar());
    HeroBO::asynPromoteHero(LiuBei, 2, done());
    finish();
    EXPECT_EQ(own(LiuBei).heroStar, 3);
    EXPECT_EQ(own(LiuBei).heroStarStep, 0);

    for (int type : {1, 2, 3}) {
        give(BAG_KIND_XIAOHAOPIN, HeroBO::getTrainPill(4), 10);
        HeroBO::asynHeroTrain(LiuBei, 4, type, {[this](const HeroBO::Trained& trained) {
                                  story += trained.success == (trained.change > 0) ? "done " : "odd ";
                              }});
        finish();
    }

    ManagerRequest::requestUpgradeSkill(done(), LiuBei, 2);
    finish();
}

TEST_F(HeroesTest, PillsHelpUntilTheBarIsFull) {
    constexpr int MagicDefence = 5;
    int64_t pill = HeroBO::getTrainPill(MagicDefence);
    give(BAG_KIND_XIAOHAOPIN, pill, 5000);
    for (int tries = 0; tries < 500 && story.empty(); ++tries) {
        HeroBO::asynHeroTrain(LiuBei, MagicDefence, 1, {});
        settle();
    }
    EXPECT_EQ(story, "toast 此项属性已培养至上限; ");
    EXPECT_NEAR(own(LiuBei).train[4], TrainDM::getHeroTrainLimit(own(LiuBei), MagicDefence), 0.5);
    expectInSync();
}

TEST_F(HeroesTest, TrainWithBetterLuckForMoreIngots) {
    constexpr int Tries = 400;
    auto successes = [this](int type) {
        int count = 0;
        for (int i = 0; i < Tries; ++i) {
            server.world.lord().set("ingot", 1000);
            server.world.give(ITEM_TYPE_PROP, HeroBO::getTrainPill(1), 10);
            server.world.hero(LiuBei).set("addHp", 0);
            Value tried = Value::record({{"heroId", LiuBei}, {"fosterId", 1}, {"type", type}});
            if (answerAs(server.world, "fosterHero", tried)["result"] == 1) ++count;
        }
        return count;
    };
    int cheap = successes(1), dear = successes(2), dearest = successes(3);
    EXPECT_LT(cheap + Tries / 10, dear);
    EXPECT_LT(dear + Tries / 20, dearest);
}

TEST_F(HeroesTest, AreFullWhereTheirLordStopsThemAndAtTheLastLevel) {
    for (int level : {30, LordDM::getLordMaxLevel()}) {
        session<Lord>().level = level;
        EXPECT_FALSE(UserData::isHeroExpFull(own(LiuBei).heroLv, own(LiuBei).heroExp));
        UserData::heroAddExp(LiuBei, INT32_MAX);
        EXPECT_EQ(own(LiuBei).heroLv, LordDM::getHeroMaxLevel(level));
        EXPECT_TRUE(UserData::isHeroExpFull(own(LiuBei).heroLv, own(LiuBei).heroExp)) << level;
    }
}

TEST_F(HeroesTest, AreMadeOfSoulsAndHired) {
    constexpr int64_t ZhaoYun = 3;
    give(BAG_KIND_COIN, 0, 1000000);
    EXPECT_FALSE(HeroBO::anyHeroCanRecruit());
    give(BAG_KIND_YUANSHEN, ZhaoYun, 60);
    EXPECT_TRUE(HeroBO::anyHeroCanRecruit());
    HeroBO::asynComposeHero(ZhaoYun, done());
    finish(R"(RecruitAwardDlg {"id":3,"souls":0,"type":1}; done )");
    EXPECT_FALSE(HeroBO::anyHeroCanRecruit());

    server.world.lord().set("level", 35);
    load();
    server.world.answer("employHeroList") = Value::parse(
        R"({"partyHeroList":[{"lordId":7,"lordName":"孟德","heroId":3,"heroLevel":35,"star":4,"price":9000}]})");
    HeroBO::asynEmployHeroList(done());
    finish();
    ASSERT_EQ(HeroDM::getAllCanEmployHero().size(), 1u);
    HeroBO::asynEmployHero(HeroDM::getAllCanEmployHero()[0], TOWER_EMPLOY, done());
    finish();
    const HeroTable* hired = HeroDM::getEmployHero(TOWER_EMPLOY);
    ASSERT_TRUE(hired);
    EXPECT_EQ(hired->heroLv, 35);
    EXPECT_EQ(hired->lordName, "孟德");
    EXPECT_FALSE(hired->heroHp);
    EXPECT_GT(*hired->heroMaxHp, 1000);
    EXPECT_FALSE(HeroDM::getEmployHero(MANOR_EMPLOY));
}

TEST_F(HeroesTest, ForgeAndPromoteTheirEquipment) {
    // He alone, with nothing.
    server.world.answer("getHeroList").set("heroList", Value::list({server.world.hero(ZhangFei)}));
    server.world.answer("getBag").set("bag", Value::list());
    load();
    give(BAG_KIND_COIN, 0, 1000000);
    set(ZhangFei, "level", 21);
    // The next level takes one ingot, which is made of five ores.
    constexpr int64_t Ore = 1;
    give(BAG_KIND_CAILIAO, Ore, 4);
    EXPECT_EQ(EquipBO::isHeroEquipCanMerge(ZhangFei, 1), EquipBO::Readiness::Missing);
    EXPECT_FALSE(EquipBO::haveAnyEquipCanUpgrade());
    give(BAG_KIND_CAILIAO, Ore, 1);
    EXPECT_EQ(EquipBO::isHeroEquipCanMerge(ZhangFei, 1), EquipBO::Readiness::Mergeable);
    EXPECT_TRUE(EquipBO::haveAnyEquipCanUpgrade());
    for (int slot = 1; slot <= 4; ++slot) giveRecipes(ZhangFei, slot, 2);
    EXPECT_EQ(EquipBO::isHeroEquipCanMerge(ZhangFei, 1), EquipBO::Readiness::Ready);
    for (int slot = 1; slot <= 4; ++slot) {
        EXPECT_FALSE(EquipBO::haveAnyEquipCanShenJie());
        EquipBO::asynUpgradeEquip(ZhangFei, slot, done());
        finish();
    }
    EXPECT_TRUE(EquipBO::haveAnyEquipCanShenJie()) << "All four have come to the end of green";
    EXPECT_EQ(EquipBO::isHeroEquipCanMerge(ZhangFei, 1), EquipBO::Readiness::QualityCap);
    EquipBO::asynEquipPromote(ZhangFei, done());
    finish();
    EXPECT_EQ(own(ZhangFei).skillLv[2], 1);
    EXPECT_EQ(EquipBO::isHeroEquipCanMerge(ZhangFei, 1), EquipBO::Readiness::HeroLevel);
    EXPECT_EQ(EquipBO::getUpgradeHeroLevel(own(ZhangFei), 1), 25);

    giveRecipes(ZhangFei, 5, 1);
    EquipBO::asynUpgradeEquip(ZhangFei, 5, done());
    finish();
    EXPECT_EQ(own(ZhangFei).equipLv[4], 1);
}

TEST_F(HeroesTest, CallTheirLordOnlyToWhatIsOpenToHim) {
    server.world.lord().set("level", 1).set("exp", 0);
    load();
    give(BAG_KIND_YUANSHEN, LiuBei, 100);
    set(LiuBei, "level", 60);
    own(LiuBei).equipLv = {2, 2, 2, 2, 0};
    own(LiuBei).quality = EQUIP_QUALITY_GREEN;
    giveRecipes(LiuBei, 5, 1);
    for (int level = 2; level <= 30; ++level) {
        UserInfo::addExp(LordDM::getExpByLevel(level - 1));
        ASSERT_EQ(session<Lord>().level, level);
        EXPECT_EQ(HeroBO::haveAnyHeroCanUpStar(), LordDM::isOpen(MODULE_HERO_PROMOTE)) << level;
        EXPECT_EQ(EquipBO::haveAnyEquipCanShenJie(), LordDM::isOpen(MODULE_EQUIP_PROMOTE)) << level;
        EXPECT_EQ(EquipBO::isHeroEquipCanMerge(LiuBei, 5) == EquipBO::Readiness::Ready,
                  LordDM::isOpen(MODULE_SHENBING))
            << level;
    }
}

TEST_F(HeroesTest, ImbueAndRefineTheirEquipment) {
    give(BAG_KIND_INGOT, 0, 1000);
    give(BAG_KIND_XIAOHAOPIN, PROP_ID_FUMO_STONE, 5);
    set(ZhangFei, "equipQuality", 3);
    EquipBO::Lines proposed;
    auto propose = [&](const EquipBO::Lines& lines) {
        proposed = lines;
        story += "done ";
    };
    EquipBO::asynFuMo(ZhangFei, 2, {}, {propose});
    finish();
    EXPECT_GT(proposed[1].value, 0);
    EquipBO::asynSaveFuMo(ZhangFei, 2, proposed, done());
    finish();
    ImbueLine kept = own(ZhangFei).equipFumo[1][0];
    EquipBO::asynFuMo(ZhangFei, 2, {1}, {propose});
    finish();
    EXPECT_EQ(proposed[0], kept);

    give(BAG_KIND_XIAOHAOPIN, PROP_ID_PURIFY_STONE_GREEN, 9);
    int levels = 0;
    EquipBO::asynEquipPurify(ZhangFei, 3, {{BAG_KIND_XIAOHAOPIN, PROP_ID_PURIFY_STONE_GREEN, 9}},
                             {[&](int gained) { levels = gained; }}, {});
    finish("");
    EXPECT_EQ(levels, 3) << "450 points";
}

TEST_F(HeroesTest, SeldomImbueTheBestColour) {
    constexpr int Tries = 400;
    set(ZhangFei, "equipQuality", EQUIP_QUALITY_PURPLE);
    std::map<int, int> lines;
    for (int i = 0; i < Tries; ++i) {
        server.world.give(ITEM_TYPE_PROP, PROP_ID_FUMO_STONE, 3);
        Value tried = Value::record({{"heroId", ZhangFei}, {"equipType", 1}, {"lockIndex", Value::list()}});
        Value rolled = answerAs(server.world, "imbueEquip", tried)["imbue"];
        if (auto line =
                EquipDM::getFuMoAttri(own(ZhangFei), 1, {rolled["ib1a"].toInt(), rolled["ib1av"].toReal()}))
            ++lines[line->colour];
    }
    EXPECT_EQ(lines.size(), 4u);
    EXPECT_LT(lines[3], Tries / 5);
    EXPECT_LT(lines[4], Tries / 15);
}

TEST_F(HeroesTest, PutOnGems) {
    give(BAG_KIND_COIN, 0, 100000);
    set(LiuBei, "level", 60);
    session<Lord>().level = 60;
    server.world.lord().set("level", 60);
    auto status = [](size_t slot) { return GemBO::getHeroGemStatus(LiuBei)[slot].status; };
    const Gem& first = *GemDM::getHeroGem(LiuBei, 1);

    GemBO::asynSeek(GemDM::NPC_COST_TYPE_COIN, done());
    finish();
    give(BAG_KIND_CAILIAO, 1, 500);
    int left = GemBO::getNpc().left;
    GemBO::asynConvert({{BAG_KIND_CAILIAO, 1, 15}}, {[this](const GemBO::Conversions& brought) {
                           story += std::to_string(brought.size()) + " ";
                       }});
    finish("3 ");
    EXPECT_EQ(GemBO::getNpc().left, left - 3);

    // From a model to the first step of the next quality.
    constexpr int64_t Model = 6010101, WhiteCream = 3001, GreenCream = 3002;
    server.world.answer("getBag").set("bag", Value::list());
    session<Bag>().stacks.clear();
    EXPECT_EQ(status(0), HERO_GEM_CAN_NOT_EQUIP);
    give(BAG_KIND_GEM_HANDBOOK, Model, 1);
    EXPECT_EQ(status(0), HEAR_GEM_HAS_MODEL);
    EXPECT_FALSE(GemBO::haveAnyGemCanGrow());
    give(BAG_KIND_GEM_CREAM, WhiteCream, 35);
    EXPECT_EQ(status(0), HERO_GEM_CAN_MADE);
    EXPECT_TRUE(GemBO::haveAnyGemCanGrow());
    GemBO::asynMade(Model, {[this](bool success) { story += success ? "made " : "failed "; }});
    finish("made ");
    EXPECT_EQ(status(0), HERO_GEM_CAN_EQUIP);
    GemBO::asynEquip(first.keyId, done());
    finish();
    int64_t worn = first.keyId;
    auto grown = [&](int64_t key) {
        worn = key;
        story += "done ";
    };
    for (int star : {2, 3}) {
        EXPECT_EQ(status(0), HERO_GEM_CAN_UPGRADE_STAR) << star;
        GemBO::asynUpgradeStar(worn, true, {grown});
        finish();
    }
    EXPECT_EQ(status(0), HERO_GEM_CAN_NOT_UPGRADE_QUALITY);
    give(BAG_KIND_GEM_CREAM, GreenCream, 5);
    give(BAG_KIND_GEM, first.keyId, 2);
    EXPECT_EQ(status(0), HERO_GEM_CAN_NOT_UPGRADE_QUALITY) << "A stack counts once";
    give(BAG_KIND_GEM, first.keyId + 1, 1);
    EXPECT_EQ(status(0), HERO_GEM_CAN_UPGRADE_QUALITY);
    GemBO::asynUpgradeQuality(worn, true, {first.keyId, first.keyId + 1}, {grown});
    finish();
    EXPECT_EQ(worn, first.keyId + 10);
    EXPECT_EQ(BagBO::getItemInfo(BAG_KIND_GEM, worn).desc, first.desc) << "It is told once for all steps";
    EXPECT_EQ(own(LiuBei).gemKey[0], worn);

    // A loose gem grows in the bag.
    give(BAG_KIND_GEM, first.keyId, 1);
    give(BAG_KIND_GEM_CREAM, WhiteCream, 10);
    GemBO::asynUpgradeStar(first.keyId, false, {grown});
    finish();

    // What the server says has become of it counts.
    Request leap("gemUpgradeStar", {worn, 0});
    leap.dealData(Value::record({{"keyId", worn + 10}}));
    EXPECT_EQ(BagBO::count(BAG_KIND_GEM, worn), 0);
    EXPECT_EQ(BagBO::count(BAG_KIND_GEM, worn + 10), 1);
}

TEST_F(HeroesTest, FillTheirDestinyAsTheServerReckons) {
    give(BAG_KIND_XIAOHAOPIN, PROP_ID_DESTINY_STONE, 500);
    bool rose = false;
    for (int series = 0; series < 4; ++series) {
        DestinyBo::prepare(done());
        settle();
        DestinyBo::begin();
        HeroTable shown = own(LiuBei);
        for (int use = 0; use < 25 && DestinyBo::isOpen(); ++use)
            rose |= DestinyBo::doDestinyAllWays(shown).levelUp;
        double left = DestinyBo::getPropNum();
        DestinyBo::doDestinySave(LiuBei, done());
        finish("done done ");
        EXPECT_EQ(own(LiuBei), shown);
        EXPECT_EQ(BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_DESTINY_STONE), left);
    }
    EXPECT_TRUE(rose);

    struct {
        int star, level, energy;
        double stones;
        const char* refusal;
    } cases[] = {
        {1, 4, 480, 50, "天命5级需要武将2星才能开启!"},
        {1, 4, 470, 50, ""},
        {4, 13, 0, 50, "天命13级需要武将红色4星才能开启!"},
        {7, 21, 0, 50, "天命已达满级!"},
        {7, 4, 0, 1, "天命石不足!"},
    };
    for (const auto& c : cases) {
        session<Bag>().stacks = {{BAG_KIND_XIAOHAOPIN, PROP_ID_DESTINY_STONE, c.stones}};
        HeroTable hero = HeroRecord::defaultHeroTable(LiuBei);
        hero.heroStar = c.star;
        hero.destinyLevel = c.level;
        hero.destinyEnergy = c.energy;
        DestinyBo::begin();
        EXPECT_EQ(DestinyBo::doDestinyAllWays(hero).refusal, c.refusal);
        EXPECT_EQ(DestinyBo::isOpen(), *c.refusal == 0);
    }
}

TEST_F(HeroesTest, TravelInReplays) {
    HeroTable& zhang = own(ZhangFei);
    zhang.equipFumo[4][2] = {7, 12};
    zhang.gemKey = {80111, 80211, 80311};
    GemBO::updateGemSkillLevel(zhang);
    zhang.train = {1, 2, 3, 4, 5};
    zhang.destinyLevel = 3;
    EquipDM::addPurify(zhang, 2, 260);
    auto& mine = session<Formations>()[HERO_FIGHT_FOR_ARENA_ATK];
    mine.slots[4].heroId = ZhangFei;
    mine.skillOrder[1] = {ZhangFei, 0, 0, 0};
    HeroTable foe = HeroRecord::defaultHeroTable(LiuBei);
    foe.heroHp = 5;

    Value data = HeroRecord::getUploadData(HERO_FIGHT_FOR_ARENA_ATK, {&foe}, {});
    EXPECT_EQ(data[0][0].size(), 62u);
    EXPECT_EQ(data[0][0][0], 5) << "its slot";
    EXPECT_EQ(data[1][0][46], 4294967295) << "everybody begins unhurt";
    HeroRecord::Replay replay = HeroRecord::readUploadData(Value::parse(data.json()));
    zhang.position = 5;
    zhang.heroExp = 0;
    EXPECT_EQ(replay.mine.heroes[4], zhang);
    EXPECT_EQ(replay.mine.skillOrder, mine.skillOrder);
    ASSERT_TRUE(replay.enemy.heroes[0]);
    EXPECT_FALSE(replay.enemy.heroes[0]->heroHp);
    EXPECT_FALSE(replay.enemy.heroes[1]);
}

/// A gang's enemies wear less than their suit's name promises, and fight accordingly.
TEST_F(HeroesTest, WearWhatTheServerSays) {
    Value record = Value::record(
        {{"heroId", ZhangFei}, {"equipQuality", 4}, {"equipLv1", 3}, {"equipLv2", 0}, {"equipLv3", -2}});
    EXPECT_EQ(HeroRecord::parseHeroTable(record).equipLv, (std::array<int, 5>{3, 1, 1, 1, 0}));
}
