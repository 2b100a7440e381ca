#include "entry/AccountService.h"

#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/world/Clock.h"
#include "entry/accounts/SavedAccounts.h"
#include "gamedata/Lord.h"
#include "gamedata/ServerDM.h"
#include "kit/dialogs/NetErrorDlg.h"
#include "kit/dialogs/Toast.h"
#include "player/UserBO.h"
#include "player/guide/NewerDM.h"
#include "protocol/ManagerData.h"
#include "protocol/ManagerRequestLogin.h"
#include "shell/Global.h"
#include "shell/ManagerScenes.h"
#include "shell/ManagerTimer.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/phone/GameService.h"
#include "shell/phone/TKGame.h"
#include "shell/start/Channel.h"
#include "shell/start/GameConfig.h"
#include "tables/Texts.h"

#include <algorithm>
#include <array>
#include <optional>

namespace {

constexpr int NoServerList = 999;
constexpr int64_t LordExists = 231;
constexpr int64_t AccountExists = 1001;
/// Gives the server time to finish what it has begun.
constexpr double Pause = 0.1;

/// A version such as "1.0.1" as one number, 101; nothing for anything else.
std::optional<int64_t> versionNumber(std::string version) {
    constexpr size_t MostDigits = 18;
    std::erase(version, '.');
    bool isNumber = !version.empty() && version.size() <= MostDigits && std::ranges::all_of(version, isdigit);
    return isNumber ? std::optional(std::stoll(version)) : std::nullopt;
}

void offerAgain(int code, const Listener<>& done) {
    ManagerUI::clearShadow();
    auto again = [done] {
        ManagerUI::showShadow();
        AccountService::getServerList(done);
    };
    make<NetErrorDlg>(code, "", again)->open();
}

void takeServerList(const std::string& json, const Listener<>& done) {
    Value list = Value::parse(json);
    if (!versionNumber(list["baseVersion"].toText()) || !list["list"].isList()) {
        Log::detail(gameConfig().areaURL + " has no \"baseVersion\" or no \"list\", or isn't JSON");
        return offerAgain(NoServerList, done);
    }
    ServerDM::setData(list);
    done();
}

/// What the account server wants to know of this client, with the account's own fields.
Value loginRecord(std::initializer_list<Value::Field> account) {
    const GameConfig& config = gameConfig();
    Value record = Value::record(account);
    record.set("plat", Channel::getAPIParam());
    record.set("version", config.ver);
    record.set("baseVersion", config.baseVer);
    return record.set("deviceNo", config.uuid);
}

bool saysNothing(const char* request) {
    return ManagerData::getCacheData(request).data.size() == 0;
}

/// An answer that says nothing of the account casts doubt on the saved ones too.
void distrust() {
    SavedAccounts::clearFile();
    Toast::show(text("ErrorText", "textnil"));
}

void parseLoginResult(const Value& account) {
    GameService::sdkLogining = false;
    if (saysNothing("doLogin")) return distrust();
    ServerDM::setRecent(ManagerData::getCacheData("doLogin").data["recent"]);
    SavedAccounts::save(account);
    ManagerScenes::switchScene("area");
}

void parseRegistResult(const Value& account) {
    if (saysNothing("doRegister")) return distrust();
    SavedAccounts::save(account);
    ManagerScenes::switchScene("area");
}

void sdkLogin(const std::string& token) {
    if (token.empty() || GameService::sdkLogining) return;
    GameService::sdkLogining = true;
    // The answer of a login that was left is dropped.
    Session::whenOver([] { GameService::sdkLogining = false; });
    Value account = loginRecord({{"sid", token}});
    ManagerRequestLogin::requestUserLogin(
        account, [account] { parseLoginResult(account); },
        [](int64_t code) {
            GameService::sdkLogining = false;
            Toast::show(errorText(code));
        });
}

/// Some channels want to know who plays.
void reportLord(const Lord& lord) {
    static constexpr std::array channels = {"n_uc_client",  "oppo_client",  "pps_client", "mi_client",
                                            "4399_client",  "kugou_client", "mmy_client", "youlong_client",
                                            "kaopu_client", "nduo_client"};
    const GameConfig& config = gameConfig();
    if (std::ranges::find(channels, config.environment) == channels.end()) return;
    const Zone* zone = ServerDM::getItem(config.areaId.toInt());
    GameService::setUserInfo(Value::record({{"roleId", std::to_string(lord.lordId)},
                                            {"roleName", lord.nick},
                                            {"roleLevel", std::to_string(lord.level)},
                                            {"zoneId", config.areaId},
                                            {"zoneName", zone ? zone->name : ""},
                                            {"vip", std::to_string(lord.vip)},
                                            {"ingot", Value(lord.ingot).toText()},
                                            {"coin", Value(lord.coin).toText()}}));
}

void enterGame() {
    const Lord& lord = session<Lord>();
    TKGame::setAccount(lord.lordId, gameConfig().areaId);
    TKGame::setAccountName(lord.nick);
    TKGame::setLevel(lord.level);
    reportLord(lord);
    // Without a network nobody teaches, and the opening would never end.
    bool opens = GLOBAL_NETWORK_ON && NewerDM::isOpeningDue();
    ManagerScenes::switchScene(opens ? "startNewer" : "main");
}

void roleLogin() {
    Clock::sleep(Pause);
    ManagerRequestLogin::requestRoleLogin([] { UserBO::asynLordData(enterGame); });
}

void parseBeginGameResult() {
    using namespace ManagerRequestLogin;
    const Value& answer = ManagerData::getCacheData("beginGame").data;
    if (!GLOBAL_NETWORK_ON) {
        ManagerTimer::start(Clock::now());
        return roleLogin();
    }
    int64_t state = answer["state"].toInt();
    if (state == NoRole || state == RoleExists) ManagerTimer::start(answer["time"].toInt());
    if (state == NoRole) return ManagerScenes::switchScene("role");
    if (state == RoleExists) return roleLogin();
    Toast::show(refusal(state));
}

} // namespace

void AccountService::getServerList(Listener<> done) {
    if (!GLOBAL_NETWORK_ON) return takeServerList(Files::read("config/serverlist.json").value_or(""), done);
    bool sent = Http::send({.url = gameConfig().areaURL}, [done](const Http::Answer& answer) {
        if (!done.awaited()) return;
        if (!answer.arrived()) return offerAgain(answer.error ? answer.error : NoServerList, done);
        if (answer.status != 200) return offerAgain(NoServerList, done);
        takeServerList(answer.body, done);
    });
    if (!sent) offerAgain(NoServerList, done);
}

bool AccountService::isOutdated() {
    return versionNumber(gameConfig().baseVer) < versionNumber(ServerDM::getBaseVersion());
}

void AccountService::accountLogin(const std::string& accountId, const std::string& password) {
    Value account = loginRecord({{"accountId", accountId}, {"passwd", password}});
    ManagerRequestLogin::requestUserLogin(account, [account] { parseLoginResult(account); });
}

void AccountService::registAccount(const std::string& accountId, const std::string& password) {
    Value account = loginRecord({{"accountId", accountId}, {"passwd", password}});
    auto refused = [account](int64_t code) {
        auto tell = [code](int64_t) { Toast::show(errorText(code)); };
        if (code != AccountExists) return tell(code);
        // Made the time before, when the answer was lost: then its password opens it.
        ManagerRequestLogin::requestUserLogin(
            account, [account] { parseLoginResult(account); }, tell);
    };
    ManagerRequestLogin::requestUserRegister(
        account, [account] { parseRegistResult(account); }, refused);
}

void AccountService::channelLogin() {
    GameService::sdkLogin(sdkLogin);
}

void AccountService::beginGame() {
    // A lord whose loading was refused may have left something.
    Session::begin();
    ManagerRequestLogin::requestBeginGame(parseBeginGameResult);
}

void AccountService::createRole(const std::string& nick, int portrait) {
    ManagerRequestLogin::requestCreateRole(Value::record({{"nick", nick}, {"portrait", portrait}}), roleLogin,
                                           [](int64_t code) {
                                               // Made the time before, when the answer was lost.
                                               if (code == LordExists) return roleLogin();
                                               Toast::show(errorText(code));
                                           });
}
