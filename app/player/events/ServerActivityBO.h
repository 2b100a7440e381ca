#pragma once

#include "gamedata/BagKind.h"
#include "protocol/Listener.h"

#include <array>
#include <string>

enum ServerActivityType : int {
    ACTIVITY_TYPE_OPEN_SERVER = 1,
    ACTIVITY_TYPE_WONDERFULL = 2, ///< those of the events screen
};

/// Those that the game treats in a way of their own; the server may run others.
enum ServerActivityId : int64_t {
    ACTIVITY_ID_FUND = 1,
    ACTIVITY_ID_RECHARGE_DAILY = 2,
    ACTIVITY_ID_SEVEN_LOGIN = 4,
    ACTIVITY_ID_LEVEL = 5,
    ACTIVITY_ID_CORNUCOPIA = 8,
    ACTIVITY_ID_SCORE = 9,
    ACTIVITY_ID_FIRST_RECHARGE = 992388, ///< the gift for the first payment; the server doesn't list it
};

/// An event that the server runs for a time. Its rewards are claimed by their keys.
struct ServerActivity {
    struct Prize {
        int64_t key = 0;
        int plan = 0;            ///< of what can be bought
        double need = 0;         ///< the progress that it asks for; in a festival its price
        bool byEventDay = false; ///< it counts the event's days, not the player's
        int64_t left = 1;        ///< in a festival; below 0: without end
        std::string desc = {};
        std::vector<Award> awards = {};
        std::vector<Award> display = {}; ///< shown on its card
    };
    /// Something that is bought once and pays out later.
    struct Plan {
        double price = 0; ///< in ingots
        int vip = 0;
    };
    enum Status : int { NotBought = 0, Bought = 1, PaidOut = 2 };

    int64_t activityId = 0;
    std::string name = {};
    int type = 0;
    bool isExtend = false;            ///< a festival: things are exchanged for what was collected
    std::vector<int64_t> orders = {}; ///< keys of what was claimed
    double status = 0;                ///< progress; where there are plans, a `Status`
    std::vector<Prize> prizes = {};

    std::vector<Plan> plans = {}; ///< counted from 1
    int fundType = 0;             ///< the plan that was bought
    double activityDay = 0;       ///< days since then: of the event, and of the player's logins
    double loginDay = 0;

    int64_t itemId = 0;                                ///< what a festival collects
    std::array<std::optional<double>, 4> reserve = {}; ///< its other numbers
};

/// The events that the server runs.
namespace ServerActivityBO {

/// Applies answers; once, at the start of the program.
void connect();

/// Asks for all of them.
void asynGetActivityList(Listener<> done);
/// Those of a type that have a place in a menu, by id.
std::vector<const ServerActivity*> getMenu(ServerActivityType type);
/// Nothing for an event that isn't on.
const ServerActivity* getActivityById(int64_t activityId);
/// Seconds; 0 when it is over.
int64_t getActivityRemainTime(int64_t activityId);
/// "1天2小时3分钟4秒", or that it is over.
std::string getFundCd(int64_t seconds);

/// Of the plan that was bought; of all, where there are no plans.
std::vector<ServerActivity::Prize> getPrizes(const ServerActivity& activity);
enum class PrizeState { Locked, CanReceive, Received };
PrizeState getPrizeState(const ServerActivity& activity, const ServerActivity::Prize& prize);
bool isActivityCanGetAward(int64_t activityId);
/// Where a list of prizes starts: the position of the first that can be claimed, or 0.
int getFirstCanGetAward(int64_t activityId);

/// Claims a prize, or exchanges for it, and shows what came.
void asynReceiveActivity(int64_t activityId, int64_t key, Listener<> done);
/// Buys a plan of the fund or of the cornucopia; check price and VIP level, and ask the player first.
void asynBuyPlan(int64_t activityId, int plan, Listener<> done);

} // namespace ServerActivityBO
