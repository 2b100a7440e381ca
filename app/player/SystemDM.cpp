#include "player/SystemDM.h"

#include "engine/services/Files.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "player/UserInfo.h"
#include "protocol/requests/LordRequests.h"
#include "shell/Doors.h"
#include "shell/ManagerScenes.h"
#include "shell/Session.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameConfig.h"
#include "tables/Texts.h"

namespace {

std::string pushFile() {
    return Files::cacheFolder() + "pushStatus";
}

std::string battleFile() {
    return Files::cacheFolder() + "battleStatus";
}

/// A first start leaves a file of what holds until the player chooses.
Value readSettings(const std::string& file, const Value& defaults) {
    std::optional<std::string> kept = Files::read(file);
    if (!kept) Files::write(file, defaults.json());
    return Value::parse(kept.value_or(""));
}

/// {key: {text, status, time}}, as the phone takes them.
Value packCues(const std::vector<SystemDM::CueOption>& options) {
    Value all = Value::record();
    for (const auto& option : options) {
        Value cue = Value::record({{"text", option.text}, {"status", option.status}});
        if (option.hour) cue.set("time", *option.hour);
        all.set(option.key, cue);
    }
    return all;
}

void keep(const std::vector<SystemDM::CueOption>& options) {
    Files::write(pushFile(), packCues(options).json());
}

std::vector<SystemDM::CueOption> defaultCues() {
    constexpr std::optional<int> hours[] = {12, 18, 21, {}, {}};
    std::vector<SystemDM::CueOption> options;
    for (const Value& row : textEntry("HomeText", 35).items())
        options.push_back({.key = row["key"].text(),
                           .label = row["label"].text(),
                           .text = row["text"].text(),
                           .hour = hours[std::min(options.size(), std::size(hours) - 1)]});
    return options;
}

Value pack(const SystemDM::BattleStatus& status) {
    return Value::record({{"auto", status.autoFight}, {"speed", status.speed}});
}

/// Nothing of this login is left when the scene changes: answers on their way are dropped, timers end. Before
/// the splash has found out about the servers there is no way to a login: a phone may call as early as that.
Doors::Door leaveFor(const char* scene) {
    return [scene](const Value&, const Doors::Answer&) {
        if (gameConfig().accountURL.empty()) return Ref<Node>();
        // While it is still known whose they are, screens keep what was arranged on them. The next scene may
        // fade in from here, and must follow even when one of them fails at that.
        constexpr double AnyFade = 0.5;
        Loop::guard([] { Scene::show({}, AnyFade); });
        Session::begin();
        ManagerScenes::switchScene(scene);
        return Ref<Node>();
    };
}

/// Seconds until points are full; -1: the phone has nothing to announce.
int64_t toAnnounce(int64_t seconds) {
    return session<Lord>().loaded && seconds > 0 ? seconds : -1;
}

} // namespace

void SystemDM::connect() {
    Doors::set("returnLogin", leaveFor("login"));
    Doors::set("returnLogout", leaveFor("logout"));
    Doors::set("requestSendClientMsg", [](const Value& message, const Doors::Answer&) {
        ManagerRequest::requestSendClientMsg({}, message.toText());
        return Ref<Node>();
    });
    Doors::set("onPush", [](const Value&, const Doors::Answer&) {
        GameService::onPush(toAnnounce(UserInfo::getPowerTotalTime()),
                            toAnnounce(UserInfo::getSkillPointTotalTime()));
        return Ref<Node>();
    });
    Doors::set("setLocalPushStatus", [](const Value&, const Doors::Answer&) {
        GameService::setLocalPushStatus(packCues(getCueOptions()));
        return Ref<Node>();
    });
}

std::vector<SystemDM::CueOption> SystemDM::getCueOptions() {
    std::vector<CueOption> options = defaultCues();
    Value kept = readSettings(pushFile(), packCues(options));
    for (CueOption& option : options) option.status = kept[option.key]["status"].toBool(option.status);
    return options;
}

void SystemDM::setCueStatus(const std::string& key, bool on) {
    std::vector<CueOption> options = getCueOptions();
    for (CueOption& option : options)
        if (option.key == key) option.status = on;
    keep(options);
    GameService::setPushSetting(key, on);
}

void SystemDM::readPushSettings(const Value& settings) {
    std::vector<CueOption> options = getCueOptions();
    for (CueOption& option : options) option.status = settings[option.key].toBool();
    keep(options);
}

SystemDM::BattleStatus SystemDM::getBattleStatus() {
    Value kept = readSettings(battleFile(), pack({}));
    return {.autoFight = kept["auto"].toBool(), .speed = kept["speed"].toInt(1) == 1 ? 1 : 2};
}

void SystemDM::setBattleStatus(const BattleStatus& status) {
    Files::write(battleFile(), pack(status).json());
}
