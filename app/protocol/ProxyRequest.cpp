#include "protocol/ProxyRequest.h"

#include "engine/services/Cipher.h"
#include "engine/services/Log.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "protocol/ManagerData.h"
#include "protocol/ManagerRequestLogin.h"
#include "protocol/RequestQueue.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerScenes.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/start/GameConfig.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

enum Code : int64_t {
    Accepted = 200,
    SessionLost = 291,
    LoggedInElsewhere = 292,
    NewVersion = 319,
    Unreadable = -1
};

/// Far beyond any honest one: read, it takes some fifty times the room.
constexpr size_t LongestAnswer = 4 << 20;
/// Gives the server time to finish what it has begun.
constexpr double Pause = 0.1;

void toast(const std::string& text) {
    Doors::open("Toast", text);
}

void returnLogin() {
    Doors::open("returnLogin");
}

/// As forms do it: a blank becomes "+", a line feed two escapes.
std::string urlencode(std::string_view text) {
    std::string encoded;
    auto escape = [&](char byte) { encoded += '%' + Cipher::toHex({&byte, 1}, "0123456789ABCDEF"); };
    for (char byte : text) {
        if (byte == '\n') escape('\r');
        if (byte == ' ')
            encoded += '+';
        else if (isalnum(static_cast<unsigned char>(byte)) || byte == '.' || byte == '-' || byte == '_')
            encoded += byte;
        else
            escape(byte);
    }
    return encoded;
}

std::string cookie() {
    const std::string& session = gameConfig().session;
    return session.empty() ? "" : "JSESSIONID=" + urlencode(session);
}

std::string encode(const Value& items) {
    std::string json = items.json();
    return GLOBAL_MSG_ENCODE ? Cipher::encrypt(json, GLOBAL_MAGIC_CODE) : json;
}

/// One item for each request; absent for an answer that can't be read.
Value decode(const std::string& body) {
    Value answer;
    if (!GLOBAL_MSG_ENCODE)
        answer = Value::parse(body);
    else if (auto json = Cipher::decrypt(body, GLOBAL_MAGIC_CODE))
        answer = Value::parse(*json);
    if (answer.isList()) return answer;
    // A server that refuses a batch as a whole may answer with one item alone.
    return answer.isRecord() ? Value::list({answer}) : Value();
}

} // namespace

struct ProxyRequest::Batch {
    std::vector<Request> requests = {};
    Listener<> listener = {};
    Listener<int64_t> errorListener = {};
    bool mask = true;
    bool silent = false;
    bool current = false;
    /// Exchanges that covered the screen and were over when it went out last.
    int64_t deedsBefore = 0;
    std::string url = {};
    /// With which it went out last.
    std::string session = {};
    /// Goes out a second time because its session was lost.
    bool resent = false;
    bool refused = false;

    bool has(std::string_view name) const {
        return std::any_of(requests.begin(), requests.end(),
                           [name](const Request& request) { return request.name() == name; });
    }
    bool mayBeDone() const { return !current && std::ranges::any_of(requests, &Request::mayBeDone); }
    bool needsSession() const { return url.empty() && !has("beginGame"); }
    /// A new session knows no lord yet. False when the batch does it already, or makes the lord.
    bool beginWithRoleLogin() {
        if (has("roleLogin") || has("createRole")) return false;
        requests.insert(requests.begin(), Request("roleLogin"));
        return true;
    }
    /// Opening a session again helps only once.
    bool mayReBegin() const { return needsSession() && !silent && !resent; }
    /// What the client asks by itself from time to time needs one answer, however often it was asked.
    bool repeats(const Batch& earlier) const {
        return !mask && !earlier.mask &&
               std::ranges::equal(requests, earlier.requests, [](const Request& one, const Request& other) {
                   return one.pack().json() == other.pack().json();
               });
    }
};

namespace {

using Batch = ProxyRequest::Batch;
using BatchRef = std::shared_ptr<Batch>;

void send(const BatchRef& batch);

void fail(const Batch& batch, int64_t code, const std::string& why) {
    if (batch.errorListener)
        batch.errorListener(code);
    else if (!batch.silent)
        toast(why);
}

void fail(const Batch& batch, int64_t code) {
    fail(batch, code, errorText(code));
}

void refuse(Batch& batch, const Request& request, int64_t code) {
    batch.refused = batch.refused || !request.beside;
    request.beside ? toast(errorText(code)) : fail(batch, code);
    request.askAnew();
    if (batch.mask && !request.beside)
        NotificationData::notify(RefusedEvent, Value::record({{"mayBeDone", request.mayBeDone}}));
}

/// One dialog at a time tells of the connection, however many batches it concerns.
struct Trouble {
    std::vector<BatchRef> lost;
    Handle<Node> offer;
    Handle<Node> farewell;
};

/// When the server has done it already, the next one may cost.
void sendIfFree(const BatchRef& batch, const std::function<bool()>& isFree) {
    ProxyRequest question([batch, isFree] {
        if (isFree()) return send(batch);
        NotificationData::notify(RefusedEvent, Value::record({{"mayBeDone", true}}));
        ManagerUI::tellMayBeDone();
    });
    for (Request each : batch->requests)
        // Refused, it leaves that open.
        if (std::exchange(each.beside, false)) question.addRequest(each);
    question.sendRequest();
}

void sendLost() {
    std::vector<BatchRef> lost = std::exchange(session<Trouble>(), {}).lost;
    for (const BatchRef& batch : lost) {
        batch->resent = false;
        // The login may stand before it.
        auto free = std::ranges::find_if(batch->requests,
                                         [](const Request& each) { return each.mayBeDone && each.isFree; });
        free == batch->requests.end() ? send(batch) : sendIfFree(batch, free->isFree);
    }
}

void offerAgain(const BatchRef& batch, const Http::Answer& answer) {
    if (batch->silent) return;
    Trouble& trouble = session<Trouble>();
    std::erase_if(trouble.lost, [&batch](const BatchRef& earlier) { return batch->repeats(*earlier); });
    trouble.lost.push_back(batch);
    for (Request& request : batch->requests) request.mayBeDone |= answer.wasSent;
    if (trouble.offer || trouble.farewell) return;
    Value why = answer.error ? Value::record({{"code", answer.error}})
                             : Value::record({{"msg", text("DialogText", 5)}});
    trouble.offer = Doors::openOverAll("NetErrorDlg", why, [](const Value&) { sendLost(); });
}

/// Nothing but a new login helps.
void leave(const Value& why) {
    Trouble& trouble = session<Trouble>();
    if (trouble.farewell) return;
    if (trouble.offer) trouble.offer->remove();
    trouble.farewell = Doors::openOverAll("NetErrorDlg", why, [](const Value&) { returnLogin(); });
}

/// One silent login for all batches that were refused because the session had ended.
struct ReBegin {
    bool running = false;
    /// Until the server has confirmed the lord, each batch names him: any may be the first to arrive.
    bool roleDue = false;
    std::vector<BatchRef> waiting;
};

std::vector<BatchRef> endReBegin() {
    session<ReBegin>().running = false;
    return std::exchange(session<ReBegin>().waiting, {});
}

/// Whoever waits for an answer must not wait for ever.
void giveUp(int64_t code) {
    for (const BatchRef& batch : endReBegin())
        if (batch->errorListener) batch->errorListener(code);
}

void sendAgain(const std::vector<BatchRef>& batches) {
    Clock::sleep(Pause);
    for (const BatchRef& batch : batches) {
        batch->beginWithRoleLogin();
        batch->resent = true;
        send(batch);
    }
}

void takeRoleState() {
    using namespace ManagerRequestLogin;
    int64_t state = ManagerData::getCacheData("beginGame").data["state"].toInt();
    session<ReBegin>().roleDue = state == RoleExists;
    // Who is making his lord has chosen a name, and goes on with it.
    bool makesLord = std::ranges::any_of(session<ReBegin>().waiting,
                                         [](const BatchRef& batch) { return batch->has("createRole"); });
    if (state == RoleExists || (state == NoRole && makesLord)) return sendAgain(endReBegin());
    giveUp(SessionLost);
    if (state == NoRole) return ManagerScenes::switchScene("role");
    toast(refusal(state));
}

void failReBegin(int64_t code) {
    giveUp(code);
    if (code == NewVersion) return toast(errorText(code));
    leave(Value::record({{"msg", errorText(code)}}));
}

void reBeginGame(const BatchRef& batch) {
    session<ReBegin>().waiting.push_back(batch);
    if (std::exchange(session<ReBegin>().running, true)) return;
    Clock::sleep(Pause);
    ManagerRequestLogin::requestReBeginGame(takeRoleState, failReBegin);
}

void leaveToOtherDevice() {
    endReBegin();
    leave(Value::record({{"code", LoggedInElsewhere}}));
}

/// Whether a newer session has taken the place of the one that the batch went out with, or is about to. What a
/// server says of the old one then, even that another took its place, means nothing.
bool isOutlived(const Batch& batch) {
    const std::string& present = gameConfig().session;
    return batch.needsSession() &&
           (session<ReBegin>().running || (!present.empty() && present != batch.session));
}

void sendInNewSession(const BatchRef& batch) {
    if (batch->silent) return;
    if (session<ReBegin>().running)
        session<ReBegin>().waiting.push_back(batch);
    else
        sendAgain({batch});
}

void deal(const BatchRef& batch, const Value& answers) {
    int login = Session::number();
    bool accepted = true, sessionLost = false, elsewhere = false, late = false;
    for (size_t i = 0; i < std::min(answers.size(), batch->requests.size()); ++i) {
        int64_t code = answers[i]["code"].toInt();
        if (code == Accepted)
            batch->requests[i].dealData(answers[i]["response"]);
        else if ((code == SessionLost || code == LoggedInElsewhere) && isOutlived(*batch))
            late = true;
        else if (code == LoggedInElsewhere)
            elsewhere = true;
        else if (code == SessionLost && batch->mayReBegin())
            sessionLost = true;
        else if (accepted || !batch->requests[i].beside)
            refuse(*batch, batch->requests[i], code);
        accepted = accepted && (code == Accepted || batch->requests[i].beside);
        if (login != Session::number()) return;
    }
    if (accepted && batch->has("roleLogin")) session<ReBegin>().roleDue = false;
    if (late) return sendInNewSession(batch);
    if (elsewhere) return leaveToOtherDevice();
    if (sessionLost) return reBeginGame(batch);
    if (!accepted) return;
    // An empty answer accepts all; one that breaks off leaves requests without an answer.
    if (answers.size() > 0 && answers.size() < batch->requests.size()) return fail(*batch, Unreadable);
    batch->listener();
}

void take(const BatchRef& batch, const Http::Answer& answer) {
    if (!answer.arrived()) return offerAgain(batch, answer);
    // The same numbers mean something else in the game's own answers.
    if (answer.status != 200) return fail(*batch, answer.status, text("ErrorText", "textnil"));
    Value answers = decode(answer.body);
    if (!answers.isList()) {
        Log::detail("An answer can't be read; has the server the same \"cipherKey\"?");
        // Of the screens only who waits for it hears that.
        return batch->errorListener(Unreadable);
    }
    deal(batch, answers);
}

void takeCanned(const BatchRef& batch) {
    for (Request& request : batch->requests) request.dealCanned();
    batch->listener();
}

/// Exchanges that cover the screen, those in the queue too. The last one uncovers it: who saw no answer would
/// tap again, and do it twice.
struct Covering {
    int exchanges = 0;
    int64_t over = 0; ///< since the login
    /// They leave once nothing covers the screen: beside a deed nobody knows whether the answer tells of it.
    std::vector<BatchRef> questions;
};

void uncover(int64_t login) {
    auto& [exchanges, over, questions] = session<Covering>();
    if (login == Session::number()) {
        --exchanges;
        ++over;
    }
    if (exchanges > 0) return;
    ManagerUI::clearShadow();
    for (const BatchRef& question : std::exchange(questions, {})) send(question);
}

void send(const BatchRef& batch) {
    if (batch->current && !batch->mask && session<Covering>().exchanges > 0)
        return session<Covering>().questions.push_back(batch);
    if (batch->mask) {
        ++session<Covering>().exchanges;
        ManagerUI::showShadow();
        // A double tap is one deed, however soon its answer is there. Some do the next as fast as they can.
        if (Scene* scene = Scene::running()) ManagerUI::outlastDoubleTap(scene, 0.3);
    }
    auto done = [batch, login = Session::number()](const Http::Answer& answer) {
        if (batch->mask) uncover(login);
        if (login != Session::number()) return;
        bool isOvertaken = !batch->mask && batch->deedsBefore != session<Covering>().over;
        if (batch->current && isOvertaken && answer.arrived()) return send(batch);
        GLOBAL_NETWORK_ON ? take(batch, answer) : takeCanned(batch);
        bool waits = !answer.arrived() || std::ranges::count(session<ReBegin>().waiting, batch) > 0;
        if (!waits && batch->mask && batch->mayBeDone() && login == Session::number())
            Doors::open("renewAfterLoss", batch->refused);
    };
    if (!GLOBAL_NETWORK_ON) return Loop::post([done] { done({}); });
    Value::List items;
    for (const Request& request : batch->requests) items.push_back(request.pack());
    auto write = [batch, items]() mutable {
        if (session<ReBegin>().roleDue && batch->needsSession() && batch->beginWithRoleLogin())
            items.insert(items.begin(), batch->requests.front().pack());
        batch->session = gameConfig().session;
        batch->deedsBefore = session<Covering>().over;
        return Http::Request{.url = batch->url.empty() ? gameConfig().URL : batch->url,
                             .method = "POST",
                             .body = encode(Value::list(std::move(items))),
                             .headers = {"Content-Type:application/json;charset=UTF-8"},
                             .cookie = cookie(),
                             .mostBytes = LongestAnswer};
    };
    RequestQueue::start(write, done);
}

} // namespace

ProxyRequest::ProxyRequest(Listener<> listener, bool mask)
    : batch_(std::make_shared<Batch>(Batch{.listener = std::move(listener), .mask = mask})) {}

void ProxyRequest::addRequest(Request request) {
    request.subject = batch_->listener.subject;
    batch_->requests.push_back(std::move(request));
}

void ProxyRequest::registerErrorListener(Listener<int64_t> listener) {
    batch_->errorListener = std::move(listener);
}

void ProxyRequest::setUrl(const std::string& url) {
    batch_->url = url;
}

void ProxyRequest::setSilent() {
    batch_->silent = true;
}

void ProxyRequest::keepCurrent() {
    batch_->current = true;
}

void ProxyRequest::sendRequest() {
    send(batch_);
}
