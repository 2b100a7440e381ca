#include "player/tasks/SignInHelper.h"

#include "engine/services/Nth.h"
#include "gamedata/Lord.h"
#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "protocol/requests/ManagerRequest.h"
#include "protocol/requests/TaskRequests.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <bitset>
#include <utility>

namespace {

/// By the calendar's days, from 1.
struct SignIn {
    int month = 1;
    std::bitset<33> signedOn;
    std::bitset<33> doubled;
    int askedIn = 0; ///< the calendar's month in which the server was last asked for this
};

SignIn& board() {
    return session<SignIn>();
}

size_t today() {
    return static_cast<size_t>(ManagerTimer::getDate().day);
}

std::bitset<33> days(const Value& mask) {
    std::bitset<33> days(static_cast<uint64_t>(mask.toInt()));
    return days.reset(0);
}

void readBoard(Request& answer) {
    board() = {within(answer.data["month"], 1, 12), days(answer.data["record"]), days(answer.data["doubling"]),
               ManagerTimer::getDate().month};
}

bool doubles(const SignInSlot& slot) {
    return slot.vip > 0 && slot.vip <= session<Lord>().vip;
}

SignInSlot::State stateOf(const SignInSlot& slot) {
    int count = SignInHelper::getSignCount();
    bool signedToday = board().signedOn[today()];
    if (slot.day == count && slot.day == static_cast<int>(today()) && signedToday &&
        !board().doubled[today()] && doubles(slot))
        return SignInSlot::CanDouble;
    if (slot.day <= count) return SignInSlot::Signed;
    return slot.day == count + 1 && !signedToday ? SignInSlot::CanSign : SignInSlot::Later;
}

void give(Award award, double times) {
    award.count *= times;
    BagBO::show(BagBO::grant({award}));
}

void applySign(Request&) {
    std::vector<SignInSlot> slots = SignInHelper::getSlots();
    auto place = static_cast<size_t>(SignInHelper::getSignCount());
    board().signedOn.set(today());
    UserInfo::report("signIn", {});
    if (place >= slots.size()) return;
    board().doubled[today()] = doubles(slots[place]);
    give(slots[place].award, doubles(slots[place]) ? 2 : 1);
}

/// The reward came once; this is the other half.
void applyDoubling(Request& answer) {
    std::vector<SignInSlot> slots = SignInHelper::getSlots();
    auto place = within<size_t>(answer.param["dayth"], 1, INT32_MAX) - 1;
    if (place >= slots.size()) return;
    board().doubled.set(today());
    give(slots[place].award, 1);
}

} // namespace

void SignInHelper::connect() {
    Request::onAnswer("getSign", readBoard);
    Request::onAnswer("doSign", applySign);
    Request::onAnswer("reSign", applyDoubling);
    for (const char* request : {"doSign", "reSign"}) Request::onRefusal(request, {{"getSign"}});
}

int SignInHelper::getMonth() {
    return board().month;
}

std::vector<SignInSlot> SignInHelper::getSlots() {
    std::vector<SignInSlot> slots;
    for (const Table::Row& row : DataBase::table("s_sign").all("signMonth", board().month)) {
        SignInSlot slot{.day = static_cast<int>(slots.size()) + 1,
                        .award = {static_cast<BagKind>(row["itemType"].toInt32()), row["itemId"].toInt(),
                                  row["itemCount"].toReal()},
                        .vip = row["vip"].toInt32()};
        slot.state = stateOf(slot);
        slots.push_back(slot);
    }
    return slots;
}

int SignInHelper::getSignCount() {
    return static_cast<int>(board().signedOn.count());
}

bool SignInHelper::canSignToday() {
    return !board().signedOn[today()];
}

void SignInHelper::asynSign(int day, Listener<> done) {
    // The new day isn't loaded at once: last month's board would promise another reward than the server gives.
    int month = ManagerTimer::getDate().month;
    if (GLOBAL_NETWORK_ON && std::exchange(board().askedIn, month) != month)
        return ManagerRequest::ask({}, {{"getSign"}}, true);
    std::vector<SignInSlot> slots = getSlots();
    if (day < 1 || day > static_cast<int>(slots.size())) return;
    switch (nth(slots, day).state) {
    case SignInSlot::CanSign: return ManagerRequest::requestDoSign(done);
    case SignInSlot::CanDouble: return ManagerRequest::requestReSign(done, day);
    case SignInSlot::Later: Doors::open("Toast", text("SignInText", 33)); break;
    case SignInSlot::Signed: Doors::open("Toast", text("SignInText", 34)); break;
    }
}
