#include "shell/Doors.h"

#include "engine/services/Log.h"
#include "engine/world/Scene.h"
#include "shell/UIDirector.h"

namespace {

struct Way {
    std::any door;
    int uses = 0;
};

std::map<std::string, Way, std::less<>>& doors() {
    static std::map<std::string, Way, std::less<>> all;
    return all;
}

/// A door may have placed its node by itself.
Ref<Node> putOn(Node* ground, const Ref<Node>& node) {
    if (ground && node && !node->parent()) ground->addChild(node, node->z());
    return node;
}

} // namespace

void Doors::set(std::string_view name, Door door) {
    setAny(name, std::move(door));
}

void Doors::setAny(std::string_view name, std::any door) {
    doors().insert_or_assign(std::string(name), Way{std::move(door)});
}

const std::any* Doors::use(std::string_view name) {
    auto way = doors().find(name);
    if (way == doors().end()) {
        Log::error("There is no door to " + std::string(name));
        return nullptr;
    }
    ++way->second.uses;
    return &way->second.door;
}

bool Doors::has(std::string_view name) {
    return doors().contains(name);
}

Ref<Node> Doors::make(std::string_view name, const Value& data, const Answer& answer) {
    const std::any* way = use(name);
    if (!way) return {};
    if (auto* door = std::any_cast<Door>(way)) return (*door)(data, answer);
    Log::error("Data alone doesn't open " + std::string(name));
    return {};
}

Ref<Node> Doors::open(std::string_view name, const Value& data, const Answer& answer) {
    Ref<Node> node = make(name, data, answer);
    return putOn(UIDirector::ground(), node);
}

Ref<Node> Doors::openOverAll(std::string_view name, const Value& data, const Answer& answer) {
    return putOn(Scene::running(), make(name, data, answer));
}

std::map<std::string, int> Doors::uses() {
    std::map<std::string, int> all;
    for (const auto& [name, way] : doors()) all[name] = way.uses;
    return all;
}
