#pragma once

#include <cstdint>
#include <functional>

class Node;

/// Everything that is called by time, in the order in which it was started: the timers and updates of nodes,
/// which rest outside the running scene, and those of the game, which have no owner.
namespace Timers {

enum class Time { Scaled, Wall };
int64_t add(Node* owner, double seconds, bool repeats, std::function<void()> callback,
            Time time = Time::Scaled);
int64_t addUpdate(Node* owner, std::function<void()> callback);
void stop(int64_t id);
void stopAll(const Node* owner);

void runTimers();
void runUpdates();

} // namespace Timers
