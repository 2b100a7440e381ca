#include "server/Accounts.h"

#include "server/RecordStore.h"
#include "server/Secrets.h"

#include <algorithm>

Accounts::Accounts(std::string file)
    : file_(std::move(file)) {}

bool Accounts::isName(const std::string& name) {
    constexpr size_t Longest = 64;
    return !name.empty() && name.size() <= Longest &&
           std::ranges::all_of(name, [](unsigned char each) { return each < 0x80 && isalnum(each); });
}

void Accounts::add(const std::string& name, const std::string& password) {
    std::string salt = Secrets::random();
    change(name, Value::record({{"salt", salt}, {"hash", Secrets::hash(password, salt)}}));
}

bool Accounts::opens(const std::string& name, const std::string& password) {
    const Value& account = all()[name];
    return account && Secrets::hash(password, account["salt"].toText()) == account["hash"].toText();
}

void Accounts::setZone(const std::string& name, int64_t zone) {
    if (!has(name) || this->zone(name) == zone) return;
    change(name, all()[name].copy().set("zone", zone));
}

bool Accounts::claim(const std::string& name, const Value& lordId) {
    for (const auto& [owner, account] : all().fields())
        if (account["lordId"] == lordId) return owner == name;
    change(name, all()[name].copy().set("lordId", lordId));
    return true;
}

const Value& Accounts::all() {
    if (!file_.empty() && (!all_ || RecordStore::wasReplaced(file_))) all_ = RecordStore::load(file_);
    if (!all_) all_ = Value::record();
    return all_;
}

void Accounts::change(const std::string& name, const Value& account) {
    Value changed = all().copy().set(name, account);
    if (!file_.empty()) RecordStore::save(file_, changed);
    // What is read anew has its copy: else a name could be registered again, with the lord who belongs to it.
    all_ = file_.empty() ? changed : Value();
    all();
}
