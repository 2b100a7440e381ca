#pragma once

#include "engine/services/Value.h"
#include "gamedata/items/BagKind.h"
#include "protocol/Listener.h"

#include <string>
#include <vector>

/// A mail, ready to be read.
struct Mail {
    enum State : int { STATE_UNREAD = 0, STATE_READ_UNGET = 1, STATE_READ_GET = 2 };
    /// When the server forgets it: after it was read, after its gifts were taken, or by itself.
    enum DelModel : int { DELMODEL_READ = 1, DELMODEL_GET = 2, DELMODEL_TIMEING = 3 };

    Value key = {};
    int type = 0;
    State state = STATE_UNREAD;
    std::string title = {};
    std::string content = {};
    std::string sendName = {};
    std::string time = {}; ///< "2026-7-4"
    std::vector<Award> awards = {};
    DelModel delModel = DELMODEL_TIMEING;
    std::string addition = {}; ///< of a payment: order | offer | hundredths of a yuan
    bool operator==(const Mail&) const = default;
};

/// The player's mails, as the server sent them last.
namespace MailBO {

/// Applies answers; once, at the start of the program.
void connect();

/// Unread ones first, then those with gifts left; the latest first in each. A mail that is being read keeps
/// its place until it is closed.
const std::vector<Mail>& getMails();
/// Nothing for a mail that has gone.
const Mail* getMailByKey(const Value& key);
bool isExistUnReadMail();

/// Opens a mail: it counts as read. One that has gone on the server goes here, too, with a word about it, and
/// `done` isn't called.
void asynReadMail(const Value& key, Listener<> done);
/// Takes its gifts and shows them, or says why there are none.
void getMailAward(const Value& key, Listener<> done);
/// After its dialog was closed, with or without a look at what it offers. Lets it go if its time has come.
void asynCloseMail(const Value& key, bool answered, Listener<> done);

} // namespace MailBO
