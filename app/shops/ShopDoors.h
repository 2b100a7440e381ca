#pragma once

/// Opens the doors to the shops and to all that ingots buy.
void setShopDoors();
