#pragma once

/// Opens the doors to the battle screens that belong to no single feature.
void setBattleDoors();
