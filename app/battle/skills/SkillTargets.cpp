#include "battle/skills/SkillTargets.h"

#include "battle/BattleError.h"
#include "battle/fighter/BaseEntity.h"
#include "engine/services/Nth.h"

#include <algorithm>

using Entities = FightManager::Entities;

Entities SkillTargets::getSkillTargets(BaseEntity& entity, const Skill& skill) {
    Entities candidates = entity.manager.getAllEntity(entity, false);
    BaseEntity* opponent = entity.foes.myOpponent();
    auto byHp = [](const BaseEntity* a, const BaseEntity* b) { return a->getHp() < b->getHp(); };
    auto one = [](Entities::iterator from, Entities::iterator at, Entities::iterator end) {
        return from == end ? Entities() : Entities{*at};
    };
    switch (skill.target) {
    case 1: return opponent ? Entities{opponent} : Entities();
    case 2: return candidates;
    case 3: return drawEntities(entity.dice(), candidates, 1);
    case 4: return drawEntities(entity.dice(), candidates, 2);
    case 5:
        return one(candidates.begin(), std::min_element(candidates.begin(), candidates.end(), byHp),
                   candidates.end());
    case 6:
        return one(candidates.begin(), std::max_element(candidates.begin(), candidates.end(), byHp),
                   candidates.end());
    case 7:
        for (BaseEntity* target : candidates)
            target->skillDamageRates[skill.skillId] = target == opponent ? 1 : 0.6;
        return candidates;
    case 100: throw BattleError("程序代码指定的对象应特殊处理");
    default: return {};
    }
}

Entities SkillTargets::drawEntities(Dice& dice, Entities candidates, int count) {
    Entities drawn;
    for (int i = 0; i < count; ++i) {
        // Even from an empty list this is a draw.
        std::optional<int64_t> position = dice.randomInt(1, static_cast<int64_t>(candidates.size()));
        if (!position || candidates.empty()) continue;
        drawn.push_back(nth(candidates, *position));
        candidates.erase(candidates.begin() + (*position - 1));
    }
    return drawn;
}
