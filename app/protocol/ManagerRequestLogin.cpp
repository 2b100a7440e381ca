#include "protocol/ManagerRequestLogin.h"

#include "protocol/ProxyRequest.h"
#include "shell/start/GameConfig.h"

namespace {

void send(Request request, Listener<> listener, const std::string& url = {},
          Listener<int64_t> errorListener = {}) {
    ProxyRequest batch(std::move(listener));
    if (errorListener) batch.registerErrorListener(std::move(errorListener));
    batch.setUrl(url);
    batch.addRequest(std::move(request));
    batch.sendRequest();
}

/// The old session's cookie must not go with it.
Request beginGame() {
    GameConfig& config = gameConfig();
    config.session.clear();
    return {"beginGame", {config.areaId, config.keyId, config.token, config.uuid, config.ver}};
}

} // namespace

void ManagerRequestLogin::requestUserLogin(const Value& parameters, Listener<> listener,
                                           Listener<int64_t> errorListener) {
    send({"doLogin", parameters}, std::move(listener), gameConfig().accountURL, std::move(errorListener));
}

void ManagerRequestLogin::requestUserRegister(const Value& parameters, Listener<> listener) {
    send({"doRegister", parameters}, std::move(listener), gameConfig().accountURL);
}

void ManagerRequestLogin::requestBeginGame(Listener<> listener, Listener<int64_t> errorListener) {
    send(beginGame(), std::move(listener), {}, std::move(errorListener));
}

void ManagerRequestLogin::requestCreateRole(const Value& parameters, Listener<> listener) {
    send({"createRole", parameters}, std::move(listener));
}

void ManagerRequestLogin::requestGetNames(Listener<> listener) {
    send({"getNames"}, std::move(listener));
}

void ManagerRequestLogin::requestRoleLogin(Listener<Request&> listener) {
    Request roleLogin("roleLogin");
    roleLogin.listener = std::move(listener);
    send(std::move(roleLogin), {});
}

void ManagerRequestLogin::requestReBeginGame(Listener<> listener, Listener<int64_t> errorListener) {
    requestBeginGame(std::move(listener), std::move(errorListener));
}
