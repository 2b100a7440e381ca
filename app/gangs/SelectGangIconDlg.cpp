#include "gangs/SelectGangIconDlg.h"

#include "engine/pictures/NinePatch.h"
#include "gangs/GangIcon.h"
#include "kit/Place.h"
#include "kit/lists/CardList.h"

SelectGangIconDlg::SelectGangIconDlg(Listener<int64_t> chosen)
    : BaseDialog("dlg_bg_11.png") {
    constexpr size_t PerRow = 6;
    constexpr double RowHeight = 120;
    setTitle("image/title/ui/title_gonghui_icon.png");
    hasCloseButton();
    auto* tray = bg()->add<NinePatch>(commonImage("info_bg_73.png"), Size{763, 368});
    place(tray, {bg()->size().width / 2, 248});
    auto draw = [](Node* card, int icon) { place(card->add<GangIcon>(icon), middleOf(card)); };
    auto* list = tray->add<CardList<int>>(Rect{31, 19, 700, 330}, PerRow, RowHeight, draw);
    closeWhen([chosen] { return !chosen.awaited(); });
    list->whenTapped(
        [this, chosen = std::move(chosen)](int icon) { startCloseDialog([chosen, icon] { chosen(icon); }); });
    list->createSlider();
    list->addShades();
    list->fill(numbers(1, GangIcon::Count));
}
