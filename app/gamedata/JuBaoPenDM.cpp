#include "gamedata/JuBaoPenDM.h"

#include "tables/DataBase.h"

JuBaoPenDM::Pot JuBaoPenDM::getByVip(int vip) {
    Table::Row row = DataBase::table("s_jubaopen").byId(vip);
    return {row["cost"].toReal(), row["award"].toReal()};
}
