#pragma once

#include <functional>
#include <string>

/// The run parameter: the distribution channel's environment and, behind "|", its number.
namespace GameParam {

/// Takes it from the phone's native side, elsewhere the given one, and then calls.
void init(const std::string& otherwise, std::function<void()> done);
void setParam(const std::string& parameter);

} // namespace GameParam
