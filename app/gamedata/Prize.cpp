#include "gamedata/Prize.h"

#include "gamedata/MetaDM.h"
#include "gamedata/Within.h"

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
    // Items stand in pairs of id and count.
    Value items = listOf(prize["item"]), souls = listOf(prize["heroPiece"]);
    for (size_t i = 0; i < items.size(); i += 2)
        if (items[i].toInt() > 0) add(BAG_KIND_XIAOHAOPIN, items[i].toInt(), items[i + 1]);
    for (const char* field : {"meta1", "meta2"}) {
        Value meta = listOf(prize[field]);
        if (meta[0].toInt() > 0) add(MetaDM::bagKind(meta[0].toInt()), meta[0].toInt(), meta[1]);
    }
    if (souls[0].toInt() > 0) add(BAG_KIND_YUANSHEN, souls[0].toInt(), souls[1]);
    if (prize["hero"].toInt() > 0) add(BAG_KIND_HERO, prize["hero"].toInt(), 1);
    return awards;
}
