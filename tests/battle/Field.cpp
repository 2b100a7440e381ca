#include "tests/battle/Field.h"

#include "engine/services/Files.h"
#include "gamedata/heroes/HeroKind.h"

Field::Field(BattleMode mode)
    : manager(mode, stage) {
    auto paths = Files::searchPaths();
    paths.insert(paths.begin(), "tests/battle/res/");
    Files::setSearchPaths(paths);
    Files::replaced();
    manager.dice = Dice(1);
}

Field::~Field() {
    // They hold on to records of the tables.
    manager.clear();
    manager.freeGone();
    auto paths = Files::searchPaths();
    paths.erase(paths.begin());
    Files::setSearchPaths(paths);
    Files::replaced();
}

std::vector<BaseEntity*> Field::set(int side, const std::vector<Made>& fighters) {
    if (side > 0) manager.clear();
    std::vector<Fighter> records;
    for (const Made& made : fighters) {
        const HeroKind& kind =
            kinds_.emplace_back(HeroKind{// No table knows them.
                                         .heroId = 900000 + static_cast<int64_t>(kinds_.size()),
                                         .heroName = "fighter",
                                         .spacial = made.spacial,
                                         .skill = made.attackSkill,
                                         .skills = {10},
                                         .interval = 1.5,
                                         .skillCd = made.skillCd,
                                         .asset = "fighter"});
        Fighter& record = records.emplace_back(Fighter{.hero = {.heroId = kind.heroId, .kind = &kind},
                                                       .index = static_cast<int>(records.size()) + 1,
                                                       .pt = made.lane,
                                                       .first = made.first});
        record.bonuses.train[Attribute::maxHp].value = made.maxHp;
        Bonuses& own = record.bonuses.equip;
        own[Attribute::attack].value = made.attack;
        own[Attribute::magAtk].value = made.magAtk;
        for (auto [attribute, value] : made.others) own[attribute].value = value;
    }
    if (side > 0)
        manager.setAttacker(records, manual);
    else
        manager.setDefender(records);
    const auto& entities = side > 0 ? manager.attackers() : manager.defenders();
    for (BaseEntity* entity : entities) {
        if (!entity->baseData.first) continue;
        entity->hero.active();
        entity->buffEntity().active();
        entity->hero.setNewPiece({entity->lane(), side > 0 ? 3 : 4, 3});
        entity->hero.updatePos();
    }
    return entities;
}

void Field::ticks(int count) {
    for (int step = 0; step < count * TimeUtil::StepsInTick; ++step) manager.clock.step();
    RefCounted::freeReleased();
}

const FighterSkill& Field::skill(Skill data) {
    return skills_.emplace_back(FighterSkill{std::move(data)});
}

const Buff& Field::buff(Buff data) {
    return buffs_.emplace_back(std::move(data));
}

void Field::strike(BaseEntity& caster, BaseEntity& target, Skill data) {
    make<HeroSkill>(caster, skill(std::move(data)), &target)->start();
}

void Field::give(BaseEntity& holder, Buff data, BaseEntity* caster, std::optional<double> damage) {
    data.buffId = 900000 + static_cast<int64_t>(buffs_.size()); // No table knows them.
    holder.addBuff(caster, skill({}).data, buff(std::move(data)), damage);
}
