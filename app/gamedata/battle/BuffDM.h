#pragma once

#include "tables/Table.h"

enum BuffType : int {
    BUFF_TYPE_BUFF = 1,
    BUFF_TYPE_DEBUFF = 2,
    BUFF_TYPE_MAGIC = 3,   ///< works at once
    BUFF_TYPE_IMPROVE = 4, ///< makes another buff of the same caster's stronger
};

/// What buffs do. An attribute's name alone raises it. F1 and F2 are the first and the second formula that the
/// buff has.
enum class BuffEffect : int {
    None = 0,
    Revive = 1,    ///< heals every second: a share F1, and F2 more
    Bloodlust = 2, ///< acts faster
    Defence = 3,
    HurtAmp = 4,
    Dodge = 5,
    Crit = 6,
    MagDef = 7,
    MagAtk = 8,
    Suck = 10,
    Attack = 13,
    ReduceSpells = 14, ///< all that reduce damage do so with a chance of F2, or always without it
    ReduceDebuffHit = 15,
    MagCrit = 16,
    Heal = 17, ///< between waves
    Link = 18, ///< the caster takes the share F2 of what is meant for others; F1 of that is lost
    IgnoreMagDef = 19,
    MaxHp = 20,
    NoBlows = 22, ///< can't be hurt by them
    NoDamage = 23,
    StrongerSkill = 24, ///< the one that `relateSkill` names
    WillHit = 25,       ///< whoever strikes the holder hits
    IncreaseDamage = 26,
    AgainstDebuffed = 27, ///< all skills are stronger against them
    Thorns = 28,
    ReduceDamage = 29,
    NoSpells = 30,
    ReduceWhenWounded = 31,
    IgnoreDodge = 32,
    HurtDr = 33,
    Energy = 34, ///< between waves
    BlowShield = 35,
    DoubleDamage = 36, ///< with a chance
    SpellShield = 37,
    Shield = 38,
    ReduceBlows = 39,
    ReduceSpellsUnseen = 40,
    MoreEnergy = 41, ///< F1 for acts, F2 for wounds
    IgnoreDebuff = 42,
    HpForFallen = 43, ///< for each comrade who has fallen
    ReduceDamageUnseen = 44,
    ReduceCD = 45,
    IgnoreDefence = 46,
    Rebirth = 47,
    ReduceNeedMp = 48,
    AttackForFallen = 49,
};
/// The same for debuffs. An attribute's name alone lowers it.
enum class DebuffEffect : int {
    None = 0,
    Bleed = 1, ///< these two and fire wound every second
    Poison = 2,
    Defence = 3,
    Attack = 4,
    Dodge = 5,
    MagDef = 6,
    MagAtk = 7,
    Dizzy = 8,   ///< can't act
    Frozen = 9,  ///< nor even flinch
    Retard = 10, ///< acts slower
    Seal = 12,   ///< plain attacks only
    Charm = 14,  ///< can't act after what it does just now
    HardToHit = 15,
    AllAttributes = 16, ///< each is F1 of what it was
    Fire = 17,
    Crit = 18,
    LessEnergy = 21,
};
/// The same for what works at once. `isHostile` tells whom it is for.
enum class MagicEffect : int {
    None = 0,
    DispelEnemy = 1,
    Heal = 3,
    DispelDebuffs = 6,
    SuckBlood = 7, ///< heals the caster by a share of the damage done
    Summon = 8,    ///< a ghost strikes the holder every so often
    Chain = 10,    ///< who is chained shares the others' wounds
    AddMana = 11,
    DispelBuffs = 12,
    Thunderbolt = 13, ///< `effectFormulaA` names the skill that strikes; F2 is the time between two bolts
    BloodPrice = 14,  ///< the caster pays with its own hit points
};

/// What a skill leaves on a fighter: a row of the table.
struct Buff {
    int64_t buffId = 0;
    int buffType = BUFF_TYPE_BUFF;
    std::string buffName = {};
    /// Who gets it, of the side that it is for. Of a skill's buffs the first one's counts, and with damage
    /// whoever was struck gets all.
    ///
    /// 0 nobody; 1 the caster, or its opponent; 2 all; 3 one at random; 4 two; 6 the weakest; 12 all enemies
    /// but the opponent; 13 the other hero of the caster's lane; 14 all but the caster. Buffs of a whole
    /// battle: 7 to 9 own heroes of camp 1 to 3, 10 all own ones, 11 all enemies.
    int target = 0;
    int spacial = 0;       ///< only for heroes of this energy class; 0: for all
    int64_t condition = 0; ///< 1: grows with each time that it is applied
    int last = 0;          ///< 1: outlives its holder's death, dispersal and the end of a wave
    DebuffEffect debufEffect = DebuffEffect::None; ///< the effect of its type; the two others are 0
    BuffEffect bufEffect = BuffEffect::None;
    MagicEffect magicEffect = MagicEffect::None;
    int64_t impBuffId = 0;    ///< the buff that one of the last type makes stronger
    int64_t timeFormulaA = 0; ///< seconds; 0: without end
    int64_t effectFormulaA = 0;
    int effectTypeA = 0; ///< 1: a share, else an amount
    int64_t timeFormulaB = 0;
    int64_t effectFormulaB = 0;
    int effectTypeB = 0;
    int64_t relateSkill = 0; ///< above 0: strengthens the caster's skills instead of acting on its own
    int64_t attachSkill = 0; ///< another skill of the caster's leaves it, as strong as this one makes it
    int64_t beforeSkill = 0; ///< above 0: for the caster itself, before the skill strikes
    int isHide = 0;          ///< 1: isn't seen
    int includeFront = 0;    ///< 1: also for a front hero who has stepped aside for its rear
};
/// Meant for the enemy.
bool isHostile(const Buff& buff);

namespace BuffDM {

/// Nothing for an id without a row.
const Buff* getData(int64_t buffId);
/// How the effect of a type of buff looks.
Table::Row getAsset(int buffType, int effect);

} // namespace BuffDM
