#include "protocol/RequestQueue.h"

#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"

#include <deque>

namespace {

struct Exchange {
    std::function<Http::Request()> write;
    std::function<void(const Http::Answer&)> done;
};

/// Of one login.
struct Waiting {
    std::deque<Exchange> exchanges;
    bool watched = false;
};

std::optional<int64_t> lastStart;

/// A clock that was set back counts as later too: nothing may wait for the old time to come again.
bool mayStart() {
    return !ManagerTimer::isStart() || lastStart != Clock::now();
}

void startNow(const Exchange& exchange) {
    lastStart = Clock::now();
    if (Http::send(exchange.write(), exchange.done)) return;
    Loop::post([done = exchange.done] { done({.error = Http::NotConnected, .message = "no address"}); });
}

/// Whoever leaves has asked for it all the same, and only his own session can carry it.
void releaseAll() {
    for (const Exchange& each : std::exchange(session<Waiting>().exchanges, {})) startNow(each);
}

void releaseOne() {
    auto& exchanges = session<Waiting>().exchanges;
    if (exchanges.empty() || !mayStart()) return;
    Exchange next = std::move(exchanges.front());
    exchanges.pop_front();
    startNow(next);
}

} // namespace

void RequestQueue::start(std::function<Http::Request()> write, std::function<void(const Http::Answer&)> done) {
    Exchange exchange{std::move(write), std::move(done)};
    if (mayStart()) return startNow(exchange);
    auto& waiting = session<Waiting>();
    waiting.exchanges.push_back(std::move(exchange));
    if (std::exchange(waiting.watched, true)) return;
    ManagerTimer::addTickListener(Owner::login(), [](int64_t) { releaseOne(); });
    Session::whenOver(releaseAll);
}

void RequestQueue::finish(double seconds) {
    std::deque<Exchange> left = std::exchange(session<Waiting>().exchanges, {});
    Session::begin();
    double end = Clock::steady() + seconds;
    while (Clock::steady() < end && (Http::pending() > 0 || !left.empty())) {
        if (Http::pending() == 0) {
            startNow(left.front());
            left.pop_front();
        }
        Http::keepPace(end - Clock::steady());
        Loop::step();
    }
}
