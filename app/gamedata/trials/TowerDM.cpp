#include "gamedata/trials/TowerDM.h"

#include "shell/Doors.h"
#include "tables/DataBase.h"

#include <cmath>

TowerDM::Gain TowerDM::getData(int floor, int lordLv, int64_t towerGain) {
    Table::Row row = DataBase::table("s_tower").byId(floor);
    if (!row) {
        Doors::open("requestSendClientMsg", "[试练塔] TowerDM.getData " + std::to_string(floor));
        return {};
    }
    double coin = (10000 + (lordLv - 29) * 240.0) * (9 + floor * 5) / 14;
    double privilege = 1 + static_cast<double>(towerGain) / 100;
    return {std::floor(coin * privilege + 0.5), row["currency"].toReal() * privilege};
}
