#include "server/GameServer.h"

#include "engine/services/Cipher.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "server/RecordStore.h"
#include "server/bots/Names.h"
#include "server/rules/Days.h"
#include "server/rules/Rules.h"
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
    // Words of this server's own.
    Unreadable = 1101,
    DiskRefuses = 1102,
    Restored = 1103,
    Lost = 1104,
};

Code codeOf(RecordStore::Error::Kind kind) {
    switch (kind) {
    case RecordStore::Error::Unreadable: return Unreadable;
    case RecordStore::Error::DiskRefuses: return DiskRefuses;
    case RecordStore::Error::Restored: return Restored;
    default: return Lost;
    }
}

Value decode(const std::string& body) {
    return Value::parse(GLOBAL_MSG_ENCODE ? Cipher::decrypt(body, GLOBAL_MAGIC_CODE).value_or("") : body);
}

std::string encode(const Value& answers) {
    return GLOBAL_MSG_ENCODE ? Cipher::encrypt(answers.json(), GLOBAL_MAGIC_CODE) : answers.json();
}

std::string cookieOf(const HttpServer::Request& request) {
    constexpr std::string_view Start = "JSESSIONID=";
    std::string cookie = request.header("Cookie");
    return cookie.starts_with(Start) ? cookie.substr(Start.size()) : "";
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

GameServer::GameServer(const std::string& folder, int place, std::string seal)
    : accounts_(folder.empty() ? "" : folder + "accounts.json")
    , worlds_(folder)
    , seal_(std::move(seal))
    , http_([this](const HttpServer::Request& request) { return replyInLoop(request); }, place) {
    checkRules();
}

GameServer::~GameServer() {
    stopping_ = true;
    self_.reset();
}

HttpServer::Reply GameServer::replyInLoop(const HttpServer::Request& request) {
    auto promised = std::make_shared<std::promise<HttpServer::Reply>>();
    auto answered = promised->get_future();
    Loop::post([self = present_, promised, request] {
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
    cookie_ = cookieOf(request);
    return exchange(request.body);
}

HttpServer::Reply GameServer::exchange(const std::string& body) try {
    auto session = sessions_.find(cookie_);
    // Who played on from the old world would undo the new one.
    if (session != sessions_.end() && worlds_.yield(session->second.account, session->second.zone))
        session->second.state = Session::Replaced;
    Value answers = Value::list();
    for (const Value& item : decode(body).items()) {
        Value answered = answerSafely(item["request"].toText(), item["param"]);
        answers.push(answered.isNumber() ? Value::record({{"code", answered}})
                                         : Value::record({{"code", Accepted}, {"response", answered}}));
    }
    // Who is told of a change finds it again, whatever happens to this program.
    session = sessions_.find(cookie_);
    if (session != sessions_.end()) worlds_.keep(session->second.account, session->second.zone);
    return {.body = encode(answers)};
} catch (const RecordStore::Error& error) {
    Log::error(error.what());
    return {.body = encode(Value::record({{"code", codeOf(error.kind)}}))};
}

Value GameServer::answerSafely(const std::string& name, const Value& param) {
    try {
        return answer(name, param);
    } catch (const RecordStore::Error&) {
        throw;
    } catch (const std::exception& error) {
        Loop::reportError(error.what());
        return WrongParameter;
    }
}

Value GameServer::answer(const std::string& name, const Value& param) {
    if (name == "doLogin" || name == "doRegister") return answerAccount(name, param);
    if (name == "beginGame") return beginGame(param);
    auto session = sessions_.find(cookie_);
    if (session == sessions_.end()) return SessionLost;
    if (session->second.state == Session::Replaced) return LoggedInElsewhere;
    return answerLord(session->second, name, param);
}

Value GameServer::answerLord(Session& session, const std::string& name, const Value& param) {
    World& world = worldOf(session.account, session.zone);
    if (name == "roleLogin" && world.hasLord) session.state = Session::Playing;
    bool needsLord = name != "createRole" && name != "getNames";
    if (needsLord && session.state != Session::Playing) return SessionLost;
    if (world.hasLord && timePasses_) passTime(world, Clock::now());
    return answerAs(world, name, param);
}

Value GameServer::answerAccount(const std::string& name, const Value& param) {
    // A channel vouches for its accounts.
    bool channel = param["sid"].isText();
    std::string account = channel ? Cipher::md5(param["sid"].text()) : param["accountId"].toText();
    std::string password = param["passwd"].toText();
    if (!Accounts::isName(account)) return WrongParameter;
    if (name == "doRegister" && accounts_.has(account)) return AccountExists;
    if (name == "doRegister" || (channel && !accounts_.has(account))) accounts_.add(account, password);
    if (!accounts_.has(account)) return NoAccount;
    if (name == "doLogin" && !channel && !accounts_.opens(account, password)) return WrongPassword;
    return Value::record({{"token", openToken(account)},
                          {"keyId", 1},
                          {"uid", 1},
                          {"recent", Value::list({accounts_.zone(account)})}});
}

Value GameServer::beginGame(const Value& param) {
    std::string token = param["token"].toText(), account = ownerOf(token);
    if (account.empty()) return WrongToken;
    // Nobody plays twice at once: who logged in later stays. The same client may begin anew.
    std::erase_if(sessions_, [&](const auto& each) { return each.second.token == token; });
    for (auto& [cookie, session] : sessions_)
        if (session.account == account) session.state = Session::Replaced;
    int64_t zone = param["serverId"].toInt(1);
    accounts_.setZone(account, zone);
    worlds_.yield(account, zone);
    World& world = worldOf(account, zone);
    // Some lords were born with one number, by which the client keeps their lineups: who comes first has it.
    Value born = world.notes()["born"], lordId = world.lord()["lordId"];
    if (born && lordId != born && !accounts_.claim(account, lordId)) world.renumber(born);
    return Value::record({{"sd", openSession({account, token, zone})},
                          {"state", world.hasLord ? 2 : 1},
                          {"time", Clock::now()},
                          {"names", Names::offer(world)}});
}

std::string GameServer::newSecret() {
    return Secrets::random();
}

std::string GameServer::openToken(const std::string& account) {
    std::string token = account + "." + newSecret();
    return token + "." + Secrets::sign(token, seal_);
}

std::string GameServer::ownerOf(const std::string& token) const {
    size_t end = std::min(token.rfind('.'), token.size());
    bool ours = token.substr(end) == "." + Secrets::sign(token.substr(0, end), seal_);
    return ours ? token.substr(0, token.find('.')) : "";
}

std::string GameServer::openSession(const Session& session) {
    std::string cookie = newSecret();
    sessions_[cookie] = session;
    return cookie;
}
