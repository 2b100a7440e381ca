#pragma once

#include "engine/world/Geometry.h"
#include "gamedata/LordDM.h"
#include "gamedata/items/BagKind.h"

#include <optional>
#include <vector>

/// The buildings of the home map, and the features behind them and beside them.
enum HomeTag : int {
    HOME_TAG_QUNYINGHUI = 1, ///< gang hall
    HOME_TAG_ORE = 2,
    HOME_TAG_SHILIAN = 3, ///< leads to the four trials, 13 to 16
    HOME_TAG_ZHAOXIANGUAN = 4,
    HOME_TAG_FAMERANK = 5,
    HOME_TAG_ZAHUOPU = 6,
    HOME_TAG_MANOR = 7,
    HOME_TAG_MAIL = 8,
    HOME_TAG_ARENA = 9,
    HOME_TAG_DIANFENG = 10, ///< never opens
    HOME_TAG_HEISHI = 11,
    HOME_TAG_BAOWU = 12,
    HOME_TAG_JIGUANYING = 13,
    HOME_TAG_RING = 14,
    HOME_TAG_BAGUAZHEN = 15,
    HOME_TAG_TOWER = 16,
    HOME_TAG_FIGHT = 17, ///< the campaign
    HOME_TAG_EVERYDAY = 18,
    HOME_TAG_TRIGGER = 19, ///< from here on there is no screen to go to, only a level from which they open
    HOME_TAG_TRAIN = 20,
    HOME_TAG_DESTINY = 21,
};

/// What can pay double for a time.
enum DoubleReward : int {
    ACTIVITY_ID_DOUBLE_CHAPTER = 28,
    ACTIVITY_ID_DOUBLE_ELITE = 17, ///< and purgatory
    ACTIVITY_ID_DOUBLE_ORE = 1003,
    ACTIVITY_ID_DOUBLE_TOWER = 1004,
    ACTIVITY_ID_DOUBLE_BAGUAZHEN = 1005,
    ACTIVITY_ID_DOUBLE_ARENA = 1007,
    ACTIVITY_ID_DOUBLE_RING = 1008,
    ACTIVITY_ID_DOUBLE_JIGUANYING = 1009,
    ACTIVITY_ID_DOUBLE_ZHANXINGTAI = 1010, ///< seeking immortals for gems
};

/// The home town: where its buildings stand, which of them are open, and the way into each.
namespace HomeBO {

/// A building's pictures are "btn_" + name and "title_" + name + "_normal", "_selected" or "_disabled".
struct Building {
    const char* name;
    HomeTag tag;
    Vec2 place; ///< of its foot's middle, on the map
    Vec2 title; ///< inside the building
};
const std::vector<Building>& uiItems();

/// Something that moves at a building, all the time.
struct Ornament {
    const char* file; ///< its skeleton; all share the frames of "ui_home_view"
    const char* animation;
    Vec2 place; ///< inside the building
    int order = 0;
};
std::vector<Ornament> armatureData(HomeTag tag);

bool isBuildOpen(HomeTag tag);
/// Opens a building's screen, with all that it has to ask the server first; or says why it can't. From home it
/// goes to the second level, from elsewhere it stays on the present one.
void gotoBuild(HomeTag tag, bool clear = true, std::optional<int> level = {});

/// What one of the four trials gives today: kinds and ids, without counts.
std::vector<Award> getShiLian(HomeTag tag);
/// The trials that can be fought now.
std::vector<HomeTag> checkShiLianFightStatus();

bool isFunctionDouble(DoubleReward feature);

/// The three features that open next, from a level on.
std::vector<ModuleRow> getModuleOpensByLevel(int level);

} // namespace HomeBO
