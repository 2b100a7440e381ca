#include "tests/storm/Curiosity.h"

#include <algorithm>

namespace {

/// Between two looks at the whole map.
constexpr int DeedsUntilThought = 50;
/// Each screen on the way makes a far place a little less tempting.
constexpr double Way = 3;

/// Counters and names with numbers are one thing.
std::string withoutDigits(std::string text) {
    std::erase_if(text, [](unsigned char each) { return isdigit(each); });
    return text;
}

} // namespace

void Curiosity::arrive(const std::string& place) {
    ++places_[place];
    if (tried_) tried_->to = place;
    tried_ = nullptr;
    here_ = place;
    if (++deeds_ % DeedsUntilThought == 0) think();
}

void Curiosity::choose(const std::string& thing) {
    tried_ = &things_[{here_, withoutDigits(thing)}];
    ++tried_->tries;
}

double Curiosity::boredom(const std::string& thing) const {
    double here = places_.at(here_);
    auto known = things_.find({here_, withoutDigits(thing)});
    if (known == things_.end()) return here / 4;
    const auto& [tries, to] = known->second;
    return to == here_ || to.empty() ? here + tries * 10 : boredomOf(to) + tries / 10.0;
}

/// Sees which places lead on to others, however far.
void Curiosity::think() {
    constexpr int FarthestWay = 8;
    boredom_.clear();
    for (const auto& [place, deeds] : places_) boredom_[place] = deeds;
    for (int step = 0; step < FarthestWay; ++step)
        for (const auto& [spot, thing] : things_) {
            double& here = boredom_[spot.first];
            if (!thing.to.empty()) here = std::min(here, boredomOf(thing.to) + Way);
        }
}

double Curiosity::boredomOf(const std::string& place) const {
    auto known = boredom_.find(place);
    return known == boredom_.end() ? 0 : known->second;
}
