#include "player/social/MailBO.h"

#include "gamedata/Lord.h"
#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "player/shops/Recharge.h"
#include "protocol/requests/SocialRequests.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// Mails that mean something beyond their words.
constexpr int PaymentMail = 9, FirstPaymentGift = 13;

/// What the server says to opening a mail, and to taking its gifts.
constexpr int Gone = 3;
enum TakeResult : int { TakenNow = 1, TakenBefore = 2, NothingToTake = 3, NoSuchMail = 4 };

struct Mails {
    std::vector<Mail> list;
};

std::vector<Mail>& mails() {
    return session<Mails>().list;
}

/// "2026-7-4" as a number that grows with the days.
int64_t dayOf(const std::string& time) {
    int64_t day = 0;
    size_t begin = 0;
    for (int64_t part : {10000, 100, 1}) {
        size_t end = std::min(time.find('-', begin), time.size());
        day += within<int64_t>(Value(time.substr(begin, end - begin)), 0, 9999) * part;
        begin = std::min(end + 1, time.size());
    }
    return day;
}

void sortMails() {
    std::ranges::stable_sort(mails(), {},
                             [](const Mail& mail) { return std::pair(mail.state, -dayOf(mail.time)); });
}

Mail readMail(const Value& record) {
    // What the mail doesn't bring itself stands in its type's form. Some servers send empty words for none.
    Table::Row form = DataBase::table("s_mail").byId(record["type"]);
    auto own = [&](const char* field, const char* column) {
        return record[field].toText().empty() ? form[column] : record[field];
    };
    Mail mail{.key = record["key"],
              .type = within(record["type"], 0, INT32_MAX),
              .state = within<Mail::State>(record["state"], Mail::STATE_UNREAD, Mail::STATE_READ_GET),
              .title = own("title", "title").toText(),
              .content = own("con", "content").toText(),
              .sendName = own("sendName", "sendName").toText(),
              .time = record["time"].toText(),
              .awards = parseServerOrDBBagData(record["awards"]),
              .delModel = within<Mail::DelModel>(own("delModel", "delModel").toInt(3), 1, 3),
              .addition = record["addition"].toText()};
    if (record["param"].size() > 0) mail.content = fill(mail.content, record["param"].items());
    return mail;
}

bool tellsOfPayment(const Mail& mail) {
    return mail.type == PaymentMail && !mail.addition.empty();
}

void readMails(Request& answer) {
    mails().clear();
    for (const Value& record : answer.data["mails"].items())
        if (record["key"]) mails().push_back(readMail(record));
    sortMails();
    if (std::ranges::find(mails(), FirstPaymentGift, &Mail::type) != mails().end()) session<Lord>().payGift = 1;
    if (std::ranges::any_of(mails(), tellsOfPayment)) Recharge::handleRechargeMails();
}

Mail* find(const Value& key) {
    auto mail = std::ranges::find(mails(), key, &Mail::key);
    return mail == mails().end() ? nullptr : &*mail;
}

void drop(const Value& key) {
    std::erase_if(mails(), [&key](const Mail& mail) { return mail.key == key; });
}

void openMail(Request& answer) {
    const Value& key = answer.param["key"];
    if (answer.data["result"] == Gone) {
        Doors::open("Toast", textItem("MailText", 6, NoSuchMail));
        return drop(key);
    }
    Mail* mail = find(key);
    if (!mail || mail->state != Mail::STATE_UNREAD) return;
    mail->state = Mail::STATE_READ_UNGET;
}

void takeGifts(Request& answer) {
    int64_t result = answer.data["result"].toInt();
    if (result >= TakenNow && result <= NoSuchMail) Doors::open("Toast", textItem("MailText", 6, result));
    Mail* mail = find(answer.param["key"]);
    if (!mail || result < TakenNow || result > TakenBefore) return;
    Mail taken = *mail;
    mail->state = Mail::STATE_READ_GET;
    if (result == TakenBefore) return;
    if (tellsOfPayment(taken)) TKGame::onChargeSuccess(taken.addition.substr(0, taken.addition.find('|')));
    // The report of the payment covers its ingots.
    std::vector<Award> gains = taken.awards;
    if (taken.type == PaymentMail)
        std::erase_if(gains, [](const Award& gain) { return gain.kind == BAG_KIND_INGOT; });
    BagBO::reportGains(gains, text("TKText", 3));
    Granted granted = BagBO::grant(taken.awards);
    granted.items.clear(); // The mail has shown them.
    BagBO::show(granted);
}

} // namespace

void MailBO::connect() {
    Request::onAnswer("getMails", readMails);
    Request::onAnswer("mailInfo", openMail);
    Request::onAnswer("mailAward", takeGifts);
    for (const char* request : {"mailInfo", "mailAward", "mailDel"})
        Request::onRefusal(request, {{"getMails"}});
    Request::onAnswer("mailDel", [](Request& answer) { drop(answer.param["key"]); });
}

const std::vector<Mail>& MailBO::getMails() {
    return mails();
}

const Mail* MailBO::getMailByKey(const Value& key) {
    return find(key);
}

bool MailBO::isExistUnReadMail() {
    return std::ranges::find(mails(), Mail::STATE_UNREAD, &Mail::state) != mails().end();
}

void MailBO::asynReadMail(const Value& key, Listener<> done) {
    // The list may have come anew in the meantime.
    ManagerRequest::requestMailInfo({[done, key](Request& answer) {
                                        if (answer.data["result"] != Gone && find(key)) done();
                                    }},
                                    key);
}

void MailBO::getMailAward(const Value& key, Listener<> done) {
    ManagerRequest::requestMailAward(done, key);
}

void MailBO::asynCloseMail(const Value& key, bool answered, Listener<> done) {
    const Mail* mail = find(key);
    // Gifts that nobody took would go with it.
    bool holdsGifts = mail && !mail->awards.empty() && mail->state != Mail::STATE_READ_GET;
    bool goes = mail && (answered ? mail->delModel != Mail::DELMODEL_TIMEING
                                  : mail->delModel == Mail::DELMODEL_READ && !holdsGifts);
    sortMails();
    if (goes) {
        ManagerRequest::requestMailDel({}, key, false);
        // Whoever goes through his mails would tap it once more before the answer is there.
        drop(key);
    }
    done();
}
