#pragma once

#include "tests/server/World.h"
#include "tests/support/HttpServer.h"

#include <atomic>
#include <map>
#include <vector>

/// A game server on this machine with its account server and server list, all on one port: real HTTP, the real
/// cipher, sessions, and a small world that changes as requests are accepted.
///
/// Its rules run in the program's own loop, between two steps, so a test may read and change everything here at
/// any time.
class GameServer {
public:
    explicit GameServer(int port = 0);
    ~GameServer();
    std::string address() const { return http_.address(); }
    /// Turns this program's client to the server, as if the lord had just logged in.
    void serveClient();

    World world;
    /// All requests so far, as {request, param}.
    std::vector<Value> asked;
    int exchanges = 0;
    std::string lastCookie;
    /// What the hot update finds here, by name; without a "ver.manifest" every client is up to date.
    std::map<std::string, std::string> files;

    /// For the next request of a name: a number refuses it with that code, a record answers it.
    void answerNext(const std::string& name, const Value& answer);
    /// For the next exchange, which then changes nothing.
    void spoilNext(HttpServer::Reply reply);
    /// A server in a mood: gets each request with the honest way to answer it, and says what it likes.
    using Mood = std::function<Value(const Value& item, const std::function<Value()>& honest)>;
    void setMood(Mood mood) { mood_ = std::move(mood); }
    /// Every client must open a new session.
    void forgetSessions() { sessions_.clear(); }
    /// Somebody else logs in with the same account.
    void loginElsewhere();
    /// Every account must create its lord first.
    void forgetLords();

    /// Answers at once, for clients that need no wire.
    HttpServer::Reply reply(const HttpServer::Request& request);

private:
    struct Account {
        std::string password;
        bool hasRole = false;
        int64_t zone = 1; ///< the one that was played in last
    };
    enum class Session { Open, Playing, Replaced };

    HttpServer::Reply replyInLoop(const HttpServer::Request& request);
    HttpServer::Reply download(const std::string& path) const;
    /// The response, or a refusal's code.
    Value answer(const std::string& name, const Value& param);
    Value answerAccount(const std::string& name, const Value& param);
    Value beginGame(const Value& param);
    std::string openSession(Session state);

    std::map<std::string, Account> accounts_ = {{"test", {"test", true}}};
    std::map<std::string, Session> sessions_;
    /// Whoever logged in last is the lord of the world.
    Account* account_ = &accounts_["test"];
    std::multimap<std::string, Value> scripted_;
    std::vector<HttpServer::Reply> spoilt_;
    Mood mood_;
    /// For what waits in the loop: whether the server is still there.
    std::shared_ptr<GameServer> self_{this, [](GameServer*) {}};
    std::atomic<bool> stopping_ = false;
    HttpServer http_;
};
