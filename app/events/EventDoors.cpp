#include "events/EventDoors.h"

void setEventDoors() {}
