#include "player/gangs/PartyCaptureBO.h"

#include "engine/services/Nth.h"
#include "gamedata/Lord.h"
#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "player/UserBO.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/gangs/PartyBossBO.h"
#include "player/guide/NewerDM.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/BossRequests.h"
#include "shell/Countdown.h"
#include "shell/Doors.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

struct Raid {
    std::optional<PartyCapture> shown;
    Countdown left;
    /// Where the player fights: a raid may end before the fight does.
    int64_t foughtId = 0;
};

constexpr int64_t FirstBand = 101;

void end() {
    Raid& raid = session<Raid>();
    int64_t& own = session<Lord>().captureId;
    if (raid.shown && raid.shown->captureBattleId == own) own = 0;
    raid.shown.reset();
    raid.left.stop();
}

void endWith(int words) {
    end();
    Doors::open("Toast", text("GangText", words));
}

void readRaid(Request& answer) {
    PartyCapture capture{.captureBattleId = answer.param["captureId"].toInt(),
                         .lordId = answer.data["lordId"].toInt()};
    for (size_t band = 0; band < capture.status.size(); ++band)
        for (int closed : {PartyCapture::InFight, PartyCapture::Beaten})
            if (answer.data["status"][band] == closed) capture.status[band] = closed;
    session<Raid>().shown = std::move(capture);
    int64_t seconds = answer.data["time"].toInt();
    if (seconds <= 0) return endWith(199);
    session<Raid>().left.start(seconds, [] { endWith(205); });
}

void readFights(Request& answer) {
    auto& shown = session<Raid>().shown;
    if (!shown || shown->captureBattleId != answer.param["captureId"].toInt()) return;
    for (const Value& fight : answer.data["data"].items())
        shown->fights.push_back({readGangLord(fight), fight["result"].toInt() > 0});
}

void beginFight(Request& begin) {
    if (begin.granted()) UserBO::reduceVigor(PartyCaptureBO::CAPTURE_VIGOR_NEED);
}

void markBeaten(int64_t captureBattleId, int64_t band) {
    auto& shown = session<Raid>().shown;
    if (!shown || shown->captureBattleId != captureBattleId) return;
    if (band < 1 || band > static_cast<int64_t>(shown->status.size())) return;
    nth(shown->status, band) = PartyCapture::Beaten;
}

void endWhenAllAreBeaten(int64_t captureBattleId) {
    const auto& shown = session<Raid>().shown;
    if (!shown || shown->captureBattleId != captureBattleId) return;
    if (std::ranges::count(shown->status, PartyCapture::Beaten) < std::ssize(shown->status)) return;
    TKGame::onEvnt("PartyCaptureAllDead", Value::record({{"lordId", shown->lordId}}));
    end();
}

void endFight(Request& fight) {
    if (!fight.granted()) return;
    auto& game = fight.about<FightGame>();
    int64_t captureId = fight.param["captureId"].toInt();
    markBeaten(captureId, fight.param["captureIndex"].toInt());
    if (const Value& progress = fight.data["callBoss"]) PartyBossBO::setCallBoss(progress);
    FightGameBO::bookVictory(game, parseServerOrDBBagData(fight.data["awardList"]));
    endWhenAllAreBeaten(captureId);
}

} // namespace

void PartyCaptureBO::connect() {
    Request::onAnswer("getPartyCapture", readRaid);
    Request::onAnswer("getPartyCaptureRecord", readFights);
    Request::onAnswer("beginPartyCapture", beginFight);
    Request::onAnswer("endPartyCapture", endFight);
}

void PartyCaptureBO::getPartyCapture(int64_t captureBattleId, Listener<> done) {
    if (captureBattleId == 0) {
        Doors::open("Toast", text("GangText", 192));
        return;
    }
    auto whenItLasts = [done = std::move(done)] {
        if (getCapture()) done();
    };
    ManagerRequest::requestGetPartyCapture(whenItLasts, captureBattleId);
}

const PartyCapture* PartyCaptureBO::getCapture() {
    const auto& shown = session<Raid>().shown;
    return shown ? &*shown : nullptr;
}

int64_t PartyCaptureBO::getTime() {
    return getCapture() ? session<Raid>().left.left() : 0;
}

bool PartyCaptureBO::hasFightedCapture(int64_t lordId) {
    const PartyCapture* capture = getCapture();
    return capture &&
           std::any_of(capture->fights.begin(), capture->fights.end(),
                       [lordId](const PartyCapture::Fight& fight) { return fight.lord.lordId == lordId; });
}

void PartyCaptureBO::asynBeginCapture(const Fight& game, Listener<> done, Listener<> refused) {
    int64_t id = session<Raid>().foughtId = getCapture() ? getCapture()->captureBattleId : 0;
    auto tellWhether = [done = std::move(done), refused = std::move(refused)] {
        if (ManagerData::getCacheData("beginPartyCapture").granted()) return done();
        constexpr int Taken = 350;
        Doors::open("Toast", errorText(Taken));
        refused();
    };
    ManagerRequest::requestBeginPartyCapture(about(game, tellWhether), id, game->combatId - FirstBand + 1);
}

void PartyCaptureBO::asynEndCapture(const Fight& game, int star, Listener<> done) {
    ManagerRequest::requestEndPartyCapture(about(game, std::move(done)), ManagerUI::addCombatErrorDialog,
                                           session<Raid>().foughtId, game->combatId - FirstBand + 1, star,
                                           UserFightData::lineupIds(HERO_FIGHT_FOR_PARTY_CAPTURE));
}

void PartyCaptureBO::trigger(int64_t captureBattleId, const char* cause) {
    if (captureBattleId <= 0) return;
    session<Lord>().captureId = captureBattleId;
    ManagerSound::playSound("ui_qiyu_show");
    Value theft = Value::record({{"effect", "tjb_touliang_mc"}, {"skeleton", "ui_gang_steal_power"}});
    Doors::openOverAll("CoverEffect", theft,
                       [](const Value&) { NewerDM::dispatchEvent(NewerDM::TRIGGER_TYPE_CAPTURE); });
    TKGame::onEvnt("CaptureTrigger", Value::record({{"type", cause}}));
}

void PartyCaptureBO::leave() {
    session<Lord>().captureId = 0;
    end();
}
