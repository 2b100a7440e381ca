#pragma once

#include "engine/services/Value.h"

#include <string>
#include <string_view>
#include <vector>

/// How a parameter travels.
enum class Form {
    Plain,
    /// A list or record is written as JSON text inside the JSON.
    Text,
    /// It stays here, for whoever applies the answer.
    Aside,
};

/// What is fixed about a request.
struct RequestKind {
    struct Parameter {
        std::string name;
        Form form;
    };

    std::string name;
    std::vector<Parameter> parameters;
    /// The member of the answer that is kept; empty keeps the whole answer.
    std::string member;
    /// Goes out without any parameter record.
    bool bare = false;
    /// Without a server its answer is kept but changes nothing.
    bool inertOffline = false;
    /// The canned answer tells how something began. It is applied once a login: what has become of it since is
    /// known here alone.
    bool onceOffline = false;
    /// Where the canned answer stands when it isn't "data/NAME.json".
    std::string file;

    /// The answer without a server. A file for the values of the first parameters, "data/doLottery.1.2.json",
    /// goes before the one for all; without a file it is an empty record. {"rowOf": "s_task"} stands for the
    /// row of that table whose id is the first parameter: a reward is what was promised.
    Value cannedAnswer(const Value& param) const;
};

/// Every request that the servers know.
namespace Catalogue {

/// Throws for a wire name that doesn't exist.
const RequestKind& find(std::string_view name);
const std::vector<RequestKind>& all();

} // namespace Catalogue
