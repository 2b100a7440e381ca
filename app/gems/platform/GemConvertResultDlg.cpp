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

constexpr Size Board = {713, 488};
constexpr Rect Rows = {31.5, 20, 650, 410};
constexpr Size Row = {650, 185};
constexpr double Pace = 1.1; // seconds from one row to the next

} // namespace

GemConvertResultDlg::GemConvertResultDlg(const GemBO::Conversions& conversions, Listener<> closed)
    : BaseDialog("dlg_bg_3.png", {.size = Board})
    , conversions_(conversions)
    , list_(bg()->add<ListView>(Rows))
    , closed_(std::move(closed)) {
    list_->setBounceable(false);
    list_->setTouchEnabled(false);
    place(bg()->add<Label>(coloredText("GemText", 21), FONTS_SIZE_MEDIUM), {Board.width / 2, Board.height - 36},
          Center);
}

void GemConvertResultDlg::onShowEnd() {
    double wait = 0.2;
    for (const GemBO::Conversion& conversion : conversions_) {
        after(wait, [this, &conversion] { reveal(conversion); });
        wait += Pace;
    }
    after(wait, [this] { closeOutside([this] { closed_(); }); });
}

void GemConvertResultDlg::reveal(const GemBO::Conversion& conversion) {
    auto row = make<Cell>(Row);
    // "balance/wipe_1.png" says "the first".
    std::string number = std::to_string(std::min<size_t>(list_->getTotalCellNum() + 1, 10));
    place(row->add<Sprite>(commonImage("balance/wipe_" + number + ".png")), {20, Row.height - 8}, UpperLeft);
    auto* panel = row->add<NinePatch>(commonImage("info_bg_8.png"), Size{Row.width - 20, Row.height - 50});
    place(panel, {Row.width / 2, (Row.height - 50) / 2 + 4});
    panel->setCascadeOpacity(true);
    panel->setOpacity(0);
    panel->setScale(0.5);
    panel->run(sequence({delay(0.3), together({scaleTo(0.25, 1, Ease::BackOut), fadeIn(0.2)}),
                         call([this, panel, &conversion] { tell(panel, conversion); })}));
    list_->addCell(row);
    list_->scrollTo(list_->getView()->size().height, true);
}

void GemConvertResultDlg::tell(Node* panel, const GemBO::Conversion& conversion) {
    constexpr double Scale = 0.85, Pitch = 290, Growth = 0.25;
    double x = 72, middle = panel->size().height / 2, start = 0;
    if (!conversion.success)
        return void(
            place(panel->add<Label>(text("GemText", 22), FONTS_SIZE_BIG, Hue::Muted), middleOf(panel), Center));
    for (const Award& award : conversion.brought) {
        auto* view = place(panel->add<ItemView>(award.kind, award.id), {x, middle});
        view->extendItemViewToShowTipInfo();
        view->setScale(0.4 * Scale);
        view->setVisible(false);
        view->run(sequence({delay(start), show(), scaleTo(Growth, Scale, Ease::BackOut)}));
        start += Growth;
        std::string name =
            BagBO::getItemInfo(award.kind, award.id).name + " X" + NumberHelper::whole(award.count);
        auto* words = panel->add<Label>(name, FONTS_SIZE_SMALL, Hue::Cream);
        words->setBox({170, 0});
        place(words, {x + 62, middle}, Left);
        words->setVisible(false);
        words->run(sequence({delay(start), show()}));
        x += Pitch;
    }
    // It can be drawn once there is something to look at.
    after(start, [this] { list_->setTouchEnabled(true); });
}
