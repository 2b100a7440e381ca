#include "heroes/RosterCard.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/EquipDM.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/RedDot.h"
#include "kit/icons/EquipView.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/Strip.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/GemBO.h"
#include "player/heroes/HeroBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>
#include <tuple>

namespace {

constexpr Vec2 HeadPlace = {74, 68};
constexpr double HeadScale = 0.85;
constexpr double Column = 144; // where everything beside the head begins
constexpr double EquipRow = 74;
constexpr double GemRow = 32;
constexpr double BigArrow = 3;

/// What a slot that is drawn small says by an arrow that fills it.
void addBigArrow(Node* slot, Growth growth) {
    Ref<Node> arrow = createGrowthArrow(growth);
    if (!arrow) return;
    place(slot->add<Sprite>(commonImage("info_bg_12.png")), middleOf(slot))->setOpacity(150);
    slot->addChild(place(arrow.get(), middleOf(slot)));
    arrow->setScale(BigArrow);
}

Growth gemGrowth(GemStatus status) {
    if (status == HEAR_GEM_HAS_MODEL) return Growth::Waiting;
    return status > 0 ? Growth::Ready : Growth::None;
}

/// Whether the player can make it stronger now.
bool canGrow(const HeroTable& hero) {
    if (EquipBO::canShenJie(hero)) return true;
    for (int slot = 1; slot < EquipDM::EQUIP_TYPE_SHENBING; ++slot)
        if (getEquipGrowth(hero.heroId, slot) == Growth::Ready) return true;
    if (HeroBO::canUpStar(hero)) return true;
    return std::ranges::any_of(GemBO::getHeroGemStatus(hero.heroId),
                               [](const GemBO::Slot& slot) { return gemGrowth(slot.status) == Growth::Ready; });
}

} // namespace

void addCardBed(Node* card, int64_t heroId) {
    const HeroKind& kind = heroKind(heroId);
    addStrip(card, RosterCard::Extent);
    auto* name = place(card->add<Label>(kind.heroName, FONTS_SIZE_MEDIUM, Hue::Gold), {Column, 110}, Left);
    name->setShadow({30, 10, 6}, {2, -2});
    if (kind.camp <= 0) return;
    auto* camp = card->add<Sprite>(commonImage("icon_camp_" + std::to_string(kind.camp) + ".png"));
    place(camp, {RosterCard::Extent.width - 30, 110})->setScale(0.8);
}

RosterCard::RosterCard(int64_t heroId)
    : heroId_(heroId) {
    setAnchor(Center);
    setSize(Extent);
    auto seen = [heroId] {
        const HeroTable* own = session<Roster>().find(heroId);
        std::array<Growth, EquipDM::EQUIP_TYPE_SHENBING> growths;
        for (size_t i = 0; i < growths.size(); ++i)
            growths[i] = getEquipGrowth(heroId, static_cast<int>(i) + 1);
        return std::tuple(own ? *own : HeroTable(), growths, GemBO::getHeroGemStatus(heroId),
                          BagBO::count(BAG_KIND_YUANSHEN, heroId),
                          UserData::getFightIndex(HERO_FIGHT_FOR_COMBAT, heroId, false) > 0,
                          session<Lord>().level);
    };
    follow(this, seen, [this](const auto&) { refresh(); });
}

void RosterCard::refresh() {
    removeAllChildren();
    addCardBed(this, heroId_);
    UserData::hasHero(heroId_) ? showOwn() : showMissing();
}

void RosterCard::showOwn() {
    const HeroTable& hero = *session<Roster>().find(heroId_);
    place(add<HeroHead>(hero), HeadPlace)->setScale(HeadScale);
    if (UserData::getFightIndex(HERO_FIGHT_FOR_COMBAT, heroId_, false) > 0)
        place(add<Sprite>(commonImage("signet_battled.png")), {Extent.width - 82, 108})->setScale(0.62);
    addEquipment();
    addGems();
    setRedDot(this, canGrow(hero), {8, 8});
}

void RosterCard::addEquipment() {
    const HeroTable& hero = *session<Roster>().find(heroId_);
    for (int slot = 1; slot <= EquipDM::EQUIP_TYPE_SHENBING; ++slot) {
        bool weapon = slot == EquipDM::EQUIP_TYPE_SHENBING;
        Vec2 at = weapon ? Vec2{Extent.width - 40, 46} : Vec2{Column + 18 + (slot - 1) * 40.0, EquipRow};
        auto* piece = place(add<EquipView>(hero, slot), at);
        piece->setScale(weapon ? 0.45 : 0.3);
        piece->showMarks();
        if (hero.equipLv[slot - 1] == 0) piece->removePicture();
        addBigArrow(piece, getEquipGrowth(heroId_, slot));
    }
}

void RosterCard::addGems() {
    const HeroTable& hero = *session<Roster>().find(heroId_);
    auto slots = GemBO::getHeroGemStatus(heroId_);
    bool open = GemBO::isGemOpen(heroId_) == GemBO::Open::Yes;
    for (size_t i = 0; i < slots.size(); ++i) {
        auto* bed = add<Sprite>(commonImage("hero/fabao_show_bg.png"));
        place(bed, {Column + 20 + 46.0 * static_cast<double>(i), GemRow})->setScale(0.38);
        if (!open) {
            place(bed->add<Sprite>(commonImage("icon_lock.png")), middleOf(bed))->setScale(1.5);
            continue;
        }
        if (hero.gemKey[i] > 0)
            place(bed->add<ItemView>(BAG_KIND_GEM, hero.gemKey[i]), middleOf(bed))->setScale(0.8);
        Ref<Node> arrow = createGrowthArrow(gemGrowth(slots[i].status));
        if (!arrow) continue;
        arrow->setScale(2);
        bed->addChild(place(arrow.get(), middleOf(bed)));
    }
}

void RosterCard::showMissing() {
    const HeroKind& kind = heroKind(heroId_);
    double souls = BagBO::count(BAG_KIND_YUANSHEN, heroId_);
    double need = static_cast<double>(HeroDM::getUpgradeYuanshenNum(0, kind.defaltStar));
    bool complete = HeroBO::canRecruit(kind);
    auto* head = place(add<HeroHead>(kind), HeadPlace);
    head->setScale(HeadScale);
    if (!complete) head->setCover(HeroHead::Dark);

    auto* bar = place(add<ProgressBar>("bar_14.png", "bar_bg_14.png"), {Column + 130, 50});
    bar->setScale(0.88, 1.1);
    bar->setPercent(need > 0 ? souls / need : 1);
    if (complete) {
        place(add<Sprite>(commonImage("label_can_recruit_hero.png")), {Column + 130, 51});
        Rect middle = {26, 27, 1, 1};
        auto* frame =
            add<NinePatch>(commonImage("chose_bg_2.png"), Size{Extent.width + 8, Extent.height + 8}, middle);
        place(frame, middleOf(this));
    } else {
        place(add<BitmapLabel>(numberFont(8), fill("%d/%d", {souls, need})), {Column + 130, 51});
    }
    setRedDot(this, complete, {8, 8});
}
