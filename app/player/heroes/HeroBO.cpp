#include "player/heroes/HeroBO.h"

#include "gamedata/LordDM.h"
#include "gamedata/Within.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/heroes/HeroRecord.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/HeroRequests.h"
#include "protocol/requests/ManagerRequest.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>
#include <cmath>

namespace {

void readOwnHeroes(Request& answer) {
    std::vector<HeroTable> heroes;
    for (const Value& record : answer.data.items()) {
        HeroTable hero = HeroRecord::parseHeroTable(record);
        bool twice = std::any_of(heroes.begin(), heroes.end(),
                                 [&hero](const HeroTable& other) { return other.heroId == hero.heroId; });
        if (twice || hero.heroId == 0) continue;
        // How they fare in battle isn't for the roster.
        hero.heroHp.reset();
        hero.heroMaxHp.reset();
        hero.position = hero.group = 0;
        heroes.push_back(std::move(hero));
    }
    bool same = session<Roster>().heroes == heroes;
    session<Roster>().heroes = std::move(heroes);
    if (!same) NotificationData::notify(HeroesLoadedEvent);
}

void applyPromotion(Request& promotion) {
    int64_t heroId = promotion.param["heroId"].toInt();
    HeroTable* hero = session<Roster>().find(heroId);
    if (!hero || hero->heroStar >= HeroDM::heroMaxStar) return;
    auto [souls, coins] = HeroDM::getStarStepCost(hero->heroStar);
    int steps = promotion.param["starStep"].toInt32();
    hero->heroStarStep += steps;
    if (hero->heroStarStep >= HeroDM::heroStarStep) {
        hero->heroStar += 1;
        hero->heroStarStep = 0;
    }
    int star = hero->heroStar;
    BagBO::addBag(BAG_KIND_YUANSHEN, heroId, -souls * steps);
    BagBO::addBag(BAG_KIND_COIN, 0, -coins * steps);
    UserInfo::report("upgradeHeroStar", {{"heroId", heroId}, {"star", star}});
    UserInfo::report("useCoin", {{"type", text("TKText", 19)}, {"count", coins * steps}});
}

void applyComposition(Request& composition) {
    int64_t heroId = composition.param["heroId"].toInt();
    int star = heroKind(heroId).defaltStar;
    double coins = HeroDM::getHeroRecruitCost(star);
    if (UserData::recruitHero(heroId)) BagBO::show({.items = {}, .heroes = {{heroId, 0}}});
    BagBO::addBag(BAG_KIND_YUANSHEN, heroId, -static_cast<double>(HeroDM::getUpgradeYuanshenNum(0, star)));
    BagBO::addBag(BAG_KIND_COIN, 0, -coins);
    UserInfo::report("useCoin", {{"type", text("TKText", 18)}, {"count", coins}});
}

void applyTraining(Request& training) {
    int fosterId = training.param["fosterId"].toInt32();
    int type = training.param["type"].toInt32();
    UserData::upgradeHeroTrainAttr(training.param["heroId"].toInt(), fosterId,
                                   amountOf(training.data["attribute"], -Plenty));
    auto [pills, ingots] = HeroBO::getTrainCost(type);
    int64_t pill = HeroBO::getTrainPill(fosterId);
    BagBO::addBag(BAG_KIND_XIAOHAOPIN, pill, -pills);
    if (ingots > 0) {
        TKGame::onPurchase(text("TKText", 51), 1, ingots);
        BagBO::addBag(BAG_KIND_INGOT, 0, -ingots);
    }
    TKGame::onEvnt("trainHeroByType", Value::record({{"type", type}}));
    TKGame::onEvnt("trainHeroByProp", Value::record({{"propId", pill}}));
    GetDayActive::add(TYPE_HERO_TRAIN);
}

void readSkillPoints(const Request& answer, int64_t untold) {
    const Value &points = answer.data["skillPt"], &seconds = answer.data["skillTime"];
    UserInfo::updateSkillPoint(points.isNumber() ? points.toInt() : untold,
                               seconds.isNumber() ? std::optional(seconds.toInt()) : std::nullopt);
}

void applySkill(Request& upgrade) {
    int64_t heroId = upgrade.param["heroId"].toInt();
    int index = upgrade.param["index"].toInt32();
    const HeroTable* hero = session<Roster>().find(heroId);
    readSkillPoints(upgrade, UserInfo::getSkillPoint() - 1);
    if (!hero || index < 1 || index > 4) return;
    double cost = SkillDM::getSkillUpCost(index, hero->skillLv[index - 1]);
    BagBO::addBag(BAG_KIND_COIN, 0, -cost);
    UserInfo::report("useCoin", {{"type", text("TKText", 17)}, {"count", cost}});
    UserData::upgradeHeroSkill(heroId, index);
    GetDayActive::add(TYPE_SKILL_UPGRADE);
    NotificationData::notify(SkillShenJiEvent, Value::record({{"heroId", heroId}, {"skillIndex", index}}));
}

void readOffers(Request& answer) {
    std::vector<HeroDM::HireOffer> offers;
    for (const Value& record : answer.data["partyHeroList"].items()) {
        HeroTable hero = HeroRecord::defaultHeroTable(record["heroId"].toInt());
        if (hero.kind->heroId == 0) continue;
        hero.heroLv = within(record["heroLevel"], 1, HeroRecord::HighestLevel);
        hero.heroStar = within(record["star"], 1, HeroDM::heroMaxStar);
        hero.lordName = record["lordName"].toText();
        offers.push_back({std::move(hero), record["lordId"].toInt(), record["price"].toReal()});
    }
    HeroDM::setAllCanEmployHero(std::move(offers));
}

void payHire(Request& hire) {
    for (const HeroDM::HireOffer& offer : HeroDM::getAllCanEmployHero()) {
        if (hire.param["partyLordId"] != offer.lordId || hire.param["heroId"] != offer.hero.heroId) continue;
        UserInfo::reduceCoin(offer.price);
        UserInfo::report("useCoin", {{"type", text("TKText", 10)}, {"count", offer.price}});
        return UserInfo::report("employHero", {{"heroId", offer.hero.heroId}});
    }
}

void readHired(Request& answer) {
    auto type = static_cast<EmployType>(answer.param["type"].toInt32());
    HeroTable hero = HeroRecord::parseHeroTable(answer.data["hero"]);
    if (hero.heroId == 0) return HeroDM::setEmployHero(type, {});
    hero.isEmploy = true;
    hero.lordName = answer.data["owner"].toText();
    hero.heroHp = HeroRecord::readHp(answer.data["hp"]);
    hero.heroMaxHp = std::llround(HeroValueDM::getHeroMaxHp(hero));
    HeroDM::setEmployHero(type, std::move(hero));
}

} // namespace

void HeroBO::connect() {
    Request::onAnswer("getHeroList", readOwnHeroes);
    Request::onAnswer("promoteHero", applyPromotion);
    Request::onAnswer("composeHero", applyComposition);
    Request::onAnswer("fosterHero", applyTraining);
    Request::onAnswer("upgradeSkill", applySkill);
    Request::onAnswer("getSkillPt",
                      [](Request& answer) { readSkillPoints(answer, UserInfo::getSkillPoint()); });
    Request::onAnswer("employHeroList", readOffers);
    Request::onAnswer("employHero", payHire);
    Request::onAnswer("getEmployHero", readHired);
    // Somebody else may have been faster.
    Request::onRefusal("employHero", {{"employHeroList"}});
    // He may be there already, or have his new suit.
    for (const char* deed : {"composeHero", "promoteEquip"})
        Request::onRefusal(deed, {{"getBag"}, {"getHeroList", {ManagerRequest::OwnHeroes}}});
}

std::string HeroBO::getGradeAsset(const HeroKind& kind) {
    return "image/common/icon_grade_" + std::to_string(kind.grade) + ".png";
}

void HeroBO::asynPromoteHero(int64_t heroId, int steps, Listener<> done) {
    ManagerRequest::send(done, {{"promoteHero", {heroId, steps}}});
}

bool HeroBO::canUpStar(const HeroTable& hero) {
    return LordDM::isOpen(MODULE_HERO_PROMOTE) && hero.heroStar < HeroDM::heroMaxStar &&
           BagBO::count(BAG_KIND_YUANSHEN, hero.heroId) >= HeroDM::getStarStepCost(hero.heroStar).souls;
}

bool HeroBO::haveAnyHeroCanUpStar() {
    return std::ranges::any_of(session<Roster>().heroes, canUpStar);
}

void HeroBO::asynComposeHero(int64_t heroId, Listener<> done) {
    ManagerRequest::requestComposeHero(std::move(done), heroId);
}

bool HeroBO::canRecruit(const HeroKind& hero) {
    auto need = static_cast<double>(HeroDM::getUpgradeYuanshenNum(0, hero.defaltStar));
    return BagBO::count(BAG_KIND_YUANSHEN, hero.heroId) >= need;
}

bool HeroBO::anyHeroCanRecruit() {
    return std::ranges::any_of(UserData::getUnRecruitHeros(),
                               [](const HeroKind* hero) { return canRecruit(*hero); });
}

HeroBO::TrainCost HeroBO::getTrainCost(int type) {
    switch (type) {
    case 2: return {8, 10};
    case 3: return {5, 100};
    default: return {10, 0};
    }
}

int64_t HeroBO::getTrainPill(int fosterId) {
    return PROP_ID_TRAIN_QINGLONG + fosterId - 1;
}

void HeroBO::asynHeroTrain(int64_t heroId, int fosterId, int type, Listener<const Trained&> done) {
    auto tell = [done = std::move(done)] {
        const Value& answer = ManagerData::getCacheData("fosterHero").data;
        done({answer["result"].toInt() != 0, answer["attribute"].toReal()});
    };
    ManagerRequest::requestHeroTrain(tell, heroId, fosterId, type);
}

void HeroBO::asynEmployHeroList(Listener<> done) {
    ManagerRequest::requestEmployHeroList(std::move(done));
}

void HeroBO::asynEmployHero(const HeroDM::HireOffer& offer, EmployType type, Listener<> done) {
    auto tell = [done = std::move(done)] {
        NotificationData::notify(EmployHeroEvent);
        done();
    };
    ManagerRequest::requestEmployHero(tell, offer.lordId, offer.hero.heroId, type);
}

void HeroBO::asynGetEmployHero(EmployType type, Listener<> done) {
    ManagerRequest::requestGetEmployHero(std::move(done), type);
}
