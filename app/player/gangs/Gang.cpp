#include "player/gangs/Gang.h"

#include "gamedata/Within.h"

GangLord readGangLord(const Value& record) {
    return {.lordId = record["lordId"].toInt(),
            .lordName = record["lordName"].toText(),
            .lordIcon = record["lordIcon"].toInt(),
            .lordLevel = within<int>(record["lordLevel"], 1, INT32_MAX)};
}
