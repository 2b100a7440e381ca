#pragma once

/// Opens the doors to the roster, the hero screen and the reveal of new heroes. Once, at the start of the
/// program.
void setHeroDoors();
