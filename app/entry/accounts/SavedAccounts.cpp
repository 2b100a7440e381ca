#include "entry/accounts/SavedAccounts.h"

#include "engine/services/Files.h"
#include "engine/services/Settings.h"
#include "entry/accounts/Vault.h"

#include <algorithm>

namespace {

constexpr const char* Secrets[] = {"passwd", "sid"};

std::vector<Value>& accounts() {
    static std::vector<Value> all;
    return all;
}

/// Another server may know the same name by another password, and learns none of those for home.
std::string file() {
    bool atHome = !Settings::text("servers.socket").empty();
    return Files::cacheFolder() + (atHome ? "homeAccountList" : "accountList");
}

/// Home begins with what was saved before it had a list of its own.
std::string content() {
    std::optional<std::string> own = Files::read(file());
    return own ? *own : Files::read(Files::cacheFolder() + "accountList").value_or("");
}

/// A copy with each secret changed; one that can't be opened any more leaves an empty password.
template<class Change>
Value withSecrets(const Value& account, Change change) {
    Value changed = account.copy();
    for (const char* secret : Secrets)
        if (account[secret].isText()) changed.set(secret, change(account[secret].text()));
    return changed;
}

void write() {
    Value rows = Value::list();
    for (const Value& account : accounts()) rows.push(withSecrets(account, Vault::seal));
    Files::write(file(), rows.json());
}

/// Keeps what others on the same device have saved meanwhile, and what was known before the file was emptied.
void forget(const Value& accountId) {
    if (!content().empty()) SavedAccounts::load();
    auto found = std::ranges::find_if(accounts(),
                                      [&](const Value& account) { return account["accountId"] == accountId; });
    if (found != accounts().end()) accounts().erase(found);
}

} // namespace

const std::vector<Value>& SavedAccounts::load() {
    accounts().clear();
    for (const Value& row : Value::parse(content()).items())
        accounts().push_back(
            withSecrets(row, [](const std::string& sealed) { return Vault::open(sealed).value_or(""); }));
    return accounts();
}

const std::vector<Value>& SavedAccounts::all() {
    return accounts();
}

void SavedAccounts::save(const Value& account) {
    forget(account["accountId"]);
    accounts().insert(accounts().begin(), account);
    write();
}

void SavedAccounts::remove(const Value& accountId) {
    forget(accountId);
    write();
}

void SavedAccounts::clearFile() {
    if (Files::exists(file())) Files::write(file(), "");
}
