#pragma once

/// Ties the rules to the answers and the news that they follow. Once, at the start of the program.
namespace Player {

void connect();

} // namespace Player
