#include "server/bots/Gangs.h"

namespace {

/// From one companion in the arena to the next. A prime, or they would be namesakes and look alike.
constexpr int64_t PlacesApart = 149;

} // namespace

const std::vector<Gangs::Gang>& Gangs::all() {
    static const std::vector<Gang> gangs = {
        {1001, "桃园义盟", 1, Anyone, 22, 34000, "同生共死，义薄云天！"},
        {1002, "铜雀台", 2, WhomOfficersAccept, 30, 80000, "只收勤快人。"},
        {1003, "江东子弟", 3, WhomOfficersAccept, 26, 64000, "欢迎各位主公共饮长江水。"},
        {1004, "虎豹骑", 16, Anyone, 45, 152000, "天下骁锐，百人选一。"},
        {1005, "白马义从", 13, Nobody, 35, 98000, "义之所至，生死相随！"},
        {1006, "卧龙书院", 8, Anyone, 24, 23000, "能读书的来，能打架的也来。"},
        {1007, "西凉铁骑", 11, WhomOfficersAccept, 38, 120000, "马要快，酒要烈。"},
        {1008, "陷阵营", 18, Anyone, 32, 71000, "每战必克，有进无退。"},
    };
    return gangs;
}

const Gangs::Gang* Gangs::of(const Lords::Lord& lord) {
    auto place = static_cast<size_t>(lord.rank % PlacesApart);
    return place < all().size() && lord.level >= all()[place].limitLevel ? &all()[place] : nullptr;
}

const Gangs::Gang* Gangs::find(const Value& id) {
    for (const Gang& gang : all())
        if (id == gang.id) return &gang;
    return nullptr;
}

std::vector<Lords::Lord> Gangs::members(const Gang& gang) {
    std::vector<Lords::Lord> found;
    for (int64_t rank = &gang - all().data(); rank <= Lords::Places; rank += PlacesApart)
        if (Lords::Lord lord = Lords::atRank(rank); rank > 0 && of(lord) == &gang) found.push_back(lord);
    return found;
}

Value Gangs::offers() {
    Value offers = Value::list();
    for (const Gang& gang : all()) {
        std::vector<Lords::Lord> lords = members(gang);
        Value offer = Value::record({{"partyId", gang.id}, {"partyName", gang.name}, {"partyIcon", gang.icon}});
        offer.set("num", lords.size()).set("limit", gang.limit).set("limitLevel", gang.limitLevel);
        offer.set("exp", gang.exp).set("declaration", gang.declaration).set("lordName", lords.front().name);
        offers.push(offer);
    }
    return offers;
}
