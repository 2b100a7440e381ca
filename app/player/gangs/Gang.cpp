#include "player/gangs/Gang.h"

#include "gamedata/Within.h"

GangLord readGangLord(const Value& record) {
    return {.lordId = record["lordId"].toInt(),
            .lordName = record["lordName"].toText(),
            .lordIcon = record["lordIcon"].toInt(),
            .lordLevel = within<int>(record["lordLevel"], 1, INT32_MAX)};
}

GangMember readGangMember(const Value& record) {
    return {.lord = readGangLord(record),
            .official = within<int>(record["official"], OFFICIAL_MEMBER, OFFICIAL_MASTER),
            .lastLogin = countOf(record["lastLogin"]),
            .threeActive = countOf(record["threeActive"]),
            .contribute = amountOf(record["contribute"]),
            .givenPower = record["givePowerStatus"] == 1,
            .power = countOf(record["power"])};
}

std::vector<GangOffer> readGangOffers(const Value& list) {
    std::vector<GangOffer> offers;
    for (const Value& record : list.items())
        if (record["partyId"])
            offers.push_back({.partyId = record["partyId"].toInt(),
                              .partyName = record["partyName"].toText(),
                              .partyIcon = record["partyIcon"].toInt(1),
                              .num = countOf(record["num"]),
                              .declaration = record["declaration"].toText(),
                              .limit = within<int>(record["limit"], 1, 3),
                              .limitLevel = countOf(record["limitLevel"])});
    return offers;
}
