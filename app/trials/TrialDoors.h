#pragma once

/// Opens the doors to the trials, the tower and the manors, and to their battles.
void setTrialDoors();
