#pragma once

#include "protocol/Listener.h"

#include <cstdint>
#include <vector>

/// What the goals of the day count, as the table numbers it.
enum DayActiveType : int {
    TYPE_FIGHT_CHAPTER = 1, ///< campaign stages won or swept
    TYPE_FIGHT_ELITE = 2,
    TYPE_FIGHT_ARENA = 3,
    TYPE_FIGHT_YANWUCHANG = 4, ///< drills of the martial field
    TYPE_FIGHT_TOWER = 5,
    TYPE_FIGHT_BAGUA = 6,
    TYPE_SKILL_UPGRADE = 7,
    TYPE_PRIZE_POWER = 8, ///< free power at some hours; not counted
    TYPE_GO_RECRUIT = 9,
    TYPE_EXCHANGE_COIN = 10,
    TYPE_EXCHANGE_ACTION = 11,
    TYPE_RECEIVE_INGOT = 12, ///< the month card's ingots; not counted here
    TYPE_SEARCH_ORE = 14,
    TYPE_PARTY_HERO_UP = 15,
    TYPE_ZHENGSHOULING = 16, ///< the VIP level's tax orders; not counted
    TYPE_FIGHT_RING = 17,
    TYPE_HERO_TRAIN = 18,
    TYPE_EQUIP_UPGRADE = 19,
    TYPE_FIGHT_MANOR = 20,
    TYPE_TIANMING_STONE = 21,
};

/// One goal of the day and how far the player is.
struct DayActive {
    int64_t activeId = 0;
    int type = 0;
    int64_t status = 0;      ///< done so far
    int64_t finishValue = 0; ///< needed; of free power, how much it is
    int startHour = 0;       ///< of free power
    int hours = 0;
    int64_t cardDays = 0; ///< of the month card: how long it lasts yet
    bool hasCard = false;

    /// Whether its reward can be claimed now.
    bool canReceive() const;
    bool operator==(const DayActive&) const = default;
};

/// The goals of the day.
namespace GetDayActive {

/// Applies answers; once, at the start of the program.
void connect();

/// The player did something that may count; many at once with an amount.
void add(DayActiveType type, int64_t amount = 1);

/// What the board shows: the goal asked for first, then what can be claimed.
std::vector<DayActive> getShowList(int64_t firstId = 0);
bool hasShowListNeedReceive();
/// Claims a goal's reward and shows it; the goal goes.
void asynReceive(int64_t activeId, Listener<> done);

} // namespace GetDayActive
