#include "gangs/joining/GangApplyDlg.h"

#include "engine/pictures/Label.h"
#include "gangs/GangIcon.h"
#include "gangs/WritingField.h"
#include "gangs/joining/GangOfferCard.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"
#include "tables/Texts.h"

GangApplyDlg::GangApplyDlg(const GangOffer& offer)
    : BaseDialog("dlg_bg_11.png") {
    constexpr int MaxLength = 20;
    constexpr double TextLeft = 204;
    setTitle("image/title/ui/title_ask_join.png");
    hasCloseButton();
    double middle = bg()->size().width / 2;
    place(bg()->add<GangIcon>(offer.partyIcon), {128, 382});
    auto* name = place(bg()->add<Label>(offer.partyName, FONTS_SIZE_BIG, Hue::Gold), {TextLeft, 414}, Left);
    place(bg()->add<Label>(fill(text("GangText", 12), {offer.num}), FONTS_SIZE_SMALL, Hue::Cream),
          {TextLeft + name->size().width + 10, 412}, Left);
    auto* declaration = bg()->add<Label>(offer.declaration, FONTS_SIZE_SMALL, Hue::Muted);
    declaration->setBox({550, 100});
    place(declaration, {TextLeft, 388}, UpperLeft);

    auto* message = place(bg()->add<WritingField>(Size{700, 141}, MaxLength), {middle, 226});
    message->setDefault(text("GangText", 29));
    auto* no = bg()->add<MenuButton>(
        "btn_1", [this] { startCloseDialog(); }, coloredText("GangText", 26));
    place(no, {middle - 130, 92})->setSound("ui_cancel_return");
    auto apply = [this, offer, message] {
        applyToGang(offer, message->text(), {this, [this] { startCloseDialog(); }});
    };
    place(bg()->add<MenuButton>("btn_2", apply, coloredText("GangText", 27)), {middle + 130, 92});
}
