#include "protocol/Request.h"

#include "engine/world/Loop.h"
#include "protocol/Canned.h"
#include "protocol/Catalogue.h"
#include "protocol/ManagerData.h"
#include "protocol/ProxyRequest.h"
#include "shell/Session.h"

#include <map>
#include <set>
#include <stdexcept>

namespace {

using Rules = std::map<std::string, std::function<void(Request&)>, std::less<>>;

/// What applies the answers, by wire name.
Rules& rules() {
    static Rules all;
    return all;
}

/// What to ask anew after a refusal, by wire name.
std::map<std::string, std::vector<Request>, std::less<>>& questions() {
    static std::map<std::string, std::vector<Request>, std::less<>> all;
    return all;
}

/// What completes the canned ones first.
Rules& completions() {
    static Rules all;
    return all;
}

struct Beginnings {
    std::set<std::string> told;
};

/// Whether the canned answer to this question has been applied already.
bool isKnown(const RequestKind& kind, const Value& param) {
    return kind.onceOffline && !session<Beginnings>().told.insert(kind.name + param.json()).second;
}

} // namespace

Request::Request(std::string_view name, std::initializer_list<Value> values)
    : kind_(&Catalogue::find(name)) {
    if (values.size() > kind_->parameters.size())
        throw std::logic_error("Too many parameters for \"" + kind_->name + "\"");
    auto parameter = kind_->parameters.begin();
    for (const Value& value : values) param.set((parameter++)->name, value);
}

Request::Request(std::string_view name, const Value& record)
    : param(record.isRecord() ? record : Value::record())
    , kind_(&Catalogue::find(name)) {}

Listener<Request&> whenGranted(Listener<> done) {
    return [done = std::move(done)](Request& request) {
        if (request.granted()) done();
    };
}

const std::string& Request::name() const {
    return kind_->name;
}

Value Request::pack() const {
    Value item = Value::record({{"request", kind_->name}});
    if (kind_->bare) return item;
    Value sent = param.copy();
    for (const RequestKind::Parameter& parameter : kind_->parameters) {
        const Value& value = param[parameter.name];
        if (parameter.form == Form::Aside) sent.set(parameter.name, {});
        if (parameter.form == Form::Text && (value.isList() || value.isRecord()))
            sent.set(parameter.name, value.json());
    }
    return item.set("param", sent);
}

void Request::dealData(const Value& answer) {
    deal(answer, false);
}

void Request::dealCanned() {
    deal(kind_->cannedAnswer(param), true);
}

void Request::deal(const Value& answer, bool canned) {
    data = answer[kind_->member];
    if (!data) data = answer.isRecord() ? answer : Value::record();
    if (auto complete = completions().find(name()); canned && complete != completions().end())
        complete->second(*this);
    auto answered = ManagerData::keep(*this);
    Listener<Request&> heard = std::exchange(listener, {});
    auto rule = rules().find(answered->name());
    // One that fails on a strange answer must not cost the player the rest of the batch.
    if (rule != rules().end() && !(canned && (kind_->inertOffline || isKnown(*kind_, param))))
        Loop::guard([&] { rule->second(*answered); });
    Loop::guard([&] { heard(*answered); });
    // The answer is kept, but not what it was about.
    answered->subject.reset();
}

void Request::onAnswer(std::string_view name, std::function<void(Request&)> apply) {
    const std::string& known = Catalogue::find(name).name;
    if (!rules().emplace(known, std::move(apply)).second)
        throw std::logic_error("Two places apply the answers of \"" + known + "\"");
}

void Request::onRefusal(std::string_view name, std::vector<Request> asked) {
    questions()[Catalogue::find(name).name] = std::move(asked);
}

void Request::askAnew() const {
    auto asked = questions().find(name());
    if (asked == questions().end()) return;
    constexpr bool Mask = false;
    ProxyRequest batch({}, Mask);
    batch.keepCurrent();
    // The player knows already that something was refused.
    batch.registerErrorListener([](int64_t) {});
    for (const Request& question : asked->second) batch.addRequest(question);
    batch.sendRequest();
}

void Canned::onAnswer(std::string_view name, std::function<void(Request&)> complete) {
    completions()[Catalogue::find(name).name] = std::move(complete);
}
