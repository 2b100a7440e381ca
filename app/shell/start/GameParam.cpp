#include "shell/start/GameParam.h"

#include "engine/services/Log.h"
#include "shell/phone/GameService.h"
#include "shell/start/Channel.h"
#include "shell/start/GameConfig.h"
#include "shell/start/HotUpdate.h"
#include "shell/start/StartUp.h"

#include <stdexcept>

void GameParam::init(const std::string& otherwise, std::function<void()> done) {
    auto start = [done = std::move(done)](const std::string& parameter) {
        try {
            setParam(parameter);
        } catch (const std::runtime_error& error) {
            // Without a way to the servers no better update could ever arrive.
            if (!HotUpdate::withdraw()) throw;
            Log::error(std::string(error.what()) + "; the client goes back to what it shipped with");
            return StartUp::restart();
        }
        done();
    };
    std::string platform = GameService::platform();
    if (platform == "android" || platform == "ios")
        GameService::getRunParam(start);
    else
        start(otherwise);
}

void GameParam::setParam(const std::string& parameter) {
    size_t bar = parameter.find('|');
    gameConfig().environment = parameter.substr(0, bar);
    if (bar != parameter.npos)
        gameConfig().cpid = parameter.substr(bar + 1, parameter.find('|', bar + 1) - bar - 1);
    Channel::load(gameConfig().environment);
}
