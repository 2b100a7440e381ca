#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Bag.h"
#include "gamedata/items/MetaDM.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/events/ServerActivityBO.h"
#include "player/gangs/PartyBO.h"
#include "player/heroes/DestinyBo.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/GemBO.h"
#include "player/heroes/HeroBO.h"
#include "player/mines/TreasureBO.h"
#include "player/shops/LotteryBO.h"
#include "player/shops/ShopBO.h"
#include "player/social/FameRankBo.h"
#include "player/social/MailBO.h"
#include "player/tasks/AchievementBO.h"
#include "player/tasks/ActivityBO.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/GetDayActive.h"
#include "player/tasks/SignInHelper.h"
#include "protocol/requests/GangRequests.h"
#include "protocol/requests/HeroRequests.h"
#include "protocol/requests/ItemRequests.h"
#include "protocol/requests/ShopRequests.h"
#include "shell/Session.h"
#include "tables/DataBase.h"
#include "tests/player/RandomDay.h"

namespace {

/// A player who tries everything, also what can't be had.
class DayTest : public RandomDay {
protected:
    DayTest()
        : RandomDay(20260704) {
        give(BAG_KIND_COIN, 0, 5000000);
        give(BAG_KIND_INGOT, 0, 20000);
        for (const Table::Row& meta : DataBase::table("s_meta").all())
            if (meta["metaType"].toInt() <= META_TYPE_PIECE)
                give(MetaDM::convertMetaTypeToLocalByMetaId(meta["metaId"].toInt()), meta["metaId"].toInt(),
                     any(1, 60));
        for (const Table::Row& prop : DataBase::table("s_prop").all())
            give(BAG_KIND_XIAOHAOPIN, prop["propId"].toInt(), any(1, 40));
        for (const HeroKind* kind : HeroDM::getAllHero()) give(BAG_KIND_YUANSHEN, kind->heroId, any(1, 90));
        // So much that nothing grows back on this side alone.
        Value& lord = server.world.lord();
        lord.set("power", 9000).set("skillPt", 900).set("vigor", 90);
        for (Value goal : server.world.answer("getDayActive")["dayActives"].items()) goal.set("status", 0);
        load();
    }

    int64_t anyHero() { return anyOf(session<Roster>().heroes).heroId; }
    void give(BagKind kind, int64_t id, int64_t count) {
        server.world.give(kind, id, static_cast<double>(count));
    }

    const std::vector<Deed> deeds = {
        {"sell",
         [this] {
             Award stack = anyOf(session<Bag>().stacks);
             stack.count = static_cast<double>(any(1, static_cast<int>(stack.count) + 1));
             BagBO::asynSellItem({stack}, {});
         }},
        {"merge", [this] { BagBO::asynMergeMeta(any(1, 70), {}); }},
        {"use",
         [this] {
             auto props = BagBO::getBagsByKind(BAG_KIND_XIAOHAOPIN);
             BagBO::asynUseItem(anyOf(props).id, any(1, 5), {});
         }},
        {"feed",
         [this] {
             ManagerRequest::requestUseItem({}, {{anyHero(), any(1, 9)}}, any(2, 4));
         }},
        {"star", [this] { HeroBO::asynPromoteHero(anyHero(), any(1, 3), {}); }},
        {"recruit", [this] { HeroBO::asynComposeHero(anyOf(HeroDM::getAllHero())->heroId, {}); }},
        {"skill", [this] { ManagerRequest::requestUpgradeSkill({}, anyHero(), any(1, 4)); }},
        {"equipment", [this] { EquipBO::asynUpgradeEquip(anyHero(), any(1, 5), {}); }},
        {"suit", [this] { EquipBO::asynEquipPromote(anyHero(), {}); }},
        {"train", [this] { HeroBO::asynHeroTrain(anyHero(), any(1, 5), any(1, 3), {}); }},
        {"imbue",
         [this] {
             int64_t heroId = anyHero();
             int slot = any(1, 5);
             EquipBO::asynFuMo(heroId, slot, {}, {[=](const EquipBO::Lines& lines) {
                                   EquipBO::asynSaveFuMo(heroId, slot, lines, {});
                               }});
             settle();
         }},
        {"refine",
         [this] {
             EquipBO::asynEquipPurify(anyHero(), any(1, 5),
                                      {{BAG_KIND_XIAOHAOPIN, PROP_ID_PURIFY_STONE_BLUE, 2},
                                       {BAG_KIND_XIAOHAOPIN, PROP_ID_PURIFY_STONE_GOLD, 1}},
                                      {}, {});
         }},
        {"destiny",
         [this] {
             HeroTable hero = *session<Roster>().find(anyHero());
             DestinyBo::begin();
             for (int64_t uses = any(0, 9); uses > 0 && DestinyBo::isOpen(); --uses)
                 DestinyBo::doDestinyAllWays(hero);
             DestinyBo::doDestinySave(hero.heroId, {});
         }},
        {"seek",
         [this] { GemBO::asynSeek(any(0, 1) ? GemDM::NPC_COST_TYPE_COIN : GemDM::NPC_COST_TYPE_INGOT, {}); }},
        {"convert",
         [this] {
             GemBO::asynConvert({{BAG_KIND_CAILIAO, any(1, 9), 10}, {BAG_KIND_CAILIAO, any(10, 19), 5}}, {});
         }},
        {"make a gem",
         [this] {
             auto models = BagBO::getBagsByKind(BAG_KIND_GEM_HANDBOOK);
             if (!models.empty()) GemBO::asynMade(anyOf(models).id, {});
         }},
        {"put on a gem",
         [this] {
             auto gems = BagBO::getBagsByKind(BAG_KIND_GEM);
             if (!gems.empty()) GemBO::asynEquip(anyOf(gems).id, {});
         }},
        {"improve a gem",
         [this] {
             int64_t key = anyOf(session<Roster>().heroes).gemKey[static_cast<size_t>(any(0, 2))];
             if (key > 0) GemBO::asynUpgradeStar(key, true, {});
         }},
        {"seek a mine", [] { TreasureBO::findTreasure({}); }},
        {"found a gang", [] { ManagerRequest::requestPartyCreate({}, "桃园", 3); }},
        {"contribute", [this] { PartyBO::partyContribute(any(1, 3), {}); }},
        {"ingots", [this] { ManagerRequest::requestIngotBuy({}, any(1, 2)); }},
        {"skill points", [] { ManagerRequest::requestBuySkillPt({}); }},
        {"shop",
         [this] { ShopBO::asynBuyInShop(ShopType::Black, anyOf(ShopBO::getSlots(ShopType::Black)), {}); }},
        {"draw",
         [this] {
             int times = any(0, 1) ? 10 : 1;
             LotteryBO::asynDoLottery(static_cast<LotteryBO::Kind>(any(1, 3)), times, {});
         }},
        {"mail",
         [this] {
             Value key = any(1, 4);
             MailBO::asynReadMail(key, {});
             MailBO::getMailAward(key, {});
         }},
        {"goal", [this] { GetDayActive::asynReceive(any(1, 22), {}); }},
        {"task",
         [this] {
             auto tasks = GetAllTask::getShowList();
             if (!tasks.empty()) GetAllTask::asynReceive(anyOf(tasks).taskId, {});
         }},
        {"achievement",
         [this] {
             auto kind = static_cast<AchievementBO::Kind>(any(1, 3));
             const Achievement& stage = anyOf(anyOf(AchievementBO::getTypes(kind)).list);
             AchievementBO::getReward(stage.id, any(1, 2), {});
         }},
        {"sign in", [this] { SignInHelper::asynSign(any(1, 9), {}); }},
        {"praise", [] { FameRankBo::asynPraise(FameRankBo::RANK_FIGHT, 200001, {}); }},
        {"event",
         [this] {
             int64_t id = any(1, 8);
             if (const ServerActivity* event = ServerActivityBO::getActivityById(id);
                 event && !event->prizes.empty())
                 ServerActivityBO::asynReceiveActivity(id, anyOf(event->prizes).key, {});
         }},
        {"plan",
         [this] {
             ServerActivityBO::asynBuyPlan(any(0, 1) ? ACTIVITY_ID_FUND : ACTIVITY_ID_CORNUCOPIA, any(1, 3),
                                           {});
         }},
        {"opening event",
         [this] {
             int day = any(1, 7);
             ActivityBO::Get7DaysActivityDetail(day, {});
             settle();
             ActivityBO::getRewards(anyOf(anyOf(ActivityBO::getGroups(day)).list).id, {});
         }},
    };
};

} // namespace

TEST_F(DayTest, EndsWithTheServersPictureToTheLastCoin) {
    while (goesOn(400)) live(anyOf(deeds));
}
