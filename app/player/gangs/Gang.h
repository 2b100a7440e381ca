#pragma once

#include "gamedata/gangs/GangDM.h"
#include "gamedata/heroes/Hero.h"

#include <string>
#include <vector>

/// A lord as gangs list them.
struct GangLord {
    int64_t lordId = 0;
    std::string lordName = {};
    int64_t lordIcon = 0; ///< the number of the portrait
    int lordLevel = 1;
};
GangLord readGangLord(const Value& record);

struct GangMember {
    GangLord lord = {};
    int official = OFFICIAL_MEMBER;
    int64_t lastLogin = 0;   ///< days ago
    int64_t threeActive = 0; ///< activity of the last three days
    double contribute = 0;
    bool givenPower = false; ///< got the player's gift today
    int64_t power = 0;       ///< the member's own gift, which waits for the player
};
GangMember readGangMember(const Value& record);

struct GangApplicant {
    GangLord lord = {};
    std::string applyDate = {}; ///< as the server writes it
    std::string applyDesc = {};
};

/// Something that happened, newest first.
struct GangTrend {
    std::string time = {}; ///< as the server writes it
    std::string content = {};
};

/// A place for one of the player's heroes in the gang's camp, where others can hire it.
struct CampSlot {
    int64_t position = 0; ///< from 1
    int64_t heroId = 0;   ///< 0: free
    double coin = 0;      ///< earned so far
    int64_t minutes = 0;
    bool operator==(const CampSlot&) const = default;
};
struct CampHero {
    HeroTable hero = {}; ///< `lordName` lends it
    int64_t lordId = 0;
    bool operator==(const CampHero&) const = default;
};

/// The player's gang: `session<Gang>()`. `player/gangs/PartyBO.h` keeps it.
struct Gang {
    int64_t partyId = 0; ///< 0: the player is in none
    std::string partyName = {};
    int64_t partyIcon = 1;
    int64_t partyExp = 0;
    std::string declaration = {};
    int limit = 1;             ///< who may join: anyone (1), whom officers accept (2), nobody (3)
    int limitLevel = 0;        ///< and from which level
    int64_t gangAllActive = 0; ///< points that raids cost
    int64_t gangMyActive = 0;  ///< what the player has earned of them today

    std::vector<GangMember> lordList = {}; ///< higher offices first, then higher levels
    std::vector<GangApplicant> applicants = {};
    std::vector<GangTrend> trends = {};

    int contributeCount = 0; ///< today, by the player
    int givePowerCount = 0;
    int getPowerCount = 0;
    int kowtowCount = 0;   ///< what is left of today's worships
    double kowtowCoin = 0; ///< that waits for having been worshipped

    std::vector<CampSlot> camp = {}; ///< `GangCampBO::getCamp` has them all
    std::vector<CampHero> campHeroes = {};
};

/// A gang that looks for members.
struct GangOffer {
    int64_t partyId = 0;
    std::string partyName = {};
    int64_t partyIcon = 1;
    int num = 0; ///< members
    std::string declaration = {};
    int limit = 1;
    int limitLevel = 0;
    bool operator==(const GangOffer&) const = default;
};
std::vector<GangOffer> readGangOffers(const Value& list);

struct GangOffers {
    std::vector<GangOffer> partyList = {};
    std::vector<GangOffer> partySearch = {}; ///< found by its id
};
