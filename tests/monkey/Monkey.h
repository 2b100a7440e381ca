#pragma once

#include "engine/world/Geometry.h"
#include "tests/monkey/Curiosity.h"
#include "tests/monkey/FaultInjector.h"
#include "tests/play/Phone.h"
#include "tests/support/Luck.h"

#include <deque>
#include <optional>
#include <string>

struct Eyes;
class Node;

/// A player who taps at random, with a liking for what is new and for bad moments, on a game around which much
/// goes wrong. It finds new screens by itself. The same seed plays the same game again.
class Monkey {
public:
    /// `aloud` prints each deed as it is done.
    explicit Monkey(uint32_t seed, bool aloud = false);

    /// One deed of the finger and a pause, then a look whether all is well. From time to time it goes home.
    /// False once something is broken.
    bool tap();
    /// What is broken.
    const std::string& fault() const { return fault_; }
    /// The last deeds, a line each.
    std::string story() const;
    /// Two runs of one seed agree on it.
    uint64_t fingerprint() const { return fingerprint_; }
    const Curiosity& curiosity() const { return curiosity_; }
    /// The longest steps of the game, in milliseconds of this machine, each with the deed before it.
    const std::multimap<double, std::string>& longestSteps() const { return longestSteps_; }

private:
    void tell(const std::string& deed);
    void fail(const std::string& what);
    void wait(double seconds);
    void step();

    Node* choose(const Eyes& eyes);
    void touch(const Eyes& eyes);
    void obey(Vec2 point);
    void enter(const Eyes& eyes);
    void giveBattle(const Eyes& eyes);
    void openHidden();
    void type();
    void drag(Vec2 from);
    void press(Vec2 point, double seconds, int finger = 0);

    void goHome();
    void leave(const Eyes& eyes);
    void settle();
    void checkMemory();

    bool aloud_;
    Luck luck_;
    Phone phone_;
    FaultInjector faults_;
    std::string fault_;
    std::deque<std::string> story_;
    Curiosity curiosity_;
    std::multimap<double, std::string> longestSteps_;
    uint64_t fingerprint_ = 14695981039346656037u;
    /// Nodes outside the scene at the last return, and how often there were more without ever fewer.
    size_t kept_ = 0;
    int growths_ = 0;
};
