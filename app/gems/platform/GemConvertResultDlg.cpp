#include "gems/platform/GemConvertResultDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ListView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size Row = {650, 132};
constexpr double Width = 713, Head = 66, Foot = 32;
constexpr size_t RowsSeen = 3;
constexpr double Pace = 1.1; // seconds from one row to the next

/// An empty panel, numbered: "balance/wipe_1.png" says "the first".
Ref<Cell> createRow(size_t index) {
    auto row = make<Cell>(Row);
    auto* panel = row->add<NinePatch>(commonImage("info_bg_8.png"), Size{Row.width - 20, Row.height - 10});
    place(panel, middleOf(row.get()));
    panel->setCascadeOpacity(true);
    std::string number = "balance/wipe_" + std::to_string(std::min<size_t>(index + 1, 10)) + ".png";
    place(panel->add<Sprite>(commonImage(number)), {72, panel->size().height / 2});
    panel->setVisible(false);
    return row;
}

double heightOf(size_t rows) {
    return Row.height * static_cast<double>(std::clamp<size_t>(rows, 1, RowsSeen));
}

} // namespace

GemConvertResultDlg::GemConvertResultDlg(const GemBO::Conversions& conversions, Listener<> closed)
    : BaseDialog("dlg_bg_3.png", {.size = {Width, heightOf(conversions.size()) + Head + Foot}})
    , conversions_(conversions)
    , list_(bg()->add<ListView>(Rect{(Width - Row.width) / 2, Foot, Row.width, heightOf(conversions.size())}))
    , closed_(std::move(closed)) {
    place(bg()->add<Label>(text("GemText", 21), FONTS_SIZE_MEDIUM, textColor("GemText", 21)),
          {Width / 2, bg()->size().height - 42}, Center);
    for (size_t i = 0; i < conversions.size(); ++i) list_->addCell(createRow(i));
}

void GemConvertResultDlg::onShowEnd() {
    size_t rows = list_->getTotalCellNum();
    for (size_t row = 0; row < rows; ++row)
        after(0.2 + Pace * static_cast<double>(row), [this, row] { reveal(row); });
    after(0.2 + Pace * static_cast<double>(rows), [this] { closeOutside([this] { closed_(); }); });
}

void GemConvertResultDlg::reveal(size_t row) {
    double end = Row.height * static_cast<double>(row + 1), seen = list_->size().height;
    if (end > seen) list_->scrollTo(end - seen, true);
    Node* panel = list_->getCellAtIndex(row)->children().front().get();
    panel->setVisible(true);
    panel->setScale(0.5);
    panel->run(sequence({together({scaleTo(0.25, 1, Ease::BackOut), fadeIn(0.2)}),
                         call([this, panel, row] { tell(panel, conversions_[row]); })}));
}

void GemConvertResultDlg::tell(Node* panel, const GemBO::Conversion& conversion) {
    constexpr double Scale = 0.82, Pitch = 240, Growth = 0.25;
    double x = 184, middle = panel->size().height / 2, start = 0;
    if (!conversion.success)
        place(panel->add<Label>(text("GemText", 22), FONTS_SIZE_BIG, Hue::Muted), {370, middle}, Center);
    for (const Award& award : conversion.brought) {
        auto* view = place(panel->add<ItemView>(award.kind, award.id), {x, middle});
        view->extendItemViewToShowTipInfo();
        view->setScale(0.4 * Scale);
        view->setVisible(false);
        view->run(sequence({delay(start), show(), scaleTo(Growth, Scale, Ease::BackOut)}));
        start += Growth;
        std::string name =
            BagBO::getItemInfo(award.kind, award.id).name + " X" + NumberHelper::whole(award.count);
        auto* words = panel->add<Label>(name, FONTS_SIZE_TINY, Hue::Cream);
        words->setBox({118, 0});
        place(words, {x + 56, middle}, Left);
        words->setVisible(false);
        words->run(sequence({delay(start), show()}));
        x += Pitch;
    }
}
