#include "social/mail/MailsView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "player/social/MailBO.h"
#include "shell/Global.h"
#include "social/mail/MailInfoDlg.h"
#include "tables/Texts.h"

namespace {

constexpr double RowHeight = 108;
constexpr Size Strip = {890, 98};

/// What is in the mail, as far as one can see.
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
    auto* sheet = place(card->add<NinePatch>(commonImage("info_bg_76.png"), Strip), middleOf(card));
    if (mail.state == Mail::STATE_UNREAD)
        place(sheet->add<NinePatch>(commonImage("chose_bg_2.png"), Strip, Rect{26, 27, 1, 1}), middleOf(sheet));

    Ref<Node> icon = createIcon(mail);
    sheet->addChild(place(icon.get(), {66, Strip.height / 2}, Center));
    constexpr double TextX = 132;
    place(sheet->add<Label>(mail.title, FONTS_SIZE_MEDIUM, Hue::Ink), {TextX, 64}, Left);
    place(sheet->add<Label>(mail.time, FONTS_SIZE_SMALL, Hue::Brown), {Strip.width - 34, 30}, Right);
    ColoredText sender = coloredText("MailText", 2);
    sender.text += mail.sendName;
    place(sheet->add<Label>(sender, FONTS_SIZE_SMALL), {TextX, 30}, Left);
}

} // namespace

MailsView::MailsView()
    : UIView("MailsView") {
    setTitle("image/title/ui/title_mail.png");
    list_ = getPanel()->add<CardList<Mail>>(Inside, 1, RowHeight, drawMail);
    list_->whenTapped([this](const Mail& mail) {
        Listener<> closed{this, [this] { list_->fill(MailBO::getMails()); }};
        auto open = [key = mail.key, closed] { make<MailInfoDlg>(key, closed)->open(); };
        MailBO::asynReadMail(mail.key, {this, open});
    });
    list_->setEmptyText(text("MailText", 7));
    list_->createSlider();
    list_->addShades();
    follow(this, MailBO::getMails, [this](const std::vector<Mail>& mails) { list_->refill(mails); });
}
