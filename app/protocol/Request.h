#pragma once

#include "engine/Value.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

/// What is fixed about a request, by its wire name: one row of the catalogue.
struct RequestKind {
    std::string_view name;
    /// The parameters in the order in which the facade gives them. A "{}" behind a name: the list travels as
    /// JSON text. "*" alone: the caller's record is taken whole.
    std::string_view parameters = {};
    /// The member of the answer that is kept; empty keeps the whole answer.
    std::string_view member = {};
    /// The canned answer for play without a server, when it isn't "data/NAME.json"; "-" for none.
    std::string_view canned = {};
};

/// One action or question to a server, and the answer it got last.
///
/// Requests are data: the catalogue (`Catalogue.cpp`) names them all. What an answer changes is said in one
/// place for each wire name, by the rules that own that state:
///
///     Request::onAnswer("updateNick", [](Request& request) { UserInfo::setNick(request.param["nick"].text());
///     });
class Request {
public:
    explicit Request(const RequestKind& kind);
    /// A request by its wire name, which must be in the catalogue.
    explicit Request(std::string_view name);

    std::string_view name() const { return kind_.name; }
    /// Parameters keep their values from one sending to the next.
    Value param = Value::record();
    /// The last accepted answer; a refused one changes nothing.
    Value data = Value::record();

    /// Fills the parameters in the catalogue's order.
    void setParam(std::initializer_list<Value> values);
    /// What goes over the wire: {request, param}.
    Value pack() const;

    /// Takes an accepted answer: keeps it, applies it, tells the listener.
    void dealData(const Value& answer);
    /// Takes the canned answer in place of a server's.
    void dealCanned();
    /// Hears the next accepted answer to this wire name, whichever request object brings it, then ends.
    void addListener(std::function<void(Request&)> listener);
    void removeListener();

    /// Applies accepted answers of a wire name; each has one such place at most.
    static void onAnswer(std::string_view name, std::function<void(Request&)> apply);

private:
    const RequestKind& kind_;
    int64_t listener_ = 0;
};
using RequestRef = std::shared_ptr<Request>;

/// The row of a wire name; nothing for a name that doesn't exist.
const RequestKind* findRequestKind(std::string_view name);
