#include "lineup/ring/RingVsView.h"

#include "engine/pictures/Sprite.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/battle/FormulaDM.h"
#include "gamedata/heroes/Roster.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/icons/HeroHead.h"
#include "lineup/HpShare.h"
#include "lineup/ring/RingEnemyShowView.h"
#include "player/arena/RingInfo.h"
#include "shell/Session.h"

namespace {

constexpr double FromMiddle = 130;
constexpr double Own = -1, Enemy = 1; // sides

} // namespace

RingVsView::RingVsView(const Wave& enemies) {
    setAnchor(Center);
    auto* plate = add<Sprite>(commonImage("info_bg_4.png"));
    setSize(plate->size());
    place(plate, middleOf(this));
    place(add<Sprite>(commonImage("fight/fight_vs_2.png")), middleOf(this));

    const Ring& ring = session<Ring>();
    addEnergy(Own, ring.grid);
    addEnergy(Enemy, ring.enemyGrid);
    updateHero(ring.heroBattleId);
    const HeroTable* enemy = RingEnemies::isCurrentKnown(enemies) ? RingEnemies::current(enemies) : nullptr;
    addHead(Enemy, enemy, enemy ? hpShare(*enemy) : 1);
}

void RingVsView::updateHero(int64_t heroId) {
    const HeroTable* hero = session<Roster>().find(heroId);
    heroId_ = hero ? heroId : 0;
    if (head_) head_->remove();
    head_ = addHead(Own, hero, hero ? hpShare(*hero, RingInfo::getHeroHp(heroId)) : 1);
}

Node* RingVsView::addHead(double side, const HeroTable* hero, double hp) {
    auto* group = place(add<Node>(), middleOf(this) + Vec2{side * FromMiddle, 14});
    Ref<Node> head = createHeroFightHead(hero);
    head->setScale(0.7);
    group->addChild(head);
    if (!hero) return group;
    auto* bar =
        group->add<ProgressBar>("fight/fight_hp.png", "fight/fight_hpbg.png", ProgressBar::DIRECTION_VERTICAL);
    place(bar, {side * 62, 0})->setPercent(hp);
    return group;
}

void RingVsView::addEnergy(double side, int64_t energy) {
    auto* bar = add<ProgressBar>("bar_12.png", "bar_bg_12.png");
    place(bar, middleOf(this) + Vec2{side * FromMiddle, -50})->setScale(0.55);
    bar->setPercent(static_cast<double>(energy) / FormulaDM::maxMp);
}
