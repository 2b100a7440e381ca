#include "battle/skills/SkillAsset.h"

#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <unordered_map>

namespace {

using Assets = std::unordered_map<std::string, SkillAsset>;

Assets readAssets() {
    Assets assets;
    for (const Table::Row& row : DataBase::table("c_skill_view").all()) {
        auto text = [&row](const char* column) { return row[column].toText(); };
        // Several effects of one target may stand in a cell; the first one strikes.
        std::string strikes = text("opp_target_ef");
        assets.emplace(text("asset"), SkillAsset{.name = text("name"),
                                                 .actor = text("actor"),
                                                 .self_ef = text("self_ef"),
                                                 .self_last_ef = text("self_last_ef"),
                                                 .opp_target_ef = strikes.substr(0, strikes.find('|')),
                                                 .opp_sb_ef = text("opp_sb_ef"),
                                                 .screen_ef = text("screen_ef"),
                                                 .custom_ef = text("custom_ef"),
                                                 .extend_ef = text("extend_ef"),
                                                 .buffHide = row["buffHide"] == 1,
                                                 .shake = row["shake"] == 1,
                                                 .sound = text("sound"),
                                                 .hitSound = text("hitSound")});
    }
    return assets;
}

} // namespace

const SkillAsset* SkillAsset::find(const std::string& asset) {
    static Cached<Assets> assets(readAssets);
    auto found = assets->find(asset);
    return found == assets->end() ? nullptr : &found->second;
}
