#pragma once

/// The one list of every scene, screen and feature by the name under which others open it. Once, at the start
/// of the program.
void openAllDoors();
