#pragma once

/// Opens the doors to the gang's raids and their battles.
void setRaidDoors();
