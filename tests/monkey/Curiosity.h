#pragma once

#include <map>
#include <string>

/// What the player knows of the game, and what still draws them: things never tried, and the ways that lead to
/// places where they hardly were.
class Curiosity {
public:
    /// After each deed: where the player is now.
    void arrive(const std::string& place);
    /// The player chose a thing in the place where they are.
    void choose(const std::string& thing);
    /// How little a thing here draws them.
    double boredom(const std::string& thing) const;

    /// How many deeds each place got.
    const std::map<std::string, int>& places() const { return places_; }
    size_t thingsTried() const { return things_.size(); }

private:
    struct Thing {
        int tries = 0;
        /// How many deeds its place had got at the last try.
        int last = 0;
        /// Where they led, and how often.
        std::map<std::string, int> ends = {};
    };
    using Spot = std::pair<std::string, std::string>; ///< a place and a thing there

    void think();
    double boredomOf(const Thing& thing, const std::string& here) const;
    double doubt(const Thing& thing, const std::string& place) const;
    double boredomOf(const std::string& place) const;
    int deedsAt(const std::string& place) const;

    std::map<std::string, int> places_;
    /// The same for the screen or dialog in front, whatever is behind it.
    std::map<std::string, int> fronts_;
    std::map<Spot, Thing> things_;
    /// Of a place, or of the best that can be reached from it.
    std::map<std::string, double> boredom_;
    std::string here_;
    Thing* tried_ = nullptr;
    int deeds_ = 0;
};
