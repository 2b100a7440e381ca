#pragma once

#include "protocol/Request.h"

#include <map>

/// What applies the answers, by wire name.
using AnswerRules = std::map<std::string, std::function<void(Request&)>, std::less<>>;

/// What answers change on this floor: the session with the servers, the cached answers themselves, the news.
/// The rules of the floors above come after.
AnswerRules ownAnswers();
