#include "server/GameServer.h"

#include "engine/services/Cipher.h"
#include "engine/services/Files.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "server/Rules.h"
#include "shell/Global.h"
#include "shell/start/HotUpdate.h"

#include <future>

namespace {

enum Code : int {
    Accepted = 200,
    SessionLost = 291,
    LoggedInElsewhere = 292,
    AccountExists = 1001,
    WrongPassword = 1002,
    NoAccount = 1003,
    WrongToken = 1006,
};

Value decode(const std::string& body) {
    return Value::parse(GLOBAL_MSG_ENCODE ? Cipher::decipher(body, GLOBAL_MAGIC_CODE).value_or("") : body);
}

std::string encode(const Value& answers) {
    return GLOBAL_MSG_ENCODE ? Cipher::encipher(answers.json(), GLOBAL_MAGIC_CODE) : answers.json();
}

std::string cookieOf(const std::string& headers) {
    constexpr std::string_view Start = "Cookie: JSESSIONID=";
    size_t at = headers.find(Start);
    if (at == headers.npos) return {};
    at += Start.size();
    return headers.substr(at, headers.find('\r', at) - at);
}

/// The shipped list, with every server on this address.
std::string serverList(const std::string& address) {
    Value list = Value::parse(Files::read("config/serverlist.json").value_or(""));
    for (Value server : list["list"].items()) server.set("url", address);
    return list.json();
}

/// "/quarrow_1.0.1/res/a.json?dev=ios" is the file "res/a.json".
std::string downloadedFile(const std::string& path) {
    size_t start = path.find('/', 1) + 1;
    return path.substr(start, path.find('?') - start);
}

} // namespace

GameServer::GameServer(int port)
    : http_([this](const HttpServer::Request& request) { return replyInLoop(request); }, port) {}

GameServer::~GameServer() {
    stopping_ = true;
    self_.reset();
}

HttpServer::Reply GameServer::replyInLoop(const HttpServer::Request& request) {
    auto promised = std::make_shared<std::promise<HttpServer::Reply>>();
    auto answered = promised->get_future();
    Loop::post([self = std::weak_ptr(self_), promised, request] {
        if (auto server = self.lock()) promised->set_value(server->reply(request));
    });
    while (answered.wait_for(std::chrono::milliseconds(20)) != std::future_status::ready)
        if (stopping_) return {.silent = true};
    return answered.get();
}

HttpServer::Reply GameServer::download(const std::string& name) const {
    if (name == "ver.manifest") return {.body = HotUpdate::localVersion()};
    return {.status = 404};
}

HttpServer::Reply GameServer::reply(const HttpServer::Request& request) {
    if (request.path.find("serverlist.json") != request.path.npos) return {.body = serverList(address())};
    if (request.method != "POST") return download(downloadedFile(request.path));
    cookie_ = cookieOf(request.headers);
    return exchange(request.body);
}

HttpServer::Reply GameServer::exchange(const std::string& body) {
    Value answers = Value::list();
    for (const Value& item : decode(body).items()) {
        Value answered = answer(item["request"].text(), item["param"]);
        answers.push(answered.isNumber() ? Value::record({{"code", answered}})
                                         : Value::record({{"code", Accepted}, {"response", answered}}));
    }
    return {.body = encode(answers)};
}

Value GameServer::answer(const std::string& name, const Value& param) {
    if (name == "doLogin" || name == "doRegister") return answerAccount(name, param);
    if (name == "beginGame") return beginGame(param);
    auto session = sessions_.find(cookie_);
    if (session == sessions_.end()) return SessionLost;
    if (session->second == Session::Replaced) return LoggedInElsewhere;
    if (name == "createRole") {
        world.newLord(param["nick"], param["portrait"]);
        account_->hasRole = true;
    }
    if (name == "roleLogin" && account_->hasRole) session->second = Session::Playing;
    bool needsRole = name != "createRole" && name != "getNames";
    if (needsRole && session->second != Session::Playing) return SessionLost;
    Rule rule = findRule(name);
    Value own = rule ? rule(world, param) : Value();
    return own.isAbsent() ? world.answer(name, param) : own;
}

Value GameServer::answerAccount(const std::string& name, const Value& param) {
    bool channel = param["sid"].isText();
    std::string id = channel ? param["sid"].text() : param["accountId"].toText();
    auto known = accounts_.find(id);
    if (name == "doRegister" && known != accounts_.end()) return AccountExists;
    if (name == "doRegister" || (channel && known == accounts_.end()))
        known = accounts_.emplace(id, Account{param["passwd"].toText()}).first;
    if (known == accounts_.end()) return NoAccount;
    if (!channel && known->second.password != param["passwd"].toText()) return WrongPassword;
    account_ = &known->second;
    return Value::record(
        {{"token", Token}, {"keyId", 1}, {"uid", 1}, {"recent", Value::list({account_->zone})}});
}

Value GameServer::beginGame(const Value& param) {
    if (param["token"].toText() != Token) return WrongToken;
    account_->zone = param["serverId"].toInt(1);
    return Value::record({{"sd", openSession(Session::Open)},
                          {"state", account_->hasRole ? 2 : 1},
                          {"time", Clock::now()},
                          {"names", world.answer("getNames")["names"]}});
}

std::string GameServer::openSession(Session state) {
    static int number = 0;
    std::string cookie = "session-" + std::to_string(++number);
    sessions_[cookie] = state;
    return cookie;
}
