/*
 * Draws one piece of equipment between a ground and the frame of its quality, and tells whether it
 * can grow. The constructor builds the bare picture; marks and arrow come only when asked for, and
 * neither appears at level 0. The arrow functions further down are free, so that other pictures
 * can bear the same arrow.
 */
#include "kit/icons/EquipView.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/EquipDM.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "player/heroes/EquipBO.h"

#include <algorithm>

namespace {

constexpr double Side = 119;
constexpr double MarkPitch = 21;

} // namespace

// Slots count from 1, the hero's arrays from 0. The quality is held within white and purple,
// because it becomes part of a file name.
EquipView::EquipView(const HeroTable& hero, int slot)
    : heroId_(hero.heroId)
    , slot_(slot)
    , quality_(std::clamp<int>(EquipDM::getEquipQuality(hero, slot), EQUIP_QUALITY_WHITE, EQUIP_QUALITY_PURPLE))
    , level_(hero.equipLv[slot - 1]) {
    setAnchor(Center);
    setSize({Side, Side});
    setCascadeOpacity(true);
    place(add<Sprite>(commonImage("item_q_0.png")), middleOf(this));
    picture_ = add<Sprite>(EquipDM::getEquipAsset(hero.kind->equips[slot - 1], quality_));
    place(picture_, middleOf(this) + Vec2{0, 2})->setScale(1.05);
    place(add<Sprite>(commonImage("item_q_" + std::to_string(quality_) + ".png")), middleOf(this));
}

void EquipView::showMarks() {
    if (level_ <= 0) return;
    int lit = EquipDM::getPlus(quality_, slot_, level_);
    for (int i = 0; i < EquipDM::getPromoteUpgradeNum(quality_, slot_); ++i) {
        // Marks run downwards from y 102, then 81, 60 and so on, and the lit ones come first.
        auto* mark = place(add<Sprite>(commonImage("star_bg.png")), {15, Side - 17 - i * MarkPitch});
        if (i < lit) place(mark->add<Sprite>(commonImage("star.png")), middleOf(mark));
    }
}

void EquipView::removePicture() {
    picture_->remove();
}

void EquipView::showArrow() {
    if (level_ <= 0) return;
    // The arrow gets a node of its own, as large as the view, so that clearing it at a change
    // leaves picture and marks alone.
    auto* corner = add<Node>();
    corner->setSize(size());
    corner->setCascadeOpacity(true);
    follow(
        corner, [id = heroId_, slot = slot_] { return getEquipGrowth(id, slot); },
        [corner](Growth growth) {
            corner->removeAllChildren();
            addGrowthArrow(corner, growth);
        });
}

Growth getEquipGrowth(int64_t heroId, int slot) {
    switch (EquipBO::isHeroEquipCanMerge(heroId, slot)) {
    case EquipBO::Readiness::Ready:
    case EquipBO::Readiness::Mergeable: return Growth::Ready;
    case EquipBO::Readiness::HeroLevel: return Growth::Waiting;
    default: return Growth::None;
    }
}

Ref<Node> createGrowthArrow(Growth growth) {
    if (growth == Growth::None) return {};
    return make<Sprite>(commonImage(growth == Growth::Ready ? "arrow_3.png" : "arrow_7.png"));
}

void addGrowthArrow(Node* on, Growth growth) {
    Ref<Node> arrow = createGrowthArrow(growth);
    if (!arrow) return;
    arrow->setPosition(on->size().width - 22, on->size().height - 26);
    // Up 5 and down 5 again, so the arrow doesn't drift however long it bobs.
    arrow->run(
        repeatForever(sequence({moveBy(0.7, {0, 5}, Ease::SineInOut), moveBy(0.7, {0, -5}, Ease::SineInOut)})));
    on->addChild(arrow);
}
