#include "shell/ManagerScenes.h"

#include "shell/start/MyApp.h"

#include <map>
#include <string>

namespace {

struct Way {
    const char* scene;
    double fadeSeconds = 0;
};

const std::map<std::string_view, Way> ways = {
    {"main", {"MainScene"}},
    {"login", {"LoginScene", 0.5}},
    {"area", {"AreaScene"}},
    {"update", {"UpdateScene", 0.5}},
    {"role", {"RoleScene", 0.5}},
    {"newerBattle", {"NewerBattleScene"}},
    {"startNewer", {"StartNewerScene"}},
    {"logout", {"LogoutScene"}},
};

} // namespace

void ManagerScenes::switchScene(std::string_view name) {
    auto way = ways.find(name);
    if (way != ways.end()) MyApp::enterScene(way->second.scene, way->second.fadeSeconds);
}
