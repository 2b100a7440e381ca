#include "server/Accounts.h"

#include "server/Secrets.h"
#include "server/Shelf.h"

#include <algorithm>

Accounts::Accounts(std::string file)
    : file_(std::move(file))
    , all_(file_.empty() ? Value() : Shelf::take(file_)) {
    if (!all_) all_ = Value::record();
}

bool Accounts::isName(const std::string& name) {
    constexpr size_t Longest = 64;
    return !name.empty() && name.size() <= Longest &&
           std::ranges::all_of(name, [](unsigned char each) { return each < 0x80 && isalnum(each); });
}

bool Accounts::add(const std::string& name, const std::string& password) {
    std::string salt = Secrets::random();
    all_.set(name, Value::record({{"salt", salt}, {"hash", Secrets::hash(password, salt)}}));
    if (keep()) return true;
    all_.set(name, {});
    return false;
}

bool Accounts::opens(const std::string& name, const std::string& password) const {
    const Value& account = all_[name];
    return account && Secrets::hash(password, account["salt"].toText()) == account["hash"].toText();
}

void Accounts::setZone(const std::string& name, int64_t zone) {
    Value account = all_[name];
    if (!account || account["zone"] == zone) return;
    account.set("zone", zone);
    keep();
}

bool Accounts::keep() const {
    return file_.empty() || Shelf::put(file_, all_);
}
