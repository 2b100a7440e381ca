#include "gamedata/items/EquipDM.h"

#include "engine/services/Nth.h"
#include "gamedata/heroes/AttributeDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/MetaDM.h"
#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace {

using EquipDM::EQUIP_TYPE_SHENBING;

/// The last level of each quality; before the first quality there is none.
constexpr std::array<int, 5> PieceLevels = {0, 2, 5, 10, 14};
constexpr std::array<int, 5> WeaponLevels = {0, 2, 6, 12, 18};

const std::array<int, 5>& lastLevels(int slot) {
    return slot == EQUIP_TYPE_SHENBING ? WeaponLevels : PieceLevels;
}

bool isQuality(int quality) {
    return quality >= EQUIP_QUALITY_WHITE && quality <= EQUIP_QUALITY_PURPLE;
}

struct Equip {
    std::array<std::string, 5> names, assets; ///< by quality
    std::map<int, EquipDM::Level> levels;
};
using Equips = std::unordered_map<int64_t, Equip>;

Equips readEquips() {
    Equips equips;
    for (const Table::Row& row : DataBase::table("s_equip").all()) {
        Equip& equip = equips[row["equipId"].toInt()];
        int level = row["equipLevel"].toInt32();
        auto quality = EquipDM::getQuality(row["equipType"].toInt32(), level);
        if (row["equipName"]) equip.names[quality] = row["equipName"].toText();
        if (row["asset"]) equip.assets[quality] = row["asset"].toText();
        equip.levels[level] = {.heroLv = row["heroLv"].toInt32(),
                               .recipe = MetaDM::readParts(row, 1),
                               .descs = row["descs"].toText(),
                               .total = AttributeDM::parse(row["attributes"].text())};
    }
    for (auto& [id, equip] : equips) {
        AttributeSums total;
        for (auto& [level, each] : equip.levels) {
            AttributeDM::add(total, each.total);
            each.total = total;
        }
    }
    return equips;
}

const Equip* findEquip(int64_t equipId) {
    static Cached<Equips> equips(readEquips);
    auto found = equips->find(equipId);
    return found == equips->end() ? nullptr : &found->second;
}

/// Which lines a piece can have, and how good their values are.
struct ImbueRow {
    int64_t attributeId;
    int slot;
    int quality;
    double factor;
    std::vector<int64_t> stage; ///< thresholds between the colours
    std::vector<int64_t> color;
};
using ImbueRows = std::vector<ImbueRow>;

std::unordered_map<int64_t, ImbueRows> readImbueRows() {
    std::unordered_map<int64_t, ImbueRows> rows;
    for (const Table::Row& row : DataBase::table("s_imbue_attr").all()) {
        if (row["equipId"].toInt() == 0) continue;
        rows[row["equipId"].toInt()].push_back({.attributeId = row["attributeId"].toInt(),
                                                .slot = row["equipType"].toInt32(),
                                                .quality = row["equipQuality"].toInt32(),
                                                .factor = row["factor"].toReal(1),
                                                .stage = DataBase::numbers(row["stage"]),
                                                .color = DataBase::numbers(row["color"])});
    }
    return rows;
}

/// Rows need not name everything: each question only counts while it leaves an answer.
const ImbueRow* findImbueRow(int64_t equipId, int slot, int quality, int64_t attributeId) {
    static Cached<std::unordered_map<int64_t, ImbueRows>> all(readImbueRows);
    auto found = all->find(equipId);
    if (found == all->end()) return nullptr;
    std::vector<const ImbueRow*> left;
    for (const ImbueRow& row : found->second) left.push_back(&row);
    auto keep = [&left](auto fits) {
        std::vector<const ImbueRow*> fitting;
        std::copy_if(left.begin(), left.end(), std::back_inserter(fitting), fits);
        if (!fitting.empty()) left = fitting;
        return fitting.size() == 1;
    };
    bool one = keep([slot](const ImbueRow* row) { return row->slot == slot; }) ||
               keep([quality](const ImbueRow* row) { return row->quality == quality; }) ||
               keep([attributeId](const ImbueRow* row) { return row->attributeId == attributeId; });
    return one ? left.front() : nullptr;
}

/// Colour and best value of the band in which a line's value lies.
EquipDM::Imbued judge(const ImbueRow& row, double value) {
    EquipDM::Imbued line{.attributeId = row.attributeId, .value = value};
    if (row.stage.empty() || row.color.empty()) return line;
    line.colour = static_cast<int>(row.color.back());
    line.maxValue = std::floor(static_cast<double>(row.stage.back()) / row.factor);
    for (size_t band = 1; band < row.stage.size(); ++band) {
        auto end = static_cast<double>(row.stage[band]);
        if (value * row.factor >= end) continue;
        if (band <= row.color.size()) line.colour = static_cast<int>(row.color[band - 1]);
        line.maxValue = std::floor((end - 1) / row.factor);
        break;
    }
    return line;
}

/// The levels from 1; complete, or the piece can't be refined.
using PurifyLevels = std::vector<EquipDM::PurifyLevel>;

std::unordered_map<int64_t, PurifyLevels> readPurifyLevels() {
    std::unordered_map<int64_t, PurifyLevels> all;
    for (const Table::Row& row : DataBase::table("s_refine").all()) {
        PurifyLevels& levels = all[row["equipId"].toInt()];
        if (row["lv"] != static_cast<int64_t>(levels.size()) + 1) continue;
        AttributeSums total = levels.empty() ? AttributeSums() : levels.back().total;
        AttributeDM::add(total, AttributeDM::parse(row["attributes"].text()));
        levels.push_back({row["quality"].toInt32(), row["exp"].toReal(), std::move(total)});
    }
    return all;
}

int64_t equipId(const HeroTable& hero, int slot) {
    return hero.kind->equips[slot - 1];
}

} // namespace

int EquipDM::getQuality(int slot, int level) {
    const auto& last = lastLevels(slot);
    for (int quality = EQUIP_QUALITY_WHITE; quality <= EQUIP_QUALITY_PURPLE; ++quality)
        if (level <= last[quality]) return quality;
    return 0;
}

int EquipDM::getEquipQuality(const HeroTable& hero, int slot) {
    return slot == EQUIP_TYPE_SHENBING ? getQuality(slot, hero.equipLv[4]) : hero.quality;
}

int EquipDM::getEquipMaxLv(int slot) {
    return lastLevels(slot).back();
}

int EquipDM::getPlus(int quality, int slot, int level) {
    if (!isQuality(quality) || level <= 0) return 0;
    if (quality == EQUIP_QUALITY_WHITE) return level - 1;
    int before = lastLevels(slot)[quality - 1];
    // A promoted piece begins where it stood; the weapon's quality begins with a level of its own.
    return slot == EQUIP_TYPE_SHENBING ? level - before - 1 : level - before;
}

int EquipDM::getPromoteUpgradeNum(int quality, int slot) {
    return isQuality(quality) ? getPlus(quality, slot, lastLevels(slot)[quality]) : 0;
}

bool EquipDM::canEquitUpgrade(int quality, int level) {
    return isQuality(quality) && level < PieceLevels[quality];
}

bool EquipDM::canSuitUpgrade(const HeroTable& hero) {
    if (!isQuality(hero.quality) || hero.quality == EQUIP_QUALITY_PURPLE) return false;
    int last = PieceLevels[hero.quality];
    return std::all_of(hero.equipLv.begin(), hero.equipLv.begin() + 4,
                       [last](int level) { return level == last; });
}

std::string EquipDM::getSuitName(const HeroTable& hero) {
    return HeroDM::getHeroView(hero.kind->asset)["suit" + std::to_string(hero.quality)].toText();
}

const EquipDM::Level* EquipDM::getEquipInfo(int64_t equipId, int level) {
    const Equip* equip = findEquip(equipId);
    if (!equip) return nullptr;
    auto found = equip->levels.find(level);
    return found == equip->levels.end() ? nullptr : &found->second;
}

std::string EquipDM::getEquipName(int64_t equipId, int quality) {
    const Equip* equip = findEquip(equipId);
    std::string name = equip && isQuality(quality) ? equip->names[quality] : "";
    return name.empty() ? "test name" : name;
}

std::string EquipDM::getEquipAsset(int64_t equipId, int quality) {
    const Equip* equip = findEquip(equipId);
    std::string asset = equip && isQuality(quality) ? equip->assets[quality] : "";
    return "image/equips/" + (asset.empty() ? "equip_1" : asset) + ".jpg";
}

const std::vector<Award>& EquipDM::getEquipMergeTable(const HeroTable& hero, int slot) {
    // Stands in for a piece that the tables don't know.
    constexpr int64_t Known = 151;
    static const std::vector<Award> none;
    const Level* level = getEquipInfo(equipId(hero, slot), hero.equipLv[slot - 1]);
    if (!level) level = getEquipInfo(Known, 1);
    return level ? level->recipe : none;
}

double EquipDM::getHeroEquipUpgradeCost(const HeroTable& hero, int slot) {
    return MetaDM::getMergeCost(getEquipMergeTable(hero, slot));
}

std::optional<EquipDM::Imbued> EquipDM::getFuMoAttri(const HeroTable& hero, int slot, const ImbueLine& line) {
    if (line.id <= 0) return {};
    const ImbueRow* row = findImbueRow(equipId(hero, slot), slot, getEquipQuality(hero, slot), line.id);
    if (!row) return {};
    return judge(*row, line.value);
}

std::vector<EquipDM::Imbued> EquipDM::getEquipFuMoAttriInfo(const HeroTable& hero, int slot) {
    std::vector<Imbued> lines;
    int active = getFumoLineNum(getEquipQuality(hero, slot));
    const auto& all = hero.equipFumo[slot - 1];
    for (int line = 1; line <= active; ++line) {
        auto imbued = getFuMoAttri(hero, slot, nth(all, line));
        if (!imbued) continue;
        imbued->line = line;
        lines.push_back(*imbued);
    }
    return lines;
}

Color EquipDM::getFuMoAttriColor(int colour) {
    switch (colour) {
    case FUMO_GREEN_LEVEL: return {48, 122, 0};
    case FUMO_BLUE_LEVEL: return {1, 79, 143};
    case FUMO_PUPPLE_LEVEL: return {168, 51, 223};
    case FUMO_ORANGE_LEVEL: return {251, 173, 3};
    default: return {};
    }
}

int EquipDM::getFumoLineNum(int quality) {
    return isQuality(quality) ? quality - 1 : 0;
}

int EquipDM::getFumoNeedStoneNum(int slot, int quality) {
    int lines = getFumoLineNum(quality);
    return slot == EQUIP_TYPE_SHENBING ? std::min(lines, 2) : lines;
}

bool EquipDM::equipOpenFuMo(int quality, int slot, int level) {
    int last = slot == EQUIP_TYPE_SHENBING ? EQUIP_QUALITY_GREEN : EQUIP_QUALITY_BLUE;
    return isQuality(quality) && quality <= last && level == lastLevels(slot)[quality];
}

const EquipDM::PurifyLevel* EquipDM::getEquipPurify(int64_t equipId, int level) {
    static Cached<std::unordered_map<int64_t, PurifyLevels>> all(readPurifyLevels);
    auto found = all->find(equipId);
    if (found == all->end() || found->second.size() < EQUIP_PURIFY_MAX_LEVEL) return nullptr;
    if (level < 1 || level > EQUIP_PURIFY_MAX_LEVEL) return nullptr;
    return &found->second[level - 1];
}

int EquipDM::addPurify(HeroTable& hero, int slot, double exp) {
    Refinement& refined = hero.equipPurify[slot - 1];
    int64_t id = equipId(hero, slot);
    if (!getEquipPurify(id, refined.level)) return 0;
    double total = getPurifyTotal(hero, slot) + exp;
    int quality = getEquipQuality(hero, slot), level = 0;
    for (; level < EQUIP_PURIFY_MAX_LEVEL; ++level) {
        const PurifyLevel& next = *getEquipPurify(id, level + 1);
        if (quality < next.quality) total = std::min(total, next.exp - 1);
        if (total < next.exp) break;
    }
    // A piece that is too poor even for the first level stays as it is.
    if (level == 0) return 0;
    double start = getEquipPurify(id, level)->exp;
    int gained = level - refined.level;
    refined = {level, level == EQUIP_PURIFY_MAX_LEVEL ? 0 : total - start};
    return gained;
}

bool EquipDM::canPurifyUpgrade(const HeroTable& hero, int slot) {
    const PurifyLevel* next = getEquipPurify(equipId(hero, slot), hero.equipPurify[slot - 1].level + 1);
    if (!next) return false;
    double total = getPurifyTotal(hero, slot);
    return total < next->exp - 1 || (total < next->exp && getEquipQuality(hero, slot) >= next->quality);
}

double EquipDM::getPurifyTotal(const HeroTable& hero, int slot) {
    const Refinement& refined = hero.equipPurify[slot - 1];
    const PurifyLevel* level = getEquipPurify(equipId(hero, slot), refined.level);
    return level ? level->exp + refined.value : 0;
}

std::array<AttributeSums, 5> EquipDM::getHeroEquipAttribute(const HeroTable& hero) {
    std::array<AttributeSums, 5> slots;
    for (int slot = 1; slot <= EQUIP_TYPE_SHENBING; ++slot) {
        size_t index = slot - 1;
        int64_t id = equipId(hero, slot);
        AttributeSums& sums = slots[index];
        if (const Level* level = getEquipInfo(id, hero.equipLv[index])) sums = level->total;
        for (const Imbued& line : getEquipFuMoAttriInfo(hero, slot)) sums[line.attributeId] += line.value;
        if (const PurifyLevel* refined = getEquipPurify(id, hero.equipPurify[index].level))
            AttributeDM::add(sums, refined->total);
    }
    return slots;
}
