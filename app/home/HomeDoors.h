#pragma once

/// Opens the doors to the town and to what hangs on its walls: the lord's profile, the encyclopedia.
void setHomeDoors();
