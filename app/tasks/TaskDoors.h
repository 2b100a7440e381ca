#pragma once

/// Opens the doors to the tasks, the daily board, the sign-in, the achievements and the opening event.
void setTaskDoors();
