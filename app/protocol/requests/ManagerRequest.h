#pragma once

#include "protocol/Lineup.h"
#include "protocol/Request.h"

#include <functional>
#include <string>

/// What the player can ask of the game server, by subject in the headers beside this one; `send` takes what has
/// no function of its own.
///
/// A `Listener<>` is called once, when all requests of the call were accepted and applied. A
/// `Listener<Request&>` gets the accepted request with its answer. An error listener gets the failing code,
/// which is then not shown. Both may be left empty: `{}`. Answers can be read from `ManagerData` afterwards.
namespace ManagerRequest {

/// What the player's state, which lives above this floor, adds to the requests.
struct Player {
    std::function<int64_t()> lordId;
    std::function<Lineup()> stageLineup;
    std::function<Lineup()> arenaLineup;
    /// The step of the newbie guide that waits to be recorded with an action; 0 for none.
    std::function<int64_t()> pendingGuideStep;
    /// Counts a guide step as done and gives the text that tells the server of all of them.
    std::function<std::string(int64_t step)> recordGuideStep;
};
/// Once, at the start of the program.
void setPlayer(Player player);

/// Any requests, in one exchange. The mask covers the screen until the answer is there.
void send(const Listener<>& listener, const std::vector<Request>& requests,
          const Listener<int64_t>& errorListener = {}, bool mask = true);
/// Questions alone. Without the mask they wait for the player's deeds: an older answer would take back what he
/// has done meanwhile.
void ask(const Listener<>& listener, const std::vector<Request>& questions, bool mask);

} // namespace ManagerRequest
