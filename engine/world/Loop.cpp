#include "engine/world/Loop.h"

#include "engine/services/Log.h"
#include "engine/world/Actions.h"
#include "engine/world/Node.h"
#include "engine/world/Timers.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <set>
#include <utility>
#include <vector>

namespace {

/// Longer frames (a dragged window, a sleeping phone) are not made up for in full.
constexpr double LongestFrame = 0.25;
/// Share of the way that a frame leads towards the middle between two steps.
constexpr double Evening = 0.02;

double saved = 0;
double scale = 1;
int64_t stepsDone = 0;
bool stepping = false;
bool quitAsked = false;
std::function<void()> figures;

std::mutex postMutex;
std::condition_variable somethingPosted;
std::vector<std::function<void()>> posted;

std::function<void(const std::string&)> errorHandler;
std::set<std::string> reported;

void runPosted() {
    std::vector<std::function<void()>> callbacks;
    {
        std::lock_guard lock(postMutex);
        callbacks.swap(posted);
    }
    for (const auto& callback : callbacks) Loop::guard(callback);
}

} // namespace

void Loop::step() {
    // A callback can't make time pass.
    if (stepping) return;
    stepping = true;
    ++stepsDone;
    runPosted();
    Timers::runTimers();
    Actions::advance();
    Timers::runUpdates();
    if (figures) guard(figures);
    Actions::begin();
    Node::freeRemoved();
    stepping = false;
}

void Loop::steps(int count) {
    for (int i = 0; i < count; ++i) step();
}

void Loop::advance(double wallSeconds) {
    saved += std::clamp(wallSeconds, 0.0, LongestFrame) * scale;
    while (saved >= Step - Tolerance && !quitAsked) {
        saved -= Step;
        step();
    }
    // Fast displays draw between two steps, and a press may have set something going there.
    Actions::begin();
    // Frames never come quite evenly. Halfway between two steps each still brings as many as the one before it;
    // near to one, some would bring none and the next ones two, and all that moves would stutter.
    saved += (Step / 2 - saved) * Evening;
}

int64_t Loop::stepCount() {
    return stepsDone;
}

void Loop::setTimeScale(double timeScale) {
    if (timeScale > 0) scale = timeScale;
}

double Loop::timeScale() {
    return scale;
}

Loop::TimerId Loop::every(double seconds, std::function<void()> callback) {
    return Timers::add(nullptr, seconds, true, std::move(callback));
}

Loop::TimerId Loop::after(double seconds, std::function<void()> callback) {
    return Timers::add(nullptr, seconds, false, std::move(callback));
}

Loop::TimerId Loop::everyWallSeconds(double seconds, std::function<void()> callback) {
    return Timers::add(nullptr, seconds, true, std::move(callback), Timers::Time::Wall);
}

void Loop::stop(TimerId id) {
    Timers::stop(id);
}

void Loop::setAnimator(std::function<void()> animator) {
    figures = std::move(animator);
}

void Loop::post(std::function<void()> callback) {
    std::lock_guard lock(postMutex);
    posted.push_back(std::move(callback));
    somethingPosted.notify_all();
}

void Loop::awaitPost(double seconds) {
    std::unique_lock lock(postMutex);
    somethingPosted.wait_for(lock, std::chrono::duration<double>(seconds), [] { return !posted.empty(); });
}

void Loop::guard(const std::function<void()>& callback) {
    if (!callback) return;
    try {
        callback();
    } catch (const std::exception& error) {
        reportError(error.what());
    } catch (...) {
        reportError("unknown error");
    }
}

void Loop::setErrorHandler(std::function<void(const std::string& message)> handler) {
    errorHandler = std::move(handler);
}

void Loop::reportError(const std::string& message) {
    if (!reported.insert(message).second) return;
    if (!errorHandler) {
        Log::error(message);
        return;
    }
    try {
        // A copy: the handler may be replaced while it runs.
        auto handler = errorHandler;
        handler(message);
    } catch (const std::exception& error) {
        Log::error(message + " (and while reporting it: " + error.what() + ")");
    }
}

void Loop::quit() {
    quitAsked = true;
}

bool Loop::quitting() {
    return quitAsked;
}

void Loop::resume() {
    quitAsked = false;
}
