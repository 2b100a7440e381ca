#include "tests/server/TestServer.h"

#include "engine/services/Http.h"
#include "protocol/Catalogue.h"
#include "shell/Global.h"
#include "shell/start/GameConfig.h"
#include "tests/server/GenerousAnswers.h"

TestServer::TestServer(int port)
    : GameServer({}, HttpServer::atPort(port), "the same in every run") {
    accounts_.add("test", "test");
    world.hasLord = true;
}

void TestServer::serveClient() {
    GLOBAL_NETWORK_ON = true;
    Http::setOffline(false);
    gameConfig().accountURL = gameConfig().URL = address();
    gameConfig().areaURL = address() + "/serverlist.json";
    gameConfig().token = openToken("test");
    gameConfig().session = openSession({"test", gameConfig().token.text(), 1, Session::Playing});
}

void TestServer::answerNext(const std::string& name, const Value& answer) {
    scripted_.emplace(Catalogue::find(name).name, answer);
}

void TestServer::spoilNext(HttpServer::Reply reply) {
    spoilt_.push_back(std::move(reply));
}

void TestServer::loginElsewhere() {
    for (auto& [cookie, session] : sessions_) session.state = Session::Replaced;
}

void TestServer::forgetLords() {
    world.hasLord = false;
    lords_.clear();
}

World& TestServer::worldOf(const std::string& account, int64_t) {
    if (world.hasLord) lords_.insert(player_);
    player_ = account;
    world.hasLord = lords_.contains(account);
    return world;
}

std::string TestServer::newSecret() {
    return "secret-" + std::to_string(++secrets_);
}

HttpServer::Reply TestServer::exchange(const std::string& body) {
    ++exchanges;
    if (spoilt_.empty()) {
        HttpServer::Reply reply = GameServer::exchange(body);
        reply.breakOff = std::exchange(losesAnswer_, false);
        return reply;
    }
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
        Value answer = GameServer::answer(name, param);
        return isGenerous && answer.isRecord() ? generous(name, answer) : answer;
    };
    return mood_ ? mood_(item, honest) : honest();
}

HttpServer::Reply TestServer::download(const std::string& name) const {
    auto file = files.find(name);
    return file != files.end() ? HttpServer::Reply{.body = file->second} : GameServer::download(name);
}
