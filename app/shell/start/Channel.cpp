#include "shell/start/Channel.h"

#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "shell/start/GameConfig.h"

#include <stdexcept>

namespace {

constexpr const char* AccountPath = "/quarrow_account/account/account.do";
constexpr const char* PayPath = "/quarrow_account/account/payCallback.do";

/// For which channel a program was made, no update changes.
const Value& row(const std::string& environment) {
    static const Value all = Value::parse(Files::readShipped("config/channels.json").value_or(""));
    return all[environment];
}

/// "http://host:port" for one of the hosts that the settings name; port 80 needs no mention.
std::string server(const std::string& host, const char* portSetting) {
    const Value& own = Settings::get("servers.hosts")[host];
    std::string name = own.isText() ? own.text() : Settings::text("servers.host");
    if (name.empty()) Log::errorOnce("The settings name no server for \"" + host + "\"");
    std::string port = portSetting ? Settings::text(portSetting) : "80";
    return Settings::text("servers.protocol") + "://" + name + (port == "80" ? "" : ":" + port);
}

/// A cell that names another host than the channel's own.
std::string hostOf(const std::string& environment, const char* column) {
    const Value& other = row(environment)[column];
    return other.isText() ? other.text() : environment;
}

} // namespace

void Channel::load(const std::string& environment) {
    const Value& channel = row(environment);
    if (!channel) throw std::runtime_error("There is no channel \"" + environment + "\"");
    Http::setSocket(Settings::text("servers.socket"));
    GameConfig& config = gameConfig();
    config.downRootURL =
        server(hostOf(environment, "webHost"), "servers.webPort") + "/" + channel["folder"].toText() + "/";
    if (channel["accountHost"].toText() == "development") {
        std::string development = server("development", "servers.developmentPort");
        config.areaURL = development + "/web/serverlist.json";
        config.accountURL = development + AccountPath;
        if (environment == "debug") config.URL = development + "/quarrow/game/logic.do";
        return;
    }
    config.areaURL = server(hostOf(environment, "webHost"), "servers.webPort") + "/serverlist.json";
    config.accountURL = server(hostOf(environment, "accountHost"), "servers.accountPort") + AccountPath;
}

std::string Channel::getAPIParam() {
    return row(gameConfig().environment)["code"].toText();
}

std::string Channel::getPayCallBackUrl() {
    const std::string& environment = gameConfig().environment;
    std::string plat = row(environment)["payPlat"].toText(), host = hostOf(environment, "payHost");
    if (plat.empty()) return server(host, nullptr) + PayPath;
    return server(host, "servers.accountPort") + PayPath + "?plat=" + plat;
}
