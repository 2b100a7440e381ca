#include "simulator/TestStartView.h"

#include "engine/pictures/Sprite.h"
#include "engine/services/Nth.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/heroes/SolderDM.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/UIDirector.h"
#include "simulator/TestCombatBattleView.h"
#include "simulator/TestFightListView.h"
#include "simulator/TestHeroInfoConfigView.h"
#include "simulator/TestStrategyDlg.h"
#include "tables/Texts.h"

namespace {

constexpr double LineupScale = 1.3;

/// Whoever stands behind an empty front steps forward; the bonds are those of the lineup as it was made.
Wave fightersOf(TestData::Side side) {
    bool own = side == TestData::PLAYER_HERO;
    FightList heroes = TestData::getFightList(side);
    Wave wave;
    for (size_t slot = 0; slot < wave.size(); ++slot) {
        if (!heroes[slot]) continue;
        const HeroTable& hero = *heroes[slot];
        Fighter& fighter = wave[slot].emplace(makeFighter(hero));
        if (!own) continue;
        if (hero.heroId >= TestData::FirstEnemy)
            fighter.bonuses = {};
        else if (TestData::FIGHT_WITH_COOPERATE)
            fighter.cooperate = SolderDM::getHeroJiPanAttr(heroes, hero);
    }
    for (size_t lane = 0; lane < LANES; ++lane)
        if (!wave[lane]) std::swap(wave[lane], wave[lane + LANES]);
    return wave;
}

bool isEmpty(TestData::Side side) {
    return TestData::getFightList(side) == FightList();
}

} // namespace

TestStartView::TestStartView()
    : LineupView("TestStartView") {
    addSide(TestData::PLAYER_HERO);
    addSide(TestData::ENEMY_HERO);
    addBondsSwitch();
    Vec2 middle = {size().width / 2, GAME_ORIGIANL_Y + 245};
    auto* fight = place(add<MenuButton>("btn_fight", [this] { gotoFight(); }), middle);
    fight->setSound("ui_fight_btn");
    place(add<MenuButton>(
              "btn_1", [] { make<TestStrategyDlg>()->open(); }, "策略"),
          middle - Vec2{0, 110});
}

void TestStartView::addSide(TestData::Side side) {
    auto edit = [side](int slot) {
        const HeroTable* hero = nth(TestData::getFightList(side), slot);
        UIDirector::pushUI(make<TestHeroInfoConfigView>(side, slot, hero ? hero->heroId : 0),
                           UIDirector::UI_LEVEL_SECOND, true);
    };
    double way = side == TestData::PLAYER_HERO ? -300 : 300;
    auto* lineup = place(add<TestFightListView>(side, edit), {size().width / 2 + way, GAME_ORIGIANL_Y + 280});
    lineup->setScale(LineupScale);
    keepInside(lineup);
}

void TestStartView::addBondsSwitch() {
    constexpr Size Extent = {250, 56};
    auto* button = add<MenuButton>(ButtonLook("btn_1", Extent), Button::Tapped(), "是否加成羁绊?",
                                   MenuButton::BUTTON_SMALL_LABEL_COLOR);
    place(button, {GAME_ORIGIANL_X + 20 + Extent.width / 2, GAME_ORIGIANL_Y + 50});
    auto* tick = place(button->add<Sprite>(commonImage("chose_1.png")), {Extent.width - 10, Extent.height - 8});
    tick->setScale(1.3);
    tick->setVisible(TestData::FIGHT_WITH_COOPERATE);
    button->whenTapped([tick] {
        TestData::FIGHT_WITH_COOPERATE = !TestData::FIGHT_WITH_COOPERATE;
        tick->setVisible(TestData::FIGHT_WITH_COOPERATE);
    });
}

void TestStartView::gotoFight() {
    TestData::writeFightList();
    if (isEmpty(TestData::PLAYER_HERO)) return Toast::show(text("StartGameText", 1));
    if (isEmpty(TestData::ENEMY_HERO)) return Toast::show("敌方没有人上阵");
    ManagerSound::stopMusic();
    UIDirector::pushUI(
        make<TestCombatBattleView>(fightersOf(TestData::PLAYER_HERO), fightersOf(TestData::ENEMY_HERO)), {},
        true);
}

void TestStartView::onReturnCallback() {
    TestData::writeFightList();
    ManagerSound::playMusic("main", true);
    UIDirector::pop();
}
