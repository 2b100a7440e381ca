#pragma once

/// Opens the doors to the messages and bars that the floors beneath ask for by name.
void setKitDoors();
