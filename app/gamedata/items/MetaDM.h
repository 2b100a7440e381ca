#pragma once

#include "gamedata/items/BagKind.h"
#include "tables/Table.h"

#include <optional>

/// Materials, pieces, gem models and creams: all rows of one table.
enum MetaType : int { META_TYPE_MATERIAL = 0, META_TYPE_PIECE = 1, META_TYPE_MODEL = 2, META_TYPE_CREAM = 3 };

/// What materials are made of, and where they are found.
namespace MetaDM {

Table::Row getMetaData(int64_t id);
/// `BAG_KIND_CAILIAO` for a material, else `BAG_KIND_PIECE`.
BagKind convertMetaTypeToLocalByMetaId(int64_t id);

/// The parts that merge into a material; empty when nothing does.
const std::vector<Award>& getMergeTable(int64_t id);
/// In coins: half of what the parts are worth, so half a coin is possible.
double getMetaMergeCost(int64_t id);
double getMergeCost(const std::vector<Award>& parts);
/// Reads the columns "meta1" to "count4", which tables of recipes have. A part without a count counts so often.
std::vector<Award> readParts(const Table::Row& row, double emptyCount = 0);
struct PieceMerge {
    int64_t metaId; ///< the material
    double pieces;  ///< of one kind, and nothing else
};
std::optional<PieceMerge> getPeiceMergeById(int64_t pieceId);

/// The campaign stages that drop a material or piece, in order.
std::vector<int64_t> getDropWay(int64_t id);
/// Those that drop a hero's souls.
std::vector<int64_t> getSoulDropWay(int64_t heroId);

/// The cream for gems of a quality.
int64_t getCreamByQuality(int quality);

} // namespace MetaDM
