#pragma once

#include "gamedata/Bag.h"
#include "protocol/Listener.h"

#include <string>

/// What is known of an item, of whatever kind.
struct ItemInfo {
    std::string asset; ///< its picture
    std::string name;
    std::string desc;
    int quality = 0;
    double price = 0;        ///< coins for one when sold; 0: not for sale
    double count = 0;        ///< how many the player holds
    int star = 0;            ///< of gems
    int grade = 0;           ///< of souls: the hero's
    bool isShenBing = false; ///< belongs to a divine weapon
};

/// Where an item comes from: one of the two lists is filled, or none.
struct ItemWay {
    std::vector<Award> recipe;   ///< merged from these parts
    std::vector<int64_t> stages; ///< won in these
};

/// What a reward turned into.
struct Granted {
    /// A hero to reveal: a new one, or souls of one that the player has already.
    struct Hero {
        int64_t heroId;
        double souls; ///< 0: a new hero
    };
    std::vector<Award> items; ///< everything else, for the prize box
    std::vector<Hero> heroes;
};

/// The one place that books what the player gains and spends, whatever it is; and the bag.
namespace BagBO {

/// Applies answers; once, at the start of the program.
void connect();

/// Books rewards. A hero that the player has already turns into its souls.
Granted grant(const std::vector<Award>& awards);
/// Shows them: first the prize box, then one hero after another, then calls.
void show(const Granted& granted, std::function<void()> done = {});

/// Books one gain, or with a negative count one cost. False when refused: a cost beyond what there is.
bool addBag(BagKind kind, int64_t id, double count);
void addBags(const std::vector<Award>& awards);

/// How many the player holds of an item, coins or ingots.
double count(BagKind kind, int64_t id);
std::vector<Award> getBagsByKind(BagKind kind);
/// Consumables that are good for nothing but selling.
std::vector<Award> getNoUsePropInBag();
/// What a shop pays for all of them, in coins.
double getBagsPrice(const std::vector<Award>& items);

ItemInfo getItemInfo(BagKind kind, int64_t id);
ItemWay getItemWay(BagKind kind, int64_t id);
/// Whether an id of the material table is a material or a piece.
BagKind convertMetaTypeToLocalByMetaId(int64_t metaId);

/// The actions of the bag's screens. Each asks the server, books what it confirms, then calls.
void asynMergeMeta(int64_t metaId, Listener<> done);
void asynSellItem(const std::vector<Award>& items, Listener<> done);
void asynUseItem(int64_t heroId, int64_t id, int count, Listener<const std::vector<Award>&> done);
void useSkillProp(int64_t id, int count, Listener<> done);
/// Shows what was in the boxes, too.
void asynUseBox(int64_t id, int count, Listener<> done);

} // namespace BagBO
