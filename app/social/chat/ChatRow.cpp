#include "social/chat/ChatRow.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/mines/TreasureDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/icons/LordPortrait.h"
#include "kit/text/RichLabel.h"
#include "player/gangs/PartyCaptureBO.h"
#include "player/mines/TreasureBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "social/chat/ChatDlg.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double HeadScale = 0.62;
constexpr double HeadRoom = 84;
constexpr double NameLine = 34;
constexpr double Margin = 12; // of the words in their bed
constexpr double LinkHeight = 40;

/// Hour and minute on the player's own clock.
std::string timeOf(const ChatMessage& message) {
    Clock::Date date = Clock::date(message.time);
    std::string minute = std::to_string(date.minute);
    if (date.minute < 10) minute.insert(0, "0");
    return fill(text("ChatText", 15), {date.hour, minute});
}

/// A line that leads to where others ask for help.
Ref<Node> createLink(const std::string& request, const std::string& picture, const std::string& where,
                     std::function<void()> go) {
    auto link = make<Button>(std::move(go));
    link->setSize({360, LinkHeight});
    auto* line = place(link->add<RichLabel>(), {0, LinkHeight / 2});
    line->print(request, FONTS_SIZE_SMALL, Hue::Gold);
    auto icon = make<Sprite>(picture);
    icon->setScale(LinkHeight / std::max(icon->size().height, LinkHeight));
    line->setSpaceX(6);
    line->addIcon(icon);
    line->setSpaceX(6);
    line->print(where, FONTS_SIZE_SMALL, Hue::Good);
    return link;
}

Ref<Node> createContent(const ChatMessage& message, double width) {
    const Ore* ore = TreasureDM::getOreRecordByOreId(message.oreId);
    if (message.kind == ChatMessage::Ore && ore)
        return createLink(text("ChatText", 19), TreasureDM::getChatIcon(*ore),
                          fill(text("ChatText", 21), {ore->name, ore->guard}),
                          [id = message.id.toInt()] { TreasureBO::gotoUI(id); });
    if (message.kind == ChatMessage::Capture)
        return createLink(textItem("ChatText", 23, 1), "image/head/r_zb08.png", textItem("ChatText", 23, 2),
                          [id = message.id.toInt()] {
                              PartyCaptureBO::getPartyCapture(id, [] { Doors::open("PartyCaptureDlg"); });
                          });
    auto words = make<Label>(message.content, FONTS_SIZE_SMALL, Hue::Cream);
    words->setBox({width, 0});
    return words;
}

} // namespace

ChatRow::ChatRow(double width, const ChatMessage& message, const ChatPage::Talk& talk)
    : Cell({width, 0}) {
    Size bed = {width - HeadRoom - 10, 0};
    Ref<Node> content = createContent(message, bed.width - 2 * Margin);
    bed.height = content->size().height + Margin;
    setSize({width, std::max(HeadRoom, NameLine + bed.height) + 12});
    addSender(message, talk);
    auto* under = add<NinePatch>(commonImage("info_bg_85.png"), bed);
    place(under, {HeadRoom, size().height - NameLine}, UpperLeft);
    under->addChild(place(content.get(), {Margin, bed.height / 2}, Left));
}

void ChatRow::addSender(const ChatMessage& message, const ChatPage::Talk& talk) {
    const ChatPlayer& sender = message.sender;
    bool own = sender.lordId == session<Lord>().lordId;
    auto open = [sender, own, talk] {
        if (!own) make<ChatDlg>(sender, talk)->open();
    };
    auto* head = add<ScaleButton>(make<LordPortrait>(sender.lordIcon, sender.lordLevel), open);
    place(head, {HeadRoom / 2 - 2, size().height - HeadRoom / 2})->setScale(HeadScale);

    std::string words = sender.lordName;
    bool answerable = !message.toName.empty() && !own;
    if (answerable) words += text("ChatText", 5);
    if (!message.toName.empty() && own) words = text("ChatText", 6) + message.toName;
    double line = size().height - NameLine / 2;
    auto* name = place(add<Button>([sender, talk] { talk(sender); }), {HeadRoom + 4, line}, Left);
    auto* label = name->add<Label>(words, FONTS_SIZE_SMALL, Hue::Gold);
    name->setSize(label->size());
    name->setEnabled(answerable);
    place(label, middleOf(name));
    // Beside it stand the VIP level and the time.
    constexpr double OthersRoom = 140;
    fit(name, size().width - HeadRoom - OthersRoom);
    double end = HeadRoom + 12 + name->size().width * name->scale();
    auto* vip = place(add<Sprite>(commonImage("icon_vip.png")), {end, line}, Left);
    vip->setScale(0.6);
    place(vip->add<BitmapLabel>(numberFont(15), std::to_string(sender.lordVip)), {64, 17})->setScale(0.85);
    place(add<Label>(timeOf(message), FONTS_SIZE_TINY, Hue::Muted), {size().width - 12, line}, Right);
}
