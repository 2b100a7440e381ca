#include "items/equip/ImbuedLine.h"

#include "gamedata/heroes/AttributeDM.h"
#include "kit/Hue.h"

std::string describeImbued(const EquipDM::Imbued& line) {
    AttributeDM::Kind kind = AttributeDM::getAttribute(line.attributeId).kind;
    return AttributeDM::formatBonus(line.attributeId, line.value) + " (" +
           AttributeDM::formatAttriTypeValue(kind, line.maxValue) + ")";
}

Color imbuedColor(const EquipDM::Imbued& line) {
    // As it is, orange is too light for paper.
    return line.colour == FUMO_ORANGE_LEVEL ? Hue::Amber : EquipDM::getFuMoAttriColor(line.colour);
}
