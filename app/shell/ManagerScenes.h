#pragma once

#include <string_view>

/// Changes the scene by its short name: "login", "area", "role", "main", "update", "startNewer", "newerBattle",
/// "logout". An unknown name does nothing.
namespace ManagerScenes {

void switchScene(std::string_view name);

} // namespace ManagerScenes
