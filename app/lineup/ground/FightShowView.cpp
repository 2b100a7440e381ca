#include "lineup/ground/FightShowView.h"

#include "engine/pictures/Sprite.h"
#include "engine/services/Nth.h"
#include "engine/world/Action.h"
#include "gamedata/heroes/SolderDM.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "lineup/HpShare.h"
#include "lineup/ground/StandingHero.h"
#include "player/UserData.h"
#include "player/battle/LineupRelay.h"
#include "player/battle/ModeRules.h"
#include "player/guide/NewerDM.h"
#include "shell/ManagerSound.h"
#include "shell/Session.h"

#include <utility>

namespace {

constexpr double EXCHANGE_POSITION_MOVE_TIME = 0.12; // seconds
/// Heroes pulled further down leave the lineup.
constexpr double Edge = -50;
/// Where a pulled hero hangs under the finger, from its feet.
constexpr Vec2 Grip = {0, 60};

const Formation::Slot& slotOf(FormationPurpose purpose, int slot) {
    return nth(session<Formations>()[purpose].slots, slot);
}

} // namespace

FightShowView::FightShowView(FormationPurpose purpose)
    : FormatView(FORMAT_DIRECTION_RIGHT, purpose == HERO_FIGHT_FOR_RING ? Ground::Ring : Ground::Parade)
    , purpose_(purpose) {
    FightList heroes = getFightList(purpose);
    for (int slot = 1; slot <= slotCount(); ++slot)
        if (nth(heroes, slot)) heroAppear(slot);
    follow(
        this, [purpose] { return session<Formations>()[purpose].slots; },
        [this](const auto&) { showPositionCooperate(); });

    onTouch([this](const Touch& touch) { return take(touch); });
    LineupRelay::join(LineupRelay::Part::Lineup, this,
                      [this](const FightEvent& event) { onResponseEvent(event); });
    LineupRelay::setPlaces(
        this, {purpose, [this] { return getStatus() == VIEW_STATUS_EXCHANGE ? 0 : getFreePosition(); },
               [this] { showNoFreePosition(); }});
}

void FightShowView::onResponseEvent(const FightEvent& event) {
    if (locked_) return;
    switch (event.kind) {
    case FightEventTapHeroListViewAtOffExchange:
        if (picked_ > 0) startOffFight(picked_);
        return;
    case FightEventOnHeroOffInHeroListView:
    case FightEventOnHeroOffInEmployListView:
        if (int slot = UserData::getFightIndex(purpose_, event.heroId, event.hired);
            slot > 0 && getStatus() != VIEW_STATUS_EXCHANGE)
            startOffFight(slot);
        return;
    case FightEventOnHeroForFightInHeroListView:
    case FightEventOnHeroForFightInEmployListView:
        unshowOffFight();
        heroAppear(event.slot);
        if (getPositionHeadAtIndex(event.slot)) getPositionHeadAtIndex(event.slot)->land();
        return;
    default: return;
    }
}

int FightShowView::getFreePosition() const {
    for (int slot = 1; slot <= slotCount(); ++slot)
        if (NewerDM::isPositionOpen(slot) && slotOf(purpose_, slot).heroId == 0) return slot;
    return 0;
}

int FightShowView::getFreePositionNum() const {
    int free = 0;
    for (int slot = 1; slot <= slotCount(); ++slot)
        if (NewerDM::isPositionOpen(slot) && slotOf(purpose_, slot).heroId == 0) ++free;
    return free;
}

void FightShowView::showNoFreePosition() {
    for (int slot = 1; slot <= slotCount(); ++slot) {
        auto* light = place(add<Sprite>(commonImage("hero/hero_chose.png")), spotOf(slot).foot);
        light->setScale(spotOf(slot).scale);
        light->setOpacity(0);
        light->run(sequence({fadeIn(0.3), delay(0.4), fadeOut(0.25), removeSelf()}));
    }
}

void FightShowView::showHeroHp() {
    showsHp_ = true;
    FightList heroes = getFightList(purpose_);
    for (int slot = 1; slot <= slotCount(); ++slot) {
        const HeroTable* hero = nth(heroes, slot);
        if (!hero || !getPositionHeadAtIndex(slot)) continue;
        getPositionHeadAtIndex(slot)->showHp(hpShare(
            *hero, slotOf(purpose_, slot).hired ? hero->heroHp : ModeRules::getHeroHp(purpose_, hero->heroId)));
    }
}

void FightShowView::showPositionCooperate() {
    if (purpose_ == HERO_FIGHT_FOR_RING) return;
    FightList heroes = getFightList(purpose_);
    for (int slot = 1; slot <= slotCount(); ++slot) {
        const HeroTable* hero = nth(heroes, slot);
        if (!hero || !getPositionHeadAtIndex(slot)) continue;
        std::vector<bool> bonds;
        for (const Solder* bond : SolderDM::getHeroSolder(hero->heroId))
            bonds.push_back(SolderDM::isHeroSolderActive(heroes, *bond));
        getPositionHeadAtIndex(slot)->showBonds(bonds);
    }
}

void FightShowView::setLocked() {
    locked_ = true;
    if (picked_ > 0) putBack();
}

void FightShowView::setInCooperate(bool on) {
    inCooperate_ = on;
    if (on && picked_ > 0) putBack();
}

bool FightShowView::take(const Touch& touch) {
    switch (touch.phase) {
    case TouchPhase::Began:
        pressed_ = slotAt(touch.point);
        pickedBefore_ = picked_;
        dragging_ = false;
        return pressed_ > 0;
    case TouchPhase::Moved: drag(touch.point); return true;
    case TouchPhase::Ended:
        if (isAt(pressed_, touch.point)) {
            stopDrag();
            chosePosition(pressed_);
        } else if (dragging_) {
            drop(touch.point);
        }
        return true;
    case TouchPhase::Cancelled: stopDrag(); return true;
    }
    return true;
}

void FightShowView::stopDrag() {
    if (!std::exchange(dragging_, false) || picked_ == 0) return;
    putBack();
    if (pickedBefore_ > 0) showOffFight(pickedBefore_);
}

void FightShowView::chosePosition(int slot) {
    ManagerSound::playNormalButtonSound();
    int64_t heroId = slotOf(purpose_, slot).heroId;
    if (inCooperate_) {
        if (heroId != 0) LineupRelay::tell({.kind = FightEventTapHeroInCooperateInFightView, .heroId = heroId});
        return;
    }
    switch (getStatus()) {
    case VIEW_STATUS_OK:
        if (heroId != 0) showOffFight(slot);
        return;
    case VIEW_STATUS_OFF: return slot == picked_ ? putBack() : exchangePosition(picked_, slot);
    case VIEW_STATUS_EXCHANGE: return;
    }
}

void FightShowView::drag(Vec2 screenPoint) {
    if (!dragging_) {
        bool busy = locked_ || inCooperate_ || getStatus() == VIEW_STATUS_EXCHANGE;
        // Until the finger has left the slot it may be a tap.
        if (isAt(pressed_, screenPoint) || busy || slotOf(purpose_, pressed_).heroId == 0) return;
        if (picked_ != pressed_) {
            unshowOffFight();
            showOffFight(pressed_);
        }
        dragging_ = true;
    }
    if (picked_ == 0) return;
    StandingHero* hero = getPositionHeadAtIndex(picked_);
    hero->setPosition(fromScreen(screenPoint) - Grip * spotOf(picked_).scale);
    hero->setZ(20);
}

void FightShowView::drop(Vec2 screenPoint) {
    int target = slotAt(screenPoint, picked_);
    dragging_ = false;
    if (picked_ == 0) return;
    // Over no slot itself, the finger may have set the hero's feet on one.
    if (target == 0) target = slotAt(toScreen(getPositionHeadAtIndex(picked_)->position()), picked_);
    if (target > 0 && target != picked_ && NewerDM::isPositionOpen(target))
        return exchangePosition(picked_, target);
    if (fromScreen(screenPoint).y < Edge)
        return LineupRelay::tell({.kind = FightEventTapHeroListViewAtOffExchange});
    putBack();
}

void FightShowView::putBack() {
    unshowOffFight();
    LineupRelay::tell({.kind = FightEventExitOffExchangeFromFightView});
}

void FightShowView::heroAppear(int slot) {
    const HeroTable* hero = nth(getFightList(purpose_), slot);
    if (!hero) return;
    StandingHero* figure = putHero(slot, *hero);
    if (slotOf(purpose_, slot).hired) figure->showHired();
    if (showsHp_) showHeroHp();
}

void FightShowView::showOffFight(int slot) {
    // A hero may have left the roster and still stand in the lineup.
    if (!getPositionHeadAtIndex(slot)) return;
    picked_ = slot;
    getPositionHeadAtIndex(slot)->lift();
    showOffLight();
    const Formation::Slot& place = slotOf(purpose_, slot);
    LineupRelay::tell({.kind = FightEventStartOffExchangeFromFightView,
                       .heroId = place.heroId,
                       .hired = place.hired,
                       .slot = slot});
}

void FightShowView::unshowOffFight() {
    if (picked_ == 0) return;
    unShowOffLight();
    goHome(std::exchange(picked_, 0));
}

void FightShowView::exchangePosition(int source, int target) {
    if (!NewerDM::isPositionOpen(target)) return;
    ManagerSound::playSound("ui_hero_exchange");
    picked_ = 0;
    unShowOffLight();
    auto& slots = session<Formations>()[purpose_].slots;
    std::swap(nth(slots, source), nth(slots, target));
    exchangePositionTable(source, target);
    goHome(source);
    goHome(target);
    moving_ = true;
    after(EXCHANGE_POSITION_MOVE_TIME, [this] { moving_ = false; });
    LineupRelay::tell({.kind = FightEventOnExchangePosition, .sourceIndex = source, .dstIndex = target});
}

void FightShowView::startOffFight(int slot) {
    unShowOffLight();
    if (picked_ != slot) unshowOffFight();
    picked_ = 0;
    Formation::Slot gone = std::exchange(nth(session<Formations>()[purpose_].slots, slot), {});
    if (StandingHero* hero = clearPositionTable(slot)) hero->leave();
    LineupRelay::tell(
        {.kind = FightEventHeroOffFromFightView, .heroId = gone.heroId, .hired = gone.hired, .slot = slot});
}

void FightShowView::goHome(int slot) {
    StandingHero* hero = getPositionHeadAtIndex(slot);
    if (!hero) return;
    Spot spot = spotOf(slot);
    hero->setZ(spot.order);
    hero->goHome(spot.foot, spot.scale, EXCHANGE_POSITION_MOVE_TIME);
}

void FightShowView::showOffLight() {
    unShowOffLight();
    lights_ = add<Node>();
    lights_->setZ(-1);
    for (int slot = 1; slot <= slotCount(); ++slot) {
        if (slot == picked_ || !NewerDM::isPositionOpen(slot)) continue;
        auto* light = place(lights_->add<Sprite>(commonImage("hero/hero_chose.png")), spotOf(slot).foot);
        double scale = spotOf(slot).scale;
        light->setScale(scale);
        light->run(repeatForever(sequence({scaleTo(1.15, scale * 1.2), scaleTo(1.1, scale)})));
    }
}

void FightShowView::unShowOffLight() {
    if (lights_) lights_->remove();
    lights_ = nullptr;
}
