#pragma once

#include "protocol/Request.h"

/// The last accepted answer of each wire name since the login, together with what was asked:
///
///     ManagerData::getCacheData("getJJC").data["rank"]
///
/// A refused request leaves it as it was. `data` may be changed in place, until the next answer replaces it.
namespace ManagerData {

/// With empty `data` before the first answer. The reference holds until the next answer of that name.
Request& getCacheData(std::string_view name);

/// For requests that have just been answered.
std::shared_ptr<Request> keep(Request request);

} // namespace ManagerData
