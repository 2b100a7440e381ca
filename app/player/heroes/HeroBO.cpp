#include "player/heroes/HeroBO.h"

#include "gamedata/Within.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/DestinyDM.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/EquipDM.h"
#include "gamedata/items/GemDM.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/events/GetDayActive.h"
#include "protocol/ManagerData.h"
#include "protocol/ManagerRequest.h"
#include "protocol/ProxyRequest.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>
#include <cmath>

namespace {

/// What the places of a hero's numbers in a replay are called in a server's record.
constexpr const char* ReplayFields[] = {
    "position", "heroId",   "level",        "star",          "starStep", "equipLv1", "equipLv2", "equipLv3",
    "equipLv4", "spEqLv1",  "equipQuality", "ib1a",          "ib1av",    "ib1b",     "ib1bv",    "ib1c",
    "ib1cv",    "ib2a",     "ib2av",        "ib2b",          "ib2bv",    "ib2c",     "ib2cv",    "ib3a",
    "ib3av",    "ib3b",     "ib3bv",        "ib3c",          "ib3cv",    "ib4a",     "ib4av",    "ib4b",
    "ib4bv",    "ib4c",     "ib4cv",        "spImb1a",       "spImb1av", "spImb1b",  "spImb1bv", "spImb1c",
    "spImb1cv", "skillLv1", "skillLv2",     "skillLv3",      "skillLv4", "skillLv5", "hp",       "gemKey1",
    "gemKey2",  "gemKey3",  "destinyLevel", "destinyEnergy", "addHp",    "attack",   "hurtDr",   "magAttack",
    "magDef",   "refine1",  "refine2",      "refine3",       "refine4",  "spRefine"};
/// The same for the enemies in a gang's raid.
constexpr const char* GangFields[] = {"position", "heroId",   "level",    "star",     "skillLv1",
                                      "skillLv2", "skillLv3", "skillLv4", "skillLv5", "equipQuality",
                                      "equipLv1", "equipLv2", "equipLv3", "equipLv4", "hp",
                                      "maxHp",    "group"};

constexpr const char* EquipFields[] = {"equipLv1", "equipLv2", "equipLv3", "equipLv4", "spEqLv1"};
constexpr const char* RefineFields[] = {"refine1", "refine2", "refine3", "refine4", "spRefine"};
constexpr const char* SkillFields[] = {"skillLv1", "skillLv2", "skillLv3", "skillLv4", "skillLv5"};
constexpr const char* GemFields[] = {"gemKey1", "gemKey2", "gemKey3"};
constexpr const char* TrainFields[] = {"addHp", "attack", "hurtDr", "magAttack", "magDef"};

/// The field with a line's attribute; its value stands in the one with a "v" more.
std::string imbueField(int slot, size_t line) {
    std::string piece = slot == EquipDM::EQUIP_TYPE_SHENBING ? "spImb1" : "ib" + std::to_string(slot);
    return piece + "abc"[line];
}

/// No level of anything is higher.
constexpr int64_t HighestLevel = 1000;

void readOwnHeroes(Request& answer) {
    std::vector<HeroTable> heroes;
    for (const Value& record : answer.data.items()) {
        HeroTable hero = HeroBO::parseHeroTable(record);
        bool twice = std::any_of(heroes.begin(), heroes.end(),
                                 [&hero](const HeroTable& other) { return other.heroId == hero.heroId; });
        if (twice || hero.kind->heroId != hero.heroId || hero.heroId == 0) continue;
        // How they fare in battle isn't for the roster.
        hero.heroHp.reset();
        hero.heroMaxHp.reset();
        hero.position = hero.group = 0;
        heroes.push_back(std::move(hero));
    }
    session<Roster>().heroes = std::move(heroes);
    NotificationData::notify(HeroesLoadedEvent);
}

void tellWhatSoulsAllow() {
    NotificationData::notify(HeroCanRecruitEvent, Value::record({{"can", HeroBO::anyHeroCanRecruit()}}));
    NotificationData::notify(HeroCanUpStarEvent, Value::record({{"can", HeroBO::haveAnyHeroCanUpStar()}}));
}

void applyPromotion(Request& promotion) {
    int64_t heroId = promotion.param["heroId"].toInt();
    HeroTable* hero = session<Roster>().find(heroId);
    if (!hero || hero->heroStar >= HeroDM::heroMaxStar) return;
    auto [souls, coins] = HeroDM::getStarStepCost(hero->heroStar);
    int steps = promotion.param["starStep"].toInt();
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
    NotificationData::notify(HeroUpStarEvent, Value::record({{"heroId", heroId}}));
}

void applyComposition(Request& composition) {
    int64_t heroId = composition.param["heroId"].toInt();
    int star = heroKind(heroId).defaltStar;
    double coins = HeroDM::getHeroRecruitCost(star);
    if (UserData::recruitHero(heroId)) {
        NotificationData::notify(HeroRecruitEvent, Value::record({{"heroId", heroId}}));
        BagBO::show({.items = {}, .heroes = {{heroId, 0}}});
    }
    BagBO::addBag(BAG_KIND_YUANSHEN, heroId, -HeroDM::getUpgradeYuanshenNum(0, star));
    BagBO::addBag(BAG_KIND_COIN, 0, -coins);
    UserInfo::report("useCoin", {{"type", text("TKText", 18)}, {"count", coins}});
}

void applyTraining(Request& training) {
    int fosterId = training.param["fosterId"].toInt();
    int type = training.param["type"].toInt();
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

void applySkill(Request& upgrade) {
    int64_t heroId = upgrade.param["heroId"].toInt();
    int index = upgrade.param["index"].toInt();
    const HeroTable* hero = session<Roster>().find(heroId);
    if (const Value& points = upgrade.data["skillPt"]; points.isNumber())
        UserInfo::updateSkillPoint(points.toInt(), upgrade.data["skillTime"].toInt());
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
        HeroTable hero = HeroBO::defaultHeroTable(record["heroId"].toInt());
        hero.heroLv = within(record["heroLevel"], 1, HighestLevel);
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
    auto type = static_cast<EmployType>(answer.param["type"].toInt());
    HeroTable hero = HeroBO::parseHeroTable(answer.data["hero"]);
    if (hero.heroId == 0) return HeroDM::setEmployHero(type, {});
    hero.isEmploy = true;
    hero.lordName = answer.data["owner"].toText();
    hero.heroHp = HeroBO::readHp(answer.data["hp"]);
    hero.heroMaxHp = std::llround(HeroValueDM::getHeroMaxHp(hero));
    HeroDM::setEmployHero(type, std::move(hero));
}

/// A hero's record as a server would send it.
Value writeRecord(const HeroTable& hero) {
    Value record = Value::record({{"heroId", hero.heroId},
                                  {"level", hero.heroLv},
                                  {"star", hero.heroStar},
                                  {"starStep", hero.heroStarStep},
                                  {"equipQuality", hero.quality},
                                  {"hp", INVALID_INDEX},
                                  {"destinyLevel", hero.destinyLevel},
                                  {"destinyEnergy", hero.destinyEnergy}});
    for (size_t i = 0; i < 3; ++i) record.set(GemFields[i], hero.gemKey[i]);
    for (size_t i = 0; i < 5; ++i) {
        int slot = i + 1;
        record.set(EquipFields[i], hero.equipLv[i]);
        record.set(RefineFields[i], EquipDM::getPurifyTotal(hero, slot));
        record.set(SkillFields[i], hero.skillLv[i]);
        record.set(TrainFields[i], hero.train[i]);
        for (size_t line = 0; line < 3; ++line)
            record.set(imbueField(slot, line), hero.equipFumo[i][line].id)
                .set(imbueField(slot, line) + "v", hero.equipFumo[i][line].value);
    }
    return record;
}

Value writeHeroes(const FightList& lineup) {
    Value heroes = Value::list();
    for (size_t slot = 0; slot < lineup.size(); ++slot) {
        if (!lineup[slot]) continue;
        Value record = writeRecord(*lineup[slot]).set("position", slot + 1), numbers = Value::list();
        for (const char* field : ReplayFields) numbers.push(record[field]);
        heroes.push(numbers);
    }
    return heroes;
}

Value writeOrder(const HeroBO::Replay::SkillOrder& order) {
    Value lanes = Value::list();
    for (const auto& lane : order) lanes.push(Value::list(Value::List(lane.begin(), lane.end())));
    return lanes;
}

HeroBO::Replay::Side readSide(const Value& heroes, const Value& order) {
    HeroBO::Replay::Side side;
    for (const Value& numbers : heroes.items()) {
        HeroTable hero = HeroBO::parseHeroArray(numbers, HeroBO::ArrayForm::Replay);
        if (hero.position > 0) side.heroes[hero.position - 1] = std::move(hero);
    }
    for (size_t lane = 0; lane < side.skillOrder.size(); ++lane)
        for (size_t place = 0; place < side.skillOrder[lane].size(); ++place)
            side.skillOrder[lane][place] = order[lane][place].toInt();
    return side;
}

} // namespace

void HeroBO::connect() {
    Request::onAnswer("getHeroList", readOwnHeroes);
    Request::onAnswer("promoteHero", applyPromotion);
    Request::onAnswer("composeHero", applyComposition);
    Request::onAnswer("fosterHero", applyTraining);
    Request::onAnswer("upgradeSkill", applySkill);
    Request::onAnswer("employHeroList", readOffers);
    Request::onAnswer("employHero", payHire);
    Request::onAnswer("getEmployHero", readHired);
    for (std::string_view event : {YuanShenEvent, HeroesLoadedEvent})
        NotificationData::bindUpdate(Owner::program(), event, tellWhatSoulsAllow);
}

HeroTable HeroBO::parseHeroTable(const Value& record) {
    HeroTable hero = defaultHeroTable(record["heroId"].toInt());
    hero.heroLv = within(record["level"], 1, HighestLevel);
    hero.heroExp = within<int64_t>(record["exp"], 0, INT64_MAX);
    hero.heroStar = within(record["star"], 1, HeroDM::heroMaxStar);
    hero.heroStarStep = within(record["starStep"], 0, HeroDM::heroStarStep - 1);
    hero.quality = within(record["equipQuality"], EQUIP_QUALITY_WHITE, EQUIP_QUALITY_PURPLE);
    hero.destinyLevel = within(record["destinyLevel"], 1, DestinyDM::getMaxLevelinDestiny());
    hero.destinyEnergy = within(record["destinyEnergy"], 0, INT32_MAX);
    hero.heroHp = readHp(record["hp"]);
    hero.heroMaxHp = readHp(record["maxHp"]);
    int64_t position = record["position"].toInt();
    hero.position = position >= 1 && position <= 6 ? static_cast<int>(position) : 0;
    hero.group = within(record["group"], 0, 3);
    for (size_t i = 0; i < 3; ++i) hero.gemKey[i] = within<int64_t>(record[GemFields[i]], 0, INT64_MAX);
    for (size_t i = 0; i < 5; ++i) {
        int slot = i + 1;
        hero.equipLv[i] = within(record[EquipFields[i]], hero.equipLv[i], EquipDM::getEquipMaxLv(slot));
        // No piece of a suit is below where the suit's quality begins.
        if (slot != EquipDM::EQUIP_TYPE_SHENBING)
            hero.equipLv[i] -= std::min(0, EquipDM::getPlus(hero.quality, slot, hero.equipLv[i]));
        hero.skillLv[i] = within(record[SkillFields[i]], hero.skillLv[i], HighestLevel);
        hero.train[i] = amountOf(record[TrainFields[i]]);
        readImbue(hero.equipFumo[i], slot, record);
    }
    updateGemSkillLevel(hero);
    for (int slot = 1; slot <= 5; ++slot)
        EquipDM::addPurify(hero, slot, record[RefineFields[slot - 1]].toReal());
    return hero;
}

HeroTable HeroBO::parseHeroArray(const Value& numbers, ArrayForm form) {
    Value record = Value::record();
    size_t place = 0;
    auto take = [&](const auto& fields) {
        for (const char* field : fields) record.set(field, numbers[place++]);
    };
    form == ArrayForm::Replay ? take(ReplayFields) : take(GangFields);
    HeroTable hero = parseHeroTable(record);
    // The gems' skill is as it was in that fight.
    hero.skillLv[4] = within(record["skillLv5"], 0, HighestLevel);
    return hero;
}

void HeroBO::readImbue(std::array<ImbueLine, 3>& lines, int slot, const Value& record) {
    for (size_t line = 0; line < lines.size(); ++line) {
        std::string field = imbueField(slot, line);
        lines[line].id = record[field].toInt(lines[line].id);
        if (const Value& value = record[field + "v"]) lines[line].value = amountOf(value);
    }
}

std::optional<int64_t> HeroBO::readHp(const Value& hp) {
    if (!hp.isNumber() || hp == INVALID_INDEX) return {};
    return std::max<int64_t>(0, hp.toInt());
}

HeroTable HeroBO::defaultHeroTable(int64_t heroId) {
    HeroTable hero;
    hero.heroId = heroId;
    hero.kind = &heroKind(heroId);
    return hero;
}

void HeroBO::updateGemSkillLevel(HeroTable& hero) {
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

std::string HeroBO::getGradeAsset(const HeroKind& kind) {
    return "image/common/icon_grade_" + std::to_string(kind.grade) + ".png";
}

void HeroBO::asynPromoteHero(int64_t heroId, int steps, Listener<> done) {
    ProxyRequest batch(std::move(done));
    batch.addRequest({"promoteHero", {heroId, steps}});
    batch.sendRequest();
}

bool HeroBO::canUpStar(const HeroTable& hero) {
    return hero.heroStar < HeroDM::heroMaxStar &&
           BagBO::count(BAG_KIND_YUANSHEN, hero.heroId) >= HeroDM::getStarStepCost(hero.heroStar).souls;
}

bool HeroBO::haveAnyHeroCanUpStar() {
    return std::ranges::any_of(session<Roster>().heroes, canUpStar);
}

void HeroBO::asynComposeHero(int64_t heroId, Listener<> done) {
    ManagerRequest::requestComposeHero(std::move(done), heroId);
}

bool HeroBO::canRecruit(const HeroKind& hero) {
    double need = HeroDM::getUpgradeYuanshenNum(0, hero.defaltStar);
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

Value HeroBO::getUploadData(FormationPurpose purpose, const FightList& enemy,
                            const Replay::SkillOrder& enemyOrder) {
    const auto& myOrder = session<Formations>()[purpose].skillOrder;
    return Value::list({writeHeroes(getFightList(purpose)), writeHeroes(enemy),
                        Value::list({writeOrder(myOrder), writeOrder(enemyOrder)})});
}

HeroBO::Replay HeroBO::readUploadData(const Value& data) {
    return {readSide(data[0], data[2][0]), readSide(data[1], data[2][1])};
}
