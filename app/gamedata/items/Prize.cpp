#include "gamedata/items/Prize.h"

#include "gamedata/Within.h"
#include "gamedata/items/MetaDM.h"

namespace {

/// A list, or its JSON text.
Value listOf(const Value& cell) {
    return cell.isText() ? Value::parse(cell.text()) : cell;
}

} // namespace

std::vector<Award> parsePrize(const Value& prize) {
    std::vector<Award> awards;
    auto addAmount = [&](BagKind kind, const char* field) {
        if (double amount = amountOf(prize[field]); amount > 0) awards.push_back({kind, 0, amount});
    };
    addAmount(BAG_KIND_COIN, "coin");
    addAmount(BAG_KIND_INGOT, "ingot");
    addAmount(BAG_KIND_ACTION, "power");
    addAmount(BAG_KIND_EXP, "exp");
    // Things come in pairs of id and count; one that is named is there, also when there is none of it.
    auto add = [&awards](BagKind kind, int64_t id, const Value& count) {
        if (id > 0) awards.push_back({kind, id, amountOf(count)});
    };
    auto addPairs = [&add](BagKind kind, const Value& pairs) {
        for (size_t i = 0; i < pairs.size(); i += 2) add(kind, pairs[i].toInt(), pairs[i + 1]);
    };
    addPairs(BAG_KIND_XIAOHAOPIN, listOf(prize["item"]));
    for (const char* field : {"meta1", "meta2"}) {
        Value meta = listOf(prize[field]);
        add(MetaDM::convertMetaTypeToLocalByMetaId(meta[0].toInt()), meta[0].toInt(), meta[1]);
    }
    addPairs(BAG_KIND_YUANSHEN, listOf(prize["heroPiece"]));
    add(BAG_KIND_HERO, prize["hero"].toInt(), 1);
    return awards;
}
