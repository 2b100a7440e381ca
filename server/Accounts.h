#pragma once

#include "engine/services/Value.h"

#include <string>

/// Who may log in. Passwords are kept as salted hashes.
class Accounts {
public:
    /// Without a file they are forgotten with the program. Else everything here throws `RecordStore::Error`
    /// while the file can't be read or written.
    explicit Accounts(std::string file = {});

    /// Letters and digits, as the login form asks for.
    static bool isName(const std::string& name);
    bool has(const std::string& name) { return !all()[name].isAbsent(); }
    void add(const std::string& name, const std::string& password);
    bool opens(const std::string& name, const std::string& password);

    /// The zone that was played in last.
    int64_t zone(const std::string& name) { return all()[name]["zone"].toInt(1); }
    void setZone(const std::string& name, int64_t zone);
    /// Whoever asks for a lord's number first has it.
    bool claim(const std::string& name, const Value& lordId);

private:
    const Value& all();
    void change(const std::string& name, const Value& account);

    std::string file_;
    Value all_;
};
