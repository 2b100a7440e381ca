#include "battle/view/FightSkillView.h"

#include "battle/field/FightManager.h"
#include "battle/fighter/ManualHeroEntity.h"
#include "battle/view/SkillMovie.h"
#include "battle/view/TimeView.h"
#include "engine/pictures/Armature.h"
#include "engine/pictures/Disc.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/icons/HeroHead.h"

#include <cmath>
#include <numbers>

namespace {

constexpr double Rim = 63;

std::string hpPicture(double share) {
    const char* kind = share > 0.6 ? "" : share > 0.4 ? "2" : share > 0.2 ? "3" : "4";
    return std::string("fight/fight_hp") + kind + ".png";
}

/// Along the upper left rim, where the rear's head leaves room.
void addStars(Node* badges, int star) {
    constexpr double first = 150, pitch = 16;
    Stars stars = starsOf(star);
    for (int i = 0; i < stars.count; ++i) {
        double angle = (first - i * pitch) * std::numbers::pi / 180;
        place(badges->add<Sprite>(commonImage(stars.red ? "star_3.png" : "star.png")),
              Vec2{std::cos(angle), std::sin(angle)} * Rim);
    }
}

} // namespace

FightSkillView::FightSkillView(int lane, bool large) {
    setSize({130, 130});
    setAnchor(Center);
    setCascadeOpacity(true);
    Vec2 middle = middleOf(this);
    auto addLight = [&](const char* name, const char* folder) {
        Node* light = place(add<Node>(), middle);
        light->setZ(1);
        light->setCascadeOpacity(true);
        light->addChild(SkillMovie::looping(name, folder));
        return light;
    };
    light_ = addLight(large ? "fullmp1" : "fullmp2", SkillMovie::EffectFolder);
    weaponLight_ = addLight("sb_huoyan", SkillMovie::WeaponFolder);
    head_ = place(add<Node>(), middle);
    head_->setCascadeOpacity(true);
    maskView_ = place(add<Disc>(60, Color{0, 0, 0}, 178), middle);
    deadLabel_ = place(add<Sprite>(commonImage("fight/fight_dead.png")), middle);
    timeView_ = place(add<TimeView>(), middle);
    hpBar_ =
        place(add<ProgressBar>("fight/fight_hp.png", "fight/fight_hpbg.png", ProgressBar::DIRECTION_VERTICAL),
              {middle.x + Rim + 14, middle.y});
    auto* number = place(add<Sprite>(commonImage("icon_" + std::to_string(lane) + ".png")), {112, 14});
    number->setScale(0.9);
    badges_ = place(add<Node>(), middle);
    badges_->setCascadeOpacity(true);
    // What is to be read lies over the light.
    for (Node* sign : {static_cast<Node*>(hpBar_), static_cast<Node*>(number), badges_}) sign->setZ(2);
    onTouch([this](const Touch& touch) {
        if (touch.phase == TouchPhase::Began) cast();
        return true;
    });
    setEntity(nullptr);
}

void FightSkillView::setEntity(ManualHeroEntity* entity) {
    entity_ = entity;
    share_.reset();
    setHead();
    hpBar_->setVisible(entity);
    for (Node* part :
         {light_, weaponLight_, maskView_, static_cast<Node*>(deadLabel_), static_cast<Node*>(timeView_)})
        part->setVisible(false);
    update();
}

void FightSkillView::setHead() {
    head_->removeAllChildren();
    badges_->removeAllChildren();
    if (!entity_) {
        head_->add<Sprite>(commonImage("fight/fight_q_b1.png"));
        return;
    }
    const HeroTable& hero = entity_->baseData.hero;
    Ref<Node> head = createHeroFightHead(&hero);
    head_->addChild(head);
    addStars(badges_, hero.heroStar);
    if (hero.kind->grade > 0)
        place(badges_->add<Sprite>(commonImage("icon_grade_" + std::to_string(hero.kind->grade) + ".png")),
              {47, 51})
            ->setScale(0.8);
    timeView_->setPicture(commonImage("fight/head/h_" + hero.kind->asset + ".png"));
}

void FightSkillView::update() {
    if (!entity_) return;
    updateHp();
    const FightInfo& info = entity_->manager.info;
    bool dead = *share_ <= 0, resting = info.getRestTime(*entity_) > 0;
    maskView_->setVisible(dead || resting);
    deadLabel_->setVisible(dead);
    const auto& cooldown = entity_->mainSkill.cdTimeData();
    timeView_->update(cooldown && !dead && !resting ? cooldown->getTime() : 0,
                      entity_->mainSkill.getSkillCdTime());
    bool lit = enabled_ && !dead && info.isReady(*entity_) && isHeard();
    bool weapon = entity_->mainSkill.sbSkillEable();
    light_->setVisible(lit && !weapon);
    weaponLight_->setVisible(lit && weapon);
}

bool FightSkillView::isHeard() const {
    const FightManager& manager = entity_->manager;
    const BaseEntity* fights = manager.getStateHero(*entity_, Figure::State::Active);
    return !manager.battleCompleted() && fights && (fights == entity_) == entity_->baseData.first;
}

void FightSkillView::updateHp() {
    double share = entity_->getHp() / entity_->getMaxHp();
    if (share == share_) return;
    hpBar_->setBar(hpPicture(share));
    hpBar_->animatePercent(hpBar_->getPercent(), share);
    share_ = share;
}

void FightSkillView::cast() {
    if (!entity_ || !enabled_ || *share_ <= 0) return;
    FightInfo& info = entity_->manager.info;
    if (!info.autoFlag() && info.canSkill(*entity_)) entity_->doMainskill();
}
