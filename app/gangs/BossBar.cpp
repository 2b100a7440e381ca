#include "gangs/BossBar.h"

#include "battle/fighter/BaseEntity.h"
#include "gamedata/Percent.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"

BossBar::BossBar(Ref<Node> portrait)
    : bar_(add<ProgressBar>("fight/fight_boss_bar.png", "fight/fight_boss_hpb.png")) {
    if (portrait) addChild(place(portrait.get(), {-bar_->size().width / 2 - 24, 2}));
}

void BossBar::follow(BaseEntity& boss) {
    boss.hpChangeCallback = [this, &boss](double) { update(boss); };
    update(boss);
}

void BossBar::update(const BaseEntity& boss) {
    bosses_[&boss] = {boss.getHp(), boss.getMaxHp()};
    double all = 0;
    for (const auto& [entity, life] : bosses_) all += life.maxHp;
    bar_->setPercent((100 - percentOf(all - getHp(), all)) / 100.0);
}

double BossBar::getHp() const {
    double hp = 0;
    for (const auto& [entity, life] : bosses_) hp += life.hp;
    return hp;
}
