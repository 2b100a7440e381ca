#include "gangs/bosses/BossDoors.h"

void setBossDoors() {}
