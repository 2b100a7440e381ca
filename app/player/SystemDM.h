#pragma once

#include <optional>
#include <string>
#include <vector>

class Value;

/// What the player has set on this device, whoever is logged in: reminders, and how battles begin. And the way
/// back to the login.
namespace SystemDM {

/// Opens the doors for the phone's side and for lost sessions; once, at the start of the program.
void connect();

/// A reminder that the phone shows while the game is closed.
struct CueOption {
    std::string key;
    std::string label;       ///< in the list of settings
    std::string text;        ///< what the phone says
    std::optional<int> hour; ///< absent: once power or skill points are full
    bool status = true;      ///< on or off
};
/// In the order of the settings.
std::vector<CueOption> getCueOptions();
/// Keeps it, and tells the phone.
void setCueStatus(const std::string& key, bool on);
/// Some phones keep the switches themselves: {key: on or off}. What they don't name is off.
void readPushSettings(const Value& settings);

struct BattleStatus {
    bool autoFight = false;
    int speed = 1; ///< or 2
};
BattleStatus getBattleStatus();
void setBattleStatus(const BattleStatus& status);

} // namespace SystemDM
