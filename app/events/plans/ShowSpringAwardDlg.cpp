#include "events/plans/ShowSpringAwardDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "events/plans/Pot.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/buttons/Button.h"
#include "kit/lists/CardList.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Board = {804, 520};
constexpr Rect Pages = {34, 36, Board.width - 68, 350};
constexpr double TabPitch = 144;

Ref<Button> makeTab(size_t index, bool chosen) {
    auto tab = make<Button>();
    tab->setSize({TabPitch - 8, 112});
    if (chosen) place(tab->add<Sprite>(commonImage("info_bg_d_6.png")), middleOf(tab.get()))->setScale(0.9);
    place(tab->add<Sprite>(Pot::picture(static_cast<int>(index) + 1)), middleOf(tab.get()))->setScale(0.6);
    return place(tab.get(), {TabPitch * (static_cast<double>(index) + 0.5), Pages.height + 60});
}

} // namespace

ShowSpringAwardDlg::ShowSpringAwardDlg(const ServerActivity& event)
    : BaseDialog("dlg_bg_3.png", {.size = Board}) {
    auto fillPage = [event](Node* page, size_t index) {
        ServerActivity chosen = event;
        chosen.fundType = static_cast<int>(index) + 1;
        auto* prizes = page->add<CardList<ServerActivityPrize>>(
            Rect{0, 0, page->size().width, page->size().height}, 1, Pot::RowHeight, Pot::drawPrize);
        prizes->addShades();
        prizes->fill(chosen.getPrizes());
    };
    bg()->add<MultiPageView>(Pages, Pot::Count, makeTab, fillPage)->setPageIndex(0);
    auto* note =
        place(bg()->add<Sprite>(commonImage("info_bg_117.png")), {Board.width - 190, Board.height - 78});
    place(note->add<Label>(text("ActivityText", 31), FONTS_SIZE_TINY, Hue::Cream), middleOf(note), Center);
    closeOutside();
}
