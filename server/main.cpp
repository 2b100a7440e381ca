#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "server/SharedServer.h"
#include "shell/Global.h"

#include <algorithm>
#include <filesystem>
#include <string_view>
#include <unistd.h>
#include <vector>

namespace {

/// Whoever says so plays on a server of one's own, or on none.
bool playsAtHome() {
    Value shipped = Value::parse(Files::read("settings.json").value_or(""));
    return Settings::get("network").isNull() && Settings::get("servers") == shipped["servers"];
}

/// The settings that lead the client to the small server; others may lie over them.
std::vector<std::string> homeSettings() {
    loadLoginGlobals();
    std::string socket = SharedServer::join(Files::writableFolder() + "home/");
    std::string keepsNothing = std::string("keepsNothing=") + (Files::areLasting() ? "false" : "true");
    if (!socket.empty()) return {"network=true", "hotUpdate=false", keepsNothing, "servers.socket=" + socket};
    Log::error("The small server can't start; the game goes on without one, and nothing will be kept");
    return {"network=false", "keepsNothing=true"};
}

} // namespace

/// Starts the client that lies beside this program, with the same arguments, and the small game server for it.
int main(int count, char** arguments) {
    // What another server's update brought is that server's.
    Files::useShipped();
    Settings::load(count, arguments);
    std::string client = std::filesystem::path(arguments[0]).parent_path() / "client";
    std::vector<std::string> words = {client};
    bool onlyAsks =
        std::ranges::find(arguments, arguments + count, std::string_view("--help")) != arguments + count;
    if (onlyAsks) {
    } else if (playsAtHome()) {
        for (const std::string& setting : homeSettings()) words.push_back(setting);
    } else if (Settings::get("network").isNull()) {
        words.push_back("network=true");
    }
    words.insert(words.end(), arguments + 1, arguments + count);
    std::vector<char*> pointers;
    for (std::string& word : words) pointers.push_back(word.data());
    pointers.push_back(nullptr);
    execv(client.c_str(), pointers.data());
    Log::error(client + " can't be started");
    return 1;
}
