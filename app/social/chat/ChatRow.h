#pragma once

#include "kit/lists/Cell.h"
#include "social/chat/ChatPage.h"

/// What a lord said: the head leads to what can be done about that lord, a private sender's name to an answer,
/// an invitation to where help is needed.
class ChatRow : public Cell {
public:
    ChatRow(double width, const ChatMessage& message, const ChatPage::Talk& talk);

private:
    void addSender(const ChatMessage& message, const ChatPage::Talk& talk);
};
