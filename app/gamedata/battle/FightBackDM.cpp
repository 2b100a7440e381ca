#include "gamedata/battle/FightBackDM.h"

#include <algorithm>
#include <iterator>
#include <string_view>

namespace {

constexpr std::string_view Wide[] = {"bj1", "bj2", "bj3", "bj4", "bj5", "bj6", "bj7",
                                     "bj8", "be1", "be2", "be3", "be4", "be5"};
constexpr std::string_view Single[] = {"bj_mine",    "bj_tower",       "bj_mrz1", "bj_mrz2", "bja",
                                       "bj_capture", "bj_captureBoss", "bjw",     "bjc"};

constexpr std::string_view Burning[] = {"bj2", "bj3", "bj8", "be4", "bja", "bj_captureBoss"};

template<size_t N>
bool contains(const std::string_view (&names)[N], std::string_view name) {
    return std::find(std::begin(names), std::end(names), name) != std::end(names);
}

} // namespace

FightBackDM::Background FightBackDM::getData(const std::string& name) {
    auto firesOf = [](const std::string& place) {
        return contains(Burning, place) ? "fire_" + place : std::string();
    };
    if (contains(Single, name)) return {{"image/scene/" + name + ".jpg"}, firesOf(name)};
    std::string place = contains(Wide, name) ? name : name.empty() ? "bj4" : "bj3";
    std::string picture = "image/scene/" + place + "/" + place;
    return {{picture + "_1.jpg", picture + "_2.jpg"}, firesOf(place)};
}
