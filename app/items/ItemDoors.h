#pragma once

/// Opens the doors to the bag, to the dialogs of equipment, and to the sale of what is only good for that.
void setItemDoors();
