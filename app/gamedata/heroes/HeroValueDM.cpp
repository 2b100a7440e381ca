#include "gamedata/heroes/HeroValueDM.h"

#include "gamedata/battle/BuffDM.h"
#include "gamedata/battle/FormulaDM.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/AttributeDM.h"
#include "gamedata/heroes/DestinyDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/SolderDM.h"
#include "gamedata/heroes/TrainDM.h"
#include "gamedata/items/EquipDM.h"
#include "gamedata/items/GemDM.h"

#include <algorithm>
#include <cmath>

namespace {

/// What a passive skill does to an attribute of its owner.
struct Passive {
    Attribute attribute;
    bool multiplies;
    double factor;
};

struct PassiveEffect {
    Attribute attribute;
    bool onlyPassive; ///< needs a formula made for passive skills
};

std::optional<PassiveEffect> passiveEffect(BuffEffect effect) {
    switch (effect) {
    case BuffEffect::Defence: return PassiveEffect{Attribute::defence, true};
    case BuffEffect::Dodge: return PassiveEffect{Attribute::dodge, true};
    case BuffEffect::Crit: return PassiveEffect{Attribute::crit, true};
    case BuffEffect::MagDef: return PassiveEffect{Attribute::magDef, true};
    case BuffEffect::MagAtk: return PassiveEffect{Attribute::magAtk, true};
    case BuffEffect::Attack: return PassiveEffect{Attribute::attack, true};
    case BuffEffect::MaxHp: return PassiveEffect{Attribute::maxHp, false};
    case BuffEffect::IncreaseDamage: return PassiveEffect{Attribute::hurtAmp, false};
    default: return {};
    }
}

std::optional<Passive> readPassive(int64_t buffId, int skillLevel) {
    const Buff* buff = BuffDM::getData(buffId);
    const Formula* formula = buff ? FormulaDM::getFactor(buff->effectFormulaA) : nullptr;
    std::optional<PassiveEffect> effect = buff ? passiveEffect(buff->bufEffect) : std::nullopt;
    if (!formula || !effect) return {};
    bool isPassive = formula->formulaType == FORMULA_TYPE_PASSIVE;
    if (effect->onlyPassive && !isPassive) return {};
    bool multiplies = buff->effectTypeA != 0;
    double factor = 0;
    if (isPassive) factor = (multiplies ? 1 : 0) + formula->a1 + formula->a2 * skillLevel;
    return Passive{effect->attribute, multiplies, factor};
}

std::vector<Passive> readPassives(const HeroTable& hero) {
    std::vector<Passive> passives;
    for (size_t i = 0; i < 4; ++i) {
        const Skill* skill = hero.skillLv[i] > 0 ? SkillDM::getData(hero.kind->skills[i]) : nullptr;
        if (!skill || skill->skillType != SKILL_TYPE_PASSIVE) continue;
        for (int64_t buffId : skill->buffers)
            if (auto passive = readPassive(buffId, hero.skillLv[i])) passives.push_back(*passive);
    }
    return passives;
}

/// All that a hero's attributes are made of.
struct HeroData {
    HeroData(const HeroTable& hero, FormationPurpose purpose)
        : base(HeroDM::getHeroAttribute(hero.heroId, hero.heroStar, hero.heroStarStep, hero.heroLv))
        , bonuses(HeroValueDM::getHeroBonuses(hero))
        , destiny(DestinyDM::getDataByLevel(hero.destinyLevel))
        , passives(readPassives(hero)) {
        if (purpose == HERO_FIGHT_FOR_NONE) return;
        FightList lineup = getFightList(purpose);
        bool stands = std::any_of(lineup.begin(), lineup.end(), [&hero](const HeroTable* other) {
            return other && other->heroId == hero.heroId && other->isEmploy == hero.isEmploy;
        });
        if (stands) bonds = SolderDM::getHeroJiPanAttr(lineup, hero);
    }

    double getAttribute(Attribute attribute) const {
        bool isShare = attribute == Attribute::suck || attribute == Attribute::thorns;
        double own = base[attribute] + bonuses.train[attribute].on(base[attribute]);
        if (destiny) own += own * destiny->percent[attribute] / 100;
        const Bonus& equip = bonuses.equip[attribute];
        double value = own + (isShare ? equip.rate / 100 : equip.on(own));
        for (const Passive& passive : passives)
            if (passive.attribute == attribute)
                value = passive.multiplies ? value * passive.factor : value + passive.factor;
        double gems = bonuses.gems[attribute].on(value);
        double bond = isShare ? bonds[attribute] / 100 : bonds[attribute] * (value + gems) / 100;
        return std::max(0.0, value + gems + bond);
    }

    AttributeValues base;
    HeroBonuses bonuses;
    const DestinyDM::Level* destiny;
    std::vector<Passive> passives;
    AttributeValues bonds; ///< percent
};

double roundForDisplay(double value) {
    return value < 1 ? value : std::floor(value) + (value - std::floor(value) >= 0.5 ? 1 : 0);
}

// What things are worth in fight power, by star or quality: a factor for each level, plus, step or star, and a
// fixed part.
struct Worth {
    double factor;
    double fixed;
};
constexpr Worth StarWorth[] = {{}, {15, 0}, {25, 0}, {35, 0}, {45, 300}, {55, 300}, {65, 300}, {75, 300}};
constexpr Worth PieceWorth[] = {{}, {8, 0}, {12, 16}, {20, 52}, {30, 152}};
constexpr Worth WeaponWorth[] = {{}, {16, 0}, {24, 32}, {40, 128}, {60, 368}};
constexpr Worth GemWorth[] = {{}, {8, 0}, {12, 24}, {20, 60}, {30, 120}};
constexpr double ImbueWorth[] = {0, 30, 60, 90, 120};
constexpr double TrainWorth[] = {0, 4, 5, 6, 7, 8, 9, 10};
constexpr double DestinyWorth[] = {0, 0.75, 1, 1.25, 1.5, 1.75, 2, 2.25};
constexpr double GradeWorth[] = {1, 1, 1.1, 1.2, 1.3, 1.4};

/// What lies beyond a table is worth what its nearest end is.
template<class T, size_t N>
const T& at(const T (&worths)[N], int place) {
    return worths[std::clamp<int>(place, 0, N - 1)];
}

double equipWorth(const HeroTable& hero) {
    double worth = 0;
    for (int slot = 1; slot <= EquipDM::EQUIP_TYPE_SHENBING; ++slot) {
        size_t index = slot - 1;
        bool isWeapon = slot == EquipDM::EQUIP_TYPE_SHENBING;
        int quality = EquipDM::getEquipQuality(hero, slot), level = hero.equipLv[index];
        auto [factor, fixed] = isWeapon ? at(WeaponWorth, quality) : at(PieceWorth, quality);
        if (!isWeapon || level > 0) worth += EquipDM::getPlus(quality, slot, level) * factor + fixed;
        for (const EquipDM::Imbued& line : EquipDM::getEquipFuMoAttriInfo(hero, slot))
            worth += at(ImbueWorth, line.colour);
        worth += (hero.equipPurify[index].level - 1) * 3;
    }
    return worth;
}

double gemWorth(const HeroTable& hero) {
    double worth = 0;
    for (int64_t key : hero.gemKey)
        if (const Gem* gem = GemDM::getGemByKeyId(key))
            worth += gem->star * at(GemWorth, gem->quality).factor + at(GemWorth, gem->quality).fixed;
    constexpr double FullSet = 300;
    bool isFull = std::find(hero.gemKey.begin(), hero.gemKey.end(), 0) == hero.gemKey.end();
    return worth + (isFull ? FullSet : 0);
}

double skillWorth(const HeroTable& hero) {
    double worth = 0;
    for (size_t i = 0; i < 4; ++i) worth += 10 * hero.skillLv[i];
    if (hero.skillLv[2] > 0) worth += 90;
    if (hero.skillLv[3] > 0) worth += 190;
    return worth;
}

double trainWorth(const HeroTable& hero) {
    int last = HeroDM::getHeroMaxLevel();
    AttributeValues full = HeroDM::getHeroAttribute(hero.heroId, hero.heroStar, hero.heroStarStep, last);
    double worth = 0;
    for (size_t i = 0; i < TrainDM::trained.size(); ++i) {
        double cap = std::max(1.0, TrainDM::getHeroTrainMaxValue(hero.heroId, static_cast<int>(i) + 1));
        double most = full[TrainDM::trained[i]] * cap * 0.01;
        if (most > 0) worth += hero.train[i] / most * at(TrainWorth, hero.heroStar) * 80;
    }
    return std::ceil(worth);
}

} // namespace

HeroBonuses HeroValueDM::getHeroBonuses(const HeroTable& hero) {
    HeroBonuses bonuses;
    for (size_t i = 0; i < TrainDM::trained.size(); ++i)
        bonuses.train[TrainDM::trained[i]].value = hero.train[i];
    for (const AttributeSums& slot : EquipDM::getHeroEquipAttribute(hero))
        AttributeDM::add(bonuses.equip, slot);
    for (int64_t key : hero.gemKey)
        if (const Gem* gem = GemDM::getGemByKeyId(key)) AttributeDM::add(bonuses.gems, gem->total);
    return bonuses;
}

AttributeValues HeroValueDM::getHeroValueWithAddition(const HeroTable& hero, FormationPurpose purpose) {
    HeroData data(hero, purpose);
    AttributeValues values;
    for (size_t i = 0; i < values.all.size(); ++i)
        values.all[i] = roundForDisplay(data.getAttribute(static_cast<Attribute>(i)));
    return values;
}

double HeroValueDM::getHeroMaxHp(const HeroTable& hero, FormationPurpose purpose) {
    return HeroData(hero, purpose).getAttribute(Attribute::maxHp);
}

int64_t HeroValueDM::getHeroFightValue(const HeroTable& hero) {
    auto [factor, fixed] = at(StarWorth, hero.heroStar);
    double power = hero.heroLv * (factor + hero.heroStarStep) + fixed;
    power += equipWorth(hero) + gemWorth(hero) + skillWorth(hero) + trainWorth(hero);
    power += std::floor(hero.destinyLevel * at(DestinyWorth, hero.heroStar) * hero.heroLv);
    return static_cast<int64_t>(std::floor(power * at(GradeWorth, hero.kind->grade)));
}

int64_t HeroValueDM::getHeroFightValueWidhJiPan(const HeroTable& hero, const FightList& lineup) {
    auto bonds = static_cast<double>(SolderDM::getHeroAllActiveTargetJiPanSkill(lineup, hero).size());
    return static_cast<int64_t>(std::floor(static_cast<double>(getHeroFightValue(hero)) * (1 + bonds * 0.02)));
}

int64_t HeroValueDM::getFightValue(const FightList& lineup) {
    int64_t power = 0;
    for (const HeroTable* hero : lineup)
        if (hero) power += getHeroFightValueWidhJiPan(*hero, lineup);
    return power;
}
