#include "player/tasks/ActivityDM.h"

#include "gamedata/VipDM.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/items/Prize.h"
#include "player/HomeBO.h"
#include "player/guide/NewerDM.h"
#include "shell/Doors.h"
#include "shell/UIDirector.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

namespace {

Table::Row rowOf(const DayActive& goal) {
    return DataBase::table("s_active").byId(goal.activeId);
}

/// The tax orders of the player's VIP level.
int taxOrders() {
    return VipDM::privilege("zhengshouling");
}

std::string ofMonthCard(const DayActive& goal, const std::string& words) {
    std::string state = text("ActivityText", goal.hasCard ? 14 : 15);
    return fill(words + state, {goal.finishValue, goal.cardDays});
}

/// Coming back from there, the player finds the board again.
void gotoFromBoard(HomeTag tag) {
    HomeBO::gotoBuild(tag, false, UIDirector::UI_LEVEL_MIN);
}

} // namespace

std::string ActivityDM::getActivityName(const DayActive& goal) {
    return rowOf(goal)["activeName"].toText();
}

std::string ActivityDM::getActivityDesc(const DayActive& goal) {
    std::string words = rowOf(goal)["descs"].toText();
    switch (goal.type) {
    case TYPE_PRIZE_POWER: return fill(words, {goal.startHour, goal.finishValue});
    case TYPE_RECEIVE_INGOT: return ofMonthCard(goal, words);
    case TYPE_ZHENGSHOULING:
        return fill(goal.canReceive() ? words : words + text("ActivityText", 25), {taxOrders()});
    default: return fill(words, {std::to_string(goal.status) + "/" + std::to_string(goal.finishValue)});
    }
}

std::vector<Award> ActivityDM::getActivityPrize(const DayActive& goal) {
    Value prize = rowOf(goal).record();
    // The VIP level tells how many they are; also that they are none.
    if (goal.type == TYPE_ZHENGSHOULING) {
        int64_t order = Value::parse(prize["item"].text())[0].toInt();
        prize.set("item", Value::list({order, taxOrders()}));
    }
    return parsePrize(prize);
}

bool ActivityDM::hasGotoButton(int type) {
    return type >= TYPE_FIGHT_CHAPTER && type <= TYPE_TIANMING_STONE && type != TYPE_PRIZE_POWER;
}

void ActivityDM::directeGoto(int type) {
    using UIDirector::pushUI;
    // The battle leads back to that map, and from there to the board.
    auto openMap = [](BattleMode mode) {
        pushUI(Doors::make("ChoseLevelView", Value::record({{"indicate", true}, {"which", mode}})));
    };
    switch (type) {
    case TYPE_FIGHT_CHAPTER: return openMap(VIEW_FOR_CHAPTER);
    case TYPE_FIGHT_ELITE:
        if (NewerDM::eliteisOpen())
            openMap(VIEW_FOR_ELITE);
        else
            Doors::open("Toast", text("NewerText", 5));
        break;
    case TYPE_FIGHT_ARENA: return gotoFromBoard(HOME_TAG_ARENA);
    case TYPE_FIGHT_YANWUCHANG: return gotoFromBoard(HOME_TAG_JIGUANYING);
    case TYPE_FIGHT_TOWER: return gotoFromBoard(HOME_TAG_TOWER);
    case TYPE_FIGHT_BAGUA: return gotoFromBoard(HOME_TAG_BAGUAZHEN);
    case TYPE_SEARCH_ORE: return gotoFromBoard(HOME_TAG_ORE);
    // Its own screens lie on the level of the board.
    case TYPE_PARTY_HERO_UP: return HomeBO::gotoBuild(HOME_TAG_QUNYINGHUI, false);
    case TYPE_FIGHT_RING: return HomeBO::gotoBuild(HOME_TAG_RING);
    case TYPE_FIGHT_MANOR: return HomeBO::gotoBuild(HOME_TAG_MANOR);
    case TYPE_SKILL_UPGRADE:
    case TYPE_HERO_TRAIN:
    case TYPE_EQUIP_UPGRADE:
    case TYPE_TIANMING_STONE: pushUI(Doors::make("HeroView")); break;
    case TYPE_GO_RECRUIT: pushUI(Doors::make("RecruitView")); break;
    case TYPE_EXCHANGE_COIN: Doors::open("ExchangeCoinDlg"); break;
    case TYPE_EXCHANGE_ACTION: Doors::open("ExchangeActionDlg"); break;
    case TYPE_RECEIVE_INGOT:
    case TYPE_ZHENGSHOULING: pushUI(Doors::make("VipFrameView"), {}, true); break;
    default: break;
    }
}
