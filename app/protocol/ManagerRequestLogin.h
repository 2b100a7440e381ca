#pragma once

#include "protocol/Request.h"

/// The requests that open a session, first with the account server, then with the chosen game server. Their
/// answers can be read from `ManagerData` afterwards; what they tell of account and session is in `GameConfig`.
namespace ManagerRequestLogin {

/// {plat, version, baseVersion, deviceNo} with {accountId, passwd}, or with the channel's {sid}.
void requestUserLogin(const Value& parameters, Listener<> listener);
void requestUserRegister(const Value& parameters, Listener<> listener);

/// Asks for a session with the account, server and version in `GameConfig`.
void requestBeginGame(Listener<> listener);
/// {nick, portrait}
void requestCreateRole(const Value& parameters, Listener<> listener);
void requestGetNames(Listener<> listener);
void requestRoleLogin(Listener<Request&> listener);

/// As `requestBeginGame`, for a session that was lost; tells of a failure by its code.
void requestReBeginGame(Listener<> listener, Listener<int64_t> errorListener);

} // namespace ManagerRequestLogin
