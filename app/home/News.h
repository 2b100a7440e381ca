#pragma once

#include "engine/world/Geometry.h"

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

/// Tells afresh what waits for the player, so that every dot knows before it is first drawn.
void publishNews();
