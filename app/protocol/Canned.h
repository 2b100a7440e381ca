#pragma once

#include "protocol/Request.h"

/// The answers that ship with the game, for when there is no server.
namespace Canned {

/// They leave out what can be reckoned here; this fills it in before they are applied. What a server leaves out
/// isn't there.
void onAnswer(std::string_view name, std::function<void(Request&)> complete);

} // namespace Canned
