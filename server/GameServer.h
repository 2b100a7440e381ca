#pragma once

#include "engine/services/HttpServer.h"
#include "server/World.h"

#include <atomic>
#include <map>
#include <memory>

/// A game server on this machine with its account server and server list, all on one port: real HTTP, the real
/// cipher, sessions, and a small world that changes as requests are accepted.
///
/// Its rules run in the program's own loop, between two steps.
class GameServer {
public:
    explicit GameServer(int port = 0);
    virtual ~GameServer();
    std::string address() const { return http_.address(); }

    World world;

    /// Answers at once, for clients that need no wire.
    HttpServer::Reply reply(const HttpServer::Request& request);

protected:
    struct Account {
        std::string password;
        bool hasRole = false;
        int64_t zone = 1; ///< the one that was played in last
    };
    enum class Session { Open, Playing, Replaced };
    static constexpr const char* Token = "a-token-nobody-may-read";

    /// Several requests in one body, and as many answers.
    virtual HttpServer::Reply exchange(const std::string& body);
    /// The response to one request, or a refusal's code.
    virtual Value answer(const std::string& name, const Value& param);
    /// A file that the hot update asks for.
    virtual HttpServer::Reply download(const std::string& name) const;
    std::string openSession(Session state);

    std::map<std::string, Account> accounts_ = {{"test", {"test", true}}};
    std::map<std::string, Session> sessions_;
    /// Of the exchange that is being answered.
    std::string cookie_;

private:
    HttpServer::Reply replyInLoop(const HttpServer::Request& request);
    Value answerAccount(const std::string& name, const Value& param);
    Value beginGame(const Value& param);

    /// Whoever logged in last is the lord of the world.
    Account* account_ = &accounts_["test"];
    /// For what waits in the loop: whether the server is still there.
    std::shared_ptr<GameServer> self_{this, [](GameServer*) {}};
    std::atomic<bool> stopping_ = false;
    HttpServer http_;
};
