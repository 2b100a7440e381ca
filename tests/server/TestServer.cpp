#include "tests/server/TestServer.h"

#include "engine/services/Http.h"
#include "protocol/Catalogue.h"
#include "shell/Global.h"
#include "shell/start/GameConfig.h"

void TestServer::serveClient() {
    GLOBAL_NETWORK_ON = true;
    Http::setOffline(false);
    gameConfig().accountURL = gameConfig().URL = address();
    gameConfig().areaURL = address() + "/serverlist.json";
    gameConfig().token = Token;
    gameConfig().session = openSession(Session::Playing);
}

void TestServer::answerNext(const std::string& name, const Value& answer) {
    scripted_.emplace(Catalogue::find(name).name, answer);
}

void TestServer::spoilNext(HttpServer::Reply reply) {
    spoilt_.push_back(std::move(reply));
}

void TestServer::loginElsewhere() {
    for (auto& [cookie, state] : sessions_) state = Session::Replaced;
}

void TestServer::forgetLords() {
    for (auto& [id, account] : accounts_) account.hasRole = false;
}

HttpServer::Reply TestServer::exchange(const std::string& body) {
    ++exchanges;
    if (spoilt_.empty()) return GameServer::exchange(body);
    HttpServer::Reply reply = std::move(spoilt_.front());
    spoilt_.erase(spoilt_.begin());
    return reply;
}

Value TestServer::answer(const std::string& name, const Value& param) {
    Value item = Value::record({{"request", name}, {"param", param}});
    asked.push_back(item);
    auto honest = [&] {
        if (auto scripted = scripted_.extract(name)) return scripted.mapped();
        // Strict servers keep one session an account.
        if (name == "beginGame") loginElsewhere();
        return GameServer::answer(name, param);
    };
    return mood_ ? mood_(item, honest) : honest();
}

HttpServer::Reply TestServer::download(const std::string& name) const {
    auto file = files.find(name);
    return file != files.end() ? HttpServer::Reply{.body = file->second} : GameServer::download(name);
}
