#include "battle/fighter/FighterValues.h"

#include "gamedata/heroes/DestinyDM.h"
#include "gamedata/heroes/HeroDM.h"

FighterValues::FighterValues(const Fighter& fighter)
    : bonuses_(fighter.bonuses)
    , bonds_(fighter.cooperate)
    , base_(HeroDM::getHeroAttribute(fighter.hero.heroId, fighter.hero.heroStar, fighter.hero.heroStarStep,
                                     fighter.hero.heroLv)) {
    const DestinyDM::Level* destiny = DestinyDM::getDataByLevel(fighter.hero.destinyLevel);
    for (size_t i = 0; i < base_.all.size(); ++i) {
        auto attribute = static_cast<Attribute>(i);
        double& base = base_[attribute];
        base += bonuses_.train[attribute].on(base);
        if (attribute == Attribute::maxHp) base = base * fighter.hero.hpCof / 100;
        if (destiny) base += base * destiny->percent[attribute] / 100;
        whole_[attribute] = base + getSpecAttribute(attribute, base);
    }
}

double FighterValues::equipAddition(Attribute attribute, double base) const {
    return bonuses_.equip[attribute].on(base);
}

double FighterValues::fetterAddition(Attribute attribute, double base) const {
    return bonds_[attribute] * base / 100;
}

double FighterValues::getSpecAttribute(Attribute attribute, double base) const {
    double equip = equipAddition(attribute, base);
    double gems = bonuses_.gems[attribute].on(base + equip);
    return equip + gems + fetterAddition(attribute, base + equip + gems);
}
