#include "gangs/raids/loot/PartyCombatDropDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/gangs/GangCombatDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/GridList.h"
#include "shell/Global.h"
#include "tables/Texts.h"

PartyCombatDropDlg::PartyCombatDropDlg(int chapter)
    : BaseDialog("dlg_bg_3.png", {.size = {780, 420}}) {
    closeOutside();
    GangCombatDM::Section section = GangCombatDM::getSection(chapter);
    Size board = bg()->size();
    std::string title = fill(text("GangText", 112), {chapter}) + section.name;
    place(bg()->add<Label>(title, FONTS_SIZE_BIG, Hue::Gold), {board.width / 2, board.height - 50}, Center);
    auto* list = bg()->add<GridList>(Rect{30, 36, board.width - 60, board.height - 122}, 6, 130,
                                     [drops = section.drops](Node* card, size_t i) {
                                         auto* view = card->add<ItemView>(drops[i].kind, drops[i].id);
                                         place(view, middleOf(card))->setScale(0.9);
                                         view->showTip();
                                     });
    list->addSlider();
    list->fill(section.drops.size());
}
