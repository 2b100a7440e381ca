#pragma once

void setRaidDoors();
