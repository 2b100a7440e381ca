#include "player/heroes/EquipBO.h"

#include "gamedata/LordDM.h"
#include "gamedata/VipDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Bag.h"
#include "gamedata/items/MetaDM.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/heroes/HeroRecord.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/ItemRequests.h"
#include "protocol/requests/ManagerRequest.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>
#include <cmath>

namespace {

using EquipBO::Lines, EquipBO::Place, EquipBO::Readiness;
using EquipDM::EQUIP_TYPE_SHENBING;

constexpr double FUMO_LOCK_COST_INGOT = 80, FUMO_INGOT = 10;

HeroTable* find(int64_t heroId) {
    return session<Roster>().find(heroId);
}

bool isSlot(int slot) {
    return slot >= 1 && slot <= EQUIP_TYPE_SHENBING;
}

int levelOf(const HeroTable& hero, int slot) {
    return hero.equipLv[slot - 1];
}

/// No material is made of so many others in turn.
constexpr int DeepestRecipe = 8;

/// How often a recipe can be made from the bag, when its parts are merged as well. Each part may count on the
/// whole bag.
double countMakeable(const std::vector<Award>& recipe, int depth = 0) {
    if (recipe.empty() || depth > DeepestRecipe) return 0;
    double times = INFINITY;
    for (const Award& part : recipe) {
        double merged = countMakeable(MetaDM::getMergeTable(part.id), depth + 1);
        times = std::min(times, std::floor((BagBO::count(part.kind, part.id) + merged) / part.count));
        if (times <= 0) return 0;
    }
    return times;
}

bool isMakeable(const HeroTable& hero, int slot) {
    return countMakeable(EquipDM::getEquipMergeTable(hero, slot)) > 0;
}

/// The slots of all own heroes for which something holds.
template<class Question>
std::vector<Place> placesWhere(Question question) {
    std::vector<Place> places;
    for (const HeroTable& hero : session<Roster>().heroes)
        for (int slot = 1; slot <= EQUIP_TYPE_SHENBING; ++slot)
            if (question(hero, slot)) places.push_back({hero.heroId, slot});
    return places;
}

void applyPromotion(Request& promotion) {
    int64_t heroId = promotion.param["heroId"].toInt();
    HeroTable* hero = find(heroId);
    if (!hero || hero->quality >= EQUIP_QUALITY_PURPLE) return;
    int quality = ++hero->quality;
    // Each quality opens the skill of its number.
    hero->skillLv[quality - 1] = 1;
    for (int slot = 1; slot < EQUIP_TYPE_SHENBING; ++slot)
        HeroRecord::readImbue(hero->equipFumo[slot - 1], slot, promotion.data["imbue"]);
    NotificationData::notify(EquipShenJieEvent, Value::record({{"heroId", heroId}}));
    GetDayActive::add(TYPE_EQUIP_UPGRADE);
    UserInfo::report("onEquipShenJie", {{"heroId", heroId}, {"quality", quality}});
}

void applyUpgrade(int64_t heroId, int slot, const Value& answer) {
    HeroTable* hero = find(heroId);
    if (!hero || !isSlot(slot) || levelOf(*hero, slot) >= EquipDM::getEquipMaxLv(slot)) return;
    bool isWeapon = slot == EQUIP_TYPE_SHENBING;
    double cost = EquipDM::getHeroEquipUpgradeCost(*hero, slot);
    const std::vector<Award>& recipe = EquipDM::getEquipMergeTable(*hero, slot);
    int level = ++hero->equipLv[slot - 1];
    if (isWeapon && EquipDM::getEquipQuality(*hero, slot) >= EQUIP_QUALITY_GREEN)
        HeroRecord::readImbue(hero->equipFumo.back(), slot, answer["imbue"]);

    BagBO::addBag(BAG_KIND_COIN, 0, -cost);
    for (const Award& part : recipe) BagBO::addBag(part.kind, part.id, -part.count);
    if (!isWeapon) {
        UserInfo::report("useCoin", {{"type", text("TKText", 20)}, {"count", cost}});
        int64_t equipId = heroKind(heroId).equips[slot - 1];
        UserInfo::report("equipUpgrade", {{"heroId", heroId}, {"equipId", equipId}, {"equipLv", level}});
    }
    TKGame::onEvnt(level == 1 ? "getShenbing" : "levelUpShenbing", Value::record({{"heroId", heroId}}));
    GetDayActive::add(TYPE_EQUIP_UPGRADE);
    NotificationData::notify(EquipShenJiEvent, Value::record({{"heroId", heroId}, {"equipType", slot}}));
}

Lines currentLines(int64_t heroId, int slot) {
    const HeroTable* hero = find(heroId);
    return hero && isSlot(slot) ? hero->equipFumo[slot - 1] : Lines();
}

void payImbue(Request& imbue, int slot) {
    int64_t heroId = imbue.param["heroId"].toInt();
    const HeroTable* hero = find(heroId);
    if (!hero || !isSlot(slot)) return;
    std::vector<int64_t> locked;
    for (const Value& line : imbue.param["lockIndex"].items()) locked.push_back(line.toInt());
    int stones = EquipBO::getImbueCost(*hero, slot, locked).stones;
    double ingots = imbue.data["cost"].toReal(),
           forLocks = FUMO_LOCK_COST_INGOT * static_cast<double>(locked.size());

    Value details = Value::record({{"heroId", heroId}});
    TKGame::onEvnt(slot == EQUIP_TYPE_SHENBING ? "shenbingFumo" : "equipFumo", details);
    if (slot != EQUIP_TYPE_SHENBING) TKGame::onEvnt("equipFumoIndex" + std::to_string(slot), details);
    if (ingots > 0) {
        UserInfo::reduceIngot(ingots);
        if (!locked.empty()) TKGame::onPurchase(text("TKText", 52), 1, forLocks);
        TKGame::onPurchase(text("TKText", 53), 1, ingots - forLocks);
    }
    if (stones > 0) BagBO::addBag(BAG_KIND_XIAOHAOPIN, PROP_ID_FUMO_STONE, -stones);
}

void applyRefinement(Request& refinement, int slot) {
    double exp = 0;
    for (const Value& stone : refinement.param["items"].items()) {
        BagBO::addBag(BAG_KIND_XIAOHAOPIN, stone[0].toInt(), -stone[1].toReal());
        exp += PropDM::getPropData(stone[0].toInt())["effect"].toReal() * stone[1].toReal();
    }
    int64_t heroId = refinement.param["heroId"].toInt();
    HeroTable* hero = find(heroId);
    if (!hero || !isSlot(slot)) return;
    EquipDM::addPurify(*hero, slot, exp);
}

int refinedLevel(int64_t heroId, int slot) {
    const HeroTable* hero = find(heroId);
    return hero && isSlot(slot) ? hero->equipPurify[slot - 1].level : 0;
}

} // namespace

void EquipBO::connect() {
    Request::onAnswer("promoteEquip", applyPromotion);
    Request::onAnswer("upgradeEquip", [](Request& r) {
        applyUpgrade(r.param["heroId"].toInt(), r.param["index"].toInt32(), r.data);
    });
    Request::onAnswer("upgradeSuperEquip",
                      [](Request& r) { applyUpgrade(r.param["heroId"].toInt(), EQUIP_TYPE_SHENBING, r.data); });
    Request::onAnswer("imbueEquip", [](Request& r) { payImbue(r, r.param["equipType"].toInt32()); });
    Request::onAnswer("imbueSuperEquip", [](Request& r) { payImbue(r, EQUIP_TYPE_SHENBING); });
    Request::onAnswer("refineEquip", [](Request& r) { applyRefinement(r, r.param["equipType"].toInt32()); });
    Request::onAnswer("refineSuperEquip", [](Request& r) { applyRefinement(r, EQUIP_TYPE_SHENBING); });
}

Readiness EquipBO::isHeroEquipCanMerge(int64_t heroId, int slot) {
    const HeroTable* hero = find(heroId);
    if (!hero || !isSlot(slot)) return Readiness::Missing;
    int level = levelOf(*hero, slot);
    if (level >= EquipDM::getEquipMaxLv(slot)) return Readiness::Full;
    if (!isMakeable(*hero, slot)) return Readiness::Missing;
    if (slot != EQUIP_TYPE_SHENBING && !EquipDM::canEquitUpgrade(hero->quality, level))
        return Readiness::QualityCap;
    if (slot == EQUIP_TYPE_SHENBING && !LordDM::isOpen(MODULE_SHENBING)) return Readiness::HeroLevel;
    if (hero->heroLv < getUpgradeHeroLevel(*hero, slot)) return Readiness::HeroLevel;
    const std::vector<Award>& recipe = EquipDM::getEquipMergeTable(*hero, slot);
    bool inBag = std::all_of(recipe.begin(), recipe.end(),
                             [](const Award& part) { return BagBO::count(part.kind, part.id) >= part.count; });
    return inBag ? Readiness::Ready : Readiness::Mergeable;
}

int EquipBO::getUpgradeHeroLevel(const HeroTable& hero, int slot) {
    int64_t equipId = hero.kind->equips[slot - 1];
    const EquipDM::Level* next = EquipDM::getEquipInfo(equipId, levelOf(hero, slot) + 1);
    return next ? next->heroLv : 0;
}

std::vector<Place> EquipBO::getMergeCondEnough() {
    return placesWhere(isMakeable);
}

bool EquipBO::haveAnyEquipCanUpgrade() {
    return !placesWhere([](const HeroTable& hero, int slot) {
                Readiness readiness = isHeroEquipCanMerge(hero.heroId, slot);
                return readiness == Readiness::Ready || readiness == Readiness::Mergeable;
            }).empty();
}

bool EquipBO::canShenJie(const HeroTable& hero) {
    return LordDM::isOpen(MODULE_EQUIP_PROMOTE) && EquipDM::canSuitUpgrade(hero);
}

bool EquipBO::haveAnyEquipCanShenJie() {
    return std::ranges::any_of(session<Roster>().heroes, canShenJie);
}

void EquipBO::asynUpgradeEquip(int64_t heroId, int slot, Listener<> done) {
    if (slot == EQUIP_TYPE_SHENBING)
        ManagerRequest::requestUpgradeSuperEquip(std::move(done), BagBO::resynchronise, heroId);
    else
        ManagerRequest::requestUpgradeEquip(std::move(done), BagBO::resynchronise, heroId, slot);
}

void EquipBO::asynEquipPromote(int64_t heroId, Listener<> done) {
    ManagerRequest::requestPromoteEquip(std::move(done), heroId);
}

EquipBO::ImbueCost EquipBO::getImbueCost(const HeroTable& hero, int slot, const std::vector<int64_t>& locked) {
    int locks = static_cast<int>(locked.size());
    int stones = EquipDM::getFumoNeedStoneNum(slot, EquipDM::getEquipQuality(hero, slot)) - locks;
    stones = std::max(0, stones);
    double held = BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_FUMO_STONE);
    bool mayBuy = VipDM::privilege("unlockImbue") > 0;
    int bought = mayBuy && held < stones ? stones - static_cast<int>(held) : 0;
    return {stones - bought, bought * FUMO_INGOT + locks * FUMO_LOCK_COST_INGOT};
}

void EquipBO::asynFuMo(int64_t heroId, int slot, const std::vector<int64_t>& locked,
                       Listener<const Lines&> done) {
    bool isWeapon = slot == EQUIP_TYPE_SHENBING;
    auto propose = [=, done = std::move(done)] {
        const Request& answer = ManagerData::getCacheData(isWeapon ? "imbueSuperEquip" : "imbueEquip");
        Lines lines = currentLines(heroId, slot);
        HeroRecord::readImbue(lines, slot, answer.data["imbue"]);
        done(lines);
    };
    if (isWeapon)
        ManagerRequest::requestImbueSuperEquip(propose, heroId, locked);
    else
        ManagerRequest::requestImbueEquip(propose, heroId, slot, locked);
}

void EquipBO::asynSaveFuMo(int64_t heroId, int slot, const Lines& lines, Listener<> done) {
    auto accept = [=, done = std::move(done)] {
        if (HeroTable* hero = find(heroId); hero && isSlot(slot)) hero->equipFumo[slot - 1] = lines;
        NotificationData::notify(FuMOEvent);
        done();
    };
    if (slot == EQUIP_TYPE_SHENBING)
        ManagerRequest::requestAcceptSuperEquipImbue(accept);
    else
        ManagerRequest::requestAcceptImbue(accept);
}

void EquipBO::asynEquipPurify(int64_t heroId, int slot, const std::vector<Award>& stones, Listener<int> done,
                              Listener<int64_t> failed) {
    Value items = Value::list();
    for (const Award& stone : stones)
        if (stone.count > 0) items.push(Value::list({stone.id, stone.count}));
    int before = refinedLevel(heroId, slot);
    Request refining = slot == EQUIP_TYPE_SHENBING ? Request("refineSuperEquip", {heroId, items})
                                                   : Request("refineEquip", {heroId, slot, items});
    ManagerRequest::send([=] { done(refinedLevel(heroId, slot) - before); }, {refining}, failed);
}
