/*
 * Measures how the model player fares in the trials. Manors and element fields go through one
 * search, which averages sixty fights at a level and climbs until he wins two of three. Drills
 * drive a battle directly, since their enemies are replaced without end, and count the fallen. The
 * tower keeps two rosters whose hit points carry over from attempt to attempt, and counts the
 * floors passed.
 */
#include "gamedata/heroes/HeroKind.h"
#include "tests/balance/Studies.h"

#include "battle/fighter/BaseEntity.h"
#include "gamedata/LordDM.h"
#include "gamedata/battle/BuffDM.h"
#include "gamedata/battle/FightDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/trials/ManorDM.h"
#include "gamedata/trials/TowerDM.h"
#include "gamedata/trials/TrialDM.h"
#include "player/battle/UserFightData.h"
#include "tables/DataBase.h"
#include "tests/balance/ModelPlayer.h"

#include <algorithm>
#include <cstdio>

namespace {

constexpr int Battles = 60, HighestLevel = 80;

std::vector<std::vector<Fighter>> fightersOf(const std::vector<Wave>& waves) {
    std::vector<std::vector<Fighter>> all;
    for (const Wave& wave : waves) all.push_back(UserFightData::parseFighters(wave));
    return all;
}

struct Result {
    double won = 0, seconds = 0;
};

template<class Fight>
Result fightOften(Fight fight) {
    Result result;
    for (uint32_t seed = 1; seed <= Battles; ++seed) {
        Lineups::Outcome outcome = fight(seed);
        // The cast keeps the fraction: a win adds 1/60, where whole numbers would give 0.
        result.won += (outcome.result == Battle::Won) / double(Battles);
        result.seconds += outcome.seconds / Battles;
    }
    return result;
}

/// When it opens, and from which level on he wins two of three.
template<class Fight>
void tell(const char* name, int64_t id, int opens, Fight fight) {
    auto at = [&fight](int level) { return fightOften([&](uint32_t seed) { return fight(level, seed); }); };
    Result first = at(opens);
    // Climbs from the opening level and stops at the first that is good enough; higher ones aren't
    // tried. The highest level itself isn't fought at, so 80 in the output can also mean that he
    // doesn't get there.
    int level = opens;
    while (level < HighestLevel && at(level).won < 2 / 3.0) ++level;
    std::printf("%2d %-12s opens at %2d: %3.0f%% won, %3.0f s; two of three from %2d\n", static_cast<int>(id),
                name, opens, 100 * first.won, first.seconds, level);
}

void tryManors() {
    for (const Manor& manor : ManorDM::getAllManors()) {
        // A manor needs both its own level and that of the module, so the later one counts. That
        // is the lord's level; the fights want the heroes', hence the conversion below.
        int lord = std::max(manor.lordLv, ModuleOpen(MODULE_MANOR).lordLv);
        auto waves = fightersOf(ManorDM::getFighters(manor.manorId));
        tell(manor.manorName.c_str(), manor.manorId, LordDM::getHeroMaxLevel(lord),
             [&waves](int level, uint32_t seed) {
                 return Lineups::fight(ModelPlayer::lineup(level, seed), waves, seed, VIEW_FOR_MANOR);
             });
    }
}

/// Three fields hold a kingdom down, the others make enemies immune to spells or to arms.
bool suits(BattleMode field, const HeroKind& hero) {
    // The first field gives 0 + 1, so heroes of camp 1 stay at home there.
    if (field <= VIEW_FOR_BAGUA_WATER) return hero.camp != field - VIEW_FOR_BAGUA_GOLD + 1;
    // Compared at the highest level and without stars. The fire field takes those with more attack
    // than magAtk, the remaining one all others, a tie included.
    AttributeValues own = HeroDM::getHeroAttribute(hero.heroId, 1, 0, HighestLevel);
    return (own[Attribute::attack] > own[Attribute::magAtk]) == (field == VIEW_FOR_BAGUA_FIRE);
}

void addSceneBuff(FightManager& manager, const Buff& buff) {
    // Target 11 means all defenders. Other targets pick attackers by camp: 8 gives 8 - 7 + 1, camp
    // 2.
    constexpr int FirstCamp = 7, Enemies = 11;
    for (BaseEntity* fighter : buff.target == Enemies ? manager.defenders() : manager.attackers())
        if (buff.target == Enemies || fighter->kind().camp == buff.target - FirstCamp + 1)
            fighter->addSceneBuff(buff);
}

void tryElements() {
    for (int field = VIEW_FOR_BAGUA_GOLD; field <= VIEW_FOR_BAGUA_EARTH; ++field) {
        auto mode = static_cast<BattleMode>(field);
        for (const TrialDM::Trial& trial : TrialDM::getData(mode)) {
            auto waves = fightersOf(TrialDM::getFighters(mode, trial.id));
            const Buff& buff = *BuffDM::getData(trial.buffer);
            // The buff waits for enterComplete instead of being given here. Both lambdas hold
            // references, so the battle and the buff must outlive the fight.
            auto prepare = [&buff](Battle& battle) {
                battle.enterComplete = [&battle, &buff] { addSceneBuff(battle.manager(), buff); };
            };
            tell(trial.name.c_str(), trial.id, trial.lordLv, [&](int level, uint32_t seed) {
                auto lineup = ModelPlayer::lineup(level, seed,
                                                  [mode](const HeroKind& hero) { return suits(mode, hero); });
                return Lineups::fight(lineup, waves, seed, mode, prepare);
            });
        }
    }
}

/// Enemies killed in the time of a drill: whoever falls there is replaced at once.
int drill(const std::vector<Fighter>& kinds, int level, uint32_t seed) {
    Battle battle(VIEW_FOR_YANWU_MUREN);
    FightManager& manager = battle.manager();
    int killed = 0;
    // Makes a random enemy of the trial for a lane. It serves the three who open the drill as well
    // as each replacement.
    auto createEnemy = [&kinds, &manager](int lane) {
        Fighter enemy = kinds[static_cast<size_t>(*manager.dice.randomInt(0, int64_t(kinds.size()) - 1))];
        enemy.pt = enemy.index = lane;
        enemy.first = true;
        return enemy;
    };
    battle.endless = true;
    // A positive direction marks his own side: such a fallen fighter is exchanged and doesn't
    // count. Any other is a kill, and a new enemy takes the place.
    battle.onContinue = [&](BaseEntity& fallen) {
        if (fallen.direction() > 0) return manager.exchangeDown(fallen);
        ++killed;
        battle.replace(fallen, createEnemy);
    };
    battle.switchAutoFight();
    battle.setFighters(ModelPlayer::lineup(level, seed), true);
    battle.setOpponents({createEnemy(1), createEnemy(2), createEnemy(3)});
    // Comes after setFighters, which provides the attackers to be locked.
    for (BaseEntity* fighter : manager.attackers()) fighter->lockAtRow = true;
    battle.start(seed);
    // The battle is endless, so this timer bounds it; the kills are read once run returns.
    battle.startTimer(FightDM::drillTime);
    battle.run();
    return killed;
}

void tryDrills() {
    for (BattleMode mode : {VIEW_FOR_YANWU_MUREN, VIEW_FOR_YANWU_MEIREN})
        for (const TrialDM::Trial& trial : TrialDM::getData(mode)) {
            // A drill draws its enemies from the first wave alone, so there must be one.
            std::vector<Fighter> kinds = fightersOf(TrialDM::getFighters(mode, trial.id)).front();
            double killed = 0, later = 0;
            for (uint32_t seed = 1; seed <= Battles; ++seed) {
                killed += drill(kinds, trial.lordLv, seed) / double(Battles);
                // Capped at the highest level: a drill that opens at 75 is tried again at 80, not
                // 85.
                later += drill(kinds, std::min(HighestLevel, trial.lordLv + 10), seed) / double(Battles);
            }
            std::printf("%2d drill opens at %2d: %.1f killed, ten levels later %.1f\n",
                        static_cast<int>(trial.id), trial.lordLv, killed, later);
        }
}

/// Heroes with what they have left.
using Roster = std::vector<HeroTable>;

/// The six healthiest, those made for the front there.
Wave choose(Roster& roster, std::vector<HeroTable*>& chosen) {
    // Compares shares of health without dividing. 50 of 100 comes before 90 of 200, because 50 *
    // 200 is more than 90 * 100. Sorting moves the heroes about, so pointers from an earlier
    // choice no longer fit and are gathered anew.
    std::sort(roster.begin(), roster.end(), [](const HeroTable& a, const HeroTable& b) {
        return *a.heroHp * *b.heroMaxHp > *b.heroHp * *a.heroMaxHp;
    });
    chosen.clear();
    for (HeroTable& hero : roster)
        if (chosen.size() < 6 && *hero.heroHp > 0) chosen.push_back(&hero);
    // Stable, so the healthier comes first within a row. Slots are filled in this order without
    // gaps; a fourth front hero therefore stands in slot 3, in the rear.
    std::stable_sort(chosen.begin(), chosen.end(),
                     [](const HeroTable* a, const HeroTable* b) { return a->kind->pos < b->kind->pos; });
    Wave wave;
    for (size_t slot = 0; slot < chosen.size(); ++slot) wave[slot] = makeFighter(*chosen[slot]);
    // Bonds depend on who fights together, so they are added when the wave is complete.
    UserFightData::addBonds(wave);
    return wave;
}

Roster rosterOf(const std::vector<const HeroKind*>& heroes, int level) {
    Roster roster;
    for (const HeroKind* hero : heroes) {
        HeroTable& grown =
            roster.emplace_back(makeFighter(Lineups::hero(hero->heroId, ModelPlayer::grownAt(level))).hero);
        // Everybody starts unhurt.
        grown.heroHp = grown.heroMaxHp;
    }
    return roster;
}

/// Both sides keep their wounds from attempt to attempt, and the lord sends fresh heroes as long as there are
/// any.
int climb(int level, uint32_t seed) {
    constexpr size_t Owned = 15;
    std::mt19937 random(seed);
    std::vector<const HeroKind*> heroes = HeroDM::getAllHero();
    // A random choice of fifteen. There must be at least so many heroes, since resize would fill
    // up with null pointers.
    std::shuffle(heroes.begin(), heroes.end(), random);
    heroes.resize(Owned);
    Roster own = rosterOf(heroes, level);
    std::vector<HeroTable*> ours, theirs;
    for (int floor = 1; floor <= TowerDM::Floors; ++floor) {
        Table::Row row = DataBase::table("s_tower").byId(floor);
        // The middle of the floor's range is added to his level, then kept within 1 and 80: at
        // level 78, a strength of 5 gives guardians of 80, not 83.
        auto strength = static_cast<int>((row["minLevel"].toInt() + row["maxLevel"].toInt()) / 2);
        std::vector<const HeroKind*> guards;
        for (int64_t id : ModelPlayer::drawTeam(random)) guards.push_back(&heroKind(id));
        Roster guardians = rosterOf(guards, std::clamp(level + strength, 1, HighestLevel));
        // Each turn is one attempt with whoever still stands. Guardians are fresh on each floor,
        // his own heroes are not. His side is checked first: if nobody is left on either, the
        // floor doesn't count as passed.
        for (bool passed = false; !passed;) {
            Wave attack = choose(own, ours), defence = choose(guardians, theirs);
            if (ours.empty()) return floor - 1;
            if (theirs.empty()) break; // the last of both sides fell together
            Lineups::Outcome outcome =
                Lineups::fight(UserFightData::parseFighters(attack, UserFightData::Wounds::Hp),
                               {UserFightData::parseFighters(defence, UserFightData::Wounds::Hp)},
                               static_cast<uint32_t>(random()), VIEW_FOR_TOWER);
            // Writes the wounds back through the pointers that choose gave out, which hold until
            // the next sort. The cast drops fractions, so a hero with 0.7 hit points left counts
            // as fallen.
            for (auto& [side, lives] :
                 {std::pair{&ours, &outcome.end.attacker}, {&theirs, &outcome.end.defender}})
                for (const Battle::Life& life : *lives)
                    for (HeroTable* hero : *side)
                        if (hero->heroId == life.heroId) hero->heroHp = static_cast<int64_t>(life.hp);
            passed = outcome.result == Battle::Won;
        }
    }
    return TowerDM::Floors;
}

void climbTower() {
    for (int level : {ModuleOpen(MODULE_TOWER).lordLv, 40, 60, 78}) {
        double floors = 0;
        for (uint32_t seed = 1; seed <= Battles; ++seed) floors += climb(level, seed) / double(Battles);
        std::printf("tower at %d: %.1f of %d floors\n", level, floors, TowerDM::Floors);
    }
}

} // namespace

void Studies::tryTrials() {
    tryManors();
    tryElements();
    tryDrills();
    climbTower();
}
