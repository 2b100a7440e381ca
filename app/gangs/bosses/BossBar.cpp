#include "gangs/bosses/BossBar.h"

#include "battle/fighter/BaseEntity.h"
#include "engine/Sprite.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"

#include <cmath>

BossBar::BossBar()
    : bar_(add<ProgressBar>("fight/fight_boss_bar.png", "fight/fight_boss_hpb.png")) {
    place(add<Sprite>(commonImage("gang/boss1.png")), {-bar_->size().width / 2 - 24, 2});
}

void BossBar::follow(BaseEntity& boss) {
    boss.hpChangeCallback = [this, &boss](double) { update(boss); };
    update(boss);
}

void BossBar::update(const BaseEntity& boss) {
    hp_ = boss.getHp();
    bar_->setPercent(boss.getMaxHp() > 0 ? std::ceil(hp_ / boss.getMaxHp() * 100) / 100 : 0);
}
