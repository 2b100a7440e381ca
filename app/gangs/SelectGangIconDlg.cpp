#include "gangs/SelectGangIconDlg.h"

#include "engine/pictures/NinePatch.h"
#include "gangs/GangIcon.h"
#include "kit/Place.h"
#include "kit/lists/GridList.h"

SelectGangIconDlg::SelectGangIconDlg(std::function<void(int64_t icon)> chosen)
    : BaseDialog("dlg_bg_11.png") {
    constexpr size_t PerRow = 6;
    constexpr double RowHeight = 112;
    setTitle("image/title/ui/title_gonghui_icon.png");
    hasCloseButton();
    auto* tray = bg()->add<NinePatch>(commonImage("info_bg_73.png"), Size{764, 380});
    place(tray, {bg()->size().width / 2, 248});
    auto* list = tray->add<GridList>(Rect{22, 10, 720, 360}, PerRow, RowHeight, [](Node* card, size_t i) {
        place(card->add<GangIcon>(static_cast<int64_t>(i) + 1), middleOf(card));
    });
    list->whenTapped([this, chosen = std::move(chosen)](size_t i) {
        startCloseDialog([chosen, i] { chosen(static_cast<int64_t>(i) + 1); });
    });
    list->addSlider();
    list->addShades();
    list->fill(GangIcon::Count);
}
