#pragma once

void setMineDoors();
