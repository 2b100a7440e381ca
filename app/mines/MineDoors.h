#pragma once

/// Opens the doors to the treasure mines and their battles.
void setMineDoors();
