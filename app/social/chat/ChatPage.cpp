#include "social/chat/ChatPage.h"

#include "engine/pictures/Label.h"
#include "kit/Follow.h"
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
        auto* sendTo = add<Label>("", FONTS_SIZE_SMALL, Hue::Gold);
        place(sendTo, {10, foot + SendToHeight / 2 - 4}, Left);
        follow(
            sendTo, [] { return ChatDM::getSendTo().lordName; },
            [sendTo](const std::string& name) { sendTo->setText(name.empty() ? text("ChatText", 8) : name); });
        foot += SendToHeight;
    }
    list_ = add<ListView>(Rect{0, foot, size.width, size.height - foot - 12});
    list_->createSlider();
    list_->addShades();
    auto* silence = add<Label>(text("ChatText", 25), FONTS_SIZE_SMALL, Hue::Muted);
    place(silence, {size.width / 2, (foot + size.height) / 2}, Center);
    follow(
        silence, [channel] { return ChatDM::isFetched() && ChatDM::getMessages(channel).empty(); },
        [silence](bool silent) { silence->setVisible(silent); });
    follow(
        this, [channel] { return ChatDM::getMessages(channel); },
        [this](const std::vector<ChatMessage>& messages) { showMessages(messages); });
}

void ChatPage::showMessages(const std::vector<ChatMessage>& messages) {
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
