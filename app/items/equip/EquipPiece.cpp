#include "items/equip/EquipPiece.h"

#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "player/heroes/HeroRecord.h"
#include "shell/Session.h"

#include <algorithm>

EquipPiece::EquipPiece(int64_t heroId, int slot)
    : unknown_(HeroRecord::defaultHeroTable(heroId))
    , slot_(std::clamp(slot, 1, EquipDM::EQUIP_TYPE_SHENBING)) {}

const HeroTable& EquipPiece::hero() const {
    const HeroTable* own = session<Roster>().find(unknown_.heroId);
    return own ? *own : unknown_;
}

int64_t EquipPiece::equipId() const {
    return hero().kind->equips[slot_ - 1];
}
