#include "lineup/result/BalanceHeroExpView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Effect.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/icons/HeroHead.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"

namespace {

constexpr Size Cell = {105, 165};
constexpr double HeadScale = 0.82;
constexpr Vec2 Bar = {Cell.width / 2, 32};

} // namespace

BalanceHeroExpView::BalanceHeroExpView(const HeroTable& hero, const HeroUpgrade& upgrade)
    : upgrade_(upgrade) {
    setAnchor(Center);
    setSize(Cell);
    auto* head = add<HeroHead>(hero);
    head->setScale(HeadScale);
    place(head, {Cell.width / 2, Cell.height - 10 - head->size().height * HeadScale / 2});
    bar_ = place(add<ProgressBar>("bar_6.png", "bar_bg_5.png"), Bar);
    bar_->setPercent(upgrade.oldPercent);
    if (upgrade.full == HeroUpgrade::Before) addFullBar();
    auto* gain = add<Label>("EXP+" + std::to_string(upgrade.addExp), FONTS_SIZE_BIG, Hue::Cream);
    fit(place(gain, {Cell.width / 2, 12}, Center), Cell.width);
}

void BalanceHeroExpView::addFullBar() {
    auto* full = place(add<Sprite>(commonImage("bar_8.png")), Bar);
    place(full->add<Sprite>(commonImage("label_exp_full.png")), middleOf(full))->setScale(0.7);
}

void BalanceHeroExpView::startShow() {
    bar_->animatePercent(upgrade_.oldPercent, upgrade_.newPercent, upgrade_.level, [this] { showEnd(); });
}

void BalanceHeroExpView::showEnd() {
    if (upgrade_.full == HeroUpgrade::Now) addFullBar();
    if (upgrade_.level <= 0) return;
    ManagerSound::playSound("ui_hero_upgrade");
    playEffect(this, middleOf(this) + Vec2{0, 25}, {"shengli_shengji_mc", "hero_upgrade"});
}
