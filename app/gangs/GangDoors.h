#pragma once

void setGangDoors();
