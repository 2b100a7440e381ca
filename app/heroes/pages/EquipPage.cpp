#include "heroes/pages/EquipPage.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/LordDM.h"
#include "gamedata/items/EquipDM.h"
#include "heroes/pages/SubPages.h"
#include "kit/Effect.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/EquipView.h"
#include "player/heroes/EquipBO.h"
#include "shell/Doors.h"
#include "shell/ManagerSound.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size Area = {270, 440};
constexpr Vec2 Beds[] = {{70, 306}, {200, 306}, {70, 168}, {200, 168}};

void openSlot(int64_t heroId, int slot) {
    if (slot == EquipDM::EQUIP_TYPE_SHENBING && !LordDM::isOpen(MODULE_SHENBING))
        return Toast::show(LordDM::lockText(MODULE_SHENBING));
    Doors::open("EquipMergeDlg", Value::record({{"heroId", heroId}, {"slot", slot}}));
}

/// Why the set can't be promoted; empty when it can.
std::string findRefusal(const HeroTable& hero) {
    if (EquipDM::canSuitUpgrade(hero))
        return LordDM::isOpen(MODULE_EQUIP_PROMOTE) ? "" : LordDM::lockText(MODULE_EQUIP_PROMOTE);
    return text("HeroText", hero.quality == EQUIP_QUALITY_PURPLE ? 140 : 100);
}

} // namespace

void showEquipSlot(Node* bed, const ShownHero& shown, int slot) {
    bed->removeAllChildren();
    const HeroTable& hero = shown.get();
    auto piece = make<EquipView>(hero, slot);
    piece->showMarks();
    if (shown.isOwn()) piece->showArrow();
    piece->setScale(0.96);
    auto* button = place(bed->add<ScaleButton>(piece), middleOf(bed));
    if (shown.isOwn())
        button->whenTapped([id = hero.heroId, slot] { openSlot(id, slot); });
    else
        button->setEnabled(false);
}

EquipPage::EquipPage(const ShownHero& shown, Celebrate promoted)
    : HeroPage(shown, Area)
    , promoted_(std::move(promoted))
    , pages_(add<SubPages>(Area, std::vector<std::string>{text("HeroText", 147), text("HeroText", 148)},
                           [this](Node* page, size_t index) {
                               if (index == 0) fillPieces(page);
                           })) {
    pages_->setPageIndex(0);
    pages_->whenChanged([this](size_t index) {
        if (index == 0) return;
        Toast::show(text("HeroText", "noCrystals"));
        pages_->setPageIndex(0);
    });
    if (!isOwn()) return;
    NotificationData::bindUpdate(this, EquipShenJiEvent, [this] { refresh(); });
    NotificationData::bindUpdate(this, EquipShenJieEvent, [this](const Value& news) {
        if (news["heroId"] == heroId()) celebrate();
    });
}

void EquipPage::fillPieces(Node* page) {
    for (size_t i = 0; i < beds_.size(); ++i)
        beds_[i] = place(page->add<Sprite>(commonImage("item_q_bg.png")), Beds[i]);
    if (!isOwn()) return;
    promote_ = page->add<MenuButton>(
        "btn_2", [this] { promote(); }, coloredText("HeroText", 5));
    place(promote_, {Area.width / 2, 52});
}

void EquipPage::refresh() {
    for (size_t i = 0; i < beds_.size(); ++i) showEquipSlot(beds_[i], shownHero(), static_cast<int>(i) + 1);
    if (!promote_) return;
    bool ready = EquipBO::canShenJie(hero());
    if (ready && !glow_) glow_ = addLoop(promote_, middleOf(promote_), ButtonGlow);
    if (glow_) glow_->setVisible(ready);
}

void EquipPage::promote() {
    std::string refusal = findRefusal(hero());
    if (!refusal.empty()) return Toast::show(refusal);
    EquipBO::asynEquipPromote(heroId(), {this, [] { ManagerSound::playSound("ui_equip_upgrade"); }});
}

void EquipPage::celebrate() {
    refresh();
    for (Node* bed : beds_)
        playEffect(bed, middleOf(bed), {"SJ_anniuxg_mc", "ui_suit_upgrade_frame", "ui_suit_upgrade"});
    promoted_([id = heroId()] { Doors::open("EquipShenJieSuccDlg", Value::record({{"heroId", id}})); });
}
