#include "tests/player/LoggedIn.h"

#include "engine/services/Files.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "player/UserData.h"
#include "shell/Doors.h"
#include "tests/server/Desync.h"

#include <utility>

namespace {

int today() {
    return Clock::date(Clock::now()).day;
}

} // namespace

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
    day_ = today();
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

void LoggedIn::expectInSync() {
    // The client looks at its calendar once a minute, and loads everything anew on another day.
    if (std::exchange(day_, today()) != day_) {
        for (int second = 0; second < 70; ++second) {
            Clock::pass(1);
            Loop::steps(60);
        }
        settle();
    }
    EXPECT_EQ(findDesync(server.world), "");
}
