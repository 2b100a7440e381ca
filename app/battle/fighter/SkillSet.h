#pragma once

#include "battle/skills/SkillAsset.h"
#include "gamedata/battle/SkillDM.h"

#include <array>
#include <list>
#include <optional>
#include <vector>

struct Buff;

/// A skill as one fighter has it: at its level, with its changes.
struct FighterSkill {
    Skill data;
    const SkillAsset* asset = nullptr; ///< nothing when it has none
};

/// What a fighter has learnt, and which of it comes next.
class SkillSet {
public:
    /// Numbers as `skillOrder` and `skillLoop` use them; the divine weapon's comes in place of the first.
    enum Number : int { Normal = 0, A = 1, B = 2, C = 3, D = 4, E = 5, Weapon = 6, Count };

    explicit SkillSet(const HeroTable& hero);

    /// The plain attack in place of one that wasn't learnt.
    FighterSkill& skillInfo(int number);
    /// Nothing for one that wasn't learnt.
    FighterSkill* find(int number);
    const FighterSkill* find(int number) const;
    std::optional<int> withCondition(int64_t condition) const;
    /// A skill that another one sets off, as strong as that.
    const FighterSkill& conjure(const Skill& skill, const Skill& source);

    /// The opening once, then the loop again and again.
    int next();
    void restart() { order_ = loop_ = 0; }

    /// From now on the skill of the buff's `attachSkill` leaves this buff too, as strong as `source` makes it.
    void attachToSkill(const Buff& buff, const Skill& source);
    const Skill* getSkillFromBuff(const Buff& buff) const;

private:
    const HeroKind& kind_;
    std::array<std::optional<FighterSkill>, Count> skills_;
    std::list<FighterSkill> conjured_;
    std::vector<std::pair<int64_t, const Skill*>> attached_;
    size_t order_ = 0;
    size_t loop_ = 0;
};
