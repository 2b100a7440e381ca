#pragma once

#include "gamedata/heroes/Attribute.h"
#include "gamedata/heroes/Hero.h"
#include "gamedata/items/BagKind.h"
#include "tables/Table.h"

#include <optional>

/// One step of a gem. Each gem belongs to one slot of one hero and grows through three stars in each of four
/// qualities.
struct Gem {
    int64_t keyId = 0;
    int64_t gemId = 0;
    int quality = 0;
    int star = 0;
    int pos = 0; ///< slot 1 to 3
    std::string gemName;
    int64_t heroId = 0;
    int64_t gemSkillId = 0;
    std::string desc;
    int64_t asset = 0;
    AttributeSums total; ///< what this step and all before it give
};

/// Gems, what they are made of, and the immortals of the star platform.
namespace GemDM {

/// All of these give nothing for what doesn't exist.
const Gem* getGemByKeyId(int64_t keyId);
const Gem* getGem(int64_t gemId, int quality, int star);
/// The next star, or the first of the next quality.
const Gem* getUpgradeGemData(const Gem& gem);
/// The lowest step of the gem that a hero can carry in a slot from 1.
const Gem* getHeroGem(int64_t heroId, int pos);
/// Which step of that gem it is; 0 for none.
int64_t getGemKeyId(int64_t heroId, int pos, int quality, int star);

/// What a step costs: cream, which is one stack of the bag, and other gems of the same quality.
struct Cost {
    Award cream = {BAG_KIND_GEM_CREAM};
    int gems = 0;
};
/// Of the step to `next`.
std::optional<Cost> getUpgradeCost(const Gem& next);

/// What a model is made into.
struct Model {
    const Gem* gem;
    Cost cost;
};
std::optional<Model> getGemModelByModelId(int64_t modelId);

enum NpcCostType : int { NPC_COST_TYPE_COIN = 1, NPC_COST_TYPE_INGOT = 2 };
inline constexpr double NPC_COST_COIN_NUM = 10000;
inline constexpr double NPC_COST_INGOT_NUM = 100;
/// `name`, `success` in percent, `totalNum` conversions at once, `asset`.
Table::Row getNpcById(int64_t npcId);

/// Whether the star platform asks before it seeks again. Kept on the device.
bool getFindTip();
void setFindTip(bool show);

} // namespace GemDM
