#include "items/equip/EquipMergeDlg.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/LordDM.h"
#include "gamedata/items/EquipDM.h"
#include "items/equip/EquipPanel.h"
#include "items/equip/FuMoView.h"
#include "items/equip/MaterialMergeView.h"
#include "items/equip/PieceView.h"
#include "items/equip/PurifyView.h"
#include "kit/Effect.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "protocol/Listener.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

namespace {

constexpr int Captions[] = {8, 31, 44};
constexpr double TabsRow = 50;

} // namespace

EquipMergeDlg::EquipMergeDlg(int64_t heroId, int slot)
    : piece_(heroId, slot)
    , view_(left()->add<PieceView>(Sheet, piece_)) {
    addTabs();
    show(Upgrade);
    // What is not saved yet asks before it is lost.
    onTouch([this](const Touch& touch) {
        if (touch.phase == TouchPhase::Ended && !closing() && !bg()->covers(touch.point))
            panel_->leave([this] { startCloseDialog(); });
        return true;
    });
    NotificationData::bindUpdate(this, FuMOEvent, [this] { view_->refresh(); });
    NotificationData::bindUpdate(this, EquipShenJiEvent, [this] { celebrateUpgrade(); });
    NotificationData::bindUpdate(this, HeroesLoadedEvent, [this] { refresh(); });
}

void EquipMergeDlg::addTabs() {
    // Divine weapons can't be refined.
    size_t count = piece_.isWeapon() ? 2 : 3;
    for (size_t i = 0; i < count; ++i) {
        // The page that is shown keeps its tab pressed.
        ButtonLook look("btn_1");
        look.disabled = make<Sprite>(commonImage("btn_1_selected.png"));
        auto* tab = left()->add<MenuButton>(
            look, [this, i] { choose(static_cast<Page>(i)); }, text("EquipMergeText", Captions[i]));
        double pitch = 392 / static_cast<double>(count);
        tabs_[i] = place(tab, {24 + pitch * (static_cast<double>(i) + 0.5), TabsRow});
        tab->setScale(0.92);
    }
}

void EquipMergeDlg::choose(Page page) {
    std::string why = refusal(page);
    if (!why.empty()) return Toast::show(why);
    panel_->leave([this, page] { show(page); });
}

std::string EquipMergeDlg::refusal(Page page) const {
    if (page == Upgrade) return {};
    int module = page == Imbue ? MODULE_EQUIP_FUMO : MODULE_EQUIP_PURIFY;
    if (!LordDM::isOpen(module)) return LordDM::lockText(module);
    if (piece_.quality() >= EQUIP_QUALITY_GREEN) return {};
    if (page == Refine) return fill(text("EquipMergeText", 45), {ModuleOpen(module).name});
    return text("EquipMergeText", piece_.isWeapon() ? 39 : 32);
}

void EquipMergeDlg::show(Page page) {
    if (panel_) panel_->remove();
    Ref<EquipPanel> panel;
    switch (page) {
    case Upgrade: panel = make<MaterialMergeView>(right(), piece_); break;
    case Imbue: panel = make<FuMoView>(right(), piece_); break;
    case Refine:
        panel = make<PurifyView>(right(), piece_, Listener<>{this, [this] { startCloseDialog(); }});
        break;
    }
    panel_ = panel.get();
    right()->addChild(panel);
    for (size_t i = 0; i < tabs_.size(); ++i)
        if (tabs_[i]) tabs_[i]->setEnabled(i != static_cast<size_t>(page));
}

void EquipMergeDlg::refresh() {
    view_->refresh();
    panel_->refresh();
}

void EquipMergeDlg::celebrateUpgrade() {
    refresh();
    playEffect(view_, view_->icon()->position(), {"zhuangbei_shengji_mc", "ui_equip_merge"})->setScale(1.1);
}
