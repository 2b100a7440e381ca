#include "social/chat/ChatPage.h"

#include "engine/pictures/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/lists/ListView.h"
#include "kit/text/InputField.h"
#include "shell/Global.h"
#include "social/chat/ChatRow.h"
#include "tables/Texts.h"

namespace {

constexpr Size Field = {336, 56};
constexpr double SendToHeight = 36;

} // namespace

ChatPage::ChatPage(Size size, ChatDM::Channel channel, Talk talk, std::function<void()> sent)
    : channel_(channel)
    , talk_(std::move(talk))
    , sent_(std::move(sent)) {
    setSize(size);
    input_ = place(add<InputField>(Field), {Field.width / 2, Field.height / 2});
    place(add<MenuButton>(
              "btn_1", [this] { send(); }, text("ChatText", 4)),
          {size.width - 70, Field.height / 2});
    double foot = Field.height + 8;
    if (channel == ChatDM::TYPE_PRIVATE) {
        sendTo_ = place(add<Label>("", FONTS_SIZE_SMALL, Hue::Gold), {10, foot + SendToHeight / 2 - 4}, Left);
        foot += SendToHeight;
    }
    list_ = add<ListView>(Rect{0, foot, size.width, size.height - foot - 12});
    list_->createSlider();
    list_->addShades();
    silence_ = place(add<Label>(text("ChatText", 25), FONTS_SIZE_SMALL, Hue::Muted),
                     {size.width / 2, (foot + size.height) / 2}, Center);
}

void ChatPage::showMessages() {
    const std::string& name = ChatDM::getSendTo().lordName;
    if (sendTo_) sendTo_->setText(name.empty() ? text("ChatText", 8) : name);

    const std::vector<ChatMessage>& messages = ChatDM::getMessages(channel_);
    silence_->setVisible(messages.empty() && ChatDM::isFetched());
    // Who reads further down stays there until somebody has spoken.
    if (messages == shown_) return;
    shown_ = messages;
    list_->removeAllCell();
    for (const ChatMessage& message : messages)
        list_->addCell(make<ChatRow>(list_->size().width, message, talk_));
}

void ChatPage::send() {
    ChatDM::asynSend(channel_, input_->text(), {this, [this] { sent_(); }});
}

void ChatPage::clearInput() {
    input_->setText("");
}
