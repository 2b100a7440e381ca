#pragma once

#include <cstdint>
#include <functional>
#include <string>

/// Time and the one thread that runs all game code.
///
/// The world advances in steps of 1/60 s in one unchanging order: callbacks from outside, timers, actions,
/// per-step updates, skeletal animation, the beginning of new actions, freeing. However long a frame took, each
/// step that was due runs.
namespace Loop {

constexpr double Step = 1.0 / 60;
/// Times are compared with this tolerance, so 0.1 s is always 6 steps.
constexpr double Tolerance = 1e-6;

/// Runs one step by hand: what tests do.
void step();
void steps(int count);
/// Saves up the wall time that has passed, times the time scale, and runs every step that is full. At most
/// 0.25 s are made up for.
void advance(double wallSeconds);
int64_t stepCount();

/// Speeds up timers, actions, updates and animation alike; not sound, HTTP or the device clock.
void setTimeScale(double scale);
double timeScale();

using TimerId = int64_t;
/// Timers of the game as a whole: they outlive nodes and scenes until stopped.
TimerId every(double seconds, std::function<void()> callback);
TimerId after(double seconds, std::function<void()> callback);
/// In wall time, whatever the time scale.
TimerId everyWallSeconds(double seconds, std::function<void()> callback);
void stop(TimerId id);

/// Moves the figures, once a step, after the updates.
void setAnimator(std::function<void()> animator);

/// Hands a callback from any thread to the game's: it runs between two steps.
void post(std::function<void()> callback);
/// Lets wall time pass, at most so many seconds, until something was posted: whoever steps by hand would else
/// outrun the network.
void awaitPost(double seconds);

/// Runs a callback behind the barrier that fences everything the loop starts: an exception ends that callback
/// only, is reported once and the game plays on.
void guard(const std::function<void()>& callback);
/// Gets the message of every error that hit the barrier; each text comes once a run. Without a handler it is
/// written to the log.
void setErrorHandler(std::function<void(const std::string& message)> handler);
void reportError(const std::string& message);

/// Ends the program in order, once the present callback is over.
void quit();
bool quitting();
/// Takes `quit` back: a test starts the game again in the same program.
void resume();

} // namespace Loop
