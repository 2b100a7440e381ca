#pragma once

#include "protocol/Request.h"

/// The requests that open a session, first with the account server, then with the chosen game server. Their
/// answers can be read from `ManagerData` afterwards; what they tell of account and session is in `GameConfig`.
namespace ManagerRequestLogin {

/// {plat, version, baseVersion, deviceNo} with {accountId, passwd}, or with the channel's {sid}. Whoever gives
/// an error listener gets the code of a refusal, which is then not shown.
void requestUserLogin(const Value& parameters, Listener<> listener, Listener<int64_t> errorListener = {});
void requestUserRegister(const Value& parameters, Listener<> listener, Listener<int64_t> errorListener = {});

/// The `state` in the answer of "beginGame": what the server knows of the account.
enum RoleState : int64_t { NoRole = 1, RoleExists = 2, Barred = 3, Maintenance = 4 };
/// Why nobody gets in with any other state than the first two.
const std::string& refusal(int64_t state);
/// Asks for a session with the account, server and version in `GameConfig`.
void requestBeginGame(Listener<> listener, Listener<int64_t> errorListener = {});
/// {nick, portrait}
void requestCreateRole(const Value& parameters, Listener<> listener, Listener<int64_t> errorListener = {});
void requestGetNames(Listener<> listener);
void requestRoleLogin(Listener<Request&> listener);

/// As `requestBeginGame`, for a session that was lost; tells of a failure by its code.
void requestReBeginGame(Listener<> listener, Listener<int64_t> errorListener);

} // namespace ManagerRequestLogin
