#include "gamedata/campaign/TriggerDM.h"

#include "tables/DataBase.h"

TriggerDM::Trigger TriggerDM::getDataById(int64_t triggerId) {
    Table::Row row = DataBase::table("s_trigger").byId(triggerId);
    return {row["name"].toText(), row["type"].toInt32(), row["desc"].toText()};
}
