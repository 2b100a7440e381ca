#pragma once

#include "protocol/Request.h"

#include <string>

/// Mails, chat and the hall of fame.
namespace ManagerRequest {

void requestGetMails(Listener<Request&> listener, bool mask = true);
void requestMailInfo(Listener<Request&> listener, const Value& key);
void requestMailAward(Listener<Request&> listener, const Value& key);
void requestMailDel(Listener<Request&> listener, const Value& key, bool mask = true);
void requestGetChatList(Listener<Request&> listener, bool mask = true);
/// `data` is {type, toId, toName, msg}; `ingot` the price of a paid message.
void requestSendChat(Listener<> listener, const Value& data, double ingot = 0);
/// Type 1 adds the player to the black list, 2 removes it.
void requestSetChatBlack(Listener<Request&> listener, const Value& player, int64_t type);
void requestFameRankTop(Listener<> listener);
void requestFameRankAll(Listener<> listener);
void requestFameRankPraise(Listener<> listener, int64_t type, int64_t lordId);
void requestFameRankMessage(Listener<> listener, int64_t type, const std::string& message);

} // namespace ManagerRequest
