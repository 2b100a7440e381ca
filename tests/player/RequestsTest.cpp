#include "gamedata/items/BagKind.h"
#include "protocol/Catalogue.h"
#include "server/rules/Rules.h"
#include "tests/player/LoggedIn.h"
#include "tests/server/Possible.h"
#include "tests/support/Luck.h"

#include <limits>

namespace {

/// Who talks to the server without a client, and sends what no client would.
class RequestsTest : public LoggedIn {
protected:
    Value anything(int depth = 0) {
        constexpr int64_t Least = std::numeric_limits<int64_t>::min(),
                          Most = std::numeric_limits<int64_t>::max();
        const std::vector<Value> all = {{},
                                        nullptr,
                                        true,
                                        0,
                                        1,
                                        2,
                                        3,
                                        9,
                                        20,
                                        101,
                                        -1,
                                        Least,
                                        Most,
                                        Needed::Most,
                                        0.5,
                                        -1e300,
                                        "",
                                        "关",
                                        "2.5",
                                        "-7",
                                        1e9,
                                        1e15,
                                        "[",
                                        "7",
                                        "1",
                                        4,
                                        Value::list(),
                                        Value::record()};
        if (depth > 2 || luck.number(1, 4) > 1) return luck.any(all);
        Value several = Value::list();
        for (int i = luck.number(1, 7); i > 0; --i) several.push(anything(depth + 1));
        if (luck.number(1, 4) > 1) return luck.number(1, 2) == 1 ? several : Value(several.json());
        return Value::record({{"itemType", anything(3)}, {"itemId", anything(3)}, {"itemCount", anything(3)}});
    }

    Luck luck{20270101};
};

} // namespace

TEST_F(RequestsTest, WhateverIsAskedForTheWorldStaysPossible) {
    loadVeteran(24);
    for (int round = 1; round <= 150 && !HasFailure(); ++round)
        for (const RequestKind& request : Catalogue::all()) {
            if (request.name == "createRole") continue;
            Value param = Value::record();
            for (const auto& parameter : request.parameters) param.set(parameter.name, anything());
            Value answer = answerAs(server.world, request.name, param);
            for (int64_t money : {ITEM_TYPE_COIN, ITEM_TYPE_INGOT, ITEM_TYPE_TOWER_COIN})
                ASSERT_GE(server.world.has(money), 0) << request.name << " " << param.json();
        }
    load();
    EXPECT_EQ(whatIsImpossible(), "");
}
