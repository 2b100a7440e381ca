#pragma once

/// Opens the doors to the star platform, the collection of gems, and the dialogs for a hero's gems.
void setGemDoors();
