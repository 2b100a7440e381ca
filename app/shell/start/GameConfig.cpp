#include "shell/start/GameConfig.h"

#include "engine/services/Settings.h"

GameConfig& gameConfig() {
    static GameConfig config = [] {
        GameConfig first;
        first.uuid = Settings::text("deviceId");
        return first;
    }();
    return config;
}

std::string withProtocol(const std::string& address) {
    return address.find("://") == address.npos ? "http://" + address : address;
}
