#pragma once

/// The battle simulator, which the town and the start of the program open by name.
void setSimulatorDoors();
