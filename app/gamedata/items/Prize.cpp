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
    auto add = [&awards](BagKind kind, int64_t id, const Value& count) {
        if (double amount = amountOf(count); amount > 0) awards.push_back({kind, id, amount});
    };
    add(BAG_KIND_COIN, 0, prize["coin"]);
    add(BAG_KIND_INGOT, 0, prize["ingot"]);
    add(BAG_KIND_ACTION, 0, prize["power"]);
    add(BAG_KIND_EXP, 0, prize["exp"]);
    // In pairs of id and count.
    auto addPairs = [&add](BagKind kind, const Value& pairs) {
        for (size_t i = 0; i < pairs.size(); i += 2)
            if (pairs[i].toInt() > 0) add(kind, pairs[i].toInt(), pairs[i + 1]);
    };
    addPairs(BAG_KIND_XIAOHAOPIN, listOf(prize["item"]));
    for (const char* field : {"meta1", "meta2"}) {
        Value meta = listOf(prize[field]);
        if (meta[0].toInt() > 0)
            add(MetaDM::convertMetaTypeToLocalByMetaId(meta[0].toInt()), meta[0].toInt(), meta[1]);
    }
    addPairs(BAG_KIND_YUANSHEN, listOf(prize["heroPiece"]));
    if (prize["hero"].toInt() > 0) add(BAG_KIND_HERO, prize["hero"].toInt(), 1);
    return awards;
}
