#pragma once

#include "engine/services/Value.h"
#include "protocol/Listener.h"

#include <string>
#include <vector>

struct ChatPlayer {
    int64_t lordId = 0;
    std::string lordName = {};
    int lordIcon = 0;
    int lordLevel = 0;
    int lordVip = 0;
    bool operator==(const ChatPlayer&) const = default;
};

struct ChatMessage {
    enum Kind : int {
        Words = 1,
        Ore = 2,     ///< asks to help a mine's defence
        Capture = 3, ///< asks to a gang's battle for its grain
    };
    ChatPlayer sender = {};
    int64_t toId = 0; ///< of private ones
    std::string toName = {};
    int64_t time = 0;
    Kind kind = Words;
    std::string content = {};
    Value id = {};     ///< the mine, or the battle
    int64_t oreId = 0; ///< the mine's kind
    bool operator==(const ChatMessage&) const = default;
};

/// What players say to each other.
namespace ChatDM {

/// Applies answers; once, at the start of the program.
void connect();

enum Channel : int { TYPE_WORLD = 1, TYPE_PRIVATE = 2, TYPE_GANG = 3 };

/// While the chat is open it asks for news this often, in seconds.
inline constexpr int refreshTime = 30;
void asynGetChatList(Listener<> done);
/// Seconds until that is due.
int64_t getNextRefresh();
/// Whether anything was heard from there in this session.
bool isFetched();
/// The latest first, without what players of the black list say.
const std::vector<ChatMessage>& getMessages(Channel channel);

/// Whether private messages came since the player last looked at them.
bool haveNewPrivate();
void lookedAtPrivate();

/// To whom private messages go; without a name to nobody.
const ChatPlayer& getSendTo();
void setSendTo(const ChatPlayer& player);

/// Says what is wrong with the words, or sends them and then calls.
void asynSend(Channel channel, const std::string& words, Listener<> done);
/// Invitations to the gang.
void sendOreData(const Value& id, int64_t oreId, Listener<> done);
void sendCaptureChat(int64_t captureId, Listener<> done);

const std::vector<ChatPlayer>& getBlackList();
bool isInBlack(int64_t lordId);
void asynSetBlack(const ChatPlayer& player, bool black, Listener<> done);

} // namespace ChatDM
