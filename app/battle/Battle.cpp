#include "battle/Battle.h"

#include "battle/field/Stage.h"
#include "battle/fighter/BaseEntity.h"
#include "engine/services/Nth.h"

#include <algorithm>
#include <cmath>

namespace {

Stage& nobody() {
    static Stage stage;
    return stage;
}

} // namespace

Battle::Battle(BattleMode mode, Stage* stage)
    : manager_(mode, stage ? *stage : nobody()) {
    manager_.dieCallback = [this](BaseEntity& entity) { heroDied(entity); };
    manager_.spotlight.pauseTimer = [this](bool paused) {
        if (paused)
            fightTimer_.pause();
        else
            fightTimer_.resume();
    };
    onContinue = [this](BaseEntity& entity) { manager_.exchangeDown(entity); };
}

Battle::~Battle() = default;

void Battle::setFighters(const std::vector<Fighter>& records, bool manual, double mp) {
    manual_ = manual;
    manager_.setAttacker(records, manual, mp);
}

void Battle::setOpponents(const std::vector<Fighter>& records, bool manual, double mp) {
    manager_.setDefender(records, manual, mp);
}

void Battle::setInitMp(const FightInfo::Energies& attack, const FightInfo::Energies& defence) {
    manager_.info.setMp(attack, defence);
}

void Battle::lockAutoFight() {
    manager_.info.setAutoFlag(true);
    manager_.locked = true;
}

bool Battle::switchAutoFight() {
    bool on = !manager_.info.autoFlag();
    manager_.info.setAutoFlag(on);
    if (on) manager_.rounds.resetIndex();
    return on;
}

void Battle::start(std::optional<double> seed) {
    result_.reset();
    course_.clear();
    enter(manager_.startFight(seed));
}

void Battle::enter(const FightManager::Fronts& fronts) {
    constexpr double speed = 500, slowest = 0.5, landing = 0.3;
    bool first = std::exchange(firstBattle_, false);
    for (BaseEntity* attacker : fronts.attackers) {
        Figure& hero = attacker->hero;
        hero.setNewPiece(*hero.toPiece());
        hero.updatePos();
        first ? hero.jump({}) : hero.wait();
    }
    for (BaseEntity* defender : fronts.defenders) {
        Figure& hero = defender->hero;
        Piece piece = *hero.toPiece();
        hero.forward();
        hero.walk();
        hero.moveTo(piece.getPos(), std::min(slowest, manager_.getDistance(*defender, piece) / speed),
                    [&hero, piece] {
                        hero.setNewPiece(piece);
                        hero.wait();
                    });
    }
    if (first) course_.push_back(manager_.clock.move(landing, [this] { manager_.stage.shake(); }));
    course_.push_back(manager_.clock.move((first ? landing : 0) + 0.5, [this, fronts] { provoke(fronts); }));
}

void Battle::provoke(const FightManager::Fronts& fronts) {
    for (const auto* side : {&fronts.attackers, &fronts.defenders})
        for (BaseEntity* entity : *side) {
            entity->hero.provoke();
            entity->hero.active();
        }
    course_.push_back(manager_.clock.move(1, [this] { rush(); }));
}

void Battle::rush() {
    // Somebody may have met nobody at all.
    if (endIfDecided()) return;
    manager_.addDefaultSkill();
    manager_.battleStart = true;
    manager_.updateCells(true);
    heroRush(2, 0, 1);
    heroRush(1, 0.3, 1.2);
    heroRush(3, 0.6, 1.4);
    if (enterComplete) enterComplete();
}

void Battle::heroRush(int row, double delay, double wait) {
    BaseEntity* attacker = manager_.getHeorByRow(row, 1);
    BaseEntity* defender = manager_.getHeorByRow(row, -1);
    for (BaseEntity* entity : {attacker, defender}) {
        if (!entity) continue;
        entity->fight();
        entity->rushAct(distPiece(*entity), delay, entity == defender ? wait : 0);
    }
}

Piece Battle::distPiece(const BaseEntity& entity) const {
    constexpr ByLane<int> columns = {2, 4, 3};
    int column = nth(columns, entity.lane()) + (entity.direction() > 0 ? 0 : 1);
    return manager_.getMoveToPiece(entity, entity.lane(), column);
}

void Battle::startTimer(double seconds) {
    ticksLeft_ = static_cast<int>(std::round(seconds / TimeUtil::Tick));
    fightTimer_ = manager_.clock.repeat(TimeUtil::Tick, [this] {
        if (--*ticksLeft_ <= 0) timeIsUp();
    });
}

void Battle::stopTime() {
    fightTimer_.stop();
}

std::optional<double> Battle::timeLeft() const {
    if (!ticksLeft_) return {};
    return *ticksLeft_ * TimeUtil::Tick;
}

void Battle::timeIsUp() {
    constexpr double sign = 1.4; ///< seconds that the player reads of it
    stopTime();
    manager_.finishBattle();
    manager_.stage.showTimeUp();
    course_.push_back(manager_.clock.move(sign, [this] { complete(TimeUp); }));
}

void Battle::heroDied(BaseEntity& entity) {
    if (onHeroDie) onHeroDie(entity);
    if (!manager_.battleCompleted() && !endIfDecided()) onContinue(entity);
}

bool Battle::endIfDecided() {
    FightManager::Result result = manager_.checkResult();
    if (result == FightManager::Undecided || (result == FightManager::Won && endless)) return false;
    complete(result == FightManager::Won ? Won : Lost);
    return true;
}

void Battle::replace(BaseEntity& fallen, const std::function<Fighter(int lane)>& createEnemy) {
    constexpr int Nearest = 3;
    constexpr double Landing = 0.2;
    int lane = fallen.lane();
    Piece there = fallen.hero.piece();
    manager_.removeDefender(fallen);
    if (!manager_.getHeorByRow(lane, 1)) return;
    BaseEntity& enemy = manager_.addDefender(createEnemy(lane));
    there.col = static_cast<int>(*manager_.dice.randomInt(Nearest, Piece::MAX_COL));
    enemy.hero.rush(there, 0, [this, &enemy] {
        if (manager_.battleCompleted()) return;
        enemy.fight();
        enemy.procWait(Landing);
    });
}

void Battle::complete(Result result) {
    stopTime();
    manager_.updateCells(false);
    manager_.finishBattle();
    for (const auto& [slot, meter] : damageMaters(1)) {
        Meter& mine = myDamageList_[slot];
        mine.heroId = meter.heroId;
        mine.damage += meter.damage;
    }
    oppDamageList_.push_back(damageMaters(-1));
    result_ = result;
    if (onComplete) onComplete(result);
}

void Battle::step() {
    if (paused_) return;
    manager_.freeGone();
    try {
        manager_.clock.step();
    } catch (...) {
        course_.clear();
        if (!result_) complete(TimeUp);
        throw;
    }
}

Battle::Result Battle::run() {
    while (!result_) {
        step();
        RefCounted::freeReleased();
    }
    return *result_;
}

void Battle::nextWave(const std::vector<Fighter>& opponents) {
    result_.reset();
    std::vector<Fighter> fighters = manager_.getFighterData();
    manager_.clear();
    setFighters(fighters, manual_);
    setOpponents(opponents);
}

void Battle::pause() {
    paused_ = true;
    for (const BaseEntity* entity : manager_.everybody()) entity->hero.view().pause(true);
    manager_.stage.pauseSkills();
}

void Battle::resume() {
    paused_ = false;
    for (const BaseEntity* entity : manager_.everybody()) entity->hero.view().resume();
    manager_.stage.resumeSkills();
}

Battle::Statistics Battle::statistics() const {
    auto lives = [](const FightManager::Entities& side) {
        std::vector<Life> lives;
        for (const BaseEntity* entity : side)
            lives.push_back(
                {entity->getHp(), entity->getMaxHp(), entity->baseData.hero.heroId, entity->baseData.index});
        return lives;
    };
    return {lives(manager_.attackers()),
            lives(manager_.defenders()),
            {manager_.info.attack(), manager_.info.defence()}};
}

Lives Battle::bySlot(const std::vector<Life>& side) {
    Lives lives = {};
    for (const Life& life : side) nth(lives, life.index) = {life.heroId, static_cast<int64_t>(life.hp)};
    return lives;
}

Battle::Meters Battle::damageMaters(int direction) const {
    Meters meters;
    for (const BaseEntity* entity : direction > 0 ? manager_.attackers() : manager_.defenders())
        meters[entity->baseData.index] = {entity->baseData.hero.heroId, entity->overallDmg()};
    return meters;
}
