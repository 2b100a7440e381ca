#pragma once

/// Opens the doors to the scenes between the start of the program and the game.
void setEntryDoors();
