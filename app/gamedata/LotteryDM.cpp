#include "gamedata/LotteryDM.h"

#include "protocol/ManagerData.h"

int64_t LotteryDM::getWeekHot() {
    return ManagerData::getCacheData("hotHero").data["weekHot"].toInt();
}

std::vector<Award> LotteryDM::getTodayHots() {
    return parseServerOrDBBagData(ManagerData::getCacheData("hotHero").data["dayHot"]);
}
