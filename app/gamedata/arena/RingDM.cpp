#include "gamedata/arena/RingDM.h"

#include "tables/DataBase.h"

std::vector<RingDM::Prize> RingDM::getRingsById(int ringId) {
    std::vector<Prize> prizes;
    for (const Table::Row& row : DataBase::table("s_ring").all("ringId", ringId))
        prizes.push_back({.coin = row["coin"].toReal(),
                          .ingot = row["ingot"].toReal(),
                          .exp = row["exp"].toInt(),
                          .fosterNum = row["fosterNum"].toInt32(),
                          .heroPieceNum = row["heroPieceNum"].toInt32()});
    return prizes;
}

RingDM::Prize RingDM::getTotalPrizeById(int ringId) {
    Prize total;
    for (const Prize& prize : getRingsById(ringId)) {
        total.coin += prize.coin;
        total.ingot += prize.ingot;
        total.exp += prize.exp;
        total.fosterNum += prize.fosterNum;
        total.heroPieceNum += prize.heroPieceNum;
    }
    return total;
}
