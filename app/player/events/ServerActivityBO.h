#pragma once

#include "gamedata/ServerActivityDM.h"
#include "gamedata/items/BagKind.h"
#include "protocol/Listener.h"

#include <array>
#include <string>

enum ServerActivityType : int {
    ACTIVITY_TYPE_OPEN_SERVER = 1,
    ACTIVITY_TYPE_WONDERFULL = 2, ///< those of the events screen
};

/// What an event gives.
struct ServerActivityPrize {
    int64_t key = 0; ///< by which it is claimed
    double need = 0; ///< the progress that it asks for; in a festival its price
    std::vector<Award> awards = {};
    std::string desc = {};
    std::vector<Award> display = {}; ///< shown large
    int plan = 0;                    ///< it belongs to a plan that must be bought
    /// What `need` counts, where it counts days: the player's logins, or days of the event.
    enum Days : int { LoginDays = 1, EventDays = 2, OtherDays = 3 };
    Days days = OtherDays;
    int64_t left = 1; ///< in a festival: how often it is there; below 0: without end
    bool operator==(const ServerActivityPrize&) const = default;
};

/// Bought once, it pays out later.
struct ServerActivityPlan {
    double price = 0; ///< in ingots
    int vip = 0;
    bool operator==(const ServerActivityPlan&) const = default;
};

/// An event that the server runs for a time.
struct ServerActivity {
    /// The `status` of what must be bought first.
    static constexpr int NotBought = 0, Bought = 1, PaidOut = 2;

    int64_t activityId = 0;
    std::string name = {};
    int type = 0;
    bool isExtend = false;            ///< a festival: prizes are exchanged for what the player collects
    double status = 0;                ///< the player's progress; with plans, whether one was bought
    std::vector<int64_t> orders = {}; ///< the keys of what was claimed
    std::vector<ServerActivityPrize> prizes = {};

    bool isPlan = false; ///< bought first: what is offered, of which one can be chosen
    std::vector<ServerActivityPlan> plans = {};
    int fundType = 0;       ///< the plan that was bought, counted from 1
    double activityDay = 0; ///< days since then: of the event, and of the player's logins
    double loginDay = 0;

    int64_t itemId = 0; ///< what a festival collects
    /// Its other numbers. Of the score event: the player's score, the whole server's, the server's goal, and
    /// what the player has spent.
    std::array<double, 4> reserve = {};

    /// The prizes in question: once a plan is bought, only that plan's.
    std::vector<ServerActivityPrize> getPrizes() const;
    bool operator==(const ServerActivity&) const = default;
};

/// The events that the server runs. How their pages look is in `gamedata/ServerActivityDM.h`.
namespace ServerActivityBO {

/// Kinds of pots that the cornucopia can be: bronze, silver and gold.
inline constexpr int Pots = 3;

/// Applies answers; once, at the start of the program.
void connect();

void asynGetActivityList(Listener<> done);
/// The events of a type that a menu lists, by id.
std::vector<const ServerActivity*> getMenu(ServerActivityType type);
/// Nothing for an event that isn't on.
const ServerActivity* getActivityById(int64_t activityId);
/// Seconds; 0 when it is over.
int64_t getActivityRemainTime(int64_t activityId);
/// "1天2小时3分钟4秒", or that it is over.
std::string getFundCd(int64_t seconds);

enum class PrizeState { Locked, CanReceive, Received };
PrizeState getPrizeState(const ServerActivity& activity, const ServerActivityPrize& prize);
/// By what the server has counted, for the dots of the events screen; `getPrizeState` knows better.
bool isActivityCanGetAward(int64_t activityId);
/// Whether nothing waits among the gifts of the first seven logins.
bool isGetLoginAward();
/// Whether the player has opened it from the menu since the program started, under whatever account.
bool getActivityClick(int64_t activityId);
void updateActivityClick(int64_t activityId);
/// Where the list of its prizes begins to matter: the first that can be claimed, from 0; else 0.
int getFirstCanGetAward(int64_t activityId);

/// Claims a prize, or exchanges for it, and shows what came. `done` hears only of what was granted.
void asynReceiveActivity(int64_t activityId, int64_t key, Listener<> done);
/// For the fund and the cornucopia; look at price and VIP level, and ask the player first.
void asynBuyPlan(int64_t activityId, int plan, Listener<> done);

} // namespace ServerActivityBO
