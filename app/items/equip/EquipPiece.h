#pragma once

#include "gamedata/heroes/Hero.h"
#include "gamedata/items/EquipDM.h"

#include <string>

/// One slot of an own hero's equipment, always as it is now.
class EquipPiece {
public:
    EquipPiece(int64_t heroId, int slot);

    const HeroTable& hero() const;
    int64_t heroId() const { return unknown_.heroId; }
    int slot() const { return slot_; }
    bool isWeapon() const { return slot_ == EquipDM::EQUIP_TYPE_SHENBING; }

    int64_t equipId() const;
    /// 0: the weapon is not forged yet.
    int level() const { return hero().equipLv[slot_ - 1]; }
    int quality() const { return EquipDM::getEquipQuality(hero(), slot_); }
    std::string name() const { return EquipDM::getEquipName(equipId(), quality()); }

private:
    /// Stands in when the hero isn't there any more.
    HeroTable unknown_;
    int slot_;
};
