#include "gamedata/heroes/HeroKind.h"

#include "engine/services/Files.h"
#include "tables/DataBase.h"

#include <map>

namespace {

HeroKind readRow(const Table::Row& row) {
    HeroKind kind{.heroId = row["heroId"].toInt(),
                  .heroName = row["heroName"].toText(),
                  .vocation = row["vocation"].toInt32(),
                  .camp = row["camp"].toInt32(),
                  .spacial = row["spacial"].toInt32(),
                  .defaltStar = row["defaltStar"].toInt32(),
                  .pos = row["pos"].toInt32(),
                  .canGet = row["canGet"].toInt32(),
                  .skill = row["skill"].toInt(),
                  .skillOrder = DataBase::numbers(row["skillOrder"]),
                  .skillLoop = DataBase::numbers(row["skillLoop"]),
                  .interval = row["interval"].toReal(),
                  .actBp = row["actBp"].toInt32(HeroKind().actBp),
                  .hurtBp = row["hurtBp"].toInt32(HeroKind().hurtBp),
                  .skillCd = row["skillCd"].toReal(),
                  .grade = row["grade"].toInt32(),
                  .descs = row["descs"].toText(),
                  .descs1 = row["descs1"].toText(),
                  .descs2 = row["descs2"].toText(),
                  .asset = row["asset"].toText()};
    const char* skills[] = {"skillA", "skillB", "skillC", "skillD", "skillE", "skillF"};
    for (size_t i = 0; i < kind.skills.size(); ++i) kind.skills[i] = row[skills[i]].toInt();
    const char* equips[] = {"equipA", "equipB", "equipC", "equipD", "spEquipA"};
    for (size_t i = 0; i < kind.equips.size(); ++i) kind.equips[i] = row[equips[i]].toInt();
    return kind;
}

/// Records stay where they are when an update brings new numbers: heroes point to them.
struct Kinds {
    Kinds() {
        read();
        Files::whenReplaced([this] { read(); });
    }
    void read() {
        for (const Table::Row& row : DataBase::table("s_hero").all())
            byId[row["heroId"].toInt()] = readRow(row);
    }
    std::map<int64_t, HeroKind> byId;
};

} // namespace

const HeroKind& heroKind(int64_t heroId) {
    static const HeroKind none;
    static Kinds kinds;
    auto found = kinds.byId.find(heroId);
    return found == kinds.byId.end() ? none : found->second;
}
