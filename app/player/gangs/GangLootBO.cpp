#include "player/gangs/GangLootBO.h"

#include "gamedata/Lord.h"
#include "gamedata/Within.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/RaidRequests.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

enum State : int { Withdraw = 0, Apply = 1 };

Award readThing(const Value& record) {
    return {static_cast<BagKind>(within<int>(record["type"], BAG_KIND_NONE, BAG_KIND_VIGOR)),
            record["item"].toInt(), amountOf(record["count"])};
}

void readLoot(Request& answer) {
    GangLoot& loot = session<GangLoot>() = {
        .raidId = countOf(answer.param["raidId"]),
        .official = within<int>(answer.data["gangOfficial"], OFFICIAL_NONE, OFFICIAL_MASTER)};
    for (const Value& record : answer.data["data"].items()) {
        loot.items.push_back({.award = readThing(record)});
        for (const Value& lord : record["applyRank"].items())
            loot.items.back().applyRank.push_back(readGangLord(lord));
    }
}

GangLoot::Item* findAsked(const Request& request) {
    for (GangLoot::Item& item : session<GangLoot>().items)
        if (request.param["type"] == item.award.kind && request.param["item"] == item.award.id) return &item;
    return nullptr;
}

void strike(GangLoot::Item& item, int64_t lordId) {
    std::erase_if(item.applyRank, [lordId](const GangLord& lord) { return lord.lordId == lordId; });
}

void changeApplication(Request& application) {
    if (!application.granted()) return;
    const Lord& lord = session<Lord>();
    for (GangLoot::Item& item : session<GangLoot>().items) strike(item, lord.lordId);
    GangLoot::Item* item = findAsked(application);
    if (item && application.param["state"] == Apply)
        item->applyRank.push_back({lord.lordId, lord.nick, lord.portrait, lord.level});
}

void allot(Request& request) {
    GangLoot::Item* item = findAsked(request);
    if (!request.granted() || !item) return;
    item->award.count = std::max(0.0, item->award.count - 1);
    strike(*item, request.param["lordId"].toInt());
}

} // namespace

void GangLootBO::connect() {
    Request::onAnswer("getRewardApply", readLoot);
    Request::onAnswer("rewardApply", changeApplication);
    Request::onAnswer("masterAllotReward", allot);
}

void GangLootBO::asynRewardApply(int chapter, Listener<> done) {
    ManagerRequest::requestGetRewardApply(std::move(done), chapter);
}

const GangLoot::Item* GangLootBO::find(const Award& item) {
    for (const GangLoot::Item& each : session<GangLoot>().items)
        if (each.award.kind == item.kind && each.award.id == item.id) return &each;
    return nullptr;
}

GangLootBO::Application GangLootBO::getMyApply(const GangLoot::Item& item) {
    Application mine{.num = static_cast<int>(item.applyRank.size())};
    for (size_t place = 0; place < item.applyRank.size(); ++place)
        if (item.applyRank[place].lordId == session<Lord>().lordId) mine.rank = static_cast<int>(place) + 1;
    return mine;
}

const GangLoot::Item* GangLootBO::getMyApplyProp() {
    for (const GangLoot::Item& item : session<GangLoot>().items)
        if (getMyApply(item).rank > 0) return &item;
    return nullptr;
}

void GangLootBO::asynApply(const Award& item, Listener<> done) {
    const GangLoot::Item* old = getMyApplyProp();
    ManagerRequest::requestGangRewardApply(whenGranted(std::move(done)), session<GangLoot>().raidId, item.kind,
                                           item.id, Apply, old ? old->award.kind : 0, old ? old->award.id : 0);
}

void GangLootBO::asynWithdraw(const Award& item, Listener<> done) {
    ManagerRequest::requestGangRewardApply(whenGranted(std::move(done)), session<GangLoot>().raidId, item.kind,
                                           item.id, Withdraw, item.kind, item.id);
}

void GangLootBO::asynAllot(const Award& item, int64_t lordId, Listener<> done) {
    ManagerRequest::requestMasterAllotReward(whenGranted(std::move(done)), item.kind, item.id, lordId);
}

void GangLootBO::asynAllotHis(Listener<const std::vector<Allotment>&> done) {
    auto hand = [done = std::move(done)] {
        std::vector<Allotment> history;
        for (const Value& record : ManagerData::getCacheData("getRaidAllotHis").data["data"].items())
            history.push_back({.prop = readThing(record["prop"]),
                               .toName = record["toName"].toText(),
                               .type = within<int>(record["type"], 1, 2),
                               .time = within<int64_t>(record["time"], 0, INT64_MAX)});
        done(history);
    };
    ManagerRequest::requestGetRaidAllotHis(hand);
}
