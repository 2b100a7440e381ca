#include "gamedata/items/GemDM.h"

#include "engine/services/Files.h"
#include "gamedata/heroes/AttributeDM.h"
#include "gamedata/items/MetaDM.h"
#include "tables/Cached.h"
#include "tables/DataBase.h"

namespace {

constexpr int LastStar = 3;

/// Keys grow with quality and star.
int64_t keyOf(int64_t gemId, int quality, int star) {
    return gemId * 100 + quality * 10 + star;
}

struct Gems {
    std::map<int64_t, Gem> byKey;
    std::map<std::pair<int64_t, int>, int64_t> ofHero; ///< by hero and slot
};

Gems readGems() {
    Gems gems;
    for (const Table::Row& row : DataBase::table("s_gem").all()) {
        Gem gem{.keyId = row["keyid"].toInt(),
                .gemId = row["gemId"].toInt(),
                .quality = row["quality"].toInt32(),
                .star = row["star"].toInt32(),
                .pos = row["pos"].toInt32(),
                .gemName = row["gemName"].toText(),
                .heroId = row["heroId"].toInt(),
                .gemSkillId = row["gemSkillId"].toInt(),
                .desc = row["descs"].toText(),
                .asset = row["asset"].toInt(),
                .total = AttributeDM::parse(row["attributes"].text())};
        gems.byKey.emplace(gem.keyId, std::move(gem));
    }
    const Gem* before = nullptr;
    for (auto& [key, gem] : gems.byKey) {
        if (before && before->gemId == gem.gemId) {
            AttributeDM::add(gem.total, before->total);
            // Only the lowest step is described.
            if (gem.desc.empty()) gem.desc = before->desc;
        }
        gems.ofHero.try_emplace({gem.heroId, gem.pos}, key);
        before = &gem;
    }
    return gems;
}

const Gems& gems() {
    static Cached<Gems> all(readGems);
    return *all;
}

GemDM::Cost readCost(const Table::Row& row) {
    GemDM::Cost cost{.gems = row["gemNum"].toInt32()};
    int quality = 0;
    for (const char* column : {"whiteCream", "greenCream", "blueCream", "purpleCream"}) {
        ++quality;
        cost.cream.count = row[column].toReal();
        if (cost.cream.count <= 0) continue;
        cost.cream.id = MetaDM::getCreamByQuality(quality);
        break;
    }
    return cost;
}

enum ModelType { GEM_MODEL_TYPE_MADE = 1, GEM_MODEL_TYPE_STAR = 2, GEM_MODEL_TYPE_QUALITY = 3 };

std::map<int64_t, GemDM::Model> readModels() {
    std::map<int64_t, GemDM::Model> models;
    for (const Table::Row& row : DataBase::table("s_gem_model").all("type", GEM_MODEL_TYPE_MADE))
        if (const Gem* gem =
                GemDM::getGem(row["gemId"].toInt(), row["quality"].toInt32(), row["star"].toInt32()))
            models.try_emplace(row["gemModelId"].toInt(), GemDM::Model{gem, readCost(row)});
    return models;
}

std::string findTipFile() {
    return Files::writableFolder() + "gm";
}

} // namespace

const Gem* GemDM::getGemByKeyId(int64_t keyId) {
    auto found = gems().byKey.find(keyId);
    return found == gems().byKey.end() ? nullptr : &found->second;
}

const Gem* GemDM::getGem(int64_t gemId, int quality, int star) {
    return getGemByKeyId(keyOf(gemId, quality, star));
}

const Gem* GemDM::getUpgradeGemData(const Gem& gem) {
    const Gem* star = gem.star < LastStar ? getGem(gem.gemId, gem.quality, gem.star + 1) : nullptr;
    return star ? star : getGem(gem.gemId, gem.quality + 1, 1);
}

const Gem* GemDM::getHeroGem(int64_t heroId, int pos) {
    auto found = gems().ofHero.find({heroId, pos});
    return found == gems().ofHero.end() ? nullptr : getGemByKeyId(found->second);
}

int64_t GemDM::getGemKeyId(int64_t heroId, int pos, int quality, int star) {
    const Gem* lowest = getHeroGem(heroId, pos);
    const Gem* gem = lowest ? getGem(lowest->gemId, quality, star) : nullptr;
    return gem ? gem->keyId : 0;
}

std::optional<GemDM::Cost> GemDM::getUpgradeCost(const Gem& next) {
    for (const Table::Row& row :
         DataBase::table("s_gem_model")
             .all("type", next.star == 1 ? GEM_MODEL_TYPE_QUALITY : GEM_MODEL_TYPE_STAR))
        if (row["quality"] == next.quality && (next.star == 1 || row["star"] == next.star))
            return readCost(row);
    return {};
}

std::optional<GemDM::Model> GemDM::getGemModelByModelId(int64_t modelId) {
    static Cached<std::map<int64_t, Model>> models(readModels);
    auto found = models->find(modelId);
    return found == models->end() ? std::nullopt : std::optional(found->second);
}

Table::Row GemDM::getNpcById(int64_t npcId) {
    return DataBase::table("s_gem_npc").byId(npcId);
}

bool GemDM::getFindTip() {
    return Files::read(findTipFile()).value_or("1") == "1";
}

void GemDM::setFindTip(bool show) {
    Files::write(findTipFile(), show ? "1" : "0");
}
