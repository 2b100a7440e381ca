#include "kit/dialogs/RuleDescDlg.h"

#include "engine/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ListSlider.h"
#include "kit/lists/ListView.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Board = {878, 496};
constexpr Rect Area = {46, 40, 785, 370};

} // namespace

RuleDescDlg::RuleDescDlg(std::string_view rules)
    : BaseDialog("dlg_bg_3.png", {.size = Board}) {
    closeOutside();
    place(bg()->add<Label>(text("TKText", 22), FONTS_SIZE_HUGE, Hue::Gold),
          {Board.width / 2, Board.height - 50});

    auto* words = new Label(rules, FONTS_SIZE_SMALL, Hue::Cream);
    words->setBox({Area.width - 30, 0});
    auto page = make<Cell>(Size{Area.width, words->size().height + 20});
    page->addChild(words);
    place(words, {15, page->size().height / 2}, Left);
    auto* list = bg()->add<ListView>(Area);
    list->addCell(page);
    list->addSlider();
}
