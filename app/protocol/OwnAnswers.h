#pragma once

#include "protocol/Request.h"

#include <map>

/// What applies the answers, by wire name.
using AnswerRules = std::map<std::string, std::function<void(Request&)>, std::less<>>;

/// For the answers that change nothing but the session with the servers, the cached answers and the news.
AnswerRules ownAnswers();
