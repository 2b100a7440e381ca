#pragma once

#include "gamedata/items/Bag.h"
#include "gamedata/items/ItemInfo.h"
#include "protocol/Listener.h"

#include <functional>
#include <string>
#include <vector>

/// Where an item comes from.
struct ItemWay {
    std::vector<Award> recipe;   ///< merged from these parts
    std::vector<int64_t> stages; ///< or won in these stages of the campaign
};

class Request;

/// What rewards turned into.
struct Granted {
    /// A new hero, or the souls that came for one whom the player has already.
    struct Hero {
        int64_t heroId;
        double souls; ///< 0: a new hero
    };
    std::vector<Award> items; ///< all but heroes, as they came
    std::vector<Hero> heroes;
    bool levelUp = false; ///< the lord's level rose by them
};

/// The one place that books what the player gains and spends, whatever it is. It keeps the bag, too.
namespace BagBO {

/// Applies answers; once, at the start of the program.
void connect();

/// Books rewards; negative counts are costs. A hero whom the player has already turns into souls.
Granted grant(const std::vector<Award>& awards);
/// Shows them: the prize box, one hero after another, the lord's new level; then calls.
void show(const Granted& granted, std::function<void()> done = {});

/// Whether the server granted a claim; if it declined without a reason, the player is told that much.
bool isClaimed(const Request& claim);

/// Tells the analytics service where coins, ingots and power came from.
void reportGains(const std::vector<Award>& awards, const std::string& origin);

/// Books one gain, or with a negative count one cost. False when refused: an unknown thing, or more than there
/// is.
bool addBag(BagKind kind, int64_t id, double count);

/// How many the player holds, of items or of any money.
double count(BagKind kind, int64_t id = 0);
std::vector<Award> getBagsByKind(BagKind kind);
/// Consumables that are good for nothing but selling.
std::vector<Award> getNoUsePropInBag();
/// What all of them together sell for, in coins.
double getBagsPrice(const std::vector<Award>& items);

ItemInfo getItemInfo(BagKind kind, int64_t id);
ItemWay getItemWay(BagKind kind, int64_t id);

/// The server knows better what the player has: says why it refused, asks it, and leaves the screens that
/// showed something else.
void resynchronise(int64_t refusal);

/// The actions of the bag's screens: each asks the server, books what it confirms, then calls.
void asynMergeMeta(int64_t metaId, Listener<> done);
void asynSellItem(const std::vector<Award>& items, Listener<> done);
/// Uses consumables: opens prize bags, turns others into power, vigor or skill points. Shows what came of it.
void asynUseItem(int64_t id, int count, Listener<> done);

} // namespace BagBO
