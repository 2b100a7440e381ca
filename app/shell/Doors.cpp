#include "shell/Doors.h"

#include "engine/Log.h"
#include "engine/Scene.h"

#include <map>
#include <string>

namespace {

std::map<std::string, Doors::Door, std::less<>>& doors() {
    static std::map<std::string, Doors::Door, std::less<>> all;
    return all;
}

} // namespace

void Doors::set(std::string_view name, Door door) {
    doors().insert_or_assign(std::string(name), std::move(door));
}

bool Doors::has(std::string_view name) {
    return doors().contains(name);
}

Ref<Node> Doors::make(std::string_view name, const Value& data, const Answer& answer) {
    auto door = doors().find(name);
    if (door != doors().end()) return door->second(data, answer);
    Log::info("There is no door to " + std::string(name));
    return {};
}

Ref<Node> Doors::open(std::string_view name, const Value& data, const Answer& answer) {
    Ref<Node> node = make(name, data, answer);
    Scene* scene = Scene::running();
    if (node && scene && !node->parent()) scene->addChild(node, node->z());
    return node;
}
