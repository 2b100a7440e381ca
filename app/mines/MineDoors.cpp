#include "mines/MineDoors.h"

void setMineDoors() {}
