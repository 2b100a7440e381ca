#pragma once

#include "protocol/Listener.h"

#include <functional>
#include <initializer_list>
#include <memory>
#include <string_view>

struct RequestKind;

/// One question or action for a server, and its answer.
///
/// What an answer changes is said in one place for each wire name, by the rules that own that state:
///
///     Request::onAnswer("getMails", [](Request& request) { readMails(request.data); });
class Request {
public:
    /// By wire name, with the parameters in the catalogue's order, `Request("buyInShop", {type, index})`, or as
    /// one record.
    Request(std::string_view name, std::initializer_list<Value> values = {});
    Request(std::string_view name, const Value& record);

    const std::string& name() const;
    /// With those that stay here; lists stand as lists, however they travel.
    Value param = Value::record();
    /// The answer, or the member of it that is kept; an empty record before.
    Value data = Value::record();
    /// Whether what was asked for has been done: some things a server declines without an error.
    bool granted() const { return data["result"] == 1; }
    /// Hears that this very request was accepted and applied, whatever becomes of others in its batch.
    Listener<Request&> listener;
    /// The server may have done it already, though its answer was lost: a refusal then says nothing certain.
    bool mayBeDone = false;
    /// Given when it costs nothing. When it may be done, what stands beside it is asked first, and it is sent
    /// again only if it is still free.
    std::function<bool()> isFree;
    /// Only asked for beside a deed in the same batch, which stands even when this is refused.
    bool beside = false;
    /// What the one who asked has it about: `request.about<FightGame>().result`. When nothing was given it is a
    /// new one, which nobody else has.
    template<class Subject>
    Subject& about() {
        if (!subject.has_value()) subject = std::make_shared<Subject>();
        return *std::any_cast<const std::shared_ptr<Subject>&>(subject);
    }
    std::any subject;

    /// What goes over the wire: {request, param}.
    Value pack() const;

    /// Takes an accepted answer: `ManagerData` keeps it, the rules apply it, then the listener hears of it.
    void dealData(const Value& answer);
    /// Takes the canned answer in place of a server's.
    void dealCanned();

    /// Applies the accepted answers of a wire name; one place for each.
    static void onAnswer(std::string_view name, std::function<void(Request&)> apply);

    /// Who is refused may see what isn't so any more: somebody else was faster, or a new day has begun. These
    /// are then asked, without covering the screen; one place for each wire name.
    static void onRefusal(std::string_view name, std::vector<Request> questions);
    /// Asks them. A refusal by a code does so by itself; whoever applies answers calls it when one grants
    /// nothing.
    void askAnew() const;

private:
    void deal(const Value& answer, bool canned);

    const RequestKind* kind_;
};

/// Hears only of what was granted.
Listener<Request&> whenGranted(Listener<> done);
