#include "gangs/SelectGangIconDlg.h"

#include "engine/pictures/NinePatch.h"
#include "gangs/GangIcon.h"
#include "kit/Place.h"
#include "kit/lists/CardList.h"

SelectGangIconDlg::SelectGangIconDlg(std::function<void(int64_t icon)> chosen)
    : BaseDialog("dlg_bg_11.png") {
    constexpr size_t PerRow = 6;
    constexpr double RowHeight = 112;
    setTitle("image/title/ui/title_gonghui_icon.png");
    hasCloseButton();
    auto* tray = bg()->add<NinePatch>(commonImage("info_bg_73.png"), Size{764, 380});
    place(tray, {bg()->size().width / 2, 248});
    auto draw = [](Node* card, int icon) { place(card->add<GangIcon>(icon), middleOf(card)); };
    auto* list = tray->add<CardList<int>>(Rect{22, 10, 720, 360}, PerRow, RowHeight, draw);
    list->whenTapped(
        [this, chosen = std::move(chosen)](int icon) { startCloseDialog([chosen, icon] { chosen(icon); }); });
    list->createSlider();
    list->addShades();
    list->fill(numbers(1, GangIcon::Count));
}
