#pragma once

#include "engine/world/Geometry.h"
#include "gamedata/battle/Wave.h"
#include "gamedata/items/BagKind.h"

#include <string>
#include <vector>

/// A place that can be conquered once. From then on a hero may patrol it.
struct Manor {
    int64_t manorId = 0; ///< from 1; they are conquered in that order
    std::string manorName;
    int64_t bossId = 0;   ///< the hero who holds it
    int lordLv = 0;       ///< that may attack it
    int equipQuality = 1; ///< of all who hold it
    std::vector<Award> passAward;
    std::vector<Award> patrolAward; ///< what a patrol can bring: kinds and ids
    std::string descs;
    std::string asset;
    Vec2 place; ///< on the map
    Vec2 flag;  ///< from there
};

namespace ManorDM {

/// In the order of their ids.
const std::vector<Manor>& getAllManors();
/// Nothing for an id without a manor.
const Manor* getManorById(int64_t manorId);
std::vector<Wave> getFighters(int64_t manorId);

/// Something that happens on patrol.
struct Patrol {
    Award award;
    std::string desc; ///< with a place for the hero's name
};
Patrol getPatrolById(int64_t patrolId);

} // namespace ManorDM
