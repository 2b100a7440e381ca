#include "gamedata/battle/Fighter.h"
#include "tests/balance/Studies.h"

#include "engine/services/Files.h"
#include "engine/services/Value.h"
#include "tests/balance/ModelPlayer.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <sstream>

namespace {

using Waves = std::vector<Wave>;

/// What a stage should ask of the model player: a share of his hit points, and seconds.
struct Aim {
    double lost;
    double seconds;
};

/// Each chapter begins with relief and ends with its hardest fight; in between, the stages with a chest stand
/// out. The very first stages are there to be won, above all the one that a newcomer fights alone: his heroes
/// don't cast by themselves yet, and its chest wants all of them alive. The later chapters last for days, since
/// each waits for a level of the lord: nobody should be through with one long before the next opens.
Aim aimOf(BattleMode mode, const Combat& stage, size_t waves) {
    constexpr int64_t FoughtAlone = 104;
    if (mode == VIEW_FOR_CHAPTER && stage.combatId == FoughtAlone) return {0.06, 40};
    std::vector<const Combat*> chapter = CombatDM::getCombatsByChapter(stage.sectionId);
    double place = double(stage.combatId % 100 - 1) / double(chapter.size() - 1);
    double seconds = 12 + 17.0 * double(waves);
    if (mode == VIEW_FOR_PURGATORY) return {0.42 + 0.2 * place, seconds + 6};
    if (mode == VIEW_FOR_ELITE) return {0.36 + 0.2 * place, seconds + 4};
    double peak = place == 1 ? 0.1 : stage.isElite() ? 0.06 : 0;
    constexpr int FirstLong = 6;
    if (stage.sectionId >= FirstLong) return {0.4 + 0.24 * place + peak, seconds};
    if (stage.sectionId > 1) return {0.26 + 0.18 * place + peak, seconds};
    double beginning = std::pow(std::min(1.0, stage.combatIndex / 9.0), 1.5);
    return {0.06 + 0.32 * beginning + 0.06 * place + peak * beginning,
            0.8 * seconds + 0.2 * seconds * beginning};
}

struct Factors {
    double attack = 1, hp = 1;
};

double scaled(double coefficient, double factor) {
    return std::max(1.0, std::round(coefficient * factor));
}

Waves scale(Waves waves, Factors factors) {
    for (Wave& wave : waves)
        for (std::optional<Fighter>& enemy : wave)
            if (enemy) {
                enemy->hero.atkCof = scaled(enemy->hero.atkCof, factors.attack);
                enemy->hero.hpCof = scaled(enemy->hero.hpCof, factors.hp);
            }
    return waves;
}

/// Fights, and turns both screws towards the aim, until it is near.
Factors settle(BattleMode mode, const Combat& stage, const Waves& waves) {
    constexpr int Rounds = 14, Battles = 60;
    Aim aim = aimOf(mode, stage, waves.size());
    Factors factors;
    for (int round = 0; round < Rounds; ++round) {
        double lost = 0, seconds = 0;
        for (uint32_t seed = 1; seed <= Battles; ++seed) {
            Lineups::Outcome outcome = ModelPlayer::fight(mode, stage, scale(waves, factors), seed);
            lost += outcome.lost / Battles;
            seconds += outcome.seconds / Battles;
        }
        if (std::abs(lost - aim.lost) < 0.015 && std::abs(seconds / aim.seconds - 1) < 0.04) break;
        double pace = round < 6 ? 1 : 0.5;
        factors.attack *= std::exp(std::clamp(aim.lost - lost, -0.25, 0.25) * 1.6 * pace);
        factors.hp *= std::pow(std::clamp(aim.seconds / seconds, 0.7, 1.4), 1.3 * pace);
    }
    return factors;
}

/// Groups are lists of [slot, hero, star, attack, hit points], written as text.
Value scaleGroup(const Value& cell, Factors factors) {
    Value group = Value::parse(cell.text());
    for (Value enemy : group.items()) {
        enemy.setItem(3, scaled(enemy[3].toReal(), factors.attack));
        enemy.setItem(4, scaled(enemy[4].toReal(), factors.hp));
    }
    return group.json();
}

} // namespace

void Studies::settleCampaign(BattleMode mode, int chapter) {
    constexpr const char* Table = "tables/s_combat.json";
    constexpr int64_t Agreed = 101; ///< as a chapter's stage it stays as it is
    size_t firstGroup = mode == VIEW_FOR_ELITE ? 13 : mode == VIEW_FOR_PURGATORY ? 16 : 10;
    std::istringstream table(*Files::read(Table));
    std::string settled;
    for (std::string line; std::getline(table, line);) {
        bool more = line.ends_with(',');
        Value row = Value::parse(line.substr(0, line.size() - more));
        const Combat* stage = CombatDM::getById(row[0].toInt());
        bool wanted = stage && (chapter == 0 || stage->sectionId == chapter);
        Waves waves = wanted ? CombatDM::getCombatFighters(mode, stage->combatId) : Waves();
        if (!waves.empty() && (mode != VIEW_FOR_CHAPTER || stage->combatId != Agreed)) {
            Factors factors = settle(mode, *stage, waves);
            std::printf("%d %s: attack x %.2f, hit points x %.2f\n", static_cast<int>(stage->combatId),
                        stage->combatName.c_str(), factors.attack, factors.hp);
            for (size_t column = firstGroup; column < firstGroup + 3; ++column)
                if (row[column]) row.setItem(column, scaleGroup(row[column], factors));
            line = row.json() + (more ? "," : "");
        }
        settled += line + "\n";
    }
    Files::write(*Files::fullPath(Table), settled);
}
