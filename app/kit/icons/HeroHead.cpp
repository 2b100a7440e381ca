/*
 * Builds hero portraits from stacked sprites, together with the smaller pictures that stand for a
 * hero: battle head, star row and name plate. Both constructors end in build, one with what the
 * player made of the hero, the other with the defaults of its kind. Covers and the camp mark are
 * put on and taken off later through the pointers shade_ and camp_, which are null while nothing
 * is there. Tips are handed to ItemTip as functions that make a fresh head at each press.
 */
#include "kit/icons/HeroHead.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/EquipDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemTip.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double Side = 140;
constexpr int LevelDigits = 8;

std::string numbered(const char* name, int number) {
    return commonImage(name + std::to_string(number) + ".png");
}

/// The frame tells the quality of the divine weapon, and how far it has grown within it.
std::string frameOf(const HeroTable& hero) {
    int slot = EquipDM::EQUIP_TYPE_SHENBING;
    int quality = std::max(EquipDM::getEquipQuality(hero, slot), 1);
    // The level at index 4 is that of slot 5, since slots count from 1.
    int plus = EquipDM::getPlus(quality, slot, hero.equipLv[4]);
    // Quality 3 with plus 2 gives "head_q_3_2.png"; with plus 0 it gives "head_q_3.png".
    return "head_q_" + std::to_string(quality) + (plus > 0 ? "_" + std::to_string(plus) : "") + ".png";
}

} // namespace

std::string portraitGround(int quality) {
    return numbered("head_b_", std::clamp(quality, 1, 5));
}

// Grade 1 gives ground 3, grade 2 gives 4, and from grade 3 on it stays at 5.
int groundOfGrade(int grade) {
    return grade > 0 ? std::min(grade + 2, 5) : 0;
}

// The index is the star value: 4 gives four plain stars, 5 four red ones, 6 five plain and 7 five
// red. A value outside the table shows no stars.
Stars starsOf(int star) {
    constexpr Stars stars[] = {{0, false}, {1, false}, {2, false}, {3, false},
                               {4, false}, {4, true},  {5, false}, {5, true}};
    return star >= 0 && star < int(std::size(stars)) ? stars[star] : Stars{0, false};
}

// Keeps a copy of the hero, which the tip needs later; the head doesn't follow changes made to the
// original.
HeroHead::HeroHead(const HeroTable& hero, bool showLevel)
    : heroId_(hero.heroId)
    , hero_(hero) {
    build(*hero.kind, hero.heroStar, frameOf(hero), hero.quality);
    if (showLevel) place(add<BitmapLabel>(numberFont(LevelDigits), std::to_string(hero.heroLv)), {24, 80});
}

// Leaves hero_ absent, and by that the tip knows to tell of the kind alone.
HeroHead::HeroHead(const HeroKind& hero)
    : heroId_(hero.heroId) {
    build(hero, hero.defaltStar, "head_q_1.png", groundOfGrade(hero.grade));
}

void HeroHead::build(const HeroKind& hero, int star, const std::string& frame, int ground) {
    setAnchor(Center);
    setSize({Side, Side});
    setCascadeOpacity(true);
    setCascadeColor(true);
    if (ground > 0) place(add<Sprite>(portraitGround(ground)), middleOf(this));
    // A server may offer heroes whom no table knows yet: their frame stays empty.
    if (!hero.asset.empty()) place(add<Sprite>("image/head/hero/r_" + hero.asset + ".png"), middleOf(this));
    place(add<Sprite>(commonImage(frame)), middleOf(this));
    if (hero.spacial > 0) place(add<Sprite>(numbered("hero_vocation_", hero.spacial)), {24, 116});
    if (hero.grade > 0)
        place(add<Sprite>(numbered("icon_grade_", hero.grade)), {135, 124}, Right)->setScale(0.8);
    Stars stars = starsOf(star);
    // The stars start at x 26 and stand 16 apart, so a fifth one is at 90.
    for (int i = 0; i < stars.count; ++i)
        place(add<Sprite>(commonImage(stars.red ? "star_3.png" : "star.png")), {26.0 + i * 16, 28})
            ->setScale(0.9);
}

// The old shade goes first and takes its tick or words with it, as they are its children. Thus
// covers never pile up, and None simply leaves the portrait bare.
void HeroHead::setCover(Cover cover) {
    if (shade_) shade_->remove();
    shade_ = nullptr;
    cover_ = cover;
    if (cover == None) return;
    shade_ = place(add<Sprite>(commonImage("head_shade.png")), middleOf(this));
    if (cover == Chosen) place(shade_->add<Sprite>(commonImage("chose_3.png")), {Side - 8, 8}, LowerRight);
    if (cover != Fallen && cover != InLineup) return;
    auto* words =
        shade_->add<Label>(text("StartGameText", cover == Fallen ? 14 : 20), FONTS_SIZE_BIG, Color{225, 6, 2});
    place(words, middleOf(shade_))->setOutline({40, 8, 4}, 2);
}

void HeroHead::addHeroHeadCamp(int camp) {
    // A mark already there stays, even if another camp is given; to change it, call
    // deleteHeroHeadCamp first.
    if (!camp_) camp_ = place(add<Sprite>(numbered("icon_camp_", camp)), {Side, Side}, UpperRight);
}

void HeroHead::deleteHeroHeadCamp() {
    if (camp_) camp_->remove();
    camp_ = nullptr;
}

void HeroHead::extendItemViewToShowTipInfo() {
    if (hero_)
        extendItemViewToShowTipInfo(this, *hero_);
    else
        extendItemViewToShowTipInfo(this, heroId_);
}

// Only the id is kept, and the kind is looked up anew at each press.
void HeroHead::extendItemViewToShowTipInfo(Node* view, int64_t heroId) {
    ItemTip::show(view, [heroId] {
        const HeroKind& hero = heroKind(heroId);
        return ItemTip::Content{make<HeroHead>(hero), hero.heroName, 0, {}, hero.descs1, hero.descs2};
    });
}

void HeroHead::extendItemViewToShowTipInfo(Node* view, const HeroTable& hero) {
    // The closure holds its own copy of the hero, so the caller's table may be a passing one. The
    // head is made without its level, because the tip writes that beneath the name.
    ItemTip::show(view, [hero] {
        const HeroKind& kind = *hero.kind;
        return ItemTip::Content{
            make<HeroHead>(hero, false), kind.heroName, hero.heroLv, {}, kind.descs1, kind.descs2};
    });
}

// Empty for a hero without a picture, so callers must be ready for a file name that is none.
std::string heroPortrait(const HeroKind& hero) {
    return hero.asset.empty() ? "" : "image/head/r_" + hero.asset + ".png";
}

Ref<Node> createHeroFightHead(const HeroTable* hero) {
    auto head = make<Node>();
    head->setAnchor(Center);
    head->setSize({130, 130});
    head->setCascadeOpacity(true);
    // There are rings for qualities 1 to 4 only, unlike the five grounds of a portrait; without a
    // hero the ring is that of 1.
    std::string fight = "fight/", quality = std::to_string(hero ? std::clamp(hero->quality, 1, 4) : 1);
    place(head->add<Sprite>(hero ? commonImage(fight + "head/h_" + hero->kind->asset + ".png")
                                 : commonImage("icon_mark.png")),
          middleOf(head.get()));
    place(head->add<Sprite>(commonImage(fight + "fight_q_b" + quality + ".png")), middleOf(head.get()));
    if (!hero) return head;
    auto* badge = place(head->add<Sprite>(commonImage(fight + "fight_q_s" + quality + ".png")), {70, 5});
    badge->setScale(0.8);
    badge->setCascadeOpacity(true);
    if (hero->kind->spacial > 0)
        place(badge->add<Sprite>(numbered("hero_vocation_", hero->kind->spacial)), middleOf(badge))
            ->setScale(0.8);
    return head;
}

// Stars are centred in their steps: with a pitch of 40 they stand at 20, 60 and 100 from the
// start. The row is returned so that the caller can move or remove it as a whole.
Node* showBigStar(Node* on, int star, Vec2 start, double pitch) {
    Node* row = place(on->add<Node>(), start);
    Stars stars = starsOf(star);
    for (int i = 0; i < stars.count; ++i)
        row->add<Sprite>(commonImage(stars.red ? "star_4.png" : "star_1.png"))
            ->setPosition((i + 0.5) * pitch, 0);
    return row;
}

Ref<Node> createHeroPlate(const HeroTable& hero) {
    int camp = std::clamp(hero.kind->camp, 1, 4);
    auto plate = make<Sprite>(commonImage("hero/camp_bg_" + std::to_string(camp) + ".png"));
    double middle = plate->size().height / 2;
    auto* name =
        place(plate->add<Label>(hero.kind->heroName, FONTS_SIZE_MEDIUM, Hue::Gold), {54, middle}, Left);
    name->setShadow({30, 10, 6}, {2, -2});
    std::string level = "Lv." + std::to_string(hero.heroLv);
    // The level follows the name at a gap of 12, so its place depends on the measured width of the
    // name.
    place(plate->add<Label>(level, FONTS_SIZE_SMALL, Hue::Cream), {66 + name->size().width, middle - 1}, Left);
    return plate;
}
