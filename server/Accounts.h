#pragma once

#include "engine/services/Value.h"

#include <string>

/// Who may log in. Passwords are kept as salted hashes.
class Accounts {
public:
    /// Without a file they are forgotten with the program.
    explicit Accounts(std::string file = {});

    /// Letters and digits, as the login form asks for.
    static bool isName(const std::string& name);
    bool has(const std::string& name) const { return !all_[name].isAbsent(); }
    /// False when the disk refuses.
    bool add(const std::string& name, const std::string& password);
    bool opens(const std::string& name, const std::string& password) const;

    /// The zone that was played in last.
    int64_t zone(const std::string& name) const { return all_[name]["zone"].toInt(1); }
    void setZone(const std::string& name, int64_t zone);

private:
    bool keep() const;

    std::string file_;
    Value all_;
};
