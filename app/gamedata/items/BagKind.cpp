#include "gamedata/items/BagKind.h"

#include "gamedata/Within.h"

#include <algorithm>

namespace {

std::vector<Award> parse(const Value& list, BagKind (*kindOf)(int64_t type)) {
    std::vector<Award> awards;
    for (const Value& entry : list.items()) {
        const Value& type = entry.isRecord() ? entry["type"] : entry[0];
        const Value& id = entry.isRecord() ? entry["item"] : entry[1];
        const Value& count = entry.isRecord() ? entry["count"] : entry[2];
        awards.push_back({kindOf(type.toInt()), id.toInt(), amountOf(count, -Plenty)});
    }
    return awards;
}

} // namespace

BagKind convertServerOrDBTypeToLocal(int64_t itemType) {
    switch (itemType) {
    case ITEM_TYPE_TOWER_COIN: return BAG_KIND_TOWER_COIN;
    case ITEM_TYPE_MATERIAL:
    case ITEM_TYPE_PROP:
    case ITEM_TYPE_YUANSHEN:
    case ITEM_TYPE_PIECE:
    case ITEM_TYPE_COIN:
    case ITEM_TYPE_INGOT:
    case ITEM_TYPE_HERO:
    case ITEM_TYPE_PARTY_COIN:
    case ITEM_TYPE_ARENA_COIN:
    case ITEM_TYPE_GEM:
    case ITEM_TYPE_GEM_HANDBOOK:
    case ITEM_TYPE_GEM_CREAM: return static_cast<BagKind>(itemType);
    default: return BAG_KIND_NONE;
    }
}

std::vector<Award> parseServerOrDBBagData(const Value& list) {
    return parse(list, convertServerOrDBTypeToLocal);
}

std::vector<Award> parseBagData(const Value& list) {
    return parse(list, [](int64_t kind) {
        return kind > BAG_KIND_NONE && kind <= BAG_KIND_VIGOR ? static_cast<BagKind>(kind) : BAG_KIND_NONE;
    });
}

std::vector<Award> mergeAwards(const std::vector<Award>& awards) {
    std::vector<Award> merged;
    for (const Award& award : awards) {
        auto same = std::find_if(merged.begin(), merged.end(), [&award](const Award& each) {
            return each.kind == award.kind && each.id == award.id;
        });
        if (same == merged.end())
            merged.push_back(award);
        else
            same->count += award.count;
    }
    return merged;
}

Value awardRecords(const std::vector<Award>& awards) {
    Value records = Value::list();
    for (const Award& award : awards)
        records.push(Value::record({{"kind", award.kind}, {"id", award.id}, {"count", award.count}}));
    return records;
}

std::vector<Award> readAwardRecords(const Value& records) {
    std::vector<Award> awards;
    for (const Value& record : records.items())
        awards.push_back({static_cast<BagKind>(record["kind"].toInt32()), record["id"].toInt(),
                          amountOf(record["count"], -Plenty)});
    return awards;
}
