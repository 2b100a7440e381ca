#pragma once

#include "server/World.h"
#include "server/rules/ErrorCode.h"
#include "tables/Table.h"

#include <string>
#include <string_view>
#include <vector>

/// What a request costs and brings. A number refuses it with that code and must leave the world as it was; a
/// record is the answer; nothing means the world's standing answer. A request "end..." tells how a fight went:
/// its rule is asked once, and only after that fight's "begin...".
using Rule = Value (*)(World& world, const Value& param);

/// What a parameter must be. Who talks to the server can send anything; a rule gets only what makes sense.
struct Needed {
    enum Form {
        Number,
        Text,
        List,    ///< of anything; each number in it, however deep, is one that can be reckoned with
        Record,  ///< the same
        OwnHero, ///< the id of a hero whom the lord has
        Kept,    ///< whatever came: the rule keeps it for the client and never looks inside
    };
    /// More than anybody has of anything; products of two stay whole.
    static constexpr int64_t Most = 1'000'000'000'000;

    /// A number from 0; what doesn't come counts as 0.
    Needed(const char* name)
        : name(name) {}
    Needed(const char* name, int64_t least, int64_t most)
        : name(name)
        , least(least)
        , most(most) {}
    Needed(const char* name, Form form)
        : name(name)
        , form(form) {}
    /// The id of a row in a table: {"groundId", "s_ground"}
    Needed(const char* name, const char* table)
        : name(name)
        , table(table) {}

    const char* name;
    Form form = Number;
    const char* table = nullptr;
    int64_t least = 0, most = Most;
};

/// A request, its rule, and the parameters that the rule gets: those that stand here, and no others.
///
///     {"upgradeSkill", upgradeSkill, {{"heroId", Needed::OwnHero}, {"index", 1, 4}}},
struct RuleRow {
    const char* request;
    Rule rule;
    std::vector<Needed> parameters = {};
};
using RuleTable = std::vector<RuleRow>;

/// By the rule of a request, or as the world's standing answer has it. A new rule is a new row of the table of
/// its subject.
Value answerAs(World& world, const std::string& name, const Value& param);
/// Throws when a row names a request or a parameter that doesn't exist, or a request that has a rule already.
void checkRules();

// What rules have in common.

/// The answer that only tells how it went: mostly 1 when it was granted, 0 when not.
Value result(int number);
/// By what stands first in it: some tables keep their rows by their place, but give them other ids.
Table::Row row(const char* table, const Value& id);
/// One of the privileges of the lord's VIP level, as a number.
int64_t privilege(World& world, const char* name);
/// Counts what must be told apart: no two mails, mines or fights of a world have the same number. Those up to
/// `canned` are left to the standing answers.
int64_t nextNumber(World& world, const char* kind, int64_t canned = 0);
/// [itemType, id, count] of each; pays all or nothing.
bool payAll(World& world, const Value& items);
