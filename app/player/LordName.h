#pragma once

#include "protocol/Listener.h"

#include <functional>
#include <string>
#include <string_view>

/// What a lord may be called, at the beginning and later.
namespace LordName {

/// Applies answers; once, at the start of the program.
void connect();

/// What was typed, without its blanks.
std::string clean(std::string_view typed);
/// Tells the player what is wrong with a clean name; empty when it may be used.
std::string refusal(const std::string& name);

/// What another name costs, in ingots.
inline constexpr int modifyNickNeed = 100;
/// Says what stands against another name, or pays for it and takes it.
void asynRename(const std::string& name, Listener<> done);

/// A dice for suggested names: the six that were sent last, then new ones from the server.
class Dice {
public:
    /// The next name; nothing when the server has none. `owner` must own the dice.
    void roll(const Owner& owner, std::function<void(const std::string& name)> show);

private:
    size_t shown_ = 0;
};

} // namespace LordName
