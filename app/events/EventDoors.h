#pragma once

/// Opens the doors to the events and their pages.
void setEventDoors();
