#include "protocol/ManagerRequestLogin.h"

#include "protocol/ProxyRequest.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameConfig.h"
#include "tables/Texts.h"

namespace {

void send(Request request, Listener<> listener, const std::string& url = {},
          Listener<int64_t> errorListener = {}) {
    ProxyRequest batch(std::move(listener));
    if (errorListener) batch.registerErrorListener(std::move(errorListener));
    batch.setUrl(url);
    batch.addRequest(std::move(request));
    batch.sendRequest();
}

Request heardBy(Listener<Request&> listener, Request request) {
    request.listener = std::move(listener);
    return request;
}

void keepAccount(Request& login) {
    gameConfig().token = login.data["token"];
    gameConfig().keyId = login.data["keyId"];
}

void keepSession(Request& begin) {
    gameConfig().session = begin.data["sd"].toText();
}

void reportNewRole(Request&) {
    if (gameConfig().environment == "pps_client") GameService::createRole(gameConfig().areaId);
}

} // namespace

void ManagerRequestLogin::requestUserLogin(const Value& parameters, Listener<> listener,
                                           Listener<int64_t> errorListener) {
    send(heardBy(keepAccount, {"doLogin", parameters}), std::move(listener), gameConfig().accountURL,
         std::move(errorListener));
}

void ManagerRequestLogin::requestUserRegister(const Value& parameters, Listener<> listener,
                                              Listener<int64_t> errorListener) {
    send(heardBy(keepAccount, {"doRegister", parameters}), std::move(listener), gameConfig().accountURL,
         std::move(errorListener));
}

const std::string& ManagerRequestLogin::refusal(int64_t state) {
    if (state == Barred) return text("LoginText", 32);
    if (state == Maintenance) return text("LoginText", 33);
    return text("ErrorText", "textnil");
}

void ManagerRequestLogin::requestBeginGame(Listener<> listener, Listener<int64_t> errorListener) {
    GameConfig& config = gameConfig();
    // The old session's cookie must not go with it.
    config.session.clear();
    Request begin("beginGame", {config.areaId, config.keyId, config.token, config.uuid, config.ver});
    send(heardBy(keepSession, std::move(begin)), std::move(listener), {}, std::move(errorListener));
}

void ManagerRequestLogin::requestCreateRole(const Value& parameters, Listener<> listener,
                                            Listener<int64_t> errorListener) {
    send(heardBy(reportNewRole, {"createRole", parameters}), std::move(listener), {}, std::move(errorListener));
}

void ManagerRequestLogin::requestGetNames(Listener<> listener) {
    send({"getNames"}, std::move(listener));
}

void ManagerRequestLogin::requestRoleLogin(Listener<Request&> listener) {
    send(heardBy(std::move(listener), {"roleLogin"}), {});
}

void ManagerRequestLogin::requestReBeginGame(Listener<> listener, Listener<int64_t> errorListener) {
    requestBeginGame(std::move(listener), std::move(errorListener));
}
