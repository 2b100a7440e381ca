#include "battle/screens/WaveBattleView.h"

#include "battle/fighter/BaseEntity.h"
#include "battle/view/FightBackView.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Loop.h"
#include "gamedata/battle/FightDM.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/battle/ModeRow.h"
#include "kit/Place.h"
#include "player/battle/FightGameBO.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"

#include <algorithm>
#include <cmath>

void WaveBattleView::setPreparedCombats(size_t first) {
    const ModeRow& mode = modeRow(game()->viewFor);
    if (mode.byPlan)
        battle().manager().rounds.setSkillPolicy(UserFightData::getMySkillOrder(*game()),
                                                 game()->enemyStrategy);
    std::vector<std::vector<Fighter>> waves;
    for (const Wave& wave : game()->groups) waves.push_back(UserFightData::parseFighters(wave, mode.wounds));
    setCombats(UserFightData::getPlayerFighters(*game()), waves, first);
}

void WaveBattleView::setCombats(std::vector<Fighter> fighters, std::vector<std::vector<Fighter>> waves,
                                size_t first) {
    myHeros_ = std::move(fighters);
    combats_ = std::move(waves);
    // Against nobody it is won as it begins.
    if (combats_.empty()) combats_.emplace_back();
    firstIndex_ = combatIndex_ = std::min(first, combats_.size() - 1);
    battle().onComplete = [this](Battle::Result result) { waveIsOver(result); };
    setFighters(myHeros_, combats_[combatIndex_]);
    start(game()->seed);
}

void WaveBattleView::start(std::optional<double> seed) {
    showWave();
    battle().start(seed);
    battle().startTimer(timeLimit());
}

double WaveBattleView::timeLimit() const {
    return FightDM::combatTime;
}

void WaveBattleView::showWave() {
    if (waveLabel_) waveLabel_->remove();
    waveLabel_ = place(add<Node>(), {GAME_SIZE_WIDTH / 2, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 40});
    auto digit = [this](size_t number, double x) {
        place(waveLabel_->add<Sprite>(commonImage("fight/fight_w" + std::to_string(number) + ".png")), {x, 0});
    };
    constexpr double pitch = 22;
    waveLabel_->add<Sprite>(commonImage("fight/fight_s.png"));
    digit(combatIndex_ + 1, -pitch);
    digit(combats_.size(), pitch);
}

void WaveBattleView::waveIsOver(Battle::Result result) {
    constexpr double pause = 0.8, healing = 0.5;
    bool won = result == Battle::Won, last = combatIndex_ + 1 == combats_.size();
    bool heals = won && last && leavesTraces();
    if (heals) battle().manager().recoverAttakcer();
    battle().manager().winOrLose(won && last);
    if (won && !last) return prepareNextWave([this] { showNextCombat(); });
    if (won) ManagerSound::playSound("huanhu");
    delayShow(pause + (heals ? healing : 0), [this, stars = won ? calcStar() : 0] { end(stars); });
}

void WaveBattleView::end(int stars) {
    Loop::setTimeScale(1);
    for (const auto& [slot, dealt] : battle().myDamageList()) game()->myDamage[slot] = dealt.damage;
    for (const auto& [slot, dealt] : battle().oppDamageList().back()) game()->enemyDamage[slot] = dealt.damage;
    showResult(stars);
}

int WaveBattleView::calcStar() {
    size_t fallen = myHeros_.size() - battle().manager().getAliveHeros().size();
    return fallen > 2 ? 1 : fallen > 0 ? 2 : 3;
}

void WaveBattleView::showNextCombat() {
    ManagerSound::playSound("fight_c");
    pickUp();
    battle().manager().recoverAttakcer();
    delayShow(restTime(), [this] {
        pickUp();
        ++combatIndex_;
        runToOrigin([this] {
            // In the battle's own time, so that it also ends when something is wrong with those who come.
            delayShow(0, [this] {
                field()->turnPage();
                nextWave(combats_[combatIndex_]);
                start({});
            });
        });
    });
}

void WaveBattleView::runToOrigin(std::function<void()> callback) {
    constexpr double speed = 300;
    double longest = 0;
    auto run = [](BaseEntity& entity, std::optional<double> time = {}) {
        Figure& hero = entity.hero;
        Vec2 there = Piece{entity.lane(), 1, 3}.getPos() + Vec2{FightBackView::pageWidth(), 0};
        Vec2 way = there - hero.position();
        double seconds = time.value_or(std::floor(std::hypot(way.x, way.y)) / speed);
        hero.forward();
        hero.walk();
        hero.moveTo(there, seconds, [&hero] { hero.wait(); });
        return seconds;
    };
    const FightManager::Entities& heroes = battle().manager().attackers();
    for (BaseEntity* entity : heroes)
        if (entity->hero.onField()) longest = std::max(longest, run(*entity));
    double way = longest + 0.5;
    // Who is rising from death gets up at once, or he would be left behind.
    for (BaseEntity* entity : heroes)
        if (entity->hero.getUp()) run(*entity, way);
    field()->scrollTo(static_cast<int>(combatIndex_ - firstIndex_) + 1, way, std::move(callback));
}
