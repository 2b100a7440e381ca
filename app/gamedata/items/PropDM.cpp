#include "gamedata/items/PropDM.h"

#include "tables/DataBase.h"

Table::Row PropDM::getPropData(int64_t id) {
    return DataBase::table("s_prop").byId(id);
}

std::vector<Table::Row> PropDM::getNoUsePropTable(PropType type) {
    return DataBase::table("s_prop").all("propType", type);
}

const std::vector<int64_t>& PropDM::getDropWay() {
    static const std::vector<int64_t> stages = {104, 105, 106, 107, 104, 104, 104, 104, 104, 104};
    return stages;
}
