#include "battle/field/FightManager.h"

#include "battle/BattleError.h"
#include "battle/field/HeadGroup.h"
#include "battle/field/Stage.h"
#include "battle/fighter/ManualHeroEntity.h"
#include "engine/services/Nth.h"
#include "gamedata/heroes/HeroKind.h"

#include <algorithm>
#include <cmath>

namespace {

using State = Figure::State;

/// A rear fighter whose front has wandered off to another row.
bool staysAway(const BaseEntity& entity) {
    const BaseEntity* front = entity.mainEntity();
    return entity.hero.state() == State::Rest && front && front->hero.isActive();
}

/// Who of several in one row is faced first; lower comes first.
std::optional<int> precedence(const Figure& hero) {
    constexpr std::array<int, 6> bySpot = {2, 3, 0, 1, 4, 5};
    int spot = nth(bySpot, hero.piece().index);
    switch (hero.state()) {
    case State::Active: return spot;
    case State::Ready: return spot + 10;
    case State::Rest: return spot + 20;
    default: return {};
    }
}

} // namespace

FightManager::FightManager(BattleMode mode, Stage& stage)
    : mode(mode)
    , stage(stage)
    , info(clock)
    , skills(clock, stage)
    , spotlight(*this) {}

FightManager::~FightManager() {
    clock.stop();
    clear();
}

FightManager::Entities FightManager::everybody() const {
    Entities all = attackers_;
    all.insert(all.end(), defenders_.begin(), defenders_.end());
    return all;
}

BaseEntity& FightManager::createHero(const Fighter& record, int direction, bool manual) {
    if (record.pt < 1 || record.pt > Piece::MAX_ROW)
        throw BattleError("武将没有位置", record.hero.kind->heroName);
    BaseEntity& entity =
        *present_.emplace_back(manual ? std::make_unique<ManualHeroEntity>(*this, record, direction)
                                      : std::make_unique<BaseEntity>(*this, record, direction));
    entity.hero.setNewPiece(direction > 0 ? Piece{record.pt, -3, 3} : Piece{record.pt, 9, 4});
    entity.hero.updatePos();
    entity.hero.setView(stage.enter(entity));
    if (record.first && !record.dead)
        entity.join();
    else
        entity.rest();
    if (record.dead) entity.hero.setDead();
    return entity;
}

void FightManager::setSide(Entities& side, const std::vector<Fighter>& records, int direction, bool manual,
                           double mp) {
    side.clear();
    for (const Fighter& record : records) side.push_back(&createHero(record, direction, manual));
    for (BaseEntity* entity : side) {
        if (mp > 0) info.setMp(*entity, mp);
        if (entity->baseData.first) continue;
        for (BaseEntity* front : side)
            if (front->baseData.first && front->lane() == entity->lane()) entity->addMainEntity(*front);
    }
}

void FightManager::setAttacker(const std::vector<Fighter>& records, bool manual, double mp) {
    setSide(attackers_, records, 1, manual, mp);
}

void FightManager::setDefender(const std::vector<Fighter>& records, bool manual, double mp) {
    setSide(defenders_, records, -1, manual, mp);
}

void FightManager::setCells(const ByLane<HeadGroup*>& cells) {
    cells_ = cells;
    for (BaseEntity* entity : attackers_) {
        HeadGroup* group = nth(cells_, entity->lane());
        entity->setCell(group);
        if (group) group->setEnabled(false);
    }
}

BaseEntity& FightManager::addDefender(const Fighter& record) {
    BaseEntity& entity = createHero(record, -1, false);
    defenders_.push_back(&entity);
    return entity;
}

void FightManager::removeDefender(BaseEntity& entity) {
    auto at = std::find(defenders_.begin(), defenders_.end(), &entity);
    if (at != defenders_.end()) defenders_.erase(at);
}

FightManager::Fronts FightManager::startFight(std::optional<double> seed) {
    if (seed) dice = Dice(*seed);
    rounds.arrange(everybody());
    battleStart = battleCompleted_ = false;
    spotlight.reset();
    updateCells(false);
    Fronts fronts;
    for (int row = 1; row <= Piece::MAX_ROW; ++row) {
        if (BaseEntity* attacker = getHeorByRow(row, 1)) {
            fronts.attackers.push_back(attacker);
            setEnterPiece(*attacker, 1);
        }
        if (BaseEntity* defender = getHeorByRow(row, -1)) {
            defender->hero.wait();
            fronts.defenders.push_back(defender);
            setEnterPiece(*defender, Piece::MAX_COL);
        }
    }
    return fronts;
}

void FightManager::addDefaultSkill() {
    for (BaseEntity* entity : everybody()) entity->defaultSkill();
}

void FightManager::updateCells(bool show) {
    for (HeadGroup* group : cells_)
        if (group) group->show(show);
}

BaseEntity* FightManager::getHeorByRow(int row, int direction) const {
    // When each side waits for a rear of the other's, nobody would ever come.
    constexpr double patience = 8;
    bool standstill = clock.time() - lastDeed_ > patience;
    BaseEntity* chosen = nullptr;
    std::optional<int> best;
    for (BaseEntity* entity : sideOf(direction)) {
        if (entity->hero.piece().row != row || !entity->hero.alive()) continue;
        // Reports know a hero without a picture by this word.
        if (entity->kind().asset.empty()) throw BattleError("sdfsf");
        std::optional<int> rank = precedence(entity->hero);
        if (!rank || (best && *best <= *rank) || (standstill && staysAway(*entity))) continue;
        best = rank;
        chosen = entity;
    }
    return chosen;
}

BaseEntity* FightManager::seekOpponent(const BaseEntity& entity) const {
    for (int offset : {0, -1, 1, -2, 2}) {
        int row = entity.hero.piece().row + offset;
        if (row < 1 || row > Piece::MAX_ROW) continue;
        if (BaseEntity* opponent = getHeorByRow(row, -entity.direction())) return opponent;
        if (entity.lockAtRow) return nullptr;
    }
    return nullptr;
}

bool FightManager::checkEntityRange(const BaseEntity& me, const BaseEntity& opponent) const {
    auto column = [](const BaseEntity& entity) {
        return std::clamp(entity.hero.piece().col, 1, Piece::MAX_COL);
    };
    return me.hero.piece().row == opponent.hero.piece().row && column(opponent) - column(me) == me.direction();
}

Piece FightManager::getMoveToPiece(const BaseEntity& entity, int row, int col) const {
    constexpr std::array<int, 6> attacker = {3, 2, 6, 1, 5, 4}, defender = {4, 1, 5, 2, 6, 3};
    const auto& spots = entity.direction() > 0 ? attacker : defender;
    for (int index : spots)
        if (pieceIsFree({row, col, index})) return {row, col, index};
    // Only those who have fallen can crowd a cell like this.
    return {row, col, spots.front()};
}

bool FightManager::pieceIsFree(const Piece& piece) const {
    auto standsThere = [&piece](const BaseEntity* entity) {
        return entity->hero.alive() && entity->hero.pieceIn(piece.row, piece.col, piece.index);
    };
    return std::none_of(attackers_.begin(), attackers_.end(), standsThere) &&
           std::none_of(defenders_.begin(), defenders_.end(), standsThere);
}

double FightManager::getDistance(const BaseEntity& entity, const Piece& piece) const {
    Vec2 way = piece.getPos() - entity.hero.position();
    return std::floor(std::sqrt(way.x * way.x + way.y * way.y));
}

void FightManager::setEnterPiece(BaseEntity& entity, int col) const {
    entity.hero.setToPiece(getMoveToPiece(entity, entity.hero.piece().row, col));
}

BaseEntity* FightManager::getHeroByPt(int pt, int direction, Figure::State state) const {
    for (BaseEntity* entity : sideOf(direction))
        if (entity->lane() == pt && entity->hero.state() == state) return entity;
    return nullptr;
}

BaseEntity* FightManager::getStateHero(const BaseEntity& entity, Figure::State state) const {
    return getHeroByPt(entity.lane(), entity.direction(), state);
}

void FightManager::removeLockedMe(const BaseEntity& entity) const {
    for (BaseEntity* enemy : sideOf(-entity.direction())) enemy->foes.removeLockedMe(entity);
}

FightManager::Entities FightManager::getAllEntity(const BaseEntity& entity, bool isSelf, bool includeMe,
                                                  std::initializer_list<Figure::State> states) const {
    Entities found;
    for (BaseEntity* other : sideOf(isSelf ? entity.direction() : -entity.direction()))
        if (other != &entity && std::find(states.begin(), states.end(), other->hero.state()) != states.end())
            found.push_back(other);
    if (isSelf && includeMe) found.push_back(const_cast<BaseEntity*>(&entity));
    return found;
}

void FightManager::updateDie(BaseEntity& entity) {
    if (dieCallback) dieCallback(entity);
}

void FightManager::deathForBuff(const BaseEntity& entity) const {
    for (BaseEntity* other : sideOf(entity.direction()))
        if (other->hero.alive()) other->buffEntity().tell(&BuffMovie::deathForBuff);
}

void FightManager::exchangeDown(BaseEntity& entity) {
    if (BaseEntity* rear = getStateHero(entity, State::Rest)) rear->comeOn(entity);
}

bool FightManager::checkAllDie(int direction) const {
    const Entities& side = sideOf(direction);
    return std::all_of(side.begin(), side.end(),
                       [](const BaseEntity* entity) { return entity->hero.state() == State::Die; });
}

FightManager::Result FightManager::checkResult() const {
    return checkAllDie(1) ? Lost : checkAllDie(-1) ? Won : Undecided;
}

void FightManager::finishBattle() {
    if (std::exchange(battleCompleted_, true)) return;
    for (BaseEntity* entity : everybody()) {
        if (entity->hero.onField()) entity->finish();
        // It comes back when its rear has gone.
        if (entity->hero.state() == State::Change) entity->buffEntity().clear();
    }
}

void FightManager::winOrLose(bool win) {
    skills.stop();
    showBgMask(false);
    for (BaseEntity* entity : everybody()) {
        // Also who has just jumped in, or he would stand there like a statue.
        bool fights = entity->hero.onField(), comesBack = entity->hero.state() == State::Change;
        if ((entity->direction() < 0 && !comesBack) || fights) entity->stop();
        if (fights) entity->finish(win ? BaseEntity::End::Win : BaseEntity::End::Lose);
    }
}

FightManager::Entities FightManager::getAliveHeros() const {
    Entities alive;
    for (BaseEntity* entity : attackers_)
        if (entity->hero.alive()) alive.push_back(entity);
    return alive;
}

void FightManager::recoverAttakcer() {
    for (BaseEntity* entity : getAliveHeros()) {
        entity->mainSkill.manaRegen();
        entity->battleHeal();
    }
}

std::vector<Fighter> FightManager::getFighterData() const {
    std::vector<Fighter> records;
    for (const BaseEntity* entity : attackers_) {
        Fighter& record = records.emplace_back(entity->baseData);
        record.hero.heroHp = static_cast<int64_t>(entity->getHp());
        record.dead = entity->hero.state() == State::Die;
    }
    for (int lane = 1; lane <= Piece::MAX_ROW; ++lane) {
        Fighter *front = nullptr, *rear = nullptr;
        for (Fighter& record : records)
            if (record.pt == lane) (record.first ? front : rear) = &record;
        if (!rear || (front && (!front->dead || rear->dead))) continue;
        if (front) front->first = false;
        rear->first = true;
    }
    return records;
}

void FightManager::clear() {
    skills.stop();
    for (auto& entity : present_) {
        entity->stop();
        entity->hero.setView(nullptr);
        stage.leave(*entity);
        gone_.push_back(std::move(entity));
    }
    present_.clear();
    attackers_.clear();
    defenders_.clear();
    info.clearDefenceMp();
}

void FightManager::freeGone() {
    gone_.clear();
}

void FightManager::pauseAll(const BaseEntity* except) {
    skills.pause();
    for (BaseEntity* entity : everybody())
        if (entity != except) entity->pause();
}

void FightManager::resumeAll(const BaseEntity* except) {
    skills.resume();
    for (BaseEntity* entity : everybody())
        if (entity != except) entity->resume();
}

void FightManager::showBgMask(bool on, const BaseEntity* except) {
    for (BaseEntity* entity : everybody()) entity->hero.darken(on && entity != except);
    stage.showMask(on);
}
