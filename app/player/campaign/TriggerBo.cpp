#include "player/campaign/TriggerBo.h"

#include "player/HomeBO.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/CampaignRequests.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>
#include <array>
#include <map>

namespace {

using namespace TriggerBo;

struct Encounters {
    std::vector<Encounter> list;
    std::map<std::string, std::vector<Offer>> details; ///< by the encounter's key
    std::string shown;                                 ///< whose detail was asked for last
    Taken last;                                        ///< for whoever shows it
};

bool isChest(int type) {
    return type == TRIGGER_TYPE_BAOXIANG || type == TRIGGER_TYPE_3BAOXIANG;
}

Encounter* find(const Value& keyId) {
    auto& list = session<Encounters>().list;
    auto found =
        std::find_if(list.begin(), list.end(), [&keyId](const Encounter& each) { return each.keyId == keyId; });
    return found == list.end() ? nullptr : &*found;
}

void readList(Request& answer) {
    auto& list = session<Encounters>().list;
    list.clear();
    for (const Value& entry : answer.data["triggerList"].items()) {
        Encounter encounter{.keyId = entry["keyId"], .triggerId = entry["triggerId"].toInt()};
        encounter.type = TriggerDM::getDataById(encounter.triggerId).type;
        if (encounter.type == 0) continue;
        constexpr int64_t Stays = -1, Year = 31'536'000;
        if (int64_t left = entry["disappear"].toInt(); left != Stays)
            encounter.endTime = ManagerTimer::getCurGameTIme() + std::clamp<int64_t>(left, 0, Year);
        list.push_back(encounter);
    }
}

void readDetail(Request& answer) {
    auto& detail = session<Encounters>().details[answer.param["keyId"].toText()];
    detail.clear();
    for (const Value& offer : answer.data["list"].items())
        detail.push_back({{convertServerOrDBTypeToLocal(offer["type"].toInt()), offer["item"].toInt(),
                           std::max(0.0, offer["count"].toReal())},
                          std::max(0.0, offer["priceCount"].toReal()),
                          offer["status"] == 1});
}

void bookChoice(Request& request) {
    auto& [list, details, shown, last] = session<Encounters>();
    std::vector<Offer>& detail = details[request.param["keyId"].toText()];
    last = {};
    Encounter* encounter = find(request.param["keyId"]);
    auto choice = static_cast<Choice>(request.param["accept"].toInt32());
    auto index = static_cast<size_t>(request.param["index"].toInt());
    if (!encounter || index >= detail.size()) return;

    BagBO::addBag(BAG_KIND_INGOT, 0, -getPrice(*encounter, choice));
    if (choice == TRIGGER_IGNORE)
        last.granted = BagBO::grant({{BAG_KIND_COIN, 0, ingnoreCoin}});
    else
        last.granted = BagBO::grant(parseBagData(request.data["awardList"]));
    if (choice != TRIGGER_IGNORE && isChest(encounter->type)) NotificationData::notify(ChestOpenedEvent);

    detail[index].taken = true;
    last.gone = std::all_of(detail.begin(), detail.end(), [](const Offer& offer) { return offer.taken; });
    if (last.gone) encounter->endTime = 0;
}

void showList() {
    if (getShowTriggerList().empty())
        Doors::open("Toast", text("TriggerText", 12));
    else
        UIDirector::pushUI(Doors::make("TriggerView"), UIDirector::UI_LEVEL_MIN, true);
}

} // namespace

void TriggerBo::connect() {
    Request::onAnswer("triggerList", readList);
    Request::onAnswer("triggerDetail", readDetail);
    Request::onAnswer("triggerAccept", bookChoice);
}

std::optional<int64_t> TriggerBo::Encounter::getLeftTime() const {
    if (!endTime) return {};
    return std::max<int64_t>(0, *endTime - ManagerTimer::getCurGameTIme());
}

bool TriggerBo::Encounter::isOver() const {
    return getLeftTime() == 0;
}

std::vector<TriggerBo::Encounter> TriggerBo::getShowTriggerList() {
    std::vector<Encounter> shown = session<Encounters>().list;
    std::erase_if(shown, [](const Encounter& each) { return each.isOver(); });
    return shown;
}

void TriggerBo::getTriggerList() {
    ManagerRequest::requestTriggerList(showList);
}

void TriggerBo::asynTriggerDetail(const Encounter& encounter, Listener<> done) {
    session<Encounters>().shown = encounter.keyId.toText();
    ManagerRequest::requestTriggerDetail(done, encounter.keyId);
}

const std::vector<TriggerBo::Offer>& TriggerBo::getTriggerDetail() {
    return session<Encounters>().details[session<Encounters>().shown];
}

double TriggerBo::getPrice(const Encounter& encounter, Choice choice) {
    if (choice == TRIGGER_IGNORE) return 0;
    const std::vector<Offer>& detail = session<Encounters>().details[encounter.keyId.toText()];
    switch (encounter.type) {
    case TRIGGER_TYPE_BAOXIANG: return choice == TRIGGER_ACCEPT_DOUBLE ? openChestDoubleNeed : 0;
    case TRIGGER_TYPE_3BAOXIANG: {
        // The first is free.
        constexpr std::array<double, 4> open3ChestNeed = {0, 180, 40, 0};
        auto closed =
            std::count_if(detail.begin(), detail.end(), [](const Offer& offer) { return !offer.taken; });
        return open3ChestNeed[std::min<size_t>(static_cast<size_t>(closed), 3)];
    }
    default: return detail.empty() ? 0 : detail[0].priceCount;
    }
}

void TriggerBo::triggerAccept(const Encounter& encounter, Choice choice, int index, Listener<const Taken&> done,
                              Listener<int64_t> refused) {
    ManagerRequest::requestTriggerAccept([done] { done(session<Encounters>().last); }, std::move(refused),
                                         encounter.keyId, choice, index);
}

void TriggerBo::triggerEvent(int fights) {
    constexpr int EVENT_TYPE_COMBAT = 1;
    static constexpr Vec2 FromCorner = {53.5, 53}; // of the button on the campaign's map
    if (!HomeBO::isBuildOpen(HOME_TAG_TRIGGER)) return;
    ManagerRequest::requestTriggerEvent(
        [] {
            const Value& answer = ManagerData::getCacheData("triggerEvent").data;
            Vec2 corner = {GAME_ORIGIANL_X + GAME_SIZE_WIDTH, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT};
            if (answer["result"] == 1) showNewTrigger(answer["triggerId"].toInt(), corner - FromCorner);
        },
        EVENT_TYPE_COMBAT, fights);
}

void TriggerBo::showNewTrigger(int64_t triggerId, Vec2 button) {
    int type = TriggerDM::getDataById(triggerId).type;
    if (type > TRIGGER_TYPE_HERO)
        Doors::open("Toast", fill(text("TriggerText", 15), {type}));
    else if (type > 0)
        Doors::open("NewTriggerView", Value::record({{"type", type}, {"x", button.x}, {"y", button.y}}));
}
