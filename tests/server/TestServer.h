#pragma once

#include "server/GameServer.h"

#include <functional>
#include <set>
#include <vector>

/// The small game server in a test's own program, where a test may read and change everything at any time, and
/// which can be in a mood, refuse and fall silent.
class TestServer : public GameServer {
public:
    explicit TestServer(int port = 0);

    /// The one world, whoever plays: first the account "test", password "test", whose lord has played for some
    /// days.
    World world;
    /// Turns this program's client to the server, as if the lord had just logged in.
    void serveClient();

    /// What a test has set stays as it is, however long the game takes to ask for it.
    void holdTime(bool held = true) { timePasses_ = !held; }

    /// All requests so far, as {request, param}.
    std::vector<Value> asked;
    int exchanges = 0;
    const std::string& lastCookie() const { return cookie_; }
    /// What the hot update finds here, by name; without a "ver.manifest" every client is up to date.
    std::map<std::string, std::string> files;

    /// For the next request of a name: a number refuses it with that code, a record answers it.
    void answerNext(const std::string& name, const Value& answer);
    /// For the next exchange, which then changes nothing.
    void spoilNext(HttpServer::Reply reply);
    /// The next exchange does its work, but its answer is lost on the way.
    void loseNextAnswer() { losesAnswer_ = true; }
    /// A server in a mood: gets each request with the honest way to answer it, and says what it likes.
    using Mood = std::function<Value(const Value& item, const std::function<Value()>& honest)>;
    void setMood(Mood mood) { mood_ = std::move(mood); }
    /// Gives more of everything, whatever its mood.
    bool isGenerous = false;
    /// Every client must open a new session.
    void forgetSessions() { sessions_.clear(); }
    /// Somebody else logs in with the same account.
    void loginElsewhere();
    /// Every account must create its lord first.
    void forgetLords();

protected:
    World& worldOf(const std::string& account, int64_t zone) override;
    /// The same in every run.
    std::string newSecret() override;
    HttpServer::Reply exchange(const std::string& body) override;
    Value answer(const std::string& name, const Value& param) override;
    HttpServer::Reply download(const std::string& name) const override;

private:
    std::string player_ = "test";
    /// Accounts that have created one.
    std::set<std::string> lords_;
    int secrets_ = 0;
    std::multimap<std::string, Value> scripted_;
    std::vector<HttpServer::Reply> spoilt_;
    bool losesAnswer_ = false;
    Mood mood_;
};
