#include "server/rules/fights/ElementRules.h"

#include "gamedata/battle/BattleMode.h"
#include "gamedata/items/BagKind.h"
#include "server/rules/Deeds.h"
#include "server/rules/fights/Victory.h"
#include "server/rules/gangs/CampRules.h"

namespace {

using namespace Victory;

/// The box that the hall of trials promises, and two things among those that the trial shows.
Value beginElement(World& world, const Value& param) {
    constexpr int64_t ElementBox = 9004;
    Table::Row trial = row("s_trial", param["trialId"]);
    if (Value refusal = beginTrial(world, trial)) return refusal;
    if (wasLeft(world, "beginBagua", param)) return {};
    Value shown = Value::parse(trial["dropDescrib"].toText()), items = Value::list();
    for (int i = 0; i < 2 && shown.size() > 0; ++i) {
        const Value& thing = shown[world.random() % shown.size()];
        items.push(Value::list({thing[0], thing[1], 1 + world.random() % 2}));
    }
    items.push(Value::list({ITEM_TYPE_PROP, ElementBox, 1}));
    return world.answer("beginBagua") = Value::record({{"coinAward", 0},
                                                       {"expAward", trial["exp"]},
                                                       {"heroExpAward", trial["heroExp"]},
                                                       {"items", items}});
}

Value endElement(World& world, const Value& param) {
    Table::Row trial = row("s_trial", param["trialId"]);
    dismissHired(world, BAGUA_GOLD_EMPLOY + trial["trialType"].toInt() - 1);
    if (param["star"].toInt() <= 0) return {};
    auto element = static_cast<size_t>(trial["trialType"].toInt() - 1);
    Value counts = world.answer("getBaguaData")["count"];
    if (counts[element].toInt() <= 0) return NoTriesLeft;
    counts.setItem(element, counts[element].toInt() - 1);
    world.count(Deeds::ElementTrial);
    winTrial(world, trial, param["heros"], world.answer("beginBagua"));
    return {};
}

} // namespace

RuleTable elementRules() {
    return {
        {"beginBagua", beginElement, {{"trialId", "s_trial"}}},
        {"endBagua", endElement, {{"trialId", "s_trial"}, "star", {"heros", Needed::List}}},
    };
}
