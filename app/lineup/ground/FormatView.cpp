#include "lineup/ground/FormatView.h"

#include "engine/pictures/Sprite.h"
#include "engine/services/Nth.h"
#include "gamedata/battle/FormulaDM.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "lineup/ground/StandingHero.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr Size ParadeSize = {290, 110}, RingSize = {680, 130};

} // namespace

FormatView::FormatView(Direction direction, Ground ground)
    : direction_(direction)
    , ground_(ground) {
    setAnchor(Center);
    setSize(ground == Ground::Parade ? ParadeSize : RingSize);
    setCascadeOpacity(true);
    setTouchArea({-70, -40, size().width + 140, size().height + 160});
    for (int slot = 1; slot <= slotCount(); ++slot) {
        Spot spot = spotOf(slot);
        const char* picture =
            slot <= LANES || ground == Ground::Ring ? "hero/hero_stand_front.png" : "hero/hero_stand_rear.png";
        auto* plate = place(add<Sprite>(commonImage(picture)), spot.foot);
        plate->setScale(spot.scale);
        plate->setZ(-1);
        nth(plates_, slot) = plate;
    }
}

FormatView::Spot FormatView::spotOf(int slot) const {
    static constexpr Spot spots[] = {{{290, 110}, 0.7, 2}, {{251, 63}, 0.85, 4}, {{203, 0}, 1, 6},
                                     {{128, 105}, 0.7, 1}, {{75, 63}, 0.85, 3},  {{0, 0}, 1, 5}};
    // A slight bow, its middle further away.
    if (ground_ == Ground::Ring)
        return {
            {size().width * (slot - 1) / 4, slot == 1 || slot == 5 ? 0.0 : 10.0}, 0.9, slot == 1 || slot == 5};
    Spot spot = spots[slot - 1];
    if (direction_ == FORMAT_DIRECTION_LEFT) spot.foot.x = size().width - spot.foot.x;
    return spot;
}

bool FormatView::isAt(int slot, Vec2 screenPoint, int carried) const {
    if (!nth(heroes_, slot) || slot == carried) return getPositionBgAtIndex(slot)->covers(screenPoint);
    Vec2 way = fromScreen(screenPoint) - spotOf(slot).foot;
    return std::abs(way.x) <= StandingHero::TouchedWidth / 2 && way.y >= 0 &&
           way.y <= StandingHero::TouchedHeight;
}

int FormatView::slotAt(Vec2 screenPoint, int carried) const {
    // The nearest ones hide the others.
    constexpr int FromTheFront[] = {3, 6, 2, 5, 1, 4};
    for (int slot : FromTheFront)
        if (slot <= slotCount() && isAt(slot, screenPoint, carried)) return slot;
    return 0;
}

int FormatView::getFightMemberNum() const {
    return static_cast<int>(heroes_.size() - std::count(heroes_.begin(), heroes_.end(), nullptr));
}

StandingHero* FormatView::putHero(int slot, const HeroTable& hero) {
    Spot spot = spotOf(slot);
    bool right = direction_ == FORMAT_DIRECTION_RIGHT;
    auto* figure = place(
        add<StandingHero>(hero, right ? StandingHero::Looks::Right : StandingHero::Looks::Left), spot.foot);
    figure->setStature(spot.scale);
    figure->setZ(spot.order);
    return nth(heroes_, slot) = figure;
}

void FormatView::exchangePositionTable(int slot, int other) {
    std::swap(nth(heroes_, slot), nth(heroes_, other));
}

StandingHero* FormatView::clearPositionTable(int slot) {
    return std::exchange(nth(heroes_, slot), nullptr);
}

void FormatView::showPositionMp(const ByLane<int64_t>& energies) {
    double side = direction_ == FORMAT_DIRECTION_RIGHT ? -1 : 1;
    for (int lane = 1; lane <= LANES; ++lane) {
        Spot spot = spotOf(lane);
        auto* bar = place(add<ProgressBar>("bar_12.png", "bar_bg_12.png"), spot.foot + Vec2{side * 63, 60});
        bar->setScale(0.5);
        bar->setZ(spot.order);
        bar->setPercent(static_cast<double>(nth(energies, lane)) / FormulaDM::maxMp);
    }
}

void FormatView::showLock(int slot) {
    Node* plate = getPositionBgAtIndex(slot);
    plate->setColor({120, 120, 120});
    place(plate->add<Sprite>(commonImage("icon_lock.png")), middleOf(plate) + Vec2{0, 14})->setScale(0.8);
}
