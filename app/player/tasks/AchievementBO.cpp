#include "player/tasks/AchievementBO.h"

#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "gamedata/Within.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/heroes/Roster.h"
#include "player/BagBO.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/TaskRequests.h"
#include "shell/Doors.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>
#include <map>

namespace {

using AchievementBO::Kind;

/// The types whose progress the player's own actions move on.
enum Type : int {
    CoinsSpent = 101,
    WeaponsMade = 104,
    ArenaWon = 105,
    ArenaLost = 106,
    GoodsSold = 108,
    ChestsFound = 110,
    ChapterPower = 201,
    ElitePower = 202,
    IngotsSpent = 203,
    VipLevel = 204,
    GangsCreated = 205,
    HeroesOwned = 301, ///< the first of four
};
/// What some achievements of heroes together ask for.
enum DataType : int { WinStage = 19, FightRing = 20 };

struct Achievements {
    std::map<int, std::vector<AchievementType>> byKind;
};

std::map<int, std::vector<AchievementType>>& kinds() {
    return session<Achievements>().byKind;
}

bool isOver(const AchievementType& type) {
    return std::ranges::none_of(
        type.list, [](const Achievement& stage) { return !stage.isFinished() || stage.hasAwardLeft(); });
}

/// Stages with something to take come first, those with nothing left last.
void sortStages(AchievementType& type) {
    auto rank = [](const Achievement& stage) {
        return std::pair(!stage.isFinished() ? 1 : stage.hasAwardLeft() ? 0 : 2, stage.id);
    };
    std::ranges::sort(type.list, {}, rank);
}

Achievement readStage(const Value& record) {
    Achievement stage{.id = record["id"].toInt(), .schedule = amountOf(record["schedule"])};
    for (Award award : parseServerOrDBBagData(record["awards"])) {
        const Value& terms = record["awards"][stage.awards.size()];
        award.count = std::max(award.count, 0.0);
        int number = static_cast<int>(stage.awards.size()) + 1;
        stage.awards.push_back({number, award, VipDM::readLevel(terms["vip"]), terms["status"] == 1});
    }
    return stage;
}

void readKind(Request& answer) {
    std::vector<AchievementType>& types = kinds()[within(answer.param["kind"], 0, INT32_MAX)];
    types.clear();
    for (const Value& record : answer.data["list"].items()) {
        AchievementType type{.type = record["type"].toInt(), .finishDate = record["finishDate"].toText()};
        for (const Value& stage : record["list"].items())
            if (Achievement read = readStage(stage); read.row()) type.list.push_back(std::move(read));
        if (type.list.empty()) continue;
        sortStages(type);
        types.push_back(std::move(type));
    }
    std::ranges::sort(types, {},
                      [](const AchievementType& type) { return std::pair(isOver(type), type.type); });
}

/// What goes on counting was finished on an earlier day.
void noteFinish(AchievementType& type) {
    if (!type.finishDate.empty() || !std::ranges::all_of(type.list, &Achievement::isFinished)) return;
    Clock::Date today = ManagerTimer::getDate();
    type.finishDate = fill("%d-%02d-%02d", {today.year, today.month, today.day});
}

/// Moves the stages on that match, or without a count finishes them.
template<class Match>
void advance(Kind kind, std::optional<double> count, const Match& matches) {
    auto types = kinds().find(kind);
    if (types == kinds().end()) return;
    for (AchievementType& type : types->second) {
        bool moved = false;
        for (Achievement& stage : type.list) {
            if (!matches(type, stage)) continue;
            stage.schedule = count ? stage.schedule + *count : stage.row()["finishValue"].toReal();
            moved = true;
        }
        if (moved) noteFinish(type);
    }
}

/// Whether an achievement of heroes together asks for this one.
bool asksFor(const Achievement& stage, const Value& heroId) {
    const Value::List heroIds = Value::parse(stage.row()["params"].text()).items();
    return std::ranges::find(heroIds, heroId) != heroIds.end();
}

void countHero(const Value& joined) {
    advance(AchievementBO::Bond, 1, [&joined](const AchievementType& type, const Achievement& stage) {
        return type.type >= HeroesOwned && type.type < HeroesOwned + 4 && asksFor(stage, joined["heroId"]);
    });
}

void countDuel(Request& duel) {
    advance(AchievementBO::Bond, 1, [&duel](const AchievementType&, const Achievement& stage) {
        return stage.row()["dataType"] == FightRing && asksFor(stage, duel.param["heroId"]);
    });
}

/// An elite stage won by certain heroes together.
void countStage(const Value& won) {
    if (won["viewFor"] != VIEW_FOR_ELITE) return;
    advance(AchievementBO::Bond, {}, [&won](const AchievementType&, const Achievement& stage) {
        Table::Row row = stage.row();
        if (row["dataType"] != WinStage || row["finishValue"] != won["combatId"]) return false;
        const Value::List& fought = won["heroIds"].items();
        const Value::List asked = Value::parse(row["params"].text()).items();
        return std::ranges::all_of(asked, [&fought](const Value& heroId) {
            return std::ranges::find(fought, heroId) != fought.end();
        });
    });
}

/// Each of the first eight chapters has a stage of its own.
void countPower(const Value& spent) {
    int64_t chapter = spent["combatId"].toInt() / 100;
    if (chapter < 1 || chapter > 8) return;
    int type = spent["viewFor"] == VIEW_FOR_CHAPTER ? ChapterPower : ElitePower;
    if (type == ElitePower && spent["viewFor"] != VIEW_FOR_ELITE) return;
    AchievementBO::setSchedule(spent["count"].toReal(), AchievementBO::Vip, type, type * 10 + chapter);
}

void countMoney(const Value& spent) {
    if (spent["bagKind"] == BAG_KIND_COIN)
        AchievementBO::setSchedule(spent["count"].toReal(), AchievementBO::Regular, CoinsSpent);
    else
        AchievementBO::setSchedule(spent["count"].toReal(), AchievementBO::Vip, IngotsSpent);
}

/// A divine weapon's first level makes it.
void countWeapon(const Value& upgrade) {
    constexpr int Weapon = 5;
    const HeroTable* hero = session<Roster>().find(upgrade["heroId"].toInt());
    if (upgrade["equipType"] == Weapon && hero && hero->equipLv[Weapon - 1] == 1)
        AchievementBO::setSchedule(1, AchievementBO::Regular, WeaponsMade);
}

/// All stages of a type share one number.
void setType(const Value& wanted, double schedule) {
    for (auto& [kind, types] : kinds())
        for (AchievementType& type : types) {
            if (wanted != type.type) continue;
            for (Achievement& stage : type.list) stage.schedule = schedule;
            noteFinish(type);
        }
}

void readSchedules(Request& answer) {
    const Value& asked = answer.param["type"];
    for (size_t i = 0; i < asked.size(); ++i)
        if (const Value& schedule = answer.data["schedule"][i]) setType(asked[i], amountOf(schedule));
    for (auto& [kind, types] : kinds()) std::ranges::for_each(types, sortStages);
}

Achievement* findStage(int64_t id) {
    for (auto& [kind, types] : kinds())
        for (AchievementType& type : types)
            for (Achievement& stage : type.list)
                if (stage.id == id) return &stage;
    return nullptr;
}

void applyReward(Request& reward) {
    Achievement* stage = findStage(reward.param["id"].toInt());
    if (!BagBO::isClaimed(reward) || !stage) return;
    auto claimed = std::ranges::find(stage->awards, reward.param["index"].toInt(), &AchievementAward::number);
    if (claimed == stage->awards.end()) return;
    claimed->taken = true;
    BagBO::show(BagBO::grant({claimed->award}));
}

bool canReceive(const std::vector<AchievementType>& types) {
    int vip = session<Lord>().vip;
    for (const AchievementType& type : types)
        for (const Achievement& stage : type.list)
            if (stage.isFinished())
                for (const AchievementAward& award : stage.awards)
                    if (!award.taken && award.vip <= vip) return true;
    return false;
}

/// What the server said at the login, before it told more.
const Value& status() {
    return ManagerData::getCacheData("getAchievementStatus").data["status"];
}

} // namespace

Table::Row Achievement::row() const {
    return DataBase::table("s_achievement").byId(id);
}

bool Achievement::isFinished() const {
    return schedule >= row()["finishValue"].toReal();
}

bool Achievement::hasAwardLeft() const {
    return !std::ranges::all_of(awards, &AchievementAward::taken);
}

void AchievementBO::connect() {
    Request::onAnswer("getAchievement", readKind);
    Request::onAnswer("getAchievementSchedule", readSchedules);
    Request::onAnswer("getAchievementReward", applyReward);
    Request::onRefusal("getAchievementReward",
                       {{"getAchievement", {Regular}}, {"getAchievement", {Vip}}, {"getAchievement", {Bond}}});
    Request::onAnswer("beginRing", countDuel);
    auto follow = [](std::string_view event, void (*count)(const Value&)) {
        NotificationData::bindUpdate(Owner::program(), event, count);
    };
    follow(SpentEvent, countMoney);
    follow(PowerSpentEvent, countPower);
    follow(StageWonEvent, countStage);
    follow(HeroJoinedEvent, countHero);
    follow(EquipShenJiEvent, countWeapon);
    follow(SoldEvent, [](const Value& sold) { setSchedule(sold["count"].toReal(), Regular, GoodsSold); });
    follow(ArenaFoughtEvent,
           [](const Value& fight) { setSchedule(1, Regular, fight["won"].toBool() ? ArenaWon : ArenaLost); });
    follow(ChestOpenedEvent, [](const Value&) { setSchedule(1, Regular, ChestsFound); });
    follow(GangCreatedEvent, [](const Value&) { setSchedule(1, Vip, GangsCreated); });
    follow(Vip1AwardEvent, [](const Value&) { setType(VipLevel, session<Lord>().vip); });
}

const std::vector<AchievementType>& AchievementBO::getTypes(Kind kind) {
    static const std::vector<AchievementType> none;
    auto types = kinds().find(kind);
    return types == kinds().end() ? none : types->second;
}

std::string AchievementBO::getFinishDate(int64_t wanted) {
    for (const auto& [kind, types] : kinds())
        for (const AchievementType& type : types)
            if (type.type == wanted) return type.finishDate;
    return "";
}

const Achievement* AchievementBO::find(int64_t id) {
    return findStage(id);
}

void AchievementBO::getAchievement(Listener<> done) {
    ManagerRequest::requestGetAchievementSchedule(done, countedByServer);
}

void AchievementBO::getReward(int64_t id, int number, Listener<> done) {
    ManagerRequest::requestGetAchievementReward(done, id, number);
}

void AchievementBO::getTop5(int64_t type) {
    auto showLords = [](Request& answer) {
        const Value& lords = answer.data["fristFinish"];
        if (lords.size() > 0)
            Doors::open("AchievementTop5Dlg", lords);
        else
            Doors::open("Toast", text("AchievementText", 6));
    };
    ManagerRequest::requestGetAchievementFifth(showLords, type);
}

bool AchievementBO::haveAward() {
    if (kinds().empty())
        return std::ranges::any_of(status().items(), [](const Value& kind) { return kind == 1; });
    return std::ranges::any_of(kinds(), [](const auto& kind) { return canReceive(kind.second); });
}

bool AchievementBO::haveAward(Kind kind) {
    auto types = kinds().find(kind);
    return types == kinds().end() ? status()[kind - 1] == 1 : canReceive(types->second);
}

void AchievementBO::setSchedule(double count, Kind kind, int64_t type, int64_t id) {
    advance(kind, count, [=](const AchievementType& each, const Achievement& stage) {
        return each.type == type && (id == 0 || stage.id == id);
    });
}
