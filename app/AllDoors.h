#pragma once

/// Every scene, screen and feature by the name under which others open it: the one list of all features. Once,
/// at the start of the program.
void openAllDoors();
