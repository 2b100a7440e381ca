#include "battle/fighter/BaseEntity.h"
#include "battle/screens/LastingBattleView.h"
#include "battle/view/FightBackView.h"
#include "battle/view/MagicFindView.h"
#include "engine/pictures/Armature.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Touch.h"
#include "gamedata/heroes/HeroKind.h"
#include "player/battle/FightGameBO.h"
#include "tests/battle/Lineups.h"

#include <gtest/gtest.h>

namespace {

constexpr Grown Veteran{.level = 40, .star = 3, .weapon = 18, .destiny = 5};

class BattleViewTest : public testing::Test {
protected:
    BattleViewTest() { Scene::show(scene); }
    ~BattleViewTest() override {
        Scene::clear();
        Loop::step();
    }

    Ref<Scene> scene = make<Scene>();
};

/// Three waves of weak enemies, each of others, whom heroes fight that recover between them.
struct Show : WaveBattleView {
    explicit Show(const HeroKind* last = nullptr)
        : WaveBattleView(std::make_shared<FightGame>(FightGame{.viewFor = VIEW_FOR_CHAPTER, .seed = 7}),
                         "bj1") {
        for (int64_t first : {1001, 1004, 1002})
            waves.push_back(Lineups::fighters({first, first + 1, first + 2, 0, 0, 0}, {.level = 30}));
        if (last) waves.back()[0].hero.kind = last;
        auto heroes = Lineups::fighters({3, 24, 20, 4, 17, 28}, Veteran);
        for (Fighter& hero : heroes) hero.bonuses.equip[Attribute::heal].value = 100;
        setCombats(heroes, waves);
    }
    void showResult(int stars) override { result = stars; }
    using WaveBattleView::field;
    std::vector<std::vector<Fighter>> waves;
    std::optional<int> result;
};

/// Both sides have been there before.
struct Post : LastingBattleView {
    explicit Post(const std::array<int64_t, 6>& heroes = {3, 24, 20, 4, 17, 28},
                  const std::array<int64_t, 6>& guards = {1001, 1002}, const Grown& grown = Veteran)
        : LastingBattleView(
              std::make_shared<FightGame>(FightGame{.energies = {{40, 50, 60}, {1, 2, 3}}, .seed = 7}), "bj1") {
        setCombats(Lineups::fighters(heroes, grown), {Lineups::fighters(guards, grown)});
    }
    void report(int stars, const Remains& remains) override {
        result = stars;
        left = remains;
    }
    std::optional<int> result;
    Remains left;
};

std::vector<double> lives(const Battle& battle) {
    std::vector<double> lives;
    for (const BaseEntity* entity : battle.manager().everybody()) lives.push_back(entity->getHp());
    return lives;
}

/// Of those that are seen.
int countOf(const std::string& figure, const Node* among) {
    if (!among->visible()) return 0;
    auto* shown = dynamic_cast<const Armature*>(among);
    int count = shown && shown->name() == figure;
    for (const Ref<Node>& child : among->children()) count += countOf(figure, child.get());
    return count;
}

/// A fighter's own figure stands there and doesn't move.
bool isStill(const BaseEntity& fighter, const Node* among) {
    auto* figure = dynamic_cast<const Armature*>(among);
    if (figure && figure->name() == fighter.hero.asset()) return figure->visible() && !figure->playing();
    return std::ranges::any_of(among->children(),
                               [&](const Ref<Node>& child) { return isStill(fighter, child.get()); });
}

} // namespace

TEST_F(BattleViewTest, WatchingChangesNothing) {
    const struct {
        const char* shows;
        std::array<int64_t, 6> ours, theirs;
    } cases[] = {
        {"jumps, stages and replicas", {2, 29, 24, 28, 0, 0}, {29, 2, 13, 28, 0, 0}},
        {"chains, ghosts and bolts", {25, 8, 7, 15, 37, 18}, {6, 20, 36, 37, 15, 4}},
        {"two looks, and beasts", {5, 11, 14, 9, 10, 12}, {1010, 1011, 1012, 1013, 1014, 1006}},
    };
    for (const auto& [shows, ours, theirs] : cases) {
        SCOPED_TRACE(shows);
        std::vector<double> ends[2];
        for (bool seen : {false, true}) {
            auto field = make<FightBackView>("bj1");
            if (seen) scene->addChild(field);
            Battle battle(VIEW_FOR_CHAPTER, seen ? field.get() : nullptr);
            battle.setFighters(Lineups::fighters(ours, Veteran), true);
            battle.setOpponents(Lineups::fighters(theirs, Veteran));
            battle.switchAutoFight();
            bool over = false;
            battle.onComplete = [&over](Battle::Result) { over = true; };
            battle.start(3);
            battle.startTimer(90);
            while (!over) {
                battle.step();
                if (seen) field->update();
                Loop::step();
            }
            ends[seen] = lives(battle);
        }
        EXPECT_EQ(ends[0], ends[1]);
    }
}

TEST_F(BattleViewTest, TheBannerOfTheFallenRisesForTheFirst) {
    constexpr int64_t JiangWei = 41;
    auto* field = scene->add<FightBackView>("bj1");
    Battle battle(VIEW_FOR_CHAPTER, field);
    battle.setFighters(Lineups::fighters({JiangWei, 3, 24, 0, 0, 0}, Veteran), true);
    battle.setOpponents(Lineups::fighters({1001, 1002, 1003, 0, 0, 0}, {.level = 10}));
    battle.start(3);
    auto bannersAfter = [&](int steps) {
        for (int step = 0; step < steps; ++step) battle.step(), field->update(), Loop::step();
        return countOf("buff_yizhi", field);
    };
    EXPECT_EQ(bannersAfter(150), 0);
    for (auto [comrade, banners] : {std::pair(1u, 1), {2u, 0}}) {
        battle.manager().attackers()[comrade]->hurt(1e9);
        EXPECT_EQ(bannersAfter(10), banners);
        EXPECT_EQ(bannersAfter(60), 0);
    }
}

TEST_F(BattleViewTest, AVolleyFlashesOnce) {
    auto* field = scene->add<FightBackView>("bj1");
    int flashes = 0;
    for (int bolt = 0; bolt < 7; ++bolt) {
        field->playShanbai();
        flashes += countOf("sb_shanbai", field);
        for (int step = 0; step < 18; ++step) {
            Loop::step();
            field->update();
        }
    }
    EXPECT_EQ(flashes, 1);
}

TEST_F(BattleViewTest, AGhostIsSeenWhileItsVictimCasts) {
    constexpr int64_t YuJi = 37, CaoCao = 6;
    auto* field = scene->add<FightBackView>("bj1");
    Battle battle(VIEW_FOR_CHAPTER, field);
    battle.setFighters(Lineups::fighters({YuJi}, {.level = 40}), true);
    battle.setOpponents(Lineups::fighters({CaoCao}, {.level = 40}));
    battle.switchAutoFight();
    battle.start(1);
    const Figure& victim = battle.manager().defenders()[0]->hero;
    bool came = false;
    int casting = 0, seen = 0; // steps
    for (int step = 0; step < 14 * 60; ++step) {
        battle.step(), field->update(), Loop::step();
        int ghosts = countOf("zb04", field);
        came |= ghosts > 0;
        if (!came || victim.act() != Figure::Act::Skill) continue;
        ++casting;
        seen += ghosts;
    }
    EXPECT_GT(casting, 0);
    EXPECT_EQ(seen, casting);
}

TEST_F(BattleViewTest, OneLeftInTheMiddleLeavesNothingRunning) {
    // While they enter, fight, cast in the dark, and walk on.
    for (double seconds : {0.5, 3.0, 8.0, 12.0, 16.0, 20.0}) {
        SCOPED_TRACE(seconds);
        Handle<Show> show = scene->add<Show>();
        for (int step = 0; step < seconds * 60; ++step) {
            Loop::step();
            // All large heads, as soon as they can be.
            for (Vec2 head : {Vec2{140, 520}, {140, 336}, {140, 152}})
                Touches::began(head), Touches::ended(head);
        }
        Loop::setTimeScale(2.2);
        show->remove();
        Loop::steps(2);
        EXPECT_FALSE(show);
        EXPECT_EQ(Loop::timeScale(), 1);
        Loop::steps(300);
    }
}

TEST_F(BattleViewTest, WavesFollowOneAnotherToTheStars) {
    Show* show = scene->add<Show>();
    show->battle().switchAutoFight();
    int unseen = 0;
    for (int step = 0; step < 120 * 60 && !show->result; ++step) {
        Loop::step();
        if (step > 60)
            for (const BaseEntity* hero : show->battle().manager().attackers())
                if (double x = show->field()->onScreen(*hero).x; hero->hero.onField())
                    unseen += x < 0 || x > 1136;
    }
    EXPECT_EQ(unseen, 0) << "steps at which a hero stands beside the screen";
    EXPECT_EQ(show->result, 3);
    const auto& met = show->battle().oppDamageList();
    ASSERT_EQ(met.size(), show->waves.size());
    for (size_t wave = 0; wave < met.size(); ++wave)
        for (const Fighter& enemy : show->waves[wave])
            EXPECT_EQ(met[wave].at(enemy.index).heroId, enemy.hero.heroId) << "in wave " << wave + 1;
    EXPECT_GT(show->game()->myDamage.at(1), 0);
}

TEST_F(BattleViewTest, WhoRisesFromDeathGoesOnWithTheOthers) {
    constexpr int64_t Rebirth = 360302;
    Show* show = scene->add<Show>();
    const FightManager& manager = show->battle().manager();
    while (!manager.battleStart) Loop::step();
    BaseEntity* hero = manager.attackers()[0];
    hero->addSceneBuff(*BuffDM::getData(Rebirth));
    for (BaseEntity* enemy : manager.defenders()) enemy->hurt(1e9);
    Loop::steps(40);
    ASSERT_FALSE(manager.battleCompleted()) << "They are still falling";
    hero->hurt(1e9);
    for (Loop::step(); manager.battleStart; Loop::step()) ASSERT_GT(show->field()->onScreen(*hero).x, 0);
}

TEST_F(BattleViewTest, TheFallenCostStarsAndTheOthersRecover) {
    for (auto [fallen, stars] : {std::pair(0, 3), {1, 2}, {2, 2}, {3, 1}}) {
        SCOPED_TRACE(fallen);
        Show* show = scene->add<Show>();
        const FightManager& manager = show->battle().manager();
        for (int wave = 0; wave < 3; ++wave) {
            while (!manager.battleStart) Loop::step();
            for (BaseEntity* hero : manager.getAliveHeros()) hero->setHp(1000);
            for (int hero = 0; wave == 0 && hero < fallen; ++hero) manager.attackers()[size_t(hero)]->hurt(1e9);
            for (BaseEntity* enemy : manager.defenders()) enemy->hurt(1e9);
            for (int step = 0; step < 20 * 60 && manager.battleStart && !show->result; ++step) Loop::step();
            if (show->result) break;
            for (const BaseEntity* hero : manager.getAliveHeros()) EXPECT_EQ(hero->getHp(), 1100);
        }
        EXPECT_EQ(show->result, stars);
        show->remove();
    }
}

TEST_F(BattleViewTest, WhoeverFallsWithTheLastEnemyHasTakenThePlace) {
    Post* post = scene->add<Post>();
    for (int step = 0; step < 30 * 60 && !post->result; ++step) {
        Loop::step();
        if (step == 240)
            for (BaseEntity* entity : post->battle().manager().everybody()) entity->hurt(1e9);
    }
    EXPECT_EQ(post->result, 1);
}

TEST_F(BattleViewTest, AGuardWhoFellAsHeStruckTheLastHeroHoldsNothing) {
    constexpr int64_t DianWei = 20;
    Post* post =
        scene->add<Post>(std::array<int64_t, 6>{2}, std::array<int64_t, 6>{DianWei}, Grown{.level = 70});
    for (int step = 0; step < 30 * 60 && !post->result; ++step) {
        Loop::step();
        if (step != 240) continue;
        post->battle().manager().attackers()[0]->setHp(1);
        post->battle().manager().defenders()[0]->hurt(1e9);
    }
    EXPECT_EQ(post->result, 1);
    EXPECT_EQ(post->left.own[0].hp + post->left.enemy[0].hp, 0);
}

TEST_F(BattleViewTest, EachSideKeepsItsOwnEnergyAndWounds) {
    Post* post = scene->add<Post>();
    for (int step = 0; step < 30 * 60 && !post->result; ++step) {
        Loop::step();
        if (step == 10) post->battle().manager().attackers()[0]->hurt(100);
        if (step == 20)
            for (BaseEntity* enemy : post->battle().manager().defenders()) enemy->hurt(1e9);
    }
    EXPECT_EQ(post->result, 3);
    const FightInfo& energy = post->battle().manager().info;
    ASSERT_NE(energy.attack(), energy.defence());
    for (size_t lane = 0; lane < 3; ++lane) {
        EXPECT_EQ(post->left.manas.attack[lane], int64_t(energy.attack()[lane]));
        EXPECT_EQ(post->left.manas.defence[lane], int64_t(energy.defence()[lane]));
    }
    EXPECT_GT(post->left.own[0].hp, 0);
    EXPECT_EQ(post->left.enemy[0].heroId, 1001);
    EXPECT_EQ(post->left.enemy[0].hp, 0);
}

TEST_F(BattleViewTest, AWaveThatCanNotComeIsLost) {
    HeroKind broken = heroKind(1001);
    broken.skill = 0;
    Show* show = scene->add<Show>(&broken);
    for (int step = 0; step < 120 * 60 && !show->result; ++step) Loop::step();
    EXPECT_EQ(show->result, 0);
}

/// A gang's help lasts as long as the battle, longer than some whom it is for.
TEST_F(BattleViewTest, TheFallenWearNoSigns) {
    constexpr int64_t Valour = 999905;
    auto* field = scene->add<FightBackView>("bj1");
    Battle battle(VIEW_FOR_CHAPTER, field);
    battle.setFighters(Lineups::fighters({3, 24}, Veteran), true);
    battle.setOpponents(Lineups::fighters({1001}, {.level = 10}));
    battle.start(3);
    auto signsAfter = [&](int steps) {
        for (int step = 0; step < steps; ++step) battle.step(), field->update(), Loop::step();
        return countOf("yongm", field);
    };
    EXPECT_EQ(signsAfter(150), 0);
    BaseEntity& hero = *battle.manager().attackers()[0];
    hero.addSceneBuff(*BuffDM::getData(Valour));
    EXPECT_EQ(signsAfter(1), 1);
    hero.hurt(1e9);
    EXPECT_EQ(signsAfter(90), 0);
}

/// Two heads, tapped one after the other: the second skill begins while the first holds up everybody else.
TEST_F(BattleViewTest, WhoCastsIsNotHeldUp) {
    auto* field = scene->add<FightBackView>("bj1");
    Battle battle(VIEW_FOR_CHAPTER, field);
    battle.setFighters(Lineups::fighters({6}, Veteran), true);
    FigureView& hero = battle.manager().attackers()[0]->hero.view();
    hero.addSkillEffect("skill_hit", 1);
    hero.pause(true);
    Loop::steps(120);
    EXPECT_EQ(countOf("skill_hit", field), 1);
    hero.playSkill("caocao_skill_a", 1);
    Loop::steps(120);
    EXPECT_EQ(countOf("skill_hit", field), 0);
}

/// Two heads again: the third fighter and the enemies lie in the dark.
TEST_F(BattleViewTest, WhoCastsSecondIsSeenToo) {
    Battle battle(VIEW_FOR_CHAPTER);
    battle.setFighters(Lineups::fighters({24, 6, 8}, Veteran), true);
    battle.setOpponents(Lineups::fighters({1001, 1002, 1003}, Veteran));
    battle.start(3);
    FightManager& manager = battle.manager();
    while (manager.clock.time() < 4) battle.step();
    for (size_t hero : {0u, 1u}) EXPECT_TRUE(manager.attackers()[hero]->doMainskill());
    std::vector<bool> dark;
    for (const BaseEntity* entity : manager.everybody()) dark.push_back(entity->hero.dark());
    EXPECT_EQ(dark, (std::vector<bool>{false, false, true, true, true, true}));
}

/// Struck in his last breath, thawed, or back on the field with nobody to fight.
TEST_F(BattleViewTest, NobodyStandsLikeAStatue) {
    auto* field = scene->add<FightBackView>("bj1");
    Battle battle(VIEW_FOR_CHAPTER, field);
    battle.lockAutoFight();
    battle.setFighters(Lineups::fighters({17, 20, 15, 27, 37, 36}, Veteran), true);
    battle.setOpponents(Lineups::fighters({20, 17, 27, 36, 1, 15}, Veteran));
    battle.start(9);
    std::map<const BaseEntity*, int> still; // steps
    for (int step = 0; step < 40 * 60; ++step) {
        battle.step(), field->update(), Loop::step();
        for (const BaseEntity* entity : battle.manager().everybody()) {
            bool counts = entity->hero.isActive() && !entity->buffEntity().any(&BuffMovie::keepStill);
            auto* view = dynamic_cast<const Node*>(&entity->hero.view());
            still[entity] = counts && isStill(*entity, view) ? still[entity] + 1 : 0;
            ASSERT_LT(still[entity], 30) << entity->kind().heroName << " at " << battle.manager().clock.time();
        }
    }
}

TEST_F(BattleViewTest, EveryChestAndCoinArrives) {
    const struct {
        int drops, enemies;
        double coins;
    } cases[] = {{5, 4, 10}, {3, 9, 1200}, {0, 3, 7}, {1, 1, 0}};
    for (const auto& [drops, enemies, coins] : cases) {
        SCOPED_TRACE(testing::Message() << drops << " from " << enemies);
        std::vector<Award> awards(static_cast<size_t>(drops), Award{BAG_KIND_CAILIAO, 1, 1});
        auto* view = scene->add<MagicFindView>(awards, enemies, coins, Vec2{800, 600});
        int boxes = 0;
        double sum = 0;
        view->whenBoxComes([&boxes] { ++boxes; });
        view->whenCoinsCome([&sum](double share) { sum += share; });
        for (int death = 0; death < enemies + 1; ++death) view->showMF({500, 200});
        // Those in the air are passed over.
        view->pickupAllRemainGoods();
        Loop::steps(60);
        EXPECT_EQ(boxes, 0);
        view->pickupAllRemainGoods();
        view->pickupAllRemainGoods();
        Loop::steps(180);
        EXPECT_EQ(boxes, drops);
        EXPECT_EQ(sum, coins);
        view->remove();
    }
}
