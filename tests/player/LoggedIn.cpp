#include "tests/player/LoggedIn.h"

#include "engine/services/Files.h"
#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Bag.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/heroes/HeroRecord.h"
#include "server/rules/Days.h"
#include "shell/Doors.h"
#include "shell/Session.h"

#include <map>

LoggedIn::LoggedIn() {
    Files::useFolder(folder_);
    static bool connected = (Player::connect(), true);
    (void)connected;
    ManagerTimer::start(Clock::now());
    for (const char* dialog : {"AlertDialog", "TaskActivityReceiveDlg", "RecruitAwardDlg"})
        Doors::set(dialog, [this, dialog](const Value& shown, const Doors::Answer& answer) {
            story += dialog + (" " + (shown.isText() ? shown.text() : shown.json())) + "; ";
            if (answer) answer({});
            return Ref<Node>();
        });
    load();
}

void LoggedIn::load() {
    UserBO::asynLordData([this] { story += "loaded; "; });
    // Two exchanges, each a second after the one before.
    settle();
    settle();
    EXPECT_EQ(story, "loaded; ");
    story.clear();
}

void LoggedIn::loadVeteran(int64_t vigor) {
    server.world.lord().set("level", 60).set("power", 90000).set("vigor", vigor).set("skillPt", 900);
    for (int64_t id : {2, 3, 4, 5, 6, 7}) server.world.give(ITEM_TYPE_HERO, id, 1);
    load();
}

void LoggedIn::lineUp(FormationPurpose first, FormationPurpose last) {
    for (int purpose = first; purpose <= last; ++purpose)
        for (int slot = 1; slot <= 5; ++slot)
            UserData::setFightHeroAtIndex(static_cast<FormationPurpose>(purpose), slot, slot + 1);
}

void LoggedIn::expectTheServersPicture() {
    passTime(server.world, Clock::now());
    const Lord& lord = session<Lord>();
    const Value& truth = server.world.lord();
    EXPECT_EQ(lord.coin, truth["coin"].toReal());
    EXPECT_EQ(lord.ingot, truth["ingot"].toReal());
    EXPECT_EQ(lord.partyCoin, truth["partyCoin"].toReal());
    EXPECT_EQ(lord.level, truth["level"].toInt());
    EXPECT_EQ(lord.exp, truth["exp"].toInt());
    EXPECT_EQ(UserInfo::getPower(), truth["power"].toInt());
    EXPECT_EQ(UserInfo::getSkillPoint(), truth["skillPt"].toInt());
    EXPECT_EQ(UserBO::getVigor(), truth["vigor"].toInt());

    EXPECT_EQ(session<Roster>().heroes.size(), server.world.answer("getHeroList")["heroList"].size());
    for (const HeroTable& hero : session<Roster>().heroes) {
        Value record = server.world.hero(hero.heroId);
        EXPECT_EQ(hero, HeroRecord::parseHeroTable(record)) << record.json();
    }

    std::map<std::pair<int64_t, int64_t>, double> held, given;
    for (const Award& stack : session<Bag>().stacks) held[{stack.kind, stack.id}] = stack.count;
    for (const Value& stack : server.world.answer("getBag")["bag"].items())
        if (stack["itemCount"].toReal() > 0)
            given[{convertServerOrDBTypeToLocal(stack["itemType"].toInt()), stack["itemId"].toInt()}] =
                stack["itemCount"].toReal();
    EXPECT_EQ(held, given);
}
