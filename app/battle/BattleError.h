#pragma once

#include <stdexcept>
#include <string>

/// The tables ask for what no battle can do. It ends the battle, not the game.
class BattleError : public std::runtime_error {
public:
    explicit BattleError(const std::string& type, const std::string& message = "nil")
        : std::runtime_error("<<" + type + ">> - " + message) {}
};
