#include "social/mail/MailInfoDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "kit/text/TextView.h"
#include "player/social/MailBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr double TextWidth = 360;
constexpr double TextHeight = 175;
constexpr double GiftPitch = 115;

} // namespace

MailInfoDlg::MailInfoDlg(const Value& key, Listener<> closed)
    : BaseDialog("dlg_bg_1.png")
    , key_(key)
    , closed_(std::move(closed)) {
    const Mail* mail = MailBO::getMailByKey(key);
    if (!mail) return;
    Size sheet = bg()->size();
    double middle = sheet.width / 2;
    auto* title = place(bg()->add<Label>(mail->title, FONTS_SIZE_MEDIUM, Hue::Seal), {middle, 440}, Center);
    title->setBox({TextWidth - 40, 0});
    title->setAlign(Align::Center);
    if (title->lineCount() > 1) title->setFontSize(FONTS_SIZE_SMALL);
    place(bg()->add<Sprite>(commonImage("style_14.png")), {middle, 420})->setScale(0.5, 1);

    bool hasGifts = !mail->awards.empty();
    double height = hasGifts ? TextHeight : sheet.height - 240;
    Rect area = {middle - TextWidth / 2, 412 - height, TextWidth, height};
    bg()->add<TextView>(area, mail->content, FONTS_SIZE_MEDIUM, Hue::Ink)->createSlider();
    if (hasGifts) addGifts(*mail);

    bool waiting = hasGifts && mail->state != Mail::STATE_READ_GET;
    auto answer = [this, waiting] {
        if (!waiting) return leave();
        MailBO::getMailAward(key_, {this, [this] { leave(); }});
    };
    place(bg()->add<MenuButton>("btn_2", answer, text("MailText", waiting ? 4 : 5)), {middle, 62});

    closeOutside([this] { MailBO::asynCloseMail(key_, false, closed_); });
    // A finger that scrolls the mail may end beside it.
    bg()->onTouch([](const Touch&) { return true; });
}

void MailInfoDlg::addGifts(const Mail& mail) {
    double middle = bg()->size().width / 2;
    place(bg()->add<Label>(coloredText("MailText", 3), FONTS_SIZE_SMALL), {middle, 220}, Center);
    bool taken = mail.state == Mail::STATE_READ_GET;
    auto draw = [taken](Node* card, const Award& award) {
        auto* gift = place(card->add<ItemView>(award), middleOf(card));
        gift->setScale(0.8);
        if (taken) place(card->add<Sprite>(commonImage("signet_received.png")), middleOf(card));
    };
    double width = std::min(TextWidth, GiftPitch * static_cast<double>(mail.awards.size()));
    auto* gifts = bg()->add<CardList<Award>>(Rect{middle - width / 2, 98, width, 108}, 1, GiftPitch, draw,
                                             ListView::DIRECTION_HORIZONTAL);
    gifts->fill(mail.awards);
    gifts->createSlider();
    gifts->addShades(30);
}

void MailInfoDlg::leave() {
    startCloseDialog([key = key_, closed = closed_] { MailBO::asynCloseMail(key, true, closed); });
}
