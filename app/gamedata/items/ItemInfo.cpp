#include "gamedata/items/ItemInfo.h"

#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/GemDM.h"
#include "gamedata/items/MetaDM.h"
#include "gamedata/items/PropDM.h"
#include "tables/Texts.h"

namespace {

ItemInfo metaInfo(int64_t id) {
    Table::Row row = MetaDM::getMetaData(id);
    if (!row) return {};
    // A model has no picture as a material.
    std::string picture = row["asset"].toText();
    return {.asset = picture.empty() ? "" : "image/items/material/" + picture + ".jpg",
            .name = row["metaName"].toText(),
            .desc = row["descs"].toText(),
            .quality = row["quality"].toInt32(),
            .price = row["price"].toReal(),
            .isShenBing = row["isSpChip"] == 1};
}

ItemInfo gemInfo(const Gem* gem) {
    if (!gem) return {};
    return {.asset = "image/gem/gem_" + std::to_string(gem->asset) + ".png",
            .name = gem->gemName,
            .desc = gem->desc,
            .quality = gem->quality,
            .star = gem->star};
}

/// A model looks like the gem that can be made of it.
ItemInfo gemModelInfo(int64_t id) {
    ItemInfo info = metaInfo(id);
    if (auto model = GemDM::getGemModelByModelId(id)) info.asset = gemInfo(model->gem).asset;
    return info;
}

ItemInfo propInfo(int64_t id) {
    Table::Row row = PropDM::getPropData(id);
    // The server may know more of them than the tables.
    constexpr double UnknownPrice = 100;
    if (!row)
        return {.asset = "image/items/prop/prop_1.png",
                .name = "prop name",
                .desc = "prop desc",
                .price = UnknownPrice};
    return {.asset = "image/items/prop/" + row["asset"].toText() + ".png",
            .name = row["propName"].toText(),
            .desc = row["descs"].toText(),
            .price = row["sellPrice"].toReal()};
}

ItemInfo soulInfo(int64_t heroId) {
    const HeroKind& hero = heroKind(heroId);
    if (hero.heroId == 0) return {};
    constexpr double SoulPrice = 4000;
    return {.asset = "image/head/hero/r_" + hero.asset + ".png",
            .name = text("HeroText", 84) + hero.heroName + ")",
            .desc = fill(text("HeroText", 85),
                         {HeroDM::getUpgradeYuanshenNum(0, hero.defaltStar), hero.heroName, hero.heroName}),
            .quality = hero.defaltStar,
            .price = SoulPrice,
            .grade = hero.grade};
}

} // namespace

ItemInfo describeItem(BagKind kind, int64_t id) {
    auto common = [](const char* picture, const char* table, int words) {
        return ItemInfo{.asset = std::string("image/common/") + picture, .name = text(table, words)};
    };
    switch (kind) {
    case BAG_KIND_CAILIAO:
    case BAG_KIND_PIECE:
    case BAG_KIND_GEM_CREAM: return metaInfo(id);
    case BAG_KIND_GEM_HANDBOOK: return gemModelInfo(id);
    case BAG_KIND_GEM: return gemInfo(GemDM::getGemByKeyId(id));
    case BAG_KIND_XIAOHAOPIN: return propInfo(id);
    case BAG_KIND_YUANSHEN: return soulInfo(id);
    case BAG_KIND_HERO: return {.asset = "image/items/material/longlin.png", .name = heroKind(id).heroName};
    case BAG_KIND_COIN: return common("icon_coin.png", "FundText", 36);
    case BAG_KIND_INGOT: return common("icon_ingot.png", "FundText", 37);
    case BAG_KIND_EXP: return common("label_exp.png", "Activity7DaysText", 17);
    case BAG_KIND_ACTION: return common("icon_action.png", "GangText", 181);
    case BAG_KIND_TOWER_COIN: return common("icon_coin_tower.png", "Activity7DaysText", 14);
    case BAG_KIND_PARTY_COIN: return common("icon_coin_party.png", "Activity7DaysText", 15);
    case BAG_KIND_ARENA_COIN: return common("icon_coin_arena.png", "Activity7DaysText", 16);
    case BAG_KIND_VIGOR: return common("icon_vigor.png", "Activity7DaysText", 22);
    case BAG_KIND_NONE: break;
    }
    return {};
}
