#pragma once

/// Opens the door to the recruit hall.
void setRecruitDoors();
