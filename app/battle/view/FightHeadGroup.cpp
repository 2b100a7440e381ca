#include "battle/view/FightHeadGroup.h"

#include "battle/field/FightInfo.h"
#include "battle/fighter/ManualHeroEntity.h"
#include "battle/view/FightSkillView.h"
#include "engine/pictures/Sprite.h"
#include "engine/services/Nth.h"
#include "engine/world/Action.h"
#include "gamedata/battle/FormulaDM.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"

namespace {

constexpr Vec2 SmallPlace = {-84, -26};
constexpr double SmallScale = 0.6;

} // namespace

FightHeadGroup::FightHeadGroup(int lane)
    : lane_(lane) {
    setCascadeOpacity(true);
    first_ = add<FightSkillView>(lane, true);
    subs_ = place(add<FightSkillView>(lane, false), SmallPlace);
    subs_->setScale(SmallScale);
    mpBar_ = place(add<ProgressBar>("fight/fight_mp.png", "fight/fight_mpbg.png"), {-20, -84});
    setVisible(false);
}

void FightHeadGroup::clear() {
    for (FightSkillView* head : {first_, subs_}) head->setEntity(nullptr);
}

void FightHeadGroup::update(const FightInfo& info) {
    if (!visible()) return;
    for (FightSkillView* head : {first_, subs_}) head->update();
    double mp = nth(info.attack(), lane_);
    if (mp == mp_) return;
    mpBar_->animatePercent(mpBar_->getPercent(), mp / FormulaDM::maxMp);
    mp_ = mp;
}

std::optional<Vec2> FightHeadGroup::placeOf(const BaseEntity& entity) const {
    for (const FightSkillView* head : {first_, subs_})
        if (head->entity() == &entity) return head->toScreen(middleOf(head));
    return {};
}

void FightHeadGroup::setEntity(ManualHeroEntity& entity, bool front) {
    (front ? first_ : subs_)->setEntity(&entity);
}

void FightHeadGroup::setEnabled(bool enabled) {
    for (FightSkillView* head : {first_, subs_}) head->setEnabled(enabled);
}

void FightHeadGroup::show(bool shown) {
    constexpr double fading = 0.6;
    stopAllActions();
    // An empty lane has one empty frame.
    subs_->setVisible(subs_->entity());
    if (shown)
        run(sequence({::show(), fadeIn(fading)}));
    else if (visible())
        run(sequence({fadeOut(fading), hide()}));
}

void FightHeadGroup::exchange() {
    constexpr double moving = 0.3, whole = 0.4;
    setEnabled(false);
    subs_->run(together({moveTo(moving, {}), scaleTo(moving, 1)}));
    first_->run(together({moveTo(moving, SmallPlace), scaleTo(moving, SmallScale)}));
    after(whole, [this] { changeHeads(); });
}

void FightHeadGroup::changeHeads() {
    std::swap(first_, subs_);
    subs_->setZ(1);
    first_->setZ(0);
    showChangeLabel();
}

void FightHeadGroup::showChangeLabel() {
    constexpr double way = 60, fading = 0.2;
    auto* label = place(add<Sprite>(commonImage("fight/fight_c.png")), {0, -30});
    label->setZ(2);
    label->run(sequence(
        {together({moveBy(fading, {way, 0}), fadeIn(fading)}), delay(0.6), fadeOut(fading), removeSelf()}));
}
