#include "recruit/RecruitDoors.h"

#include "recruit/RecruitView.h"
#include "shell/Doors.h"

void setRecruitDoors() {
    Doors::set("RecruitView", Doors::maker<RecruitView>());
}
