#pragma once

#include "engine/services/HttpServer.h"
#include "server/Accounts.h"
#include "server/Secrets.h"
#include "server/Worlds.h"

#include <atomic>
#include <map>
#include <memory>

/// A game server on this machine with its account server and server list, all in one place: real HTTP, the real
/// cipher, sessions, and worlds that change as requests are accepted.
///
/// Its rules run in the program's own loop, between two steps.
class GameServer {
public:
    /// Keeps accounts and worlds in that folder, its path ending in "/"; without one they end with the server.
    /// Who has logged in to one server may go on with another that has the same seal.
    explicit GameServer(const std::string& folder = {}, int place = HttpServer::atPort(0),
                        std::string seal = Secrets::random());
    virtual ~GameServer();
    std::string address() const { return http_.address(); }
    int port() const { return http_.port(); }

    /// Answers at once, for clients that need no wire.
    HttpServer::Reply reply(const HttpServer::Request& request);

protected:
    /// Whether what counts down and what grows does so between two exchanges.
    bool timePasses_ = true;

    /// Of one account in one zone.
    struct Session {
        std::string account;
        std::string token;
        int64_t zone = 1;
        enum State { Open, Playing, Replaced } state = Open;
    };

    /// Several requests in one body, and as many answers.
    virtual HttpServer::Reply exchange(const std::string& body);
    /// The response to one request, or a refusal's code.
    virtual Value answer(const std::string& name, const Value& param);
    /// A file that the hot update asks for.
    virtual HttpServer::Reply download(const std::string& name) const;
    virtual World& worldOf(const std::string& account, int64_t zone) { return worlds_.at(account, zone); }
    virtual std::string newSecret();
    /// Proves an account to the game server.
    std::string openToken(const std::string& account);
    std::string openSession(const Session& session);

    Accounts accounts_;
    Worlds worlds_;
    std::map<std::string, Session> sessions_;
    /// Of the exchange that is being answered.
    std::string cookie_;

private:
    HttpServer::Reply replyInLoop(const HttpServer::Request& request);
    /// Of a token; empty when it isn't ours.
    std::string ownerOf(const std::string& token) const;
    Value answerSafely(const std::string& name, const Value& param);
    Value answerAccount(const std::string& name, const Value& param);
    Value beginGame(const Value& param);
    Value answerLord(Session& session, const std::string& name, const Value& param);

    std::string seal_;
    std::shared_ptr<GameServer> self_{this, [](GameServer*) {}};
    /// For what waits in the loop: whether the server is still there. Requests may come while it ends.
    const std::weak_ptr<GameServer> present_ = self_;
    std::atomic<bool> stopping_ = false;
    HttpServer http_;
};
