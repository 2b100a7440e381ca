#pragma once

#include "engine/services/Value.h"
#include "gamedata/battle/Formation.h"
#include "gamedata/heroes/Hero.h"
#include "protocol/Lineup.h"

#include <array>
#include <optional>

/// Heroes as servers and replays write them.
namespace HeroRecord {

/// No level of anything is higher.
inline constexpr int64_t HighestLevel = 1000;

/// A new hero, of one star.
HeroTable defaultHeroTable(int64_t heroId);
/// A hero as servers send it. What is missing or out of range is as at a new hero; one whom no table knows has
/// the id 0.
HeroTable parseHeroTable(const Value& record);
/// The same as a bare list of numbers, as replays and as gang enemies come.
enum class ArrayForm { Replay, Gang };
HeroTable parseHeroArray(const Value& numbers, ArrayForm form);
/// Takes over the imbued lines that an answer tells of; the others stay.
void readImbue(std::array<ImbueLine, 3>& lines, int slot, const Value& record);
/// What a hero has left; absent: unhurt, which servers tell by a number, too.
std::optional<int64_t> readHp(const Value& hp);

/// What a replay needs of a fight: both lineups and the orders of their main skills.
struct Replay {
    struct Side {
        BySlot<std::optional<HeroTable>> heroes;
        SkillOrder skillOrder = {};
    };
    Side mine, enemy;
};
Value getUploadData(FormationPurpose purpose, const FightList& enemy, const SkillOrder& enemyOrder);
Replay readUploadData(const Value& data);

} // namespace HeroRecord
