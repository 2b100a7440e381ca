#include "engine/world/Clock.h"
#include "gamedata/heroes/Roster.h"
#include "player/UserData.h"
#include "player/mines/TreasureBO.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

class DigTest : public LoggedIn {
protected:
    /// What a coin mine brings whose guards come after so many hours, or change then.
    double yieldWhen(int64_t hours, bool one) {
        server.world.newLord("刘玄德", 2);
        loadVeteran(20);
        server.world.answer("getMyTreasures").set("treasures", Value::parse(R"([{"treasureId": 900, "oreId": 1, "state": 3,
            "remainTime": 28800, "noDispatchTime": 600, "status": 0, "defenders": []}])"));
        // Nobody finds this one.
        server.world.notes().set("defences", 0);
        TreasureBO::getMyTreasures({});
        settle();
        auto send = [&](int heroes) {
            UserData::clearMember(HERO_FIGHT_FOR_ORE_DEF);
            for (int slot = 1; slot <= heroes; ++slot) UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_ORE_DEF, slot, slot + 1);
        };
        if (one) send(1), TreasureBO::asynGarrison(900, {}, {}), settle();
        for (Value mine : server.world.answer("getMyTreasures")["treasures"].items()) mine.set("found", 1);
        Clock::pass(double(hours * 3600));
        settle();
        TreasureBO::getMyTreasures({});
        settle();
        send(6);
        one ? TreasureBO::asynChangeLineup(900, 1, {}, {}) : TreasureBO::asynGarrison(900, {}, {});
        settle();
        Clock::pass(double((8 - hours) * 3600 + 60));
        settle();
        TreasureBO::getMyTreasures({});
        settle();
        double coins = 0;
        for (const Value& mail : server.world.answer("getMails")["mails"].items())
            if (mail["type"] == 6) coins += mail["awards"][0][2].toReal();
        return coins;
    }
};

TEST_F(DigTest, WhoComesLateDigsLess) {
    double all = yieldWhen(0, false), late = yieldWhen(7, false), changed = yieldWhen(7, true);
    std::cout << all << " " << late << " " << changed << "\n";
    EXPECT_GT(all, 0);
    EXPECT_LT(late, all / 4);
    EXPECT_LT(changed, all / 2);
}
