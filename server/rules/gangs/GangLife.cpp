#include "server/rules/gangs/GangLife.h"

#include "engine/world/Clock.h"
#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/bots/Gangs.h"
#include "server/rules/gangs/BossRules.h"
#include "server/rules/gangs/CampRules.h"
#include "server/rules/gangs/CaptureRules.h"
#include "server/rules/gangs/GangRules.h"
#include "server/rules/gangs/OwnGang.h"
#include "server/rules/mines/MineRules.h"
#include "server/rules/social/ChatRules.h"

#include <algorithm>

namespace {

/// Seconds from one moment to the next.
constexpr int64_t Moment = 600;
constexpr uint32_t MomentsADay = Calendar::Day / Moment;
using Dice = std::mt19937;

bool luck(Dice& dice, uint32_t onceIn) {
    return dice() % onceIn == 0;
}

void callForHelp(World& world, const Value& member, int64_t captureId, int64_t time) {
    constexpr int Capture = 3;
    callToCapture(world, captureId);
    Value words = Value::record({{"type", Capture}, {"content", ""}});
    words.set("captureData", Value::record({{"captureBattleId", captureId}}));
    sayInGang(world, member, words, time);
}

/// One gift to the gang a day, mostly the cheapest; thieves may follow it.
void contribute(World& world, Value member, int64_t time, Dice& dice) {
    constexpr int Types[] = {1, 1, 1, 1, 1, 1, 2, 2, 2, 3};
    constexpr uint32_t RobbedOnceIn = 4;
    int64_t exp = GangDM::getContribute(Types[dice() % std::size(Types)]).partyExp;
    member.set("contribute", member["contribute"].toInt() + exp);
    OwnGang::tell(world, OwnGang::Contributed, member["lordName"], time);
    OwnGang::earnExp(world, exp, time);
    if (luck(dice, RobbedOnceIn)) callForHelp(world, member, robGrain(world, member["lordId"], time), time);
}

/// Officers decide about those who wait, but leave them to the player for a while if he has a say.
void receiveApplicants(World& world, int64_t time) {
    bool playerMay = OwnGang::self(world)["official"].toInt() >= OFFICIAL_ELDER;
    removeEntries(world.answer("getPartyApplyList")["lordList"], [&](const Value& applicant) {
        if (playerMay && time - applicant["applied"].toInt() < Calendar::Day) return false;
        if (!OwnGang::isFull(world)) acceptApplicant(world, applicant, time);
        return true;
    });
}

void visit(World& world, Value member, int64_t time, Dice& dice) {
    constexpr int64_t LeastPoints = 40, MorePoints = 160;
    bool first = Calendar::daysBetween(member["seen"].toInt(), time) > 0;
    if (first) member.set("threeActive", member["threeActive"].toInt() * 2 / 3);
    member.set("seen", time);
    OwnGang::earnActivity(world, member, LeastPoints + dice() % MorePoints);
    if (first) contribute(world, member, time, dice);
    if (luck(dice, 3)) member.set("power", 2);
    if (member["official"].toInt() >= OFFICIAL_ELDER) receiveApplicants(world, time);
    visitCamp(world, member, time, dice);
    visitBoss(world, member, time, dice);
    helpInMines(world, member);
    constexpr int64_t MinesOpenAt = 35;
    if (first && world.lord()["level"].toInt() >= MinesOpenAt && luck(dice, 12))
        inviteToMine(world, member, time, dice);
}

/// The larger a gang, the higher its level must be to draw still more.
void meetNewcomer(World& world, int64_t time, Dice& dice) {
    constexpr size_t AtFirst = 8, EachLevel = 3;
    constexpr uint32_t Range = 20;
    Value gang = OwnGang::record(world), applicants = world.answer("getPartyApplyList")["lordList"];
    size_t room = AtFirst + EachLevel * static_cast<size_t>(OwnGang::level(world));
    if (gang["limit"] == Gangs::Nobody || OwnGang::isFull(world) || gang["lordList"].size() >= room) return;
    auto higher = static_cast<int64_t>(dice() % Range);
    Lords::Lord lord = Lords::ofLevel(gang["limitLevel"].toInt() + higher, dice());
    if (lord.level < gang["limitLevel"].toInt() || Gangs::of(lord) || OwnGang::member(world, lord.id) ||
        findEntry(applicants, "lordId", lord.id))
        return;
    constexpr const char* Words[] = {"你好，我想加入军团", "每天都在线，求收留！",
                                     "久仰贵军团大名，愿效犬马之劳。", "带我一个，绝不拖后腿。"};
    Value applicant = Lords::asListed(lord).set("applyDesc", Words[dice() % std::size(Words)]);
    applicant.set("applyDate", Calendar::moment(time)).set("applied", time);
    if (gang["limit"] == Gangs::Anyone)
        acceptApplicant(world, applicant, time);
    else
        applicants.push(applicant);
}

/// Elsewhere officers think about the lord for some hours.
void awaitDecision(World& world, int64_t time, Dice& dice) {
    const Value& application = world.notes()["application"];
    if (!application || time - application["time"].toInt() < Calendar::Hour || !luck(dice, 12)) return;
    Value partyId = application["partyId"];
    joinGang(world, partyId, time);
}

bool isNight(int64_t time) {
    constexpr int Morning = 7;
    return Clock::date(time).hour < Morning;
}

void live(World& world, int64_t time) {
    constexpr uint32_t VisitsADay = 3, NewcomersADay = 3;
    Dice dice = diceAt(world, time);
    if (!OwnGang::record(world)) return awaitDecision(world, time, dice);
    if (isNight(time)) return;
    if (luck(dice, MomentsADay / NewcomersADay)) meetNewcomer(world, time, dice);
    const Value::List members = OwnGang::record(world)["lordList"].items();
    for (const Value& member : members) {
        if (!Lords::isOne(member["lordId"])) continue;
        if (luck(dice, MomentsADay / VisitsADay)) visit(world, member, time, dice);
        // Somebody comes to help in the next half an hour; the player may be faster.
        if (luck(dice, 2 * static_cast<uint32_t>(members.size()))) helpInCaptures(world, member, time, dice);
    }
}

} // namespace

void passGangTime(World& world, int64_t from, int64_t to) {
    while (from < to) {
        int64_t next = std::min(to, (from / Moment + 1) * Moment);
        passBossTime(world, next - from);
        endCaptures(world, next);
        if (next % Moment == 0 && hasBots(world)) live(world, next);
        from = next;
    }
}
