#include "server/rules/Boxes.h"

#include "gamedata/items/BagKind.h"
#include "server/rules/Draws.h"

#include <map>

namespace {

using namespace Draws;

struct Thing {
    int64_t type, id;
    double count;
};

const std::vector<Thing>& contents(int64_t boxId) {
    static const std::map<int64_t, std::vector<Thing>> boxes = {
        {301, {{2, 14, 20}}},
        {302, {{2, 15, 5}}},
        {303, {{2, 16, 10}}},
        {304, {{2, 12, 10}}},
        {305, {{15, AnyCream, 3}, {14, AnyModel, 1}}},
        {306, {{2, 3, 10}}},
        {307, {{2, AnyPill, 10}}},
        {308, {{1, RareIron, 5}, {1, FineIron, 5}}},
        {309, {{2, 13, 20}}},
        {310, {{15, AnyCream, 10}}},
        {401, {{5, 0, 5000}, {1, AnyIron, 3}}},
        {402, {{5, 0, 15000}, {1, AnyIron, 5}, {2, 3, 5}}},
        {403, {{5, 0, 50000}, {1, RareIron, 5}}},
        {404, {{3, AnyHero, 5}}},
        {405, {{3, HeroOfA, 5}}},
        {406, {{3, HeroOfS, 5}}},
        {407, {{4, AnyWeapon, 5}}},
        {408, {{4, WeaponOfA, 5}}},
        {409, {{4, WeaponOfS, 5}}},
        {501, {{5, 0, 100000}, {2, 406, 2}}},
        {502, {{5, 0, 50000}, {2, 405, 2}}},
        {503, {{5, 0, 50000}, {2, 408, 2}}},
        {504, {{5, 0, 20000}, {2, 2, 10}, {1, AnyIron, 5}}},
        {505, {{3, 29, 10}, {4, 295599, 10}}},
        {601, {{5, 0, 100000}, {2, 404, 2}, {2, 14, 20}}},
        {602, {{5, 0, 100000}, {2, 3, 20}}},
        {603, {{5, 0, 20000}, {2, 10, 1}}},
        {604, {{5, 0, 20000}, {6, 0, 20}}},
        {9004, {{2, AnyPill, 3}}},
        {9101, {{5, 0, 10000}, {2, 2, 10}}},
        {9102, {{5, 0, 20000}, {2, 2, 20}}},
        {9103, {{5, 0, 30000}, {2, 3, 10}}},
        {9104, {{5, 0, 40000}, {2, 3, 15}}},
        {9105, {{5, 0, 50000}, {2, 3, 20}}},
        {9106, {{5, 0, 60000}, {2, 4, 5}}},
        {9107, {{5, 0, 80000}, {2, 4, 10}}},
    };
    auto box = boxes.find(boxId);
    static const std::vector<Thing> plain = {{5, 0, 5000}};
    return box == boxes.end() ? plain : box->second;
}

} // namespace

Value Boxes::open(World& world, int64_t boxId, int64_t count) {
    std::map<std::pair<int64_t, int64_t>, double> found;
    for (; count > 0; --count)
        for (const Thing& thing : contents(boxId)) found[{thing.type, draw(world, thing.id)}] += thing.count;
    Value awards = Value::list();
    for (const auto& [thing, number] : found) awards.push(Value::list({thing.first, thing.second, number}));
    return awards;
}
