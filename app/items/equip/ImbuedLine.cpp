#include "items/equip/ImbuedLine.h"

#include "gamedata/AttributeDM.h"

std::string describeImbued(const EquipDM::Imbued& line) {
    AttributeDM::Kind kind = AttributeDM::getAttribute(line.attributeId).kind;
    return AttributeDM::formatBonus(line.attributeId, line.value) + " (" +
           AttributeDM::formatAttriTypeValue(kind, line.maxValue) + ")";
}

Color imbuedColor(const EquipDM::Imbued& line) {
    return EquipDM::getFuMoAttriColor(line.colour);
}
