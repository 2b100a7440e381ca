#pragma once

#include <string>

/// An empty folder for this test program alone, its path ending in "/"; all of them go when the program ends.
/// Tests run side by side, so none may write to a place that another can know.
std::string scratchFolder(const std::string& name);
