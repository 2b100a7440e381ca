#include "shell/start/GameParam.h"

#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "shell/phone/GameService.h"
#include "shell/start/Channel.h"
#include "shell/start/GameConfig.h"

namespace {

/// Holds where an update has led to servers.
std::string movedFile() {
    return Files::cacheFolder() + "movedServers";
}

void lookForServers(std::function<void(bool found)> tell) {
    auto look = [tell](const Http::Answer& answer) { tell(Value::parse(answer.body)["list"].isList()); };
    if (!Http::send({.url = gameConfig().areaURL, .timeout = 8}, look)) tell(false);
}

/// An update may move the servers. It is followed once some were found there, and from then on also while they
/// are away: a wrong address would keep each better update out.
void followUpdate(const std::string& parameter, std::function<void()> done) {
    std::string moved = gameConfig().areaURL;
    if (Files::read("settings.json") == Files::readShipped("settings.json") ||
        Files::read(movedFile()) == moved)
        return done();
    lookForServers([=](bool found) {
        if (found) {
            Files::write(movedFile(), moved);
            return done();
        }
        Settings::loadWithoutUpdate();
        GameParam::setParam(parameter);
        lookForServers([=](bool found) {
            if (found) {
                Log::error("An update leads to " + moved + ", where no servers are; its settings don't count");
            } else {
                Settings::load();
                GameParam::setParam(parameter);
            }
            done();
        });
    });
}

} // namespace

void GameParam::init(const std::string& otherwise, std::function<void()> done) {
    auto start = [done = std::move(done)](const std::string& parameter) {
        setParam(parameter);
        followUpdate(parameter, done);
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
