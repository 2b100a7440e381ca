#include "gamedata/heroes/AttributeDM.h"
#include "tests/battle/Field.h"

#include <algorithm>
#include <cmath>
#include <map>

using State = Figure::State;

namespace {

/// What can be seen of a fighter, by name.
using Worth = std::map<std::string, std::string>;

struct Effect {
    const char* what;
    Buff buff;
    Worth changes;
    int times = 1;
    std::optional<Buff> improvement = {}; ///< of its caster's
};

// By half and for a second, unless they say otherwise.
Buff boon(BuffEffect effect, int64_t formula = 5, int isShare = 1) {
    return {.bufEffect = effect, .timeFormulaA = 10, .effectFormulaA = formula, .effectTypeA = isShare};
}
Buff bane(DebuffEffect effect, int64_t formula = 5) {
    return {.buffType = BUFF_TYPE_DEBUFF,
            .debufEffect = effect,
            .timeFormulaA = 10,
            .effectFormulaA = formula,
            .effectTypeA = 1};
}
Buff atOnce(MagicEffect effect, int64_t formula = 5, int64_t second = 0) {
    return {.buffType = BUFF_TYPE_MAGIC,
            .magicEffect = effect,
            .effectFormulaA = formula,
            .effectTypeA = 1,
            .effectFormulaB = second,
            .effectTypeB = 1};
}
Buff growing(Buff buff) {
    buff.condition = 1;
    return buff;
}

/// Dice whose first draw of a hundred is known.
Dice showing(int number) {
    double seed = 1;
    while (Dice(seed).randomInt(1, 100) != number) ++seed;
    return Dice(seed);
}

template<class... Numbers>
std::string text(Numbers... numbers) {
    std::string text;
    for (double number : {double(numbers)...})
        text += (text.empty() ? "" : " ") + std::to_string(std::lround(number));
    return text;
}

double hp(BaseEntity& entity) {
    return entity.getHp();
}
double debuffs(BaseEntity& entity) {
    return double(entity.buffEntity().debuffs().size());
}
/// Leaves a debuff; what it does besides can't miss.
Skill curse(int hitType) {
    return {.target = 100, .dmgFormula = 206, .buffers = {18}, .bufferHitType = hitType, .bufferHitting = 0.8};
}

/// Two who are alike and badly hurt face each other, each time anew. One carries an effect, which the other has
/// cast; a comrade of its has fallen.
class Buffs : public Field {
protected:
    static constexpr int64_t Carried = 800000;
    struct Duel {
        BaseEntity &holder, &other;
    };
    Duel begin(const Effect* effect) {
        const Made alike{.attack = 1000,
                         .magAtk = 1000,
                         .skillCd = 4,
                         .others = {{Attribute::defence, 100},
                                    {Attribute::hurtAmp, 100},
                                    {Attribute::hurtDr, 100},
                                    {Attribute::crit, 300},
                                    {Attribute::dodge, 300},
                                    {Attribute::magDef, 400},
                                    {Attribute::magCrit, 300},
                                    {Attribute::heal, 100},
                                    {Attribute::energy, 45}}};
        std::vector<BaseEntity*> mine = set(1, {alike, {.lane = 2}});
        Duel duel{*mine[0], *set(-1, {alike})[0]};
        mine[1]->hero.setDead();
        for (BaseEntity* entity : {&duel.holder, &duel.other}) {
            entity->setHp(4000);
            manager.info.setMp(*entity, 300);
        }
        give(duel.holder, {.bufEffect = BuffEffect::Dodge});
        give(duel.holder, {.buffType = BUFF_TYPE_DEBUFF, .debufEffect = DebuffEffect::Dodge});
        if (!effect) return duel;
        Buff given = effect->buff;
        given.buffId = Carried;
        const Buff& carried = buff(given);
        if (effect->improvement)
            duel.other.buffEntity().setImpBuffs(skill({}).data, {&buff(*effect->improvement)});
        for (int time = 0; time < effect->times; ++time)
            duel.holder.addBuff(&duel.other, skill({}).data, carried, 1000);
        return duel;
    }

    /// What blows, spells and both together take from the second, and how they leave the first.
    std::pair<std::string, std::string> strikes(const Effect* effect, bool holders) {
        std::vector<double> lost, left;
        for (int64_t formula : {211, 202, 205}) {
            auto [holder, other] = begin(effect);
            BaseEntity &first = holders ? holder : other, &second = holders ? other : holder;
            double hp = second.getHp(), own = first.getHp();
            manager.dice = showing(15);
            strike(first, second, {.target = 100, .dmgHit = 1, .dmgFormula = formula});
            lost.push_back(hp - second.getHp());
            left.push_back(first.getHp() - own);
        }
        return {text(lost[0], lost[1], lost[2]), text(left[0], left[1], left[2])};
    }

    /// In percent: the last draw with which a skill still changes something of its target's.
    double chance(const Effect* effect, bool holders, const Skill& skill, double (*value)(BaseEntity&)) {
        int least = 0, most = 100;
        while (least < most) {
            int middle = (least + most + 1) / 2;
            auto [holder, other] = begin(effect);
            BaseEntity& target = holders ? other : holder;
            double before = value(target);
            manager.dice = showing(middle);
            strike(holders ? holder : other, target, skill);
            if (value(target) != before)
                least = middle;
            else
                most = middle - 1;
        }
        return least;
    }

    /// Where several numbers stand together they are for blows, spells and both at once, or for hit points (or
    /// an act) and energy (or a wound).
    Worth worth(const Effect* effect) {
        Worth worth;
        {
            auto [holder, other] = begin(effect);
            for (int i = 0; i < BaseAttributes; ++i) {
                auto attribute = static_cast<Attribute>(i);
                worth[std::string(AttributeDM::getName(attribute))] = text(holder.getAttribute(attribute));
            }
            worth["needs"] = text(*holder.mainSkill.getNeedMp());
            worth["cools down"] = text(holder.mainSkill.getSkillCdTime());
            auto harmless = [](const BuffEntity::List& list) {
                return std::count_if(list.begin(), list.end(),
                                     [](auto& buff) { return buff->buffData().effectFormulaA == 0; });
            };
            worth["keeps"] =
                text(harmless(holder.buffEntity().buffs()), harmless(holder.buffEntity().debuffs()));
            ticks(9);
            auto carried = [&buffs = holder.buffEntity()] {
                return buffs.buffs().size() + buffs.debuffs().size();
            };
            EXPECT_TRUE(carried() > 2 || !effect || effect->buff.buffType == BUFF_TYPE_MAGIC);
            ticks(1);
            EXPECT_LE(carried(), 2u) << "its second is over";
            worth["after a second"] = text(holder.getHp(), manager.info.getMp(holder));
            worth["its caster"] = text(other.getHp(), other.overallDmg());
        }
        std::tie(worth["deals"], worth["heals by it"]) = strikes(effect, true);
        std::tie(worth["takes"], worth["gives back"]) = strikes(effect, false);
        const Skill Blow{.target = 100, .dmgFormula = 201}, Spell{.target = 100, .dmgFormula = 202};
        worth["hits"] = text(chance(effect, true, Blow, hp), chance(effect, true, Spell, hp));
        worth["is hit"] = text(chance(effect, false, Blow, hp), chance(effect, false, Spell, hp));
        worth["is cursed"] = text(chance(effect, false, curse(5), debuffs));
        {
            auto [holder, other] = begin(effect);
            double before = manager.info.getMp(holder);
            holder.mainSkill.actMp();
            double acted = manager.info.getMp(holder);
            holder.hurt(1000);
            worth["gains"] = text(acted - before, manager.info.getMp(holder) - acted);
            manager.info.setMp(holder, 900);
            worth["casts"] = manager.info.canSkill(holder) ? "yes" : "no";
        }
        {
            auto [holder, other] = begin(effect);
            double before = other.getHp();
            holder.nextAction();
            int tick = 0;
            while (other.getHp() == before && tick < 30) ticks(1), ++tick;
            worth["strikes at"] = text(tick);
        }
        {
            auto [holder, other] = begin(effect);
            double hp = holder.getHp(), energy = manager.info.getMp(holder);
            manager.recoverAttakcer();
            worth["recovers"] = text(holder.getHp() - hp, manager.info.getMp(holder) - energy);
        }
        return worth;
    }
};

/// Among lords, who can't choose each other's heroes.
class ArenaField : public Field {
protected:
    ArenaField()
        : Field(VIEW_FOR_ARENA_ATK) {}
};

} // namespace

TEST_F(Buffs, ChangeWhatTheySayAndNothingElse) {
    using enum BuffEffect;
    using Bane = DebuffEffect;
    using Magic = MagicEffect;
    constexpr int64_t Tenth = 1, Whole = 10, Hundred = 1000;
    const Effect effects[] = {
        {"healing", boon(Revive, Tenth), {{"after a second", "5000 300"}}},
        {"faster", boon(Bloodlust, Whole), {{"strikes at", "3"}}},
        {"more defence", boon(Defence), {{"defence", "150"}, {"takes", "198 600 1520"}}},
        {"stronger blows", boon(HurtAmp), {{"hurtAmp", "150"}, {"deals", "526 600 1598"}}},
        {"nimble", boon(Dodge), {{"dodge", "450"}, {"is hit", "83 95"}}},
        {"more critical blows", boon(Crit), {{"crit", "450"}, {"deals", "856 600 2306"}}},
        {"more magic defence", boon(MagDef), {{"magDef", "600"}, {"takes", "476 400 1348"}}},
        {"more magic", boon(MagAtk), {{"magAtk", "1500"}, {"deals", "476 1100 2048"}}},
        {"bloodsucker", boon(Suck), {{"heals by it", "238 300 774"}}},
        {"more attack", boon(Attack), {{"attack", "1500"}, {"deals", "714 600 2022"}}},
        {"the same again", boon(Attack), {{"attack", "1500"}, {"deals", "714 600 2022"}}, 2},
        {"the same again, and it grows",
         growing(boon(Attack)),
         {{"attack", "2500"}, {"deals", "1189 600 2969"}},
         2},
        {"weaker spells", boon(ReduceSpells), {{"takes", "476 300 1248"}}},
        {"hard to curse", boon(ReduceDebuffHit), {{"is cursed", "30"}}},
        {"more critical spells", boon(MagCrit), {{"magCrit", "450"}, {"deals", "476 1080 1548"}}},
        {"healing after a wave", boon(Heal), {{"recovers", "5100 45"}}},
        {"spells that ignore defence", boon(IgnoreMagDef), {{"deals", "476 800 1748"}}},
        {"more hit points", boon(MaxHp), {{"maxHp", "15000"}, {"gains", "90 47"}}},
        {"unhurt by blows", boon(NoBlows), {{"takes", "0 600 600"}, {"is hit", "0 95"}}},
        {"unhurt by anything", boon(NoDamage), {{"takes", "0 0 0"}, {"is hit", "0 0"}}},
        {"easy to hit", boon(WillHit), {{"is hit", "100 100"}}},
        {"more damage", boon(IncreaseDamage), {{"deals", "714 900 2322"}}},
        {"thorns", boon(Thorns), {{"gives back", "-238 -300 -774"}}},
        {"less damage", boon(ReduceDamage), {{"takes", "238 300 774"}}},
        {"unhurt by spells", boon(NoSpells), {{"takes", "476 0 948"}, {"is hit", "88 0"}}},
        {"less damage when badly hurt", boon(ReduceWhenWounded), {{"takes", "238 300 774"}}},
        {"sure to hit", boon(IgnoreDodge, Whole), {{"hits", "100 100"}}},
        {"weaker blows", boon(HurtDr), {{"hurtDr", "150"}, {"takes", "426 600 1498"}}},
        {"energy after a wave", boon(Energy), {{"recovers", "100 495"}}},
        {"a shield against blows", boon(BlowShield), {{"takes", "238 600 1074"}}},
        {"double damage", boon(DoubleDamage, Whole), {{"deals", "951 1200 3096"}}},
        {"a shield against spells", boon(SpellShield), {{"takes", "476 300 1248"}}},
        {"a shield", boon(Shield), {{"takes", "238 300 1074"}}},
        {"half of blows", boon(ReduceBlows), {{"takes", "238 600 1074"}}},
        {"half of spells", boon(ReduceSpellsUnseen), {{"takes", "476 300 1248"}}},
        {"more energy", boon(MoreEnergy), {{"gains", "135 105"}}},
        {"can't be cursed", boon(IgnoreDebuff), {{"is cursed", "0"}}},
        {"hit points for the fallen", boon(HpForFallen), {{"maxHp", "15000"}, {"gains", "90 47"}}},
        {"half of all", boon(ReduceDamageUnseen), {{"takes", "238 300 774"}}},
        {"a shorter rest", boon(ReduceCD), {{"cools down", "2"}}},
        {"blows that ignore defence", boon(IgnoreDefence), {{"deals", "747 600 1575"}}},
        {"a cheaper skill", boon(ReduceNeedMp, Hundred, 0), {{"needs", "500"}}},
        {"attack for the fallen", boon(AttackForFallen), {{"attack", "1500"}, {"deals", "714 600 2022"}}},

        {"bleeding", bane(Bane::Bleed, Tenth), {{"after a second", "3000 370"}, {"its caster", "4000 1000"}}},
        {"bleeding more",
         bane(Bane::Bleed, Tenth),
         {{"after a second", "2500 405"}, {"its caster", "4000 1000"}},
         1,
         Buff{.buffType = BUFF_TYPE_IMPROVE, .impBuffId = Carried, .effectFormulaA = 5, .effectTypeA = 1}},
        {"poison", bane(Bane::Poison, Tenth), {{"after a second", "3000 370"}}},
        {"fire", bane(Bane::Fire, Tenth), {{"after a second", "3000 370"}, {"its caster", "4000 1000"}}},
        {"less defence", bane(Bane::Defence), {{"defence", "50"}, {"takes", "747 600 1575"}}},
        {"less attack", bane(Bane::Attack), {{"attack", "500"}, {"deals", "238 600 1074"}}},
        {"clumsy", bane(Bane::Dodge), {{"dodge", "150"}, {"is hit", "93 95"}}},
        {"less magic defence", bane(Bane::MagDef), {{"magDef", "200"}, {"takes", "476 800 1748"}}},
        {"less magic", bane(Bane::MagAtk), {{"magAtk", "500"}, {"deals", "476 100 1048"}}},
        {"stunned", bane(Bane::Dizzy), {{"strikes at", "16"}, {"casts", "no"}}},
        {"frozen", bane(Bane::Frozen), {{"strikes at", "16"}, {"casts", "no"}}},
        {"charmed", bane(Bane::Charm), {{"strikes at", "16"}, {"casts", "no"}}},
        {"slower", bane(Bane::Retard), {{"strikes at", "12"}}},
        {"sealed", bane(Bane::Seal), {{"casts", "no"}}},
        {"hard to hit", bane(Bane::HardToHit), {{"is hit", "44 47"}}},
        {"half of itself",
         bane(Bane::AllAttributes),
         {{"maxHp", "5000"},
          {"attack", "500"},
          {"defence", "50"},
          {"hurtAmp", "50"},
          {"hurtDr", "50"},
          {"crit", "150"},
          {"dodge", "150"},
          {"magAtk", "500"},
          {"magDef", "200"},
          {"magCrit", "150"},
          {"deals", "188 100 524"},
          {"takes", "797 800 1825"},
          {"is hit", "93 95"},
          {"gains", "90 140"}}},
        {"fewer critical blows", bane(Bane::Crit), {{"crit", "150"}}},
        {"less energy", bane(Bane::LessEnergy), {{"gains", "45 35"}}},

        {"dispelled by an enemy", atOnce(Magic::DispelEnemy), {{"keeps", "0 1"}}},
        {"cleansed", atOnce(Magic::DispelDebuffs), {{"keeps", "1 0"}}},
        {"dispelled", atOnce(Magic::DispelBuffs), {{"keeps", "0 1"}}},
        {"healed", atOnce(Magic::Heal, Tenth), {{"after a second", "5000 300"}}},
        {"sucked dry", atOnce(Magic::SuckBlood), {{"its caster", "4500 0"}}},
        {"encouraged", atOnce(Magic::AddMana), {{"after a second", "4000 450"}}},
        {"paid with blood",
         atOnce(Magic::BloodPrice, 5, Tenth),
         {{"after a second", "3500 335"}, {"its caster", "3000 0"}}},
    };
    const Worth plain = worth(nullptr);
    EXPECT_EQ(plain, (Worth{{"maxHp", "10000"},       {"attack", "1000"},
                            {"defence", "100"},       {"hurtAmp", "100"},
                            {"hurtDr", "100"},        {"crit", "300"},
                            {"dodge", "300"},         {"magAtk", "1000"},
                            {"magDef", "400"},        {"magCrit", "300"},
                            {"needs", "600"},         {"cools down", "4"},
                            {"keeps", "1 1"},         {"after a second", "4000 300"},
                            {"its caster", "4000 0"}, {"deals", "476 600 1548"},
                            {"heals by it", "0 0 0"}, {"takes", "476 600 1548"},
                            {"gives back", "0 0 0"},  {"hits", "88 95"},
                            {"is hit", "88 95"},      {"is cursed", "80"},
                            {"gains", "90 70"},       {"casts", "yes"},
                            {"strikes at", "6"},      {"recovers", "100 45"}}));
    for (const Effect& effect : effects) {
        SCOPED_TRACE(effect.what);
        Worth changes;
        for (const auto& [name, value] : worth(&effect))
            if (value != plain.at(name)) changes[name] = value;
        EXPECT_EQ(changes, effect.changes);
    }
}

/// How likely a debuff is, by the way in which the skill tells it. The level of its target is 30 higher.
TEST_F(Buffs, LandByTheirChance) {
    for (auto [hitType, percent] : {std::pair(1, 100), {2, 88}, {3, 95}, {4, 10}, {5, 80}, {6, 50}, {7, 100}}) {
        Skill skill = curse(hitType);
        skill.skillLevel = 1 - 30;
        EXPECT_EQ(chance(nullptr, false, skill, debuffs), percent) << hitType;
    }
}

/// Own fighters: 1 casts, 2 is the weakest, 3 has stepped aside, 4 rests behind 1. The same among the enemies,
/// where nobody has stepped aside and 1 is the opponent.
TEST_F(Buffs, FindWhomTheyAreFor) {
    constexpr int64_t Boon = 100, Bane = 200;
    const Skill Active{.skillType = SKILL_TYPE_ACTIVE},
        Passive{.skillType = SKILL_TYPE_PASSIVE, .validType = 2};
    const struct {
        Skill skill;
        int64_t buff;
        std::string own, enemies;
    } cases[] = {
        {Active, Boon + 1, "1", ""},   {Active, Boon + 2, "123", ""},  {Active, Boon + 3, "3", ""},
        {Active, Boon + 4, "13", ""},  {Active, Boon + 6, "2", ""},    {Active, Boon + 13, "", ""},
        {Active, Boon + 14, "23", ""}, {Passive, Boon + 2, "124", ""}, {Passive, Boon + 13, "4", ""},
        {Active, Bane + 1, "", "1"},   {Active, Bane + 2, "", "123"},  {Active, Bane + 3, "", "2"},
        {Active, Bane + 4, "", "23"},  {Active, Bane + 6, "", "2"},    {Active, Bane + 12, "", "23"},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.buff);
        const std::vector<Made> four = {
            {.lane = 1}, {.lane = 2, .maxHp = 10}, {.lane = 3}, {.lane = 1, .first = false}};
        std::vector<BaseEntity*> own = set(1, four), enemies = set(-1, four);
        own[0]->nextAction();
        own[2]->hero.setChangeState();
        Skill skill = expected.skill;
        skill.buffers = {expected.buff};
        skill.bufferHitType = 1;
        manager.dice = Dice(1);
        make<HeroSkill>(*own[0], this->skill(skill))->start();
        auto touched = [](const std::vector<BaseEntity*>& side) {
            std::string touched;
            for (BaseEntity* entity : side)
                if (entity->getAttribute(Attribute::attack) != 100)
                    touched += std::to_string(entity->baseData.index);
            return touched;
        };
        EXPECT_EQ(touched(own), expected.own);
        EXPECT_EQ(touched(enemies), expected.enemies);
    }
}

/// What becomes of a blow of 100.
TEST_F(ArenaField, GradesAndStarsCount) {
    struct Rank {
        int grade, star;
    };
    const struct {
        Rank mine, theirs;
        double lost;
    } cases[] = {{{1, 3}, {1, 3}, 100}, {{1, 4}, {1, 3}, 120}, {{1, 6}, {1, 1}, 180}, {{1, 1}, {1, 6}, 20},
                 {{2, 3}, {1, 3}, 130}, {{1, 3}, {2, 3}, 70},  {{2, 2}, {1, 4}, 90},  {{3, 6}, {1, 1}, 180}};
    for (const auto& expected : cases) {
        BaseEntity &me = *set(1, {{}})[0], &enemy = *set(-1, {{}})[0];
        HeroKind kinds[] = {me.kind(), enemy.kind()};
        auto rank = [](BaseEntity& entity, HeroKind& kind, Rank rank) {
            kind.grade = rank.grade;
            entity.baseData.hero.kind = &kind;
            entity.baseData.hero.heroStar = rank.star;
        };
        rank(me, kinds[0], expected.mine);
        rank(enemy, kinds[1], expected.theirs);
        strike(me, enemy);
        EXPECT_EQ(enemy.getMaxHp() - enemy.getHp(), expected.lost)
            << expected.mine.grade << " " << expected.mine.star;
        manager.clear();
    }
}
