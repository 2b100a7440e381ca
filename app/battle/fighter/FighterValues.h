#pragma once

#include "gamedata/battle/Fighter.h"

/// The attributes that a fighter brings along, before any buff. They don't change while it fights.
class FighterValues {
public:
    explicit FighterValues(const Fighter& fighter);

    /// Of level, star, training and destiny. Unrounded, as all here.
    double getBaseAttribute(Attribute attribute) const { return base_[attribute]; }
    /// What equipment, gems and bonds add to some value of this kind.
    double getSpecAttribute(Attribute attribute, double base) const;
    double equipAddition(Attribute attribute, double base) const;
    double fetterAddition(Attribute attribute, double base) const;
    /// All of it together.
    double whole(Attribute attribute) const { return whole_[attribute]; }

private:
    HeroBonuses bonuses_;
    AttributeValues bonds_; ///< percent
    AttributeValues base_;
    AttributeValues whole_;
};
