#pragma once

#include <cstdint>
#include <optional>
#include <string>

/// The player's own account, as the server told it last and as the rules have changed it since.
/// One a login: `session<Lord>()`. The rules that change it are in `player/UserInfo.h`, which also knows power
/// and skill points; vigor is in `player/UserBO.h`.
struct Lord {
    bool loaded = false;
    int64_t lordId = 0;
    std::string nick;
    int portrait = 1;
    int vip = 0;
    double coin = 0;
    double ingot = 0;
    int level = 1;
    int64_t exp = 0;     ///< within the level
    int64_t partyId = 0; ///< 0: in no gang
    std::string partyName;
    double partyCoin = 0;
    std::optional<double> arenaCoin; ///< unknown until the arena or the tower told it
    std::optional<double> towerCoin;
    int64_t skillTime = 0; ///< seconds to the next skill point, when the server told of the lord last
    int64_t captureId = 0; ///< the gang raid that waits for this lord; 0: none
    int payGift = 0;       ///< above 0: the first recharge gift was received
    int64_t combat = 0;    ///< the last stage won in each campaign mode
    int64_t elite = 0;
    int64_t purgatory = 0;

    /// The furthest guide steps; 0: none yet.
    int newState = 0;            ///< of the main guide, and of features that a level opens
    int newCombatState = 0;      ///< of the campaign
    int newPromoteState = 0;     ///< of equipment promotion
    int newBeginCombatState = 0; ///< of raising a hero's star
};
