#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

// On a full disk the next file fares no better.
struct Unwritable : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Writes a file whole or not at all, and its folder when there is none: a reader never sees half of it, nor do
// two runs write into one. `write` gets the name that it has until then.
void saveWhole(const std::string& name, const std::function<void(const std::string& part)>& write);
void saveWhole(const std::string& name, std::string_view content);
