#include "player/heroes/HeroRecord.h"

#include "gamedata/Within.h"
#include "gamedata/heroes/DestinyDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/EquipDM.h"
#include "player/Impossible.h"
#include "player/heroes/GemBO.h"
#include "shell/Global.h"
#include "shell/Session.h"

#include <algorithm>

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

/// Of the equipment set; white where the server says what can't be.
int readQuality(const Value& record) {
    int64_t quality = record["equipQuality"].toInt(EQUIP_QUALITY_WHITE);
    if (quality >= EQUIP_QUALITY_WHITE && quality <= EQUIP_QUALITY_PURPLE) return static_cast<int>(quality);
    reportImpossible("Hero " + record["heroId"].toText() + " has quality " + std::to_string(quality));
    return EQUIP_QUALITY_WHITE;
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
        int slot = static_cast<int>(i) + 1;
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

Value writeOrder(const SkillOrder& order) {
    Value lanes = Value::list();
    for (const auto& lane : order) lanes.push(Value::list(Value::List(lane.begin(), lane.end())));
    return lanes;
}

HeroRecord::Replay::Side readSide(const Value& heroes, const Value& order) {
    HeroRecord::Replay::Side side;
    for (const Value& numbers : heroes.items()) {
        HeroTable hero = HeroRecord::parseHeroArray(numbers, HeroRecord::ArrayForm::Replay);
        if (hero.position > 0) side.heroes[hero.position - 1] = std::move(hero);
    }
    for (size_t lane = 0; lane < side.skillOrder.size(); ++lane)
        for (size_t place = 0; place < side.skillOrder[lane].size(); ++place)
            side.skillOrder[lane][place] = order[lane][place].toInt();
    return side;
}

} // namespace

HeroTable HeroRecord::parseHeroTable(const Value& record) {
    HeroTable hero = defaultHeroTable(heroKind(record["heroId"].toInt()).heroId);
    hero.heroLv = within(record["level"], 1, HeroRecord::HighestLevel);
    hero.heroExp = within<int64_t>(record["exp"], 0, INT64_MAX);
    hero.heroStar = within(record["star"], 1, HeroDM::heroMaxStar);
    hero.heroStarStep = within(record["starStep"], 0, HeroDM::heroStarStep - 1);
    hero.quality = readQuality(record);
    hero.destinyLevel = within(record["destinyLevel"], 1, DestinyDM::getMaxLevelinDestiny());
    hero.destinyEnergy = countOf(record["destinyEnergy"]);
    hero.heroHp = readHp(record["hp"]);
    hero.heroMaxHp = readHp(record["maxHp"]);
    int64_t position = record["position"].toInt();
    hero.position = position >= 1 && position <= 6 ? static_cast<int>(position) : 0;
    hero.group = within(record["group"], 0, 3);
    for (size_t i = 0; i < 3; ++i) hero.gemKey[i] = within<int64_t>(record[GemFields[i]], 0, INT64_MAX);
    for (size_t i = 0; i < 5; ++i) {
        int slot = static_cast<int>(i) + 1;
        hero.equipLv[i] = within(record[EquipFields[i]], hero.equipLv[i], EquipDM::getEquipMaxLv(slot));
        hero.skillLv[i] = within(record[SkillFields[i]], hero.skillLv[i], HeroRecord::HighestLevel);
        hero.train[i] = amountOf(record[TrainFields[i]]);
        readImbue(hero.equipFumo[i], slot, record);
    }
    GemBO::updateGemSkillLevel(hero);
    for (int slot = 1; slot <= 5; ++slot)
        EquipDM::addPurify(hero, slot, record[RefineFields[slot - 1]].toReal());
    return hero;
}

HeroTable HeroRecord::parseHeroArray(const Value& numbers, ArrayForm form) {
    Value record = Value::record();
    size_t place = 0;
    auto take = [&](const auto& fields) {
        for (const char* field : fields) record.set(field, numbers[place++]);
    };
    form == ArrayForm::Replay ? take(ReplayFields) : take(GangFields);
    HeroTable hero = parseHeroTable(record);
    // The gems' skill is as it was in that fight.
    hero.skillLv[4] = within(record["skillLv5"], 0, HeroRecord::HighestLevel);
    return hero;
}

void HeroRecord::readImbue(std::array<ImbueLine, 3>& lines, int slot, const Value& record) {
    for (size_t line = 0; line < lines.size(); ++line) {
        std::string field = imbueField(slot, line);
        lines[line].id = record[field].toInt(lines[line].id);
        if (const Value& value = record[field + "v"]) lines[line].value = amountOf(value);
    }
}

std::optional<int64_t> HeroRecord::readHp(const Value& hp) {
    if (!hp.isNumber() || hp == INVALID_INDEX) return {};
    return std::max<int64_t>(0, hp.toInt());
}

HeroTable HeroRecord::defaultHeroTable(int64_t heroId) {
    HeroTable hero;
    hero.heroId = heroId;
    hero.kind = &heroKind(heroId);
    return hero;
}

Value HeroRecord::getUploadData(FormationPurpose purpose, const FightList& enemy,
                                const SkillOrder& enemyOrder) {
    const auto& myOrder = session<Formations>()[purpose].skillOrder;
    return Value::list({writeHeroes(getFightList(purpose)), writeHeroes(enemy),
                        Value::list({writeOrder(myOrder), writeOrder(enemyOrder)})});
}

HeroRecord::Replay HeroRecord::readUploadData(const Value& data) {
    return {readSide(data[0], data[2][0]), readSide(data[1], data[2][1])};
}
