#pragma once

/// Opens the doors to the screens before a battle, its pause menu and its results. Once, at the start of the
/// program.
void setLineupDoors();
