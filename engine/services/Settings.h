#pragma once

#include "engine/services/Value.h"

#include <string>
#include <string_view>

/// What a deployment changes: hosts, the network switch, the platform's name, the cipher key, fonts, the
/// window.
///
/// `res/settings.json` gives every setting its default, of which an update may change most. Over it lie, in
/// this order, `settings.json` in the player's writable folder, the environment variable GAME_SETTINGS and the
/// command line, both in the form `network=true servers.host=127.0.0.1`.
namespace Settings {

/// Reads everything anew; without arguments the last ones hold.
void load(int argumentCount = 0, const char* const* arguments = nullptr);
/// The same with the defaults that shipped.
void loadWithoutUpdate();
/// Tells the log of settings that have no default: somebody misspelt a name.
void reportUnknown();

/// A dot leads into a record: "window.width". Loads the files on first use.
const Value& get(std::string_view key);
std::string text(std::string_view key);
bool on(std::string_view key);

/// For this run only.
void set(std::string_view key, Value value);

} // namespace Settings
