#include "shell/start/GameParam.h"

#include "shell/phone/GameService.h"
#include "shell/start/Channel.h"
#include "shell/start/GameConfig.h"

void GameParam::init(const std::string& otherwise, std::function<void()> done) {
    auto start = [done = std::move(done)](const std::string& parameter) {
        setParam(parameter);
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
