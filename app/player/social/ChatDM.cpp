#include "player/social/ChatDM.h"

#include "engine/services/Utf8.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/Within.h"
#include "gamedata/WordsDM.h"
#include "gamedata/mines/TreasureDM.h"
#include "player/UserInfo.h"
#include "protocol/requests/SocialRequests.h"
#include "shell/Doors.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>
#include <map>
#include <optional>

namespace {

using ChatDM::Channel;

struct Chat {
    std::map<Channel, std::vector<ChatMessage>> channels;
    std::vector<ChatPlayer> blackList;
    ChatPlayer sendTo;
    std::optional<int64_t> fetched; ///< on the game's clock
    bool newPrivate = false;
};

Chat& chat() {
    return session<Chat>();
}

ChatPlayer readPlayer(const Value& record) {
    return {.lordId = record["lordId"].toInt(),
            .lordName = record["lordName"].toText(),
            .lordIcon = within(record["lordIcon"], 0, INT32_MAX),
            .lordLevel = within(record["lordLevel"], 0, INT32_MAX),
            .lordVip = within(record["lordVip"], 0, INT32_MAX)};
}

Value playerRecord(const ChatPlayer& player) {
    return Value::record({{"lordId", player.lordId},
                          {"lordName", player.lordName},
                          {"lordIcon", player.lordIcon},
                          {"lordLevel", player.lordLevel},
                          {"lordVip", player.lordVip}});
}

ChatMessage readMessage(const Value& record, ChatPlayer sender, int64_t time) {
    const Value& message = record["msg"];
    auto kind = within<ChatMessage::Kind>(message["type"], ChatMessage::Words, ChatMessage::Capture);
    bool ore = kind == ChatMessage::Ore;
    return {.sender = std::move(sender),
            .toId = record["toId"].toInt(),
            .toName = record["toName"].toText(),
            .time = time,
            .kind = kind,
            .content = message["content"].toText(),
            .id = ore ? message["oreData"]["id"] : message["captureData"]["captureBattleId"],
            .oreId = message["oreData"]["oreId"].toInt()};
}

/// An invitation without its mine or its raid says nothing.
bool leadsSomewhere(const ChatMessage& message) {
    if (message.kind == ChatMessage::Ore) return TreasureDM::getOreRecordByOreId(message.oreId);
    return message.kind != ChatMessage::Capture || message.id;
}

void add(const Value& record, ChatMessage message) {
    int64_t type = record["type"].toInt();
    Channel channel = type == ChatDM::TYPE_WORLD || type == ChatDM::TYPE_PRIVATE ? static_cast<Channel>(type)
                                                                                 : ChatDM::TYPE_GANG;
    chat().channels[channel].push_back(std::move(message));
}

void sortMessages() {
    for (auto& [channel, messages] : chat().channels)
        std::ranges::stable_sort(messages, std::greater(), &ChatMessage::time);
}

/// When somebody last wrote to the player.
int64_t latestPrivate() {
    for (const ChatMessage& message : ChatDM::getMessages(ChatDM::TYPE_PRIVATE))
        if (message.sender.lordId != session<Lord>().lordId) return message.time;
    return 0;
}

void readMessages(Request& answer) {
    size_t privateBefore = chat().channels[ChatDM::TYPE_PRIVATE].size();
    int64_t latestBefore = latestPrivate();
    chat().channels.clear();
    for (const Value& record : answer.data["data"].items()) {
        ChatPlayer sender = readPlayer(record);
        if (sender.lordId == 0 || ChatDM::isInBlack(sender.lordId)) continue;
        ChatMessage message = readMessage(record, sender, within<int64_t>(record["time"], 0, INT64_MAX));
        if (leadsSomewhere(message)) add(record, std::move(message));
    }
    sortMessages();
    chat().fetched = ManagerTimer::getCurGameTIme();
    // A server that remembers only so many drops one for each that comes.
    if (chat().channels[ChatDM::TYPE_PRIVATE].size() > privateBefore || latestPrivate() > latestBefore)
        chat().newPrivate = true;
}

/// The server doesn't send the player's own words back at once.
void addOwn(Request& sent) {
    const Lord& lord = session<Lord>();
    ChatPlayer self{lord.lordId, lord.nick, lord.portrait, lord.level, lord.vip};
    add(sent.param["data"], readMessage(sent.param["data"], self, ManagerTimer::getCurGameTIme()));
    sortMessages();
    if (double price = amountOf(sent.param["ingot"]); price > 0) {
        UserInfo::reduceIngot(price);
        TKGame::onPurchase(text("TKText", 30), 1, price);
    }
}

void readBlackList(Request& answer) {
    chat().blackList.clear();
    for (const Value& record : answer.data["data"].items())
        if (ChatPlayer player = readPlayer(record); player.lordId != 0) chat().blackList.push_back(player);
}

enum BlackChange : int { Block = 1, Unblock = 2 };

void changeBlackList(Request& change) {
    int64_t lordId = change.param["lordId"].toInt();
    auto& blackList = chat().blackList;
    if (change.param["type"] == Block) {
        blackList.push_back(readPlayer(change.param["player"]));
        for (auto& [channel, messages] : chat().channels)
            std::erase_if(messages, [lordId](const ChatMessage& each) { return each.sender.lordId == lordId; });
    } else if (auto player = std::ranges::find(blackList, lordId, &ChatPlayer::lordId);
               player != blackList.end()) {
        blackList.erase(player);
    }
}

size_t letters(const std::string& words) {
    // All but the later bytes of a character.
    return static_cast<size_t>(std::ranges::count_if(words, [](char byte) { return (byte & 0xC0) != 0x80; }));
}

/// Empty when nothing stands against it.
std::string whyNot(Channel channel, const std::string& words) {
    constexpr size_t Longest = 50;
    auto say = [](int key) { return text("ChatText", key); };
    if (channel == ChatDM::TYPE_WORLD && !LordDM::isOpen(MODULE_CHAT_WORLD))
        return LordDM::lockText(MODULE_CHAT_WORLD);
    if (channel == ChatDM::TYPE_PRIVATE && ChatDM::getSendTo().lordName.empty()) return say(14);
    if (channel == ChatDM::TYPE_PRIVATE && ChatDM::isInBlack(ChatDM::getSendTo().lordId)) return say(22);
    if (Utf8::isBlank(words)) return say(11);
    if (letters(words) > Longest) return say(13);
    return WordsDM::hasSensitiveWords(words) ? say(12) : "";
}

void send(Channel channel, const char* field, const Value& value, int kind, Listener<> done) {
    Value message = Value::record({{"type", kind}, {"content", ""}});
    message.set(field, value);
    Value data = Value::record({{"type", channel}, {"msg", message}});
    if (channel == ChatDM::TYPE_PRIVATE)
        data.set("toId", ChatDM::getSendTo().lordId).set("toName", ChatDM::getSendTo().lordName);
    ManagerRequest::requestSendChat(std::move(done), data);
}

} // namespace

void ChatDM::connect() {
    Request::onAnswer("getChatList", readMessages);
    Request::onAnswer("sendChat", addOwn);
    Request::onAnswer("getChatBlack", readBlackList);
    Request::onAnswer("setChatBlack", changeBlackList);
}

void ChatDM::asynGetChatList(Listener<> done) {
    // Later he reads and writes meanwhile.
    bool mask = !isFetched();
    ManagerRequest::requestGetChatList(done, mask);
}

int64_t ChatDM::getNextRefresh() {
    if (!chat().fetched) return 0;
    return std::max<int64_t>(0, refreshTime - (ManagerTimer::getCurGameTIme() - *chat().fetched));
}

bool ChatDM::isFetched() {
    return chat().fetched.has_value();
}

const std::vector<ChatMessage>& ChatDM::getMessages(Channel channel) {
    return chat().channels[channel];
}

bool ChatDM::haveNewPrivate() {
    return chat().newPrivate;
}

void ChatDM::lookedAtPrivate() {
    chat().newPrivate = false;
}

const ChatPlayer& ChatDM::getSendTo() {
    return chat().sendTo;
}

void ChatDM::setSendTo(const ChatPlayer& player) {
    chat().sendTo = player;
}

void ChatDM::asynSend(Channel channel, const std::string& words, Listener<> done) {
    std::string joined = words;
    std::erase(joined, ' ');
    std::string refusal = whyNot(channel, joined);
    if (!refusal.empty()) return void(Doors::open("Toast", refusal));
    send(channel, "content", joined, ChatMessage::Words, done);
}

void ChatDM::sendOreData(const Value& id, int64_t oreId, Listener<> done) {
    send(TYPE_GANG, "oreData", Value::record({{"id", id}, {"oreId", oreId}}), ChatMessage::Ore, done);
}

void ChatDM::sendCaptureChat(int64_t captureId, Listener<> done) {
    send(TYPE_GANG, "captureData", Value::record({{"captureBattleId", captureId}}), ChatMessage::Capture, done);
}

const std::vector<ChatPlayer>& ChatDM::getBlackList() {
    return chat().blackList;
}

bool ChatDM::isInBlack(int64_t lordId) {
    return std::ranges::find(chat().blackList, lordId, &ChatPlayer::lordId) != chat().blackList.end();
}

void ChatDM::asynSetBlack(const ChatPlayer& player, bool black, Listener<> done) {
    ManagerRequest::requestSetChatBlack(done, playerRecord(player), black ? Block : Unblock);
}
