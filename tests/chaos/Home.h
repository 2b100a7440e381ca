#pragma once

#include <string>

/// A game as `./run` starts it: nobody comes in from the network, the client never notices that its server
/// fell, no guest who is busy with the server keeps the next game waiting, and a terminal that closes ends it
/// well. Gives what went wrong; nothing when all went well.
std::string playAtHome();
