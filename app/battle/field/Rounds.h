#pragma once

#include "protocol/Lineup.h"

#include <array>
#include <optional>
#include <vector>

class BaseEntity;

/// Who of the two fighters of a lane casts the next main skill: by the player's plan, or by what suits the two.
class Rounds {
public:
    /// For each lane up to four hero ids in order, 0 for an empty place. Where it names nobody, nobody casts.
    /// It holds for all waves.
    using Policy = SkillOrder;
    /// A side without one follows the rule.
    void setSkillPolicy(std::optional<Policy> attack, std::optional<Policy> defence);

    /// A wave begins with these fighters.
    void arrange(const std::vector<BaseEntity*>& fighters);
    /// The attackers' plans begin anew.
    void resetIndex();

    /// Whoever of this fighter's lane is due casts, if it can.
    bool actSkill(const BaseEntity& entity);

private:
    struct FightLine {
        BaseEntity* first = nullptr;
        BaseEntity* subs = nullptr;
        const LaneOrder* policy = nullptr;
        /// With a policy how far it has come, else who cast last: 1 the front, 2 the rear.
        size_t actIndex = 0;

        BaseEntity* canSkill() const;
        BaseEntity* usePolicy() const;
        BaseEntity* useDefault() const;
        bool actSkill();
    };

    std::array<std::optional<Policy>, 2> policys_;
    std::array<ByLane<FightLine>, 2> lines_ = {};
};
