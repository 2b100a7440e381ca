#pragma once

#include "engine/world/Node.h"
#include "player/social/ChatDM.h"

class InputField;
class ListView;

/// One channel of the chat: what was said, the latest first, and a line to answer.
class ChatPage : public Node {
public:
    using Talk = std::function<void(const ChatPlayer& player)>;
    /// `talk` is asked to begin a private talk with a lord; `sent` is told when something was said.
    ChatPage(Size size, ChatDM::Channel channel, Talk talk, std::function<void()> sent);

    void clearInput();

private:
    void showMessages(const std::vector<ChatMessage>& messages);
    void send();

    ChatDM::Channel channel_;
    Talk talk_;
    std::function<void()> sent_;
    ListView* list_;
    InputField* input_;
};
