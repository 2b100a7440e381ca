#pragma once

/// The arena's and the ring's screens that others open by name.
void setArenaDoors();
