#include "social/mail/MailsView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "player/social/MailBO.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "social/mail/MailInfoDlg.h"
#include "tables/Texts.h"

namespace {

constexpr double RowHeight = 108;
constexpr Size Strip = {890, 98};

/// What is in the letter, as far as one can see.
Ref<Node> createIcon(const Mail& mail) {
    if (mail.awards.size() == 1) {
        auto gift = make<ItemView>(mail.awards[0].kind, mail.awards[0].id);
        gift->setScale(0.68);
        return gift;
    }
    if (!mail.awards.empty()) return make<Sprite>(commonImage("icon_box.png"));
    bool unread = mail.state == Mail::STATE_UNREAD;
    return make<Sprite>(commonImage(unread ? "icon_letter_unread.png" : "icon_letter_read.png"));
}

void drawMail(Node* card, const Mail& mail) {
    bool unread = mail.state == Mail::STATE_UNREAD;
    auto* strip = card->add<NinePatch>(commonImage(unread ? "info_bg_62.png" : "info_bg_75.png"), Strip);
    place(strip, middleOf(card));
    setRedDot(strip, unread);

    Ref<Node> icon = createIcon(mail);
    strip->addChild(place(icon.get(), {66, Strip.height / 2}, Center));
    Color titleColor = mail.state == Mail::STATE_READ_GET ? Hue::Muted : Hue::Gold;
    place(strip->add<Label>(mail.title, FONTS_SIZE_MEDIUM, titleColor), {132, 64}, Left);
    place(strip->add<Label>(text("MailText", 2) + mail.sendName, FONTS_SIZE_SMALL, Hue::Muted), {132, 30},
          Left);
    place(strip->add<Label>(mail.time, FONTS_SIZE_SMALL, Hue::Muted), {Strip.width - 34, 30}, Right);
}

} // namespace

MailsView::MailsView()
    : UIView("MailsView") {
    setTitle("image/title/ui/title_mail.png");
    list_ = getPanel()->add<CardList<Mail>>(Inside, 1, RowHeight, drawMail);
    list_->whenTapped([this](const Mail& mail) {
        MailBO::asynReadMail(mail.key, {this, [key = mail.key] { make<MailInfoDlg>(key)->open(); }});
    });
    list_->setEmptyText(text("MailText", 7));
    list_->createSlider();
    list_->addShades();
    list_->fill(MailBO::getMails());
    // Whatever happens to a letter is told by this.
    NotificationData::bindUpdate(this, MailCanReadEvent, [this] { list_->refill(MailBO::getMails()); });
}
