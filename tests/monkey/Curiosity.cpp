#include "tests/monkey/Curiosity.h"

#include <algorithm>

namespace {

/// Between two looks at the whole map.
constexpr int DeedsUntilThought = 50;
/// Each tap on the way makes a far place a little less tempting.
constexpr double Way = 3;

/// Counters and names with numbers are one thing.
std::string withoutDigits(std::string text) {
    std::erase_if(text, [](unsigned char each) { return isdigit(each); });
    return text;
}

std::string frontOf(const std::string& place) {
    size_t comma = place.rfind(", ");
    return comma == place.npos ? place : place.substr(comma + 2);
}

} // namespace

void Curiosity::arrive(const std::string& place) {
    ++places_[place];
    ++fronts_[frontOf(place)];
    if (tried_) ++tried_->ends[place];
    tried_ = nullptr;
    here_ = place;
    if (++deeds_ % DeedsUntilThought == 0) think();
}

void Curiosity::choose(const std::string& thing) {
    tried_ = &things_[{here_, withoutDigits(thing)}];
    ++tried_->tries;
    tried_->last = places_[here_];
}

double Curiosity::boredom(const std::string& thing) const {
    auto known = things_.find({here_, withoutDigits(thing)});
    return known == things_.end() ? deedsAt(here_) / 4.0 : boredomOf(known->second, here_);
}

/// What happens rarely takes some patience.
double Curiosity::boredomOf(const Thing& thing, const std::string& here) const {
    double least = deedsAt(here) + 10.0 * thing.tries;
    for (const auto& [place, times] : thing.ends)
        if (place != here) least = std::min(least, boredomOf(place) + Way * thing.tries / times);
    return least;
}

/// Whoever was there often and never came back to a thing may not find it any more.
double Curiosity::doubt(const Thing& thing, const std::string& place) const {
    return (places_.at(place) - thing.last) / 2.0;
}

/// Sees which places lead on to others, however far.
void Curiosity::think() {
    constexpr int FarthestWay = 8;
    boredom_.clear();
    for (const auto& [place, deeds] : places_) boredom_[place] = deedsAt(place);
    for (int step = 0; step < FarthestWay; ++step)
        for (const auto& [spot, thing] : things_) {
            double& here = boredom_[spot.first];
            here = std::min(here, boredomOf(thing, spot.first) + doubt(thing, spot.first));
        }
}

double Curiosity::boredomOf(const std::string& place) const {
    auto known = boredom_.find(place);
    return known == boredom_.end() ? 0 : known->second;
}

int Curiosity::deedsAt(const std::string& place) const {
    auto known = fronts_.find(frontOf(place));
    return known == fronts_.end() ? 0 : known->second;
}
