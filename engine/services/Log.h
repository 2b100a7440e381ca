#pragma once

#include <string>
#include <string_view>

/// Lines for whoever runs the program. Never write a password, token, cookie or body here.
namespace Log {

void info(std::string_view line);
/// Something is broken: a missing picture, a bad file, a callback that threw.
void error(std::string_view line);
/// The same, but each line once: what is missing is asked for again and again.
void errorOnce(const std::string& line);
/// Only for a developer who asked for it with `setDetails`.
void detail(std::string_view line);
void setDetails(bool on);

/// How many errors were written: an automatic run fails on any.
int errorCount();

} // namespace Log
