#include "gamedata/items/MetaDM.h"

#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <map>
#include <unordered_map>

namespace {

/// The stages that drop each meta and each hero's souls.
struct Drops {
    std::map<int64_t, std::vector<int64_t>> metas, souls;
};

Drops readDrops() {
    Drops drops;
    for (const Table::Row& row : DataBase::table("s_combat").all()) {
        int64_t stage = row["combatId"].toInt();
        for (const Value& drop : Value::parse(row["metaDrops"].text()).items())
            drops.metas[drop[0].toInt()].push_back(stage);
        for (const char* column : {"eliteDropShow", "purgatoryDropShow"}) {
            Value drop = Value::parse(row[column].text());
            BagKind kind = convertServerOrDBTypeToLocal(drop[0].toInt());
            if (kind == BAG_KIND_CAILIAO || kind == BAG_KIND_PIECE)
                drops.metas[drop[1].toInt()].push_back(stage);
        }
        if (Value soul = Value::parse(row["heroDrops"].text()); soul[0])
            drops.souls[soul[0].toInt()].push_back(stage);
    }
    for (auto* each : {&drops.metas, &drops.souls})
        for (auto& [id, stages] : *each) std::sort(stages.begin(), stages.end());
    return drops;
}

const Drops& drops() {
    static Cached<Drops> all(readDrops);
    return *all;
}

std::vector<int64_t> stagesOf(const std::map<int64_t, std::vector<int64_t>>& drops, int64_t id) {
    auto found = drops.find(id);
    return found == drops.end() ? std::vector<int64_t>() : found->second;
}

using Recipes = std::unordered_map<int64_t, std::vector<Award>>;

Recipes readRecipes() {
    Recipes recipes;
    for (const Table::Row& row : DataBase::table("s_meta").all())
        if (std::vector<Award> parts = MetaDM::readParts(row); !parts.empty())
            recipes.emplace(row["metaId"].toInt(), std::move(parts));
    return recipes;
}

/// The material that each piece merges into, where nothing but such pieces is needed.
std::map<int64_t, MetaDM::PieceMerge> readPieceMerges() {
    std::map<int64_t, MetaDM::PieceMerge> merges;
    for (const Table::Row& row : DataBase::table("s_meta").all()) {
        int64_t metaId = row["metaId"].toInt();
        const std::vector<Award>& parts = MetaDM::getMergeTable(metaId);
        if (parts.size() == 1 && parts[0].kind == BAG_KIND_PIECE)
            merges.try_emplace(parts[0].id, MetaDM::PieceMerge{metaId, parts[0].count});
    }
    return merges;
}

} // namespace

Table::Row MetaDM::getMetaData(int64_t id) {
    return DataBase::table("s_meta").byId(id);
}

BagKind MetaDM::convertMetaTypeToLocalByMetaId(int64_t id) {
    return getMetaData(id)["metaType"] == META_TYPE_MATERIAL ? BAG_KIND_CAILIAO : BAG_KIND_PIECE;
}

const std::vector<Award>& MetaDM::getMergeTable(int64_t id) {
    static const std::vector<Award> none;
    static Cached<Recipes> recipes(readRecipes);
    auto found = recipes->find(id);
    return found == recipes->end() ? none : found->second;
}

double MetaDM::getMetaMergeCost(int64_t id) {
    return getMergeCost(getMergeTable(id));
}

double MetaDM::getMergeCost(const std::vector<Award>& parts) {
    double worth = 0;
    for (const Award& part : parts) worth += getMetaData(part.id)["price"].toReal() * part.count;
    return worth / 2;
}

std::vector<Award> MetaDM::readParts(const Table::Row& row, double emptyCount) {
    constexpr const char* columns[][2] = {
        {"meta1", "count1"}, {"meta2", "count2"}, {"meta3", "count3"}, {"meta4", "count4"}};
    std::vector<Award> parts;
    for (auto [meta, count] : columns) {
        int64_t id = row[meta].toInt();
        double needed = row[count].toReal() > 0 ? row[count].toReal() : emptyCount;
        if (id > 0 && needed > 0) parts.push_back({convertMetaTypeToLocalByMetaId(id), id, needed});
    }
    return parts;
}

std::optional<MetaDM::PieceMerge> MetaDM::getPeiceMergeById(int64_t pieceId) {
    static Cached<std::map<int64_t, PieceMerge>> merges(readPieceMerges);
    auto found = merges->find(pieceId);
    if (found == merges->end()) return {};
    return found->second;
}

std::vector<int64_t> MetaDM::getDropWay(int64_t id) {
    return stagesOf(drops().metas, id);
}

std::vector<int64_t> MetaDM::getSoulDropWay(int64_t heroId) {
    return stagesOf(drops().souls, heroId);
}

int64_t MetaDM::getCreamByQuality(int quality) {
    for (const Table::Row& cream : DataBase::table("s_meta").all("metaType", META_TYPE_CREAM))
        if (cream["quality"] == quality) return cream["metaId"].toInt();
    return 0;
}
