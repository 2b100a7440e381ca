#include "gangs/raids/loot/PartyCombatDropDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/gangs/GangCombatDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "shell/Global.h"
#include "tables/Texts.h"

PartyCombatDropDlg::PartyCombatDropDlg(int chapter)
    : BaseDialog("dlg_bg_3.png", {.size = {780, 420}}) {
    closeOutside();
    GangCombatDM::Section section = GangCombatDM::getSection(chapter);
    Size board = bg()->size();
    std::string title = fill(text("GangText", 112), {chapter}) + section.name;
    place(bg()->add<Label>(title, FONTS_SIZE_BIG, Hue::Gold), {board.width / 2, board.height - 50}, Center);
    auto draw = [](Node* card, const Award& drop) {
        auto* view = place(card->add<ItemView>(drop.kind, drop.id), middleOf(card));
        view->setScale(0.9);
        view->extendItemViewToShowTipInfo();
    };
    auto* list = bg()->add<CardList<Award>>(Rect{30, 36, board.width - 60, board.height - 122}, 6, 130, draw);
    list->createSlider();
    list->fill(section.drops);
}
