#include "gangs/raids/GangBuffRefreshDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "player/gangs/GangCombatBO.h"
#include "protocol/Listener.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

GangBuffRefreshDlg::GangBuffRefreshDlg()
    : BaseDialog("dlg_bg_3.png")
    , buff_(bg()->add<Node>()) {
    double middle = bg()->size().width / 2;
    auto* button = bg()->add<MenuButton>(
        "btn_2", [this] { refresh(); }, text("GangText", 125));
    place(button, {middle, 104});
    auto* free = place(bg()->add<Label>("", FONTS_SIZE_MEDIUM, Hue::Bad), {middle, 52}, Center);
    closeOutside();
    follow(
        free, [] { return session<GangBuff>().free; },
        [free](int left) { free->setText(fill(text("GangText", 156), {left})); });
    follow(
        buff_, [] { return session<GangBuff>().bufferId; }, [this](int64_t id) { showBuff(id); });
}

void GangBuffRefreshDlg::showBuff(int64_t id) {
    buff_->removeAllChildren();
    GangCombatDM::Buff buff = GangCombatDM::getBuffInfo(id);
    if (buff.icon.empty()) return;
    double middle = bg()->size().width / 2;
    place(buff_->add<Sprite>(commonImage("gang/" + buff.icon + ".png")), {middle - 70, 288});
    place(buff_->add<Sprite>(commonImage("gang/" + buff.title + ".png")), {middle + 60, 288});
    auto* box = place(buff_->add<Sprite>(commonImage("gang/buffDescBg.png")), {middle, 188});
    auto* words = place(box->add<Label>(buff.descs, FONTS_SIZE_BIG, Hue::Cream), middleOf(box), Center);
    words->setBox({350, 0});
}

void GangBuffRefreshDlg::refresh() {
    if (session<GangBuff>().free > 0) return GangCombatBO::asynRefreshBuff();
    std::string question = fill(text("GangText", 157), {GangCombatBO::getRefreshPrice()});
    make<ConfirmDialog>(question, GangCombatBO::asynRefreshBuff)->open();
}
