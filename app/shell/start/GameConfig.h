#pragma once

#include "engine/services/Value.h"

#include <string>

/// What the client knows of itself and of its servers. Lives as long as the program.
struct GameConfig {
    std::string baseVer = "1.0.1";
    /// Of the data files; an update raises it.
    std::string ver = "0.9.0";
    /// The distribution channel, such as "self_client".
    std::string environment = "debug";
    std::string cpid = "10314";
    std::string uuid;

    std::string areaURL;
    std::string accountURL;
    std::string downRootURL;
    /// The game server; empty until one is chosen.
    std::string URL;

    /// As the account server gave them; absent before the login.
    Value token;
    Value keyId;
    /// The chosen server's id, as the server list has it.
    Value areaId;
    /// Empty until the game server opens a session.
    std::string session;
};

GameConfig& gameConfig();

/// Puts "http://" before an address that names no protocol.
std::string withProtocol(const std::string& address);
