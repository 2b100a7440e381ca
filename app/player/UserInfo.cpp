#include "player/UserInfo.h"

#include "gamedata/LordDM.h"
#include "gamedata/VipDM.h"
#include "gamedata/Within.h"
#include "gamedata/items/BagKind.h"
#include "player/RecoveringPoints.h"
#include "protocol/requests/TaskRequests.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

namespace {

struct Points {
    RecoveringPoints power{
        {UserInfo::POWER_RECOVERY_TIME, [] { return LordDM::getLevelMaxPower(session<Lord>().level); }}};
    RecoveringPoints skill{{UserInfo::SKILLUPGRADE_RECOVERY_TIME, LordDM::getMaxSkillPoint}};
};

RecoveringPoints& power() {
    return session<Points>().power;
}

RecoveringPoints& skill() {
    return session<Points>().skill;
}

/// The furthest steps of the four guides stand in one text without separators. Each has three digits; in texts
/// of old, those after the first may be a single 0. What is missing at the end is 0.
void readGuideSteps(Lord& lord, std::string_view text) {
    // Of old, a text of ten digits was one that ends with the star's 223, after a single 0.
    bool padded = text.size() == 12 || (text.size() == 10 && text.ends_with('0'));
    for (int* step : {&lord.newState, &lord.newCombatState, &lord.newPromoteState, &lord.newBeginCombatState}) {
        bool single = !padded && step != &lord.newState && text.starts_with('0');
        std::string_view digits = text.substr(0, single ? 1 : 3);
        *step = Value(digits).toInt32();
        text.remove_prefix(digits.size());
    }
}

/// What an answer doesn't tell stays as it was.
void readLord(Lord& lord, const Value& data) {
    auto number = [&data](const char* field, auto& member, int64_t least, int64_t most) {
        if (data[field]) member = within<std::remove_reference_t<decltype(member)>>(data[field], least, most);
    };
    auto money = [&data](const char* field, auto& balance) {
        if (data[field]) balance = amountOf(data[field]);
    };
    number("lordId", lord.lordId, 0, INT64_MAX);
    number("portrait", lord.portrait, 0, INT32_MAX);
    number("vip", lord.vip, 0, VipDM::getMaxVipLevel());
    number("level", lord.level, 1, LordDM::getLordMaxLevel());
    number("exp", lord.exp, 0, INT32_MAX);
    number("partyId", lord.partyId, 0, INT64_MAX);
    number("skillTime", lord.skillTime, 0, UserInfo::SKILLUPGRADE_RECOVERY_TIME);
    number("captureId", lord.captureId, 0, INT64_MAX);
    number("payGift", lord.payGift, 0, 1);
    number("combat", lord.combat, 0, INT64_MAX);
    number("elite", lord.elite, 0, INT64_MAX);
    number("purgatory", lord.purgatory, 0, INT64_MAX);
    money("coin", lord.coin);
    money("ingot", lord.ingot);
    money("partyCoin", lord.partyCoin);
    money("arenaCoin", lord.arenaCoin);
    if (data["nick"]) lord.nick = data["nick"].toText();
    lord.partyName = data["partyName"].toText();
    if (data["newState"]) readGuideSteps(lord, data["newState"].toText());
}

/// A later answer leaves the countdowns running.
void readPoints(RecoveringPoints& points, bool first, const Value& count, const Value& seconds) {
    if (first)
        points.load(count.toInt(), seconds.toInt(-1));
    else
        points.set(count.toInt(points.get()));
}

void applyLordData(Request& answer) {
    Lord& lord = session<Lord>();
    readLord(lord, answer.data);
    readPoints(power(), !lord.loaded, answer.data["power"], answer.data["powerTime"]);
    readPoints(skill(), !lord.loaded, answer.data["skillPt"], answer.data["skillTime"]);
    lord.loaded = true;
}

void followVip() {
    // There may be room for more skill points now.
    skill().set(skill().get());
    ManagerRequest::requestRefreshVIP({}, false);
}

bool add(double& balance, double amount) {
    if (!(amount >= 0)) return false;
    balance += amount;
    return true;
}

bool reduce(double& balance, double amount) {
    if (!(amount >= 0) || amount > balance) return false;
    balance -= amount;
    return true;
}

/// Coins and ingots that are spent count for the achievements.
bool spend(double& balance, double amount, BagKind kind) {
    if (!reduce(balance, amount)) return false;
    NotificationData::notify(SpentEvent, Value::record({{"bagKind", kind}, {"count", amount}}));
    return true;
}

} // namespace

void UserInfo::connect() {
    Request::onAnswer("lordData", applyLordData);
    Request::onAnswer("updatePortrait",
                      [](Request& r) { session<Lord>().portrait = r.param["portrait"].toInt32(); });
    NotificationData::bindUpdate(Owner::program(), VIPLevelEvent, followVip);
}

void UserInfo::report(std::string_view event, std::initializer_list<Value::Field> details) {
    TKGame::onEvnt(event, Value::record(details).set("uid", session<Lord>().lordId));
}

void UserInfo::setVIP(int level) {
    session<Lord>().vip = level;
    NotificationData::notify(Vip1AwardEvent);
}

bool UserInfo::addCoin(double amount) {
    return add(session<Lord>().coin, amount);
}

bool UserInfo::reduceCoin(double amount) {
    return spend(session<Lord>().coin, amount, BAG_KIND_COIN);
}

bool UserInfo::addIngot(double amount) {
    return add(session<Lord>().ingot, amount);
}

bool UserInfo::reduceIngot(double amount) {
    return spend(session<Lord>().ingot, amount, BAG_KIND_INGOT);
}

bool UserInfo::addPartyCoin(double amount) {
    return add(session<Lord>().partyCoin, amount);
}

bool UserInfo::reducePartyCoin(double amount) {
    return reduce(session<Lord>().partyCoin, amount);
}

bool UserInfo::addArenaCoin(double amount) {
    auto& balance = session<Lord>().arenaCoin;
    return balance && add(*balance, amount);
}

bool UserInfo::reduceArenaCoin(double amount) {
    auto& balance = session<Lord>().arenaCoin;
    return balance && reduce(*balance, amount);
}

bool UserInfo::addTowerCoin(double amount) {
    auto& balance = session<Lord>().towerCoin;
    return balance && add(*balance, amount);
}

bool UserInfo::reduceTowerCoin(double amount) {
    auto& balance = session<Lord>().towerCoin;
    return balance && reduce(*balance, amount);
}

int UserInfo::addExp(int64_t exp) {
    Lord& lord = session<Lord>();
    int before = lord.level;
    auto [rest, level] = LordDM::addExp(before, lord.exp, exp);
    lord.exp = rest;
    lord.level = level;
    NotificationData::notify(Vip1AwardEvent);
    if (level > before) {
        int64_t gift = 0;
        for (int passed = before; passed < level; ++passed) gift += LordDM::getBackPowerByLevel(passed);
        NotificationData::notify(TeamLevelEvent, Value::record({{"oldLevel", before}, {"newLevel", level}}));
        addPower(gift, true);
        report("addPower", {{"type", text("TKText", 16)}, {"count", gift}});
        TKGame::setLevel(level);
    }
    return level - before;
}

int64_t UserInfo::getPower() {
    return power().get();
}

bool UserInfo::addPower(int64_t points, bool beyondCap) {
    return power().add(points, beyondCap);
}

bool UserInfo::reducePower(int64_t points) {
    return power().reduce(points);
}

std::string UserInfo::getPowerTime() {
    return power().timeText();
}

int64_t UserInfo::getPowerTotalTime() {
    return power().secondsToFull();
}

int64_t UserInfo::getSkillPoint() {
    return skill().get();
}

bool UserInfo::addSkillPoint(int64_t points, bool beyondCap) {
    return skill().add(points, beyondCap);
}

void UserInfo::updateSkillPoint(int64_t points, std::optional<int64_t> secondsToNext) {
    if (secondsToNext) skill().setTime(*secondsToNext);
    skill().set(points);
}

std::string UserInfo::getSkillPointTime() {
    return skill().timeText();
}

int64_t UserInfo::getSkillPointTotalTime() {
    int64_t missing = LordDM::getMaxSkillPoint() - getSkillPoint();
    return missing <= 0 ? 0 : session<Lord>().skillTime + (missing - 1) * SKILLUPGRADE_RECOVERY_TIME;
}
