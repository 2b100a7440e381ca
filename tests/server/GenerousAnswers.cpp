#include "tests/server/GenerousAnswers.h"

#include "engine/services/Utf8.h"
#include "gamedata/items/BagKind.h"

#include <algorithm>
#include <set>

namespace {

constexpr size_t LongestName = 10;
constexpr size_t ManyPrizes = 8, ManyRows = 8;

using Fields = std::set<std::string>;
const Fields Names = {"nick",   "lordName",       "partyName", "gangName", "partyLordName",
                      "toName", "tradeUnionName", "evilName",  "evilGang", "params"};
const Fields Words = {"declaration", "message",  "desc",    "title",    "con",
                      "name",        "reserve1", "content", "applyDesc"};
const Fields Amounts = {"damage", "hurt",     "fightValue", "myFightValue", "fighting", "score",
                        "coin",   "partyExp", "totalHp",    "ingot",        "coinAward"};
const Fields Prizes = {"awards", "awardList", "rewards", "passAwards", "firstAwards", "items", "item2"};

/// All kinds of money and things, and one that no table knows.
const Award Things[] = {
    {BAG_KIND_CAILIAO, 13, 1234},  {BAG_KIND_COIN, 0, 12345678},   {BAG_KIND_GEM, 80311, 1},
    {BAG_KIND_INGOT, 0, 88888},    {BAG_KIND_HERO, 24, 1},         {BAG_KIND_PARTY_COIN, 0, 54321},
    {BAG_KIND_YUANSHEN, 3, 120},   {BAG_KIND_ARENA_COIN, 0, 6543}, {BAG_KIND_GEM_HANDBOOK, 6080101, 1},
    {BAG_KIND_ACTION, 0, 600},     {BAG_KIND_TOWER_COIN, 0, 7654}, {BAG_KIND_GEM_CREAM, 3001, 99},
    {BAG_KIND_VIGOR, 0, 60},       {BAG_KIND_PIECE, 245599, 25},   {BAG_KIND_XIAOHAOPIN, 987654, 3},
    {BAG_KIND_XIAOHAOPIN, 406, 15}};

std::string longer(const std::string& name) {
    std::string changed = name;
    while (Utf8::length(changed) < LongestName) changed += name;
    return std::string(Utf8::start(changed, LongestName));
}

class Generosity {
public:
    /// These tell prizes by bag kinds, the others by item types, which lack some.
    explicit Generosity(const std::string& request)
        : bagKinds_(request == "getActivityInfo" || request == "triggerEvent" || request == "boxTower") {}

    Value extend(const std::string& field, const Value& value) {
        if (value.isText()) return extendText(field, value.text());
        if (value.isNumber()) return value.toReal() > 0 && Amounts.contains(field) ? Value(987654321) : value;
        if (value.isList())
            return field == "slots"         ? changePrices(value)
                   : isPrizes(field, value) ? addPrizes(value)
                                            : addRows(field, value);
        if (!value.isRecord()) return value;
        Value changed = Value::record();
        for (const auto& [name, each] : value.fields()) changed.set(name, extend(name, each));
        return changed;
    }

private:
    static Value extendText(const std::string& field, const std::string& text) {
        bool isChinese = !text.empty() && static_cast<unsigned char>(text[0]) >= 0x80;
        if (isChinese && Names.contains(field)) return longer(text);
        return isChinese && Words.contains(field) ? text + text : text;
    }

    static bool isPrizes(const std::string& field, const Value& list) {
        const Value& first = list[0];
        return Prizes.contains(field) && (first.isRecord() ? first["type"] && first["item"] && !first["price"]
                                                           : first.size() == 3 && first[2].isNumber());
    }

    Value addPrizes(const Value& list) {
        Value changed = list.copy();
        while (changed.size() < ManyPrizes) {
            const auto& [kind, id, count] = Things[next_++ % std::size(Things)];
            int64_t type = kind;
            if (!bagKinds_ && kind == BAG_KIND_TOWER_COIN) type = ITEM_TYPE_TOWER_COIN;
            if (!bagKinds_ && convertServerOrDBTypeToLocal(type) != kind) continue;
            changed.push(list[0].isRecord() ? Value::record({{"type", type}, {"item", id}, {"count", count}})
                                            : Value::list({type, id, count}));
        }
        return changed;
    }

    /// The fourth number of a shop's slot tells the money.
    static Value changePrices(const Value& slots) {
        constexpr size_t Slot = 6, Currencies = 5;
        Value changed = slots.copy();
        for (size_t i = 0; i < slots.size() && slots[i].size() == Slot; ++i) {
            Value slot = slots[i].copy();
            slot.setItem(3, static_cast<int64_t>(i % Currencies) + 1);
            slot.setItem(4, 123456);
            changed.setItem(i, slot);
        }
        return changed;
    }

    Value addRows(const std::string& field, const Value& list) {
        const Value& first = list[0];
        bool grows = first.isRecord() && !first["heroId"] && !first["itemType"] && !first["combatId"];
        Value changed = Value::list();
        for (size_t i = 0; i < (grows ? std::max(list.size(), ManyRows) : list.size()); ++i)
            changed.push(extend(field, list[i % list.size()]));
        return changed;
    }

    bool bagKinds_;
    size_t next_ = 0;
};

} // namespace

Value generous(const std::string& request, const Value& answer) {
    return Generosity(request).extend("", answer);
}
