#pragma once

/// Opens the doors to the house of gangs and to all that a gang does together.
void setGangDoors();
