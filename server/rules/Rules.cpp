#include "server/rules/Rules.h"

#include "protocol/Catalogue.h"
#include "server/rules/BagRules.h"
#include "server/rules/LordRules.h"
#include "server/rules/events/EventRules.h"
#include "server/rules/fights/ArenaRules.h"
#include "server/rules/fights/CampaignRules.h"
#include "server/rules/fights/DrillRules.h"
#include "server/rules/fights/ElementRules.h"
#include "server/rules/fights/EncounterRules.h"
#include "server/rules/fights/ManorRules.h"
#include "server/rules/fights/RingRules.h"
#include "server/rules/fights/TowerRules.h"
#include "server/rules/gangs/BossRankRules.h"
#include "server/rules/gangs/BossRules.h"
#include "server/rules/gangs/CampRules.h"
#include "server/rules/gangs/CaptureRules.h"
#include "server/rules/gangs/GangRules.h"
#include "server/rules/gangs/GiftRules.h"
#include "server/rules/gangs/RaidRules.h"
#include "server/rules/heroes/EquipRules.h"
#include "server/rules/heroes/GemRules.h"
#include "server/rules/heroes/HeroRules.h"
#include "server/rules/heroes/RecruitRules.h"
#include "server/rules/mines/MineFightRules.h"
#include "server/rules/mines/MineRules.h"
#include "server/rules/shops/ShopRules.h"
#include "server/rules/social/ChatRules.h"
#include "server/rules/social/FameRules.h"
#include "server/rules/social/MailRules.h"
#include "server/rules/tasks/AchievementRules.h"
#include "server/rules/tasks/GoalRules.h"
#include "server/rules/tasks/OpeningRules.h"
#include "server/rules/tasks/SignInRules.h"
#include "server/rules/tasks/TaskRules.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

namespace {

const RequestKind::Parameter* findParameter(const RequestKind& request, const Needed& needed) {
    auto found = std::ranges::find(request.parameters, needed.name, &RequestKind::Parameter::name);
    return found == request.parameters.end() ? nullptr : &*found;
}

std::map<std::string_view, RuleRow> joinTables() {
    std::map<std::string_view, RuleRow> rules;
    for (const auto& table :
         {lordRules,  bagRules,     heroRules,     equipRules,       gemRules,       recruitRules, shopRules,
          eventRules, taskRules,    goalRules,     achievementRules, openingRules,   signInRules,  chatRules,
          fameRules,  mailRules,    campaignRules, encounterRules,   elementRules,   drillRules,   towerRules,
          manorRules, arenaRules,   ringRules,     mineRules,        mineFightRules, gangRules,    giftRules,
          campRules,  captureRules, bossRules,     bossRankRules,    raidRules})
        for (const RuleRow& row : table()) {
            const RequestKind& request = Catalogue::find(row.request);
            for (const Needed& needed : row.parameters)
                if (!findParameter(request, needed) ||
                    (needed.table && DataBase::table(needed.table).size() == 0))
                    throw std::logic_error("The rule of \"" + request.name + "\" needs a \"" + needed.name +
                                           "\" that can't be had");
            if (!rules.emplace(request.name, row).second)
                throw std::logic_error("\"" + request.name + "\" has two rules");
        }
    return rules;
}

const std::map<std::string_view, RuleRow>& rules() {
    static const std::map<std::string_view, RuleRow> all = joinTables();
    return all;
}

/// Whether rules can reckon with every number in it.
bool isSound(const Value& value) {
    if (value.isNumber()) return std::abs(value.toReal()) <= static_cast<double>(Needed::Most);
    return std::ranges::all_of(value.items(), isSound) &&
           std::ranges::all_of(value.fields(), isSound, &Value::Field::second);
}

/// As the rule reads it.
Value readAs(const Needed& needed, const Value& sent) {
    switch (needed.form) {
    case Needed::Text: return sent.toText();
    case Needed::List: return sent ? sent : Value::list();
    case Needed::Record:
    case Needed::Kept: return sent;
    default: return sent.toInt();
    }
}

/// 0 when the rule may have it.
int refusalOf(World& world, const Needed& needed, const Value& value) {
    bool fits = true;
    switch (needed.form) {
    case Needed::OwnHero: return world.hero(value) ? 0 : NoSuchHero;
    case Needed::Number:
        fits = needed.least <= value.toInt() && value.toInt() <= needed.most &&
               (!needed.table || row(needed.table, value));
        break;
    case Needed::List: fits = value.isList() && isSound(value); break;
    case Needed::Record: fits = value.isRecord() && isSound(value); break;
    default: break;
    }
    return fits ? 0 : WrongParameter;
}

Value carryOut(World& world, const RuleRow& row, const Value& param, const Value& given) {
    Value answer = row.rule(world, given);
    return answer.isAbsent() ? world.answer(row.request, param) : answer;
}

/// Whether the fight that was begun last is the one whose end is told: of the same kind, with the same ids.
bool hasBegun(const Value& fight, const std::string& end, const Value& param) {
    return fight["begin"] == "begin" + end.substr(3) &&
           std::ranges::all_of(fight["param"].fields(), [&param](const Value::Field& each) {
               const Value& told = param[each.first];
               return !told.isNumber() || told == each.second;
           });
}

/// Who tells again how a fight ended hasn't heard the answer: it counts once.
Value endFight(World& world, const RuleRow& row, const Value& param, const Value& given) {
    Value fight = world.notes()["fight"], end = row.request + given.json();
    if (fight["end"] == end) return fight["answer"].copy();
    if (fight["end"] || !hasBegun(fight, row.request, param)) return WrongParameter;
    Value answer = carryOut(world, row, param, given);
    if (!answer.isNumber()) fight.set("end", end).set("answer", answer.copy());
    return answer;
}

Value obey(World& world, const std::string& name, const Value& param) {
    auto known = rules().find(name);
    if (known == rules().end()) return world.answer(name, param);
    Value given = Value::record();
    for (const Needed& needed : known->second.parameters) {
        const Value& sent = param[needed.name];
        bool packed = findParameter(Catalogue::find(name), needed)->form == Form::Text && sent.isText();
        Value value = readAs(needed, packed ? Value::parse(sent.text()) : sent);
        if (int refusal = refusalOf(world, needed, value)) return refusal;
        given.set(needed.name, value);
    }
    if (name.starts_with("end")) return endFight(world, known->second, param, given);
    return carryOut(world, known->second, param, given);
}

} // namespace

void checkRules() {
    rules();
}

Value answerAs(World& world, const std::string& name, const Value& param) {
    Value answer = obey(world, name, param);
    if (name.starts_with("begin") && !answer.isNumber())
        world.notes().set("fight", Value::record({{"begin", name}, {"param", param.copy()}}));
    return answer;
}

Value result(int number) {
    return Value::record({{"result", number}});
}

Table::Row row(const char* table, const Value& id) {
    const Table& rows = DataBase::table(table);
    return rows.first(rows.columns()[0], id);
}

int64_t privilege(World& world, const char* name) {
    return row("s_vip", world.lord()["vip"])[name].toInt();
}

int64_t nextNumber(World& world, const char* kind, int64_t canned) {
    int64_t number = world.notes()[kind].toInt(canned) + 1;
    world.notes().set(kind, number);
    return number;
}

bool payAll(World& world, const Value& items) {
    std::map<std::pair<int64_t, int64_t>, double> counts;
    for (const Value& item : items.items()) {
        if (item[2].toReal() < 0) return false;
        counts[{item[0].toInt(), item[1].toInt()}] += item[2].toReal();
    }
    for (const auto& [thing, count] : counts)
        if (world.has(thing.first, thing.second) < count) return false;
    for (const auto& [thing, count] : counts) world.pay(thing.first, thing.second, count);
    return true;
}
