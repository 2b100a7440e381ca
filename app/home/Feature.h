#pragma once

#include "engine/Value.h"

#include <string_view>

/// Opens a feature's screen, or says that it is still to come. With `clear` it replaces what its level shows.
void openFeature(std::string_view screen, int level, bool clear, const Value& data = {});
