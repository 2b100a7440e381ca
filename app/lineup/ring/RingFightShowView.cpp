#include "lineup/ring/RingFightShowView.h"

#include "engine/pictures/Sprite.h"
#include "engine/services/Nth.h"
#include "engine/world/Action.h"
#include "gamedata/battle/Formation.h"
#include "kit/Place.h"
#include "player/UserData.h"
#include "player/arena/RingInfo.h"
#include "player/battle/LineupRelay.h"
#include "shell/ManagerSound.h"
#include "shell/Session.h"

RingFightShowView::RingFightShowView()
    : FightShowView(HERO_FIGHT_FOR_RING) {
    if (int slot = UserData::getFightIndex(HERO_FIGHT_FOR_RING, session<Ring>().heroBattleId); slot > 0)
        chose(slot);
}

void RingFightShowView::chosePosition(int slot) {
    if (!isLocked()) return FightShowView::chosePosition(slot);
    ManagerSound::playNormalButtonSound();
    int64_t heroId = nth(session<Formations>()[HERO_FIGHT_FOR_RING].slots, slot).heroId;
    // Who has won goes on.
    if (heroId == 0 || RingInfo::getHeroHp(heroId) == 0 || session<Ring>().heroBattleId > 0) return;
    chose(slot);
    LineupRelay::tell({.kind = FightEventTapHeroInRingInFightView, .heroId = heroId, .slot = slot});
}

void RingFightShowView::chose(int slot) {
    if (mark_) mark_->remove();
    mark_ = place(add<Sprite>(commonImage("hero/hero_chose.png")), spotOf(slot).foot);
    mark_->setZ(-1);
    mark_->run(repeatForever(sequence({scaleTo(1, 0.75), scaleTo(1, 1)})));
}
