#include "server/World.h"

#include "engine/services/Files.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/items/Prize.h"
#include "protocol/Catalogue.h"
#include "server/rules/Deeds.h"
#include "server/rules/NewLord.h"
#include "server/rules/gangs/OwnGang.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>

namespace {

/// The lord's field for what isn't kept in the bag.
const char* moneyField(int64_t itemType) {
    switch (itemType) {
    case ITEM_TYPE_COIN: return "coin";
    case ITEM_TYPE_INGOT: return "ingot";
    case ITEM_TYPE_PARTY_COIN: return "partyCoin";
    case ITEM_TYPE_ARENA_COIN: return "arenaCoin";
    default: return nullptr;
    }
}

/// What a lord who has just come is told; most of it is nothing.
Value asBegun(const std::string& answer) {
    static const Value all = Value::parse(Files::read("home/newlord.json").value_or(""));
    return all[answer].copy();
}

void replaceId(Value part, const Value& before, const Value& after) {
    for (const Value& item : part.items()) replaceId(item, before, after);
    const std::vector<Value::Field> fields = part.fields();
    for (const auto& [name, value] : fields)
        if (value == before && name.ends_with("Id"))
            part.set(name, after);
        else
            replaceId(value, before, after);
}

} // namespace

int64_t metaItemType(const Value& metaId) {
    return DataBase::table("s_meta").byId(metaId)["metaType"].toInt() > 0 ? ITEM_TYPE_PIECE
                                                                          : ITEM_TYPE_MATERIAL;
}

Value& World::answer(const std::string& name, const Value& param) {
    const RequestKind& kind = Catalogue::find(name);
    std::string key = name;
    if (!kind.parameters.empty()) {
        std::string own = name + "." + std::to_string(param[kind.parameters[0].name].toInt());
        if (name == "getShop" || Files::exists("data/" + own + ".json")) key = own;
    }
    auto [entry, isNew] = answers_.try_emplace(key);
    if (isNew) entry->second = notes_["born"] ? asBegun(key) : kind.cannedAnswer(param);
    if (!entry->second.isRecord()) entry->second = Value::record();
    return entry->second;
}

World::World(const Value& state)
    : hasLord(state.isRecord())
    , random_(std::random_device()())
    , notes_(state["notes"].isRecord() ? state["notes"] : Value::record()) {
    for (const auto& [name, answer] : state["answers"].fields()) answers_[name] = answer;
}

Value World::state() const {
    if (!hasLord) return {};
    Value answers = Value::record();
    for (const auto& [name, answer] : answers_) answers.set(name, answer);
    return Value::record({{"answers", answers}, {"notes", notes_}});
}

World World::copy() const {
    World other = *this;
    for (auto& [name, answer] : other.answers_) answer = answer.copy();
    other.notes_ = notes_.copy();
    return other;
}

void World::newLord(const Value& nick, const Value& portrait) {
    answers_.clear();
    notes_ = Value::record();
    hasLord = true;
    beginLord(*this);
    lord().set("nick", nick).set("portrait", portrait);
}

void World::renumber(const Value& lordId) {
    Value before = lord()["lordId"];
    for (const auto& [name, answer] : answers_) replaceId(answer, before, lordId);
    replaceId(notes_, before, lordId);
}

void World::count(const Deed& deed, double times) {
    countDeed(*this, deed, times);
}

Value World::lordAsListed() {
    return Value::record({{"lordId", lord()["lordId"]},
                          {"lordName", lord()["nick"]},
                          {"lordIcon", lord()["portrait"]},
                          {"lordLevel", lord()["level"]}});
}

Value World::hero(const Value& heroId) {
    return findEntry(answer("getHeroList")["heroList"], "heroId", heroId);
}

double World::has(int64_t itemType, int64_t id) {
    if (const char* field = moneyField(itemType)) return lord()[field].toReal();
    if (itemType == ITEM_TYPE_TOWER_COIN) return answer("getTowerInfo")["currency"].toReal();
    if (itemType == ITEM_TYPE_HERO) return hero(id) ? 1 : 0;
    for (const Value& stack : answer("getBag")["bag"].items())
        if (stack["itemType"] == itemType && stack["itemId"] == id) return stack["itemCount"].toReal();
    return 0;
}

void World::give(int64_t itemType, int64_t id, double count) {
    if (const char* field = moneyField(itemType)) return raise(lord(), field, count);
    if (itemType == ITEM_TYPE_TOWER_COIN) return raise(answer("getTowerInfo"), "currency", count);
    if (itemType == ITEM_TYPE_HERO) {
        if (hero(id)) return give(ITEM_TYPE_YUANSHEN, id, HeroDM::heroExchangeYuanShen);
        Value star = DataBase::table("s_hero").byId(id)["defaltStar"];
        Value heroes = answer("getHeroList")["heroList"];
        heroes.push(Value::record({{"heroId", id}, {"level", 1}, {"star", star}, {"skillLv1", 1}}));
        return;
    }
    Value bag = answer("getBag")["bag"];
    for (size_t i = 0; i < bag.size(); ++i) {
        Value stack = bag[i];
        if (stack["itemType"] != itemType || stack["itemId"] != id) continue;
        raise(stack, "itemCount", count);
        // What was used up comes again as something new, in the client's bag, too.
        if (stack["itemCount"].toReal() <= 0) bag.removeItem(i);
        return;
    }
    bag.push(Value::record({{"itemType", itemType}, {"itemId", id}, {"itemCount", count}}));
}

bool World::pay(int64_t itemType, int64_t id, double count) {
    if (count < 0 || has(itemType, id) < count) return false;
    if (count == 0) return true;
    give(itemType, id, -count);
    if (itemType == ITEM_TYPE_COIN) this->count(Deeds::CoinsSpent, count);
    if (itemType == ITEM_TYPE_INGOT) this->count(Deeds::IngotsSpent, count);
    return true;
}

void World::givePower(int64_t power) {
    raise(lord(), "power", static_cast<double>(power));
}

bool World::payPower(int64_t power) {
    if (lord()["power"].toInt() < power) return false;
    givePower(-power);
    OwnGang::earnActivity(*this, OwnGang::self(*this), power);
    return true;
}

void World::giveAll(const Value& awards) {
    for (const Value& award : awards.items()) {
        if (award.isList())
            give(award[0].toInt(), award[1].toInt(), award[2].toReal());
        else
            give(award["type"].toInt(), award["item"].toInt(), award["count"].toReal());
    }
}

void World::givePrize(const Value& prize) {
    for (const Award& award : parsePrize(prize)) {
        if (award.kind == BAG_KIND_EXP)
            giveExp(std::llround(award.count));
        else if (award.kind == BAG_KIND_ACTION)
            givePower(std::llround(award.count));
        else
            give(award.kind, award.id, award.count);
    }
}

void World::giveExp(int64_t exp) {
    const Table& levels = DataBase::table("s_lord_level");
    auto last = static_cast<int64_t>(levels.size());
    int64_t level = lord()["level"].toInt();
    exp += lord()["exp"].toInt();
    for (int64_t need; level < last && exp >= (need = levels.byId(level)["needExp"].toInt()); ++level) {
        exp -= need;
        raise(lord(), "power", levels.byId(level)["backPower"].toReal());
    }
    lord().set("level", level).set("exp", level < last ? exp : 0);
}

void World::giveHeroExp(Value hero, int64_t exp) {
    int64_t limit = DataBase::table("s_lord_level").byId(lord()["level"])["maxHeroLv"].toInt();
    int64_t level = hero["level"].toInt(1);
    exp += hero["exp"].toInt();
    auto need = [&level] { return DataBase::table("s_hero_level").byId(level)["needExp"].toInt(); };
    while (level < limit && exp >= need()) {
        exp -= need();
        ++level;
    }
    // At the limit a hero stops one point short of the next level.
    hero.set("level", level).set("exp", std::min(exp, std::max<int64_t>(need() - 1, 0)));
}
