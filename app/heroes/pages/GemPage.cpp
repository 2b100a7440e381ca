#include "heroes/pages/GemPage.h"

#include "engine/pictures/Sprite.h"
#include "gamedata/LordDM.h"
#include "gamedata/items/EquipDM.h"
#include "heroes/pages/EquipPage.h"
#include "heroes/pages/SubPages.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/EquipView.h"
#include "kit/icons/ItemView.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/GemBO.h"
#include "shell/Doors.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

#include <tuple>

namespace {

constexpr Size Area = {148, 440};
constexpr double GemPitch = 123;
constexpr double GemScale = 0.94;

/// What lies over an empty slot's gem, and whether an arrow calls for it.
struct SlotLook {
    const char* shade = nullptr;
    Growth growth = Growth::None;
};
SlotLook lookOf(GemStatus status) {
    switch (status) {
    case HERO_GEM_CAN_UPGRADE_STAR:
    case HERO_GEM_CAN_UPGRADE_QUALITY: return {nullptr, Growth::Ready};
    case HERO_GEM_CAN_EQUIP: return {"gem_shade_equip", Growth::Ready};
    case HERO_GEM_CAN_NOT_EQUIP: return {"gem_shade_none"};
    case HERO_GEM_CAN_MADE: return {"gem_shade_made_1", Growth::Ready};
    case HEAR_GEM_HAS_MODEL: return {"gem_shade_made_2", Growth::Waiting};
    default: return {};
    }
}

void addShade(Node* on, const char* shade) {
    place(on->add<Sprite>(commonImage(std::string("hero/") + shade + ".png")), middleOf(on));
}

bool tooYoungForGems(const HeroTable& hero) {
    return hero.heroLv < ModuleOpen(MODULE_GEM).heroLv;
}

} // namespace

GemPage::GemPage(const ShownHero& shown)
    : HeroPage(shown, Area)
    , pages_(
          add<SubPages>(Area, std::vector<std::string>{text("HeroText", 145), text("HeroText", 146)},
                        [this](Node* page, size_t index) { index == 0 ? addWeapon(page) : addGems(page); })) {
    pages_->setPageIndex(0);
    if (!isOwn()) return;
    // What is missing may be won on screens above this one.
    auto seen = [this] {
        return std::tuple(hero().equipLv, hero().gemKey, GemBO::getHeroGemStatus(heroId()),
                          EquipBO::isHeroEquipCanMerge(heroId(), EquipDM::EQUIP_TYPE_SHENBING));
    };
    follow(this, seen, [this](const auto&) { refresh(); });
    NotificationData::bindUpdate(this, EquipShenJieEvent, [this](const Value& news) {
        if (news["heroId"] != heroId()) return;
        playEffect(weapon_, middleOf(weapon_), {"SJ_anniuxg_mc", "ui_suit_upgrade_frame", "ui_suit_upgrade"});
    });
}

void GemPage::addWeapon(Node* page) {
    weapon_ = place(page->add<Sprite>(commonImage("item_q_bg.png")), middleOf(page));
    showWeapon();
}

void GemPage::addGems(Node* page) {
    for (int pos = 1; pos <= 3; ++pos) {
        gems_[pos - 1] =
            place(page->add<Node>(), {Area.width / 2, page->size().height - 70 - (pos - 1) * GemPitch});
        showGem(pos);
    }
}

void GemPage::refresh() {
    showWeapon();
    for (int pos = 1; pos <= 3; ++pos) showGem(pos);
}

void GemPage::showWeapon() {
    constexpr int slot = EquipDM::EQUIP_TYPE_SHENBING;
    showEquipSlot(weapon_, shownHero(), slot);
    if (hero().equipLv[slot - 1] > 0) return;
    bool ready = EquipBO::isHeroEquipCanMerge(heroId(), slot) == EquipBO::Readiness::Ready;
    addShade(weapon_->children().front().get(), ready ? "shenbing_shade_merge" : "shenbing_shade_none");
}

void GemPage::showGem(int pos) {
    Node* bed = gems_[pos - 1];
    if (!bed) return;
    bed->removeAllChildren();
    Ref<Node> picture;
    if (tooYoungForGems(hero())) {
        picture = make<Sprite>(commonImage("hero/fabao_lock.png"));
    } else {
        int64_t key = hero().gemKey[pos - 1];
        const Gem* missing = key > 0 ? nullptr : GemDM::getHeroGem(heroId(), pos);
        auto gem = make<ItemView>(BAG_KIND_GEM, missing ? missing->keyId : key);
        if (key == 0) gem->deleteGemStar();
        SlotLook look = isOwn() ? lookOf(GemBO::getHeroGemStatus(heroId())[pos - 1].status) : SlotLook{};
        if (look.shade) addShade(gem.get(), look.shade);
        addGrowthArrow(gem.get(), look.growth);
        picture = gem;
    }
    picture->setScale(GemScale);
    auto* button = bed->add<ScaleButton>(picture, [this, pos] { openGem(pos); });
    button->setEnabled(isOwn());
}

void GemPage::openGem(int pos) {
    if (tooYoungForGems(hero())) return Toast::show(fill(text("GemText", 35), {ModuleOpen(MODULE_GEM).heroLv}));
    GemBO::Slot slot = GemBO::getHeroGemStatus(heroId())[pos - 1];
    int64_t key = hero().gemKey[pos - 1];
    switch (slot.status) {
    case HERO_GEM_CAN_UPGRADE_STAR:
    case HERO_GEM_CAN_NOT_UPGRADE_STAR:
    case HERO_GEM_CAN_UPGRADE_QUALITY:
    case HERO_GEM_CAN_NOT_UPGRADE_QUALITY:
        Doors::open("GemUpgradeDlg", Value::record({{"keyId", key}, {"equiped", true}}));
        break;
    case HERO_GEM_CAN_EQUIP:
    case HERO_GEM_CAN_NOT_EQUIP:
        Doors::open("HeroEquipGemDlg", Value::record({{"heroId", heroId()}, {"pos", pos}}));
        break;
    case HERO_GEM_CAN_MADE:
    case HEAR_GEM_HAS_MODEL:
        if (!slot.models.empty())
            Doors::open("GemMadeDlg", Value::record({{"modelId", slot.models.back().id}}));
        break;
    case HERO_GEM_NONE:
        if (key > 0) Doors::open("GemAttributeDlg", Value::record({{"keyId", key}}));
        break;
    }
}
