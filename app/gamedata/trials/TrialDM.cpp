#include "gamedata/trials/TrialDM.h"

#include "gamedata/Within.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/campaign/EnemyDM.h"
#include "shell/ManagerTimer.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// Where the tables keep a fight: under which type, counted from 1, in which columns.
struct Source {
    const char* table;
    const char* id;
    const char* typeColumn;
    const char* texts;
    int openGroup;
    int type;
};

Source sourceOf(BattleMode mode) {
    if (TrialDM::isDrill(mode))
        return {"s_ground", "groundId", "groundType", "MartialFieldText", 2, mode - VIEW_FOR_YANWU_MUREN + 1};
    return {"s_trial", "trialId", "trialType", "BaGuaText", 1, mode - VIEW_FOR_BAGUA_GOLD + 1};
}

Table::Row rowOf(const Source& source, int64_t id) {
    Table::Row row = DataBase::table(source.table).first(source.id, id);
    return row[source.typeColumn] == source.type ? row : Table::Row();
}

TrialDM::Trial read(const Source& source, const Table::Row& row) {
    return {.id = row[source.id].toInt(),
            .name = textItem(source.texts, "diffText", row["difficulty"].toInt()),
            .lordLv = row["lordLv"].toInt32(),
            .powerCost = row["powerCost"].toInt32(),
            .buffer = row["buffer"].toInt(),
            .awards = parseServerOrDBBagData(Value::parse(row["dropDescrib"].text()))};
}

} // namespace

bool TrialDM::isDrill(BattleMode mode) {
    return mode == VIEW_FOR_YANWU_MUREN || mode == VIEW_FOR_YANWU_MEIREN;
}

std::vector<TrialDM::Trial> TrialDM::getData(BattleMode mode) {
    Source source = sourceOf(mode);
    std::vector<Table::Row> rows = DataBase::table(source.table).all(source.typeColumn, source.type);
    std::stable_sort(rows.begin(), rows.end(), [](const Table::Row& a, const Table::Row& b) {
        return a["difficulty"].toInt() < b["difficulty"].toInt();
    });
    std::vector<Trial> trials;
    for (const Table::Row& row : rows) trials.push_back(read(source, row));
    return trials;
}

TrialDM::Trial TrialDM::getById(BattleMode mode, int64_t id) {
    Source source = sourceOf(mode);
    return read(source, rowOf(source, id));
}

std::vector<Wave> TrialDM::getFighters(BattleMode mode, int64_t id) {
    return EnemyDM::readGroups(rowOf(sourceOf(mode), id));
}

TrialDM::Rule TrialDM::getOpenData(BattleMode mode) {
    Source source = sourceOf(mode);
    for (const Table::Row& row : DataBase::table("s_open").all("openGroup", source.openGroup))
        if (row["type"] == source.type)
            return {countOf(row["times"]), row["cdTime"].toInt(), DataBase::numbers(row["openDay"])};
    return {};
}

std::string TrialDM::getTip(const std::vector<int64_t>& days) {
    std::string tip;
    for (int64_t day : days) tip += textItem("BaGuaText", "weekdays", day) + " ";
    return tip;
}

std::string TrialDM::getResetTimeText() {
    constexpr int64_t Day = 86400;
    Clock::Date now = ManagerTimer::getDate();
    int64_t today = now.hour * 3600 + now.minute * 60 + now.second;
    auto [second, minute, hour, days] = ManagerTimer::date((8 - ManagerTimer::getWeekday()) * Day - today);
    return fill(text("MartialFieldText", "resetTimeDesp"), {days, hour});
}
