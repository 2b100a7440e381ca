#include "player/heroes/GemBO.h"

#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Bag.h"
#include "player/BagBO.h"
#include "player/Impossible.h"
#include "player/UserInfo.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/GemRequests.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr int MaterialsPerConversion = 5;

/// Kinds of loose gems of a quality, whoever they are for: a stack counts once.
int64_t countGems(int quality) {
    return std::ranges::count_if(session<Bag>().stacks, [quality](const Award& stack) {
        const Gem* gem = stack.kind == BAG_KIND_GEM ? GemDM::getGemByKeyId(stack.id) : nullptr;
        return gem && gem->quality == quality;
    });
}

GemStatus judgeGem(const Gem& gem) {
    const Gem* next = GemDM::getUpgradeGemData(gem);
    std::optional<GemDM::Cost> cost = next ? GemDM::getUpgradeCost(*next) : std::nullopt;
    if (!cost) return HERO_GEM_CAN_NOT_UPGRADE_STAR;
    if (next->quality == gem.quality)
        return GemBO::canPay(cost->cream) ? HERO_GEM_CAN_UPGRADE_STAR : HERO_GEM_CAN_NOT_UPGRADE_STAR;
    bool possible = GemBO::canPay(cost->cream) && countGems(gem.quality) >= cost->gems;
    return possible ? HERO_GEM_CAN_UPGRADE_QUALITY : HERO_GEM_CAN_NOT_UPGRADE_QUALITY;
}

/// What the bag holds for an empty slot: a gem goes before models to make one of.
GemBO::Slot judgeEmpty(int64_t heroId, int pos) {
    auto fits = [heroId, pos](const Gem* gem) { return gem && gem->heroId == heroId && gem->pos == pos; };
    GemBO::Slot slot{.status = HERO_GEM_CAN_NOT_EQUIP};
    for (const Award& stack : session<Bag>().stacks) {
        if (stack.kind == BAG_KIND_GEM && fits(GemDM::getGemByKeyId(stack.id))) return {HERO_GEM_CAN_EQUIP, {}};
        if (stack.kind != BAG_KIND_GEM_HANDBOOK) continue;
        std::optional<GemDM::Model> model = GemDM::getGemModelByModelId(stack.id);
        if (!model)
            reportImpossible(fill("UserData.checkAllHeroGemStatus GemModel is NULL!!!, id = %d", {stack.id}));
        if (!model || !fits(model->gem)) continue;
        slot.models.push_back(stack);
        if (slot.status != HERO_GEM_CAN_MADE)
            slot.status = GemBO::canPay(model->cost.cream) ? HERO_GEM_CAN_MADE : HEAR_GEM_HAS_MODEL;
    }
    return slot;
}

void putOnHero(const Gem& gem) {
    HeroTable* hero = session<Roster>().find(gem.heroId);
    if (!hero || gem.pos < 1 || gem.pos > 3) return;
    hero->gemKey[gem.pos - 1] = gem.keyId;
    GemBO::updateGemSkillLevel(*hero);
}

void applyEquip(Request& equip) {
    int64_t keyId = equip.param["keyId"].toInt();
    if (const Gem* gem = GemDM::getGemByKeyId(keyId)) putOnHero(*gem);
    BagBO::addBag(BAG_KIND_GEM, keyId, -1);
    UserInfo::report("gemEquip", {{"gemId", keyId}});
}

/// What a gem has become: the server names it after a new star, the table knows it otherwise.
const Gem* grownOf(const Request& upgrade) {
    const Value& told = upgrade.name() == "gemUpgradeStar" ? upgrade.data["keyId"] : Value();
    if (const Gem* grown = GemDM::getGemByKeyId(told.toInt())) return grown;
    const Gem* gem = GemDM::getGemByKeyId(upgrade.param["keyId"].toInt());
    return gem ? GemDM::getUpgradeGemData(*gem) : nullptr;
}

void applyUpgrade(Request& upgrade) {
    const Gem* gem = GemDM::getGemByKeyId(upgrade.param["keyId"].toInt());
    const Gem* step = gem ? GemDM::getUpgradeGemData(*gem) : nullptr;
    std::optional<GemDM::Cost> cost = step ? GemDM::getUpgradeCost(*step) : std::nullopt;
    if (!cost) return;
    const Gem* next = grownOf(upgrade);
    bool isEquiped = upgrade.param["equiped"].toInt() != 0, isStar = step->quality == gem->quality;
    if (isEquiped) {
        putOnHero(*next);
    } else {
        BagBO::addBag(BAG_KIND_GEM, gem->keyId, -1);
        BagBO::addBag(BAG_KIND_GEM, next->keyId, 1);
    }
    for (const Value& swallowed : upgrade.param["gemIds"].items())
        BagBO::addBag(BAG_KIND_GEM, swallowed.toInt(), -1);
    BagBO::addBag(cost->cream.kind, cost->cream.id, -cost->cream.count);
    TKGame::onEvnt(isStar ? "gemShengXing" : "gemShengJie", Value::record({{"gemId", gem->keyId}}));
}

void applyMaking(Request& making) {
    int64_t modelId = making.param["moldId"].toInt();
    std::optional<GemDM::Model> model = GemDM::getGemModelByModelId(modelId);
    if (!model) return;
    const Award& cream = model->cost.cream;
    if (making.granted()) BagBO::addBag(BAG_KIND_GEM, model->gem->keyId, 1);
    BagBO::addBag(BAG_KIND_GEM_HANDBOOK, modelId, -1);
    BagBO::addBag(cream.kind, cream.id, -cream.count);
    TKGame::onEvnt("gemMade", Value::record({{"gemId", model->gem->keyId}}));
}

Value& npcInfo() {
    return ManagerData::getCacheData("gemNpcInfo").data;
}

GemBO::Conversions readConversions(const Value& answer) {
    GemBO::Conversions conversions;
    for (const Value& each : answer["list"].items()) {
        auto& [success, brought] = conversions.emplace_back(GemBO::Conversion{each["result"] == 1});
        if (!success) continue;
        if (int64_t model = each["moldId"].toInt(); model > 0)
            brought.push_back({BAG_KIND_GEM_HANDBOOK, model, 1});
        const Value& cream = each["cream"];
        if (cream[0].toInt() > 0 && cream[1].toInt() > 0)
            brought.push_back({BAG_KIND_GEM_CREAM, cream[0].toInt(), cream[1].toReal()});
    }
    return conversions;
}

void applyConversion(Request& conversion) {
    const Value& materials = conversion.param["meta"];
    double used = 0;
    for (size_t i = 0; i + 1 < materials.size(); i += 2) {
        BagBO::addBag(BAG_KIND_CAILIAO, materials[i].toInt(), -materials[i + 1].toReal());
        used += materials[i + 1].toReal();
    }
    for (const GemBO::Conversion& each : readConversions(conversion.data)) BagBO::grant(each.brought);
    auto conversions = static_cast<int64_t>(used) / MaterialsPerConversion;
    npcInfo().set("leftCnt", std::max<int64_t>(0, npcInfo()["leftCnt"].toInt() - conversions));
    TKGame::onEvnt(conversions > 1 ? "gemConvert3" : "gemConvert1", Value::record({{"prop", materials}}));
}

void applySeek(Request& seek) {
    for (const char* field : {"curNpcId", "leftCnt"}) npcInfo().set(field, seek.data[field]);
    if (seek.param["type"] == GemDM::NPC_COST_TYPE_COIN) {
        UserInfo::reduceCoin(GemDM::NPC_COST_COIN_NUM);
        TKGame::onEvnt("useCoinToXunxian", Value::record({{"count", GemDM::NPC_COST_COIN_NUM}}));
    } else {
        UserInfo::reduceIngot(GemDM::NPC_COST_INGOT_NUM);
        TKGame::onPurchase(text("TKText", 50), 1, GemDM::NPC_COST_INGOT_NUM);
    }
}

/// Calls with the key that the gem has now.
Listener<> tellGrown(const char* request, Listener<int64_t> done) {
    return [request, done = std::move(done)] {
        const Request& upgrade = ManagerData::getCacheData(request);
        const Gem* grown = grownOf(upgrade);
        done(grown ? grown->keyId : upgrade.param["keyId"].toInt());
    };
}

} // namespace

void GemBO::connect() {
    Request::onAnswer("gemEquiped", applyEquip);
    Request::onAnswer("gemUpgradeStar", applyUpgrade);
    Request::onAnswer("gemUpgradeQuality", applyUpgrade);
    Request::onAnswer("gemMade", applyMaking);
    Request::onAnswer("gemNpcSeek", applySeek);
    Request::onAnswer("gemConvert", applyConversion);
}

void GemBO::updateGemSkillLevel(HeroTable& hero) {
    constexpr int BeyondAll = 5;
    int lowest = BeyondAll;
    for (int64_t key : hero.gemKey) {
        if (key == 0) {
            hero.skillLv[4] = 0;
            return;
        }
        if (const Gem* gem = GemDM::getGemByKeyId(key)) lowest = std::min(lowest, gem->quality);
    }
    if (lowest < BeyondAll) hero.skillLv[4] = lowest;
}

GemBO::Open GemBO::isGemOpen(int64_t heroId) {
    const HeroTable* hero = session<Roster>().find(heroId);
    ModuleRow need = ModuleOpen(MODULE_GEM);
    if (!hero) return Open::NoHero;
    if (session<Lord>().level < need.lordLv) return Open::LordLevel;
    return hero->heroLv < need.heroLv ? Open::HeroLevel : Open::Yes;
}

std::array<GemBO::Slot, 3> GemBO::getHeroGemStatus(int64_t heroId) {
    std::array<Slot, 3> slots;
    if (isGemOpen(heroId) != Open::Yes) return slots;
    const HeroTable& hero = *session<Roster>().find(heroId);
    for (size_t i = 0; i < slots.size(); ++i) {
        const Gem* gem = GemDM::getGemByKeyId(hero.gemKey[i]);
        if (gem)
            slots[i].status = judgeGem(*gem);
        else if (hero.gemKey[i] == 0)
            slots[i] = judgeEmpty(heroId, static_cast<int>(i) + 1);
    }
    return slots;
}

bool GemBO::haveAnyGemCanGrow() {
    return std::ranges::any_of(session<Roster>().heroes, [](const HeroTable& hero) {
        return std::ranges::any_of(getHeroGemStatus(hero.heroId), [](const Slot& slot) {
            return slot.status > HERO_GEM_NONE && slot.status != HEAR_GEM_HAS_MODEL;
        });
    });
}

bool GemBO::canPay(const Award& cream) {
    return BagBO::count(cream.kind, cream.id) >= cream.count;
}

void GemBO::asynEquip(int64_t keyId, Listener<> done) {
    ManagerRequest::requestGemEquiped(std::move(done), true, keyId);
}

void GemBO::asynUpgradeStar(int64_t keyId, bool equiped, Listener<int64_t> done) {
    ManagerRequest::requestGemUpgradeStar(tellGrown("gemUpgradeStar", std::move(done)), keyId, equiped);
}

void GemBO::asynUpgradeQuality(int64_t keyId, bool equiped, const std::vector<int64_t>& gems,
                               Listener<int64_t> done) {
    ManagerRequest::requestGemUpgradeQuality(tellGrown("gemUpgradeQuality", std::move(done)), keyId, equiped,
                                             gems);
}

void GemBO::asynMade(int64_t modelId, Listener<bool> done) {
    auto tell = [done = std::move(done)] { done(ManagerData::getCacheData("gemMade").granted()); };
    ManagerRequest::requestGemMade(tell, modelId);
}

GemBO::Npc GemBO::getNpc() {
    return {npcInfo()["curNpcId"].toInt(), npcInfo()["leftCnt"].toInt32()};
}

void GemBO::asynSeek(GemDM::NpcCostType cost, Listener<> done) {
    ManagerRequest::requestGemNpcSeek(std::move(done), cost);
}

void GemBO::asynConvert(const std::vector<Award>& materials, Listener<const Conversions&> done) {
    std::vector<int64_t> flat;
    for (const Award& material : materials) {
        flat.push_back(material.id);
        flat.push_back(static_cast<int64_t>(material.count));
    }
    auto tell = [done = std::move(done)] {
        done(readConversions(ManagerData::getCacheData("gemConvert").data));
    };
    ManagerRequest::requestGemConvert(tell, flat);
}
