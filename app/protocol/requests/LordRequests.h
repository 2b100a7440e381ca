#pragma once

#include "protocol/Request.h"

#include <string>

/// The lord's name and face, his way through the newbie guide, gift codes, and reports of errors.
namespace ManagerRequest {

/// Reports an error or an impossible state to the makers of the game; fails silently.
void requestSendClientMsg(Listener<> listener, const std::string& msgData);
/// Records a step of the newbie guide.
void requestNewState(int64_t newerId);
void requestSkipGuide(Listener<> listener);
void requestGetNames(Listener<Request&> listener);
void requestUpdateNick(Listener<Request&> listener, const std::string& nick);
void requestUpdatePortrait(Listener<Request&> listener, int64_t portrait);
void requestConvertCode(Listener<Request&> listener, const std::string& code);

} // namespace ManagerRequest
