#pragma once

#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Touch.h"

#include <sstream>
#include <string>
#include <utility>

/// What happened, word by word.
struct Story {
    std::string words;
    void tell(const std::string& word) { words += (words.empty() ? "" : " ") + word; }
    std::string take() { return std::exchange(words, {}); }
};

/// Plays a gesture on stepped frames: "d50,50 m50,90 w6 u50,90" presses, moves, waits six steps and lifts; "c"
/// takes the touch away.
inline void play(const std::string& gesture) {
    std::istringstream moments(gesture);
    for (std::string moment; moments >> moment;) {
        double x = moment.size() > 1 ? std::stod(moment.substr(1)) : 0;
        size_t comma = moment.find(',');
        Vec2 point = {x, comma == std::string::npos ? 0 : std::stod(moment.substr(comma + 1))};
        switch (moment[0]) {
        case 'd': Touches::began(point); break;
        case 'm': Touches::moved(point); break;
        case 'u': Touches::ended(point); break;
        case 'c': Touches::cancelAll(); break;
        case 'w': Loop::steps(static_cast<int>(x)); continue;
        }
        Loop::step();
    }
}

inline Scene* newScene() {
    auto scene = make<Scene>();
    Scene::show(scene);
    return scene.get();
}
