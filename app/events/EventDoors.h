#pragma once

void setEventDoors();
