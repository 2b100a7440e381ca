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

constexpr Rect Area = {60, 36, 770, 410};
constexpr Size Strip = {750, 112};

} // namespace

PartyCaptureHisDlg::PartyCaptureHisDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_gonghui_capture.png");
    hasCloseButton();
    const PartyCapture* capture = PartyCaptureBO::getCapture();
    auto draw = [](Node* card, const PartyCapture::Fight& fight) {
        auto* strip = addStrip(card, Strip);
        double middle = Strip.height / 2;
        const auto& [lord, won] = fight;
        place(strip->add<Sprite>(commonImage(won ? "icon_success.png" : "icon_fail.png")), {70, middle});
        place(strip->add<LordPortrait>(lord.lordIcon, lord.lordLevel), {190, middle})->setScale(0.8);
        place(strip->add<Label>(lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold), {260, middle}, Left);
    };
    auto* list = bg()->add<CardList<PartyCapture::Fight>>(Area, 1, Strip.height + 9, draw);
    list->setEmptyText(text("GangText", "noCaptureFight"));
    if (capture) list->fill(capture->fights);
}
