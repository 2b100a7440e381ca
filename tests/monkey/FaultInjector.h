#pragma once

#include "engine/services/Http.h"
#include "engine/services/Value.h"
#include "tests/support/Luck.h"

#include <functional>
#include <string>

class TestServer;
class Phone;

/// What goes wrong around a game: the network, servers, other devices, the clock. It takes the place of the
/// network, so that answers come as late as luck has it and not as this machine is busy.
class FaultInjector {
public:
    /// Tells what happens in words.
    FaultInjector(Phone& phone, Luck& luck, std::function<void(const std::string&)> tell);
    ~FaultInjector();
    FaultInjector(const FaultInjector&) = delete;
    FaultInjector& operator=(const FaultInjector&) = delete;

    /// Between two taps: mostly nothing.
    void inject();
    /// From now on all goes well, until `resume`.
    void pause();
    void resume() { paused_ = false; }
    /// The guide may be at a loss: since all was loaded the server has refused something or talked nonsense, or
    /// the lord came to his riches as nobody does.
    bool hasMisled() const { return misled_ || rich_; }

private:
    enum class Network { Good, Slow, LosesRequests, LosesAnswers, Down };

    void exchange(const Http::Request& request, const std::function<void(const Http::Answer&)>& answer);
    Value reply(const std::string& request, const std::function<Value()>& honest);
    Value meetSomebody();
    void giveRiches();
    void startAnew();
    void keepAnswers(bool offline);

    Phone& phone_;
    TestServer& server_;
    Luck& luck_;
    std::function<void(const std::string&)> tell_;
    bool paused_ = false;
    /// What the next exchanges meet.
    Network network_ = Network::Good;
    int exchanges_ = 0;
    /// How many of the server's next answers are refusals, and how many are mangled.
    int refusals_ = 0;
    int mangled_ = 0;
    bool misled_ = false;
    bool rich_ = false;
};
