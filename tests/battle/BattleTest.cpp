#include "battle/BattleError.h"
#include "battle/actions/AttackAct.h"
#include "battle/field/Stage.h"
#include "battle/fighter/BaseEntity.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "tables/DataBase.h"
#include "tests/balance/ModelPlayer.h"
#include "tests/battle/Lineups.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <random>

namespace {

constexpr std::array<int64_t, 6> Ours = {1, 2, 3, 4, 9, 22}, Theirs = {6, 7, 29, 12, 17, 36};
constexpr Grown Veteran{.level = 55, .star = 3, .weapon = 10, .destiny = 5};

/// All that a battle comes to, down to the last hit point.
std::string trace(const Battle& battle, Battle::Result result) {
    std::string trace = std::to_string(result);
    Battle::Statistics end = battle.statistics();
    for (const auto* side : {&end.attacker, &end.defender})
        for (const Battle::Life& life : *side) trace += " " + std::to_string(life.hp);
    for (const auto* side : {&end.mana.attack, &end.mana.defence})
        for (double energy : *side) trace += " " + std::to_string(energy);
    return trace;
}

void setUp(Battle& battle, double seed) {
    battle.setFighters(Lineups::fighters(Ours, Veteran), false);
    battle.setOpponents(Lineups::fighters(Theirs, Veteran));
    battle.start(seed);
    battle.startTimer(90);
}

/// To the end, of which weaker enemies are a second wave.
std::string fightOn(Battle& battle) {
    if (battle.run() == Battle::Won) {
        battle.nextWave(Lineups::fighters(Theirs, {.level = 30}));
        battle.start();
        battle.startTimer(90);
    }
    return trace(battle, battle.run());
}

/// Counts what it is shown.
class Spectator : public Stage {
public:
    FigureView* enter(const BaseEntity&) override { return &view_; }
    int movements() const { return view_.movements; }

private:
    struct View : FigureView {
        void play(const std::string&, bool, double) override { ++movements; }
        int movements = 0;
    } view_;
};

} // namespace

TEST(Battle, ASeedRepeatsIt) {
    for (double seed = 1; seed <= 40; ++seed) {
        Battle first(VIEW_FOR_CHAPTER);
        setUp(first, seed);
        std::string expected = fightOn(first);

        Spectator spectator;
        Battle watched(VIEW_FOR_CHAPTER, &spectator);
        setUp(watched, seed);
        std::optional<Battle> other;
        for (int step = 0; step < 1000 || watched.manager().spotlight.scenePaused(); ++step) {
            if (step % 400 == 100) setUp(other.emplace(VIEW_FOR_CHAPTER), seed + step);
            if (other) other->step();
            watched.step();
        }
        watched.pause();
        for (int step = 0; step < 100; ++step) watched.step();
        watched.resume();
        EXPECT_EQ(fightOn(watched), expected)
            << "whether somebody watches, pauses it or fights beside it; seed " << seed;
        EXPECT_GT(spectator.movements(), 50);
    }
}

TEST(Battle, EveryHeroCastsItsMainSkill) {
    for (const HeroKind* hero : HeroDM::getAllHero()) {
        for (int weapon : {0, 18}) {
            SCOPED_TRACE(hero->heroName + (weapon > 0 ? " with its divine weapon" : ""));
            Grown grown = Veteran;
            grown.weapon = weapon;
            Battle battle(VIEW_FOR_CHAPTER);
            battle.setFighters(Lineups::fighters({hero->heroId, 0, 0, 0, 0, 0}, grown), false);
            battle.setOpponents(Lineups::fighters({1, 2, 3, 0, 0, 0}, grown));
            battle.start(1);
            battle.startTimer(90);
            BaseEntity& caster = *battle.manager().attackers().front();
            for (int step = 0; step < 1200 && !caster.mainSkill.cdTimeData(); ++step) {
                battle.manager().info.setMp(caster, 900);
                caster.setHp(caster.getMaxHp());
                battle.step();
                RefCounted::freeReleased();
            }
            EXPECT_TRUE(caster.mainSkill.cdTimeData());
            battle.run();
        }
    }
}

/// A buff that does nothing known would end the battle in which it is first cast.
TEST(Battle, KnowsWhatEachBuffDoes) {
    Battle battle(VIEW_FOR_CHAPTER);
    battle.setFighters(Lineups::fighters(Ours, Veteran), false);
    BaseEntity& holder = *battle.manager().attackers().front();
    const Skill skill;
    for (const Table::Row& row : DataBase::table("s_buffer").all()) {
        const Buff& buff = *BuffDM::getData(row["buffId"].toInt());
        SCOPED_TRACE(buff.buffName);
        if (buff.buffType == BUFF_TYPE_IMPROVE)
            EXPECT_TRUE(BuffDM::getData(buff.impBuffId));
        else if (buff.relateSkill > 0)
            EXPECT_NO_THROW(SkillBuffData(&holder, skill, buff));
        else
            EXPECT_NO_THROW(createBuffClass(holder, {&holder, &skill, &buff}));
        int64_t effect = buff.effectFormulaA;
        bool isBolt = buff.magicEffect == MagicEffect::Thunderbolt;
        bool known = isBolt ? SkillDM::getData(effect) != nullptr : FormulaDM::getFactor(effect) != nullptr;
        EXPECT_TRUE(effect == 0 || known);
        EXPECT_FALSE(buff.bufEffect == BuffEffect::MaxHp && buff.timeFormulaA > 0)
            << "hit points are counted once, as the battle begins";
    }
}

TEST(Battle, NobodyStrikesWhileItSeemsToWait) {
    Battle battle(VIEW_FOR_CHAPTER);
    battle.setFighters(Lineups::fighters({3, 8, 12, 0, 0, 0}, {.level = 1}), false);
    battle.setOpponents(Lineups::fighters({1001, 1002, 1003, 0, 0, 0}, {.level = 1}));
    battle.start(1);
    std::map<const BaseEntity*, Ref<BaseAction>> actions;
    int blows = 0;
    for (int step = 0; step < 600; ++step) {
        battle.step();
        for (const BaseEntity* entity : battle.manager().everybody()) {
            Ref<BaseAction> action(entity->curAction());
            if (std::exchange(actions[entity], action) == action || !dynamic_cast<AttackAct*>(action.get()))
                continue;
            ++blows;
            EXPECT_NE(entity->hero.act(), Figure::Act::Wait) << "step " << step;
        }
    }
    EXPECT_GT(blows, 6);
}

TEST(Battle, TheHeadsKnowWhoseWeaponWillStrike) {
    int known = 0;
    for (double seed = 1; seed <= 10; ++seed) {
        Battle battle(VIEW_FOR_CHAPTER);
        battle.setFighters(Lineups::fighters(Ours, {.level = 55, .star = 3, .weapon = 18}), true);
        battle.setOpponents(Lineups::fighters(Theirs, Veteran));
        battle.start(seed);
        for (int step = 0; step < 900; ++step) battle.step();
        battle.manager().info.setMp({900, 900, 900}, {});
        const FightManager::Entities& mine = battle.manager().attackers();
        for (size_t lane = 0; lane < 3; ++lane) {
            BaseEntity &front = *mine[lane], &rear = *mine[lane + 3];
            front.update();
            if (!battle.manager().info.isReady(rear)) continue;
            ++known;
            bool shown = rear.mainSkill.sbSkillEable();
            EXPECT_EQ(rear.mainSkill.canDoSbSkill(), shown);
        }
    }
    EXPECT_GT(known, 10);
}

TEST(Battle, AnyLineupsFightToAnEnd) {
    std::vector<const HeroKind*> heroes = HeroDM::getAllHero();
    std::mt19937 random(1);
    int timeUp = 0;
    constexpr int battles = 500;
    for (int seed = 1; seed <= battles; ++seed) {
        std::shuffle(heroes.begin(), heroes.end(), random);
        std::array<int64_t, 6> ours = {}, theirs = {};
        for (size_t slot = 0; slot < ours.size(); ++slot) {
            if (random() % 6 > 0) ours[slot] = heroes[slot]->heroId;
            if (random() % 6 > 0) theirs[slot] = heroes[slot + 6]->heroId;
        }
        ours[1] = heroes[12]->heroId;
        theirs[1] = heroes[13]->heroId;
        Grown grown{.level = 1 + seed % 80, .weapon = seed % 19, .destiny = 1 + seed % 5};
        auto waves = {Lineups::fighters(theirs, grown), Lineups::fighters(theirs, grown)};
        Lineups::Outcome outcome = Lineups::fight(Lineups::fighters(ours, grown), waves, seed);
        if (outcome.result == Battle::TimeUp) ++timeUp;
    }
    EXPECT_LT(timeUp, battles / 50) << "somebody waits for nobody";
}

/// A player with more energy than anybody has, who casts whatever can be cast.
TEST(Battle, NoTapHoldsItForEver) {
    constexpr int battles = 400, longest = 400 * 60;
    std::vector<const HeroKind*> heroes = HeroDM::getAllHero();
    std::mt19937 random(1);
    int timeUp = 0;
    for (int seed = 1; seed <= battles; ++seed) {
        SCOPED_TRACE(seed);
        std::shuffle(heroes.begin(), heroes.end(), random);
        std::array<int64_t, 6> ours = {}, theirs = {};
        for (size_t slot = 0; slot < ours.size(); ++slot) {
            ours[slot] = heroes[slot]->heroId;
            theirs[slot] = heroes[slot + 6]->heroId;
        }
        Battle battle(VIEW_FOR_CHAPTER);
        std::optional<Battle::Result> result;
        battle.onComplete = [&result](Battle::Result end) { result = end; };
        battle.setFighters(Lineups::fighters(ours, Veteran), true);
        battle.setOpponents(Lineups::fighters(theirs, Veteran));
        battle.start(seed);
        battle.startTimer(90);
        for (int step = 0; step < longest && !result; ++step) {
            battle.manager().info.setMp({900, 900, 900}, {900, 900, 900});
            BaseEntity& hero = *battle.manager().attackers()[random() % ours.size()];
            if (battle.manager().battleStart && battle.manager().info.canSkill(hero)) hero.doMainskill();
            battle.step();
            RefCounted::freeReleased();
        }
        EXPECT_TRUE(result);
        if (result == Battle::TimeUp) ++timeUp;
    }
    EXPECT_LT(timeUp, battles / 50) << "somebody waits for nobody";
}

/// The numbers make the game: `balance` shows them all.
TEST(Battle, TheCampaignGrowsWithItsPlayer) {
    struct Case {
        BattleMode mode;
        int64_t stage;
        double leastLost, mostLost;
    };
    constexpr int battles = 8;
    for (const auto& [mode, id, leastLost, mostLost] :
         {Case{VIEW_FOR_CHAPTER, 101, 0, 0.15}, // a new lord wins with ease
          {VIEW_FOR_CHAPTER, 103, 0, 0.3},
          {VIEW_FOR_CHAPTER, 110, 0.25, 0.65}, // the tenth stage stretches him
          {VIEW_FOR_CHAPTER, 221, 0.3, 0.8},
          {VIEW_FOR_CHAPTER, 301, 0.1, 0.4}, // and a new chapter lets him breathe
          {VIEW_FOR_CHAPTER, 620, 0.5, 0.9}, // the last stages of long chapters take all he has
          {VIEW_FOR_CHAPTER, 1020, 0.5, 0.9},
          {VIEW_FOR_ELITE, 101, 0.15, 0.6},
          {VIEW_FOR_ELITE, 1020, 0.3, 0.85},
          {VIEW_FOR_PURGATORY, 101, 0.2, 0.7},
          {VIEW_FOR_PURGATORY, 1020, 0.3, 0.9}}) {
        int won = 0;
        double lost = 0;
        for (uint32_t seed = 1; seed <= battles; ++seed) {
            Lineups::Outcome outcome = ModelPlayer::fightStage(mode, *CombatDM::getById(id), seed);
            won += outcome.result == Battle::Won;
            lost += outcome.lost / battles;
        }
        EXPECT_GE(won, id < 110 ? battles : battles / 2) << "mode " << mode << ", stage " << id;
        EXPECT_TRUE(leastLost <= lost && lost <= mostLost)
            << "mode " << mode << ", stage " << id << ": " << lost;
    }
    int tooEarly = 0;
    for (uint32_t seed = 1; seed <= battles; ++seed)
        tooEarly +=
            ModelPlayer::fightStage(VIEW_FOR_CHAPTER, *CombatDM::getById(720), seed, 6).result == Battle::Won;
    EXPECT_LE(tooEarly, battles / 4) << "A chapter isn't won six levels before the next one opens";
}

TEST(Battle, NobodyIsBeatenAtOnce) {
    const std::vector<Fighter> somebody = Lineups::fighters({1, 0, 0, 0, 0, 0}, Veteran), nobody;
    for (auto [ours, theirs, result] :
         {std::tuple(somebody, nobody, Battle::Won), std::tuple(nobody, somebody, Battle::Lost)}) {
        Battle battle(VIEW_FOR_CHAPTER);
        battle.setFighters(ours, false);
        battle.setOpponents(theirs);
        battle.start(1);
        battle.startTimer(90);
        EXPECT_EQ(battle.run(), result);
    }
}

/// As the enemies of a table that doesn't tell how good they are.
TEST(Battle, WhoHasLearntNothingFightsOn) {
    std::vector<Fighter> unlearned = Lineups::fighters(Theirs, {.level = 45});
    for (Fighter& fighter : unlearned) fighter.hero.skillLv = {};
    EXPECT_EQ(Lineups::fight(Lineups::fighters(Ours, Veteran), {unlearned}, 1).result, Battle::Won);
}

TEST(Battle, AnErrorOfTheTablesEndsItOnly) {
    HeroKind broken = heroKind(1);
    broken.skillLoop = {3}; // a passive skill
    std::vector<Fighter> fighters = Lineups::fighters({1, 0, 0, 0, 0, 0}, Veteran);
    fighters[0].hero.kind = &broken;
    broken.skillOrder.clear();

    Battle battle(VIEW_FOR_CHAPTER);
    std::vector<Battle::Result> results;
    battle.onComplete = [&results](Battle::Result result) { results.push_back(result); };
    battle.setFighters(fighters, false);
    battle.setOpponents(Lineups::fighters({2, 0, 0, 0, 0, 0}, Veteran));
    battle.start(1);
    try {
        battle.run();
        ADD_FAILURE() << "expected an error";
    } catch (const BattleError& error) {
        EXPECT_STREQ(error.what(), "<<武将特性不能使用动画效果>> - nil");
    }
    EXPECT_EQ(results, std::vector{Battle::TimeUp});
    for (int step = 0; step < 600; ++step) battle.step();
    EXPECT_EQ(results.size(), 1u) << "nothing happens any more";
}
