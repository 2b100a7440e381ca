#pragma once

#include "engine/Geometry.h"

class Node;

/// What waits for the player somewhere: each puts a red dot on the way there.
enum class News {
    SignIn,
    Heroes,
    DailyBoard,
    Tasks,
    Achievements,
    Mail,
    ArenaRecords,
    FreeRecruit,
    Praises,
    Manors,
    Trials,
};

/// Keeps a red dot on a node for as long as the news lasts; so far in from its upper right corner.
void showNews(Node* on, News news, Vec2 inset = {12, 12});

/// What the home screen asks of features that are fetched at login and change by the clock.
namespace HomeNews {

/// Tells afresh what waits for the player, so that every dot knows before it is first drawn.
void publish();

/// Whether the events screen has an event to show.
bool hasEvents();
/// Whether the seven-day login has begun, and for how many seconds it goes on.
bool hasSevenDayLogin();
int64_t getSevenDayLoginTime();
/// Whether today's gift of it was taken.
bool isSevenDayGiftTaken();
/// Seconds in which the opening event can still pay.
int64_t getOpeningEventTime();

} // namespace HomeNews
