#include "gangs/bosses/PartyCaptureHisDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/LordPortrait.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "player/gangs/PartyCaptureBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Area = {77, 36, 735, 400};
constexpr Size Strip = {707, 121};
constexpr double RowHeight = 122;

/// A place that nobody has taken yet is its frame alone.
void drawFight(Node* card, const PartyCapture::Fight& fight) {
    auto* strip = addStrip(card, Strip);
    const auto& [lord, won] = fight;
    if (lord.lordId == 0) return;
    double middle = Strip.height / 2;
    place(strip->add<Sprite>(commonImage(won ? "icon_success.png" : "icon_fail.png")), {70, middle});
    place(strip->add<LordPortrait>(lord.lordIcon, lord.lordLevel), {190, middle})->setScale(0.8);
    place(strip->add<Label>(lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold), {260, middle}, Left);
}

} // namespace

PartyCaptureHisDlg::PartyCaptureHisDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_gonghui_capture.png");
    hasCloseButton();
    const PartyCapture* capture = PartyCaptureBO::getCapture();
    auto* list = bg()->add<CardList<PartyCapture::Fight>>(Area, 1, RowHeight, drawFight);
    // It only scrolls when more have fought than there is room for.
    list->setBounceable(false);
    list->setEmptyText(text("GangText", "noCaptureFight"));
    list->fill(capture ? capture->fights : std::vector<PartyCapture::Fight>());
}
