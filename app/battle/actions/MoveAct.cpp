#include "battle/actions/MoveAct.h"

#include "battle/field/FightManager.h"
#include "battle/fighter/BaseEntity.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double speed = 350; ///< units a second

int towards(int from, int to) {
    return from + std::clamp(to - from, -1, 1);
}

} // namespace

void MoveAct::start() {
    Figure& hero = entity_.hero;
    const Piece &here = hero.piece(), &there = entity_.foes.myOpponent()->hero.piece();
    int row = towards(here.row, there.row), col = towards(here.col, there.col - entity_.direction());
    if (row == here.row && col == here.col) {
        hero.setToPiece({});
        hero.wait();
        return entity_.procWait();
    }
    Piece next = entity_.manager.getMoveToPiece(entity_, row, col);
    hero.setToPiece(next);
    double seconds = std::round(entity_.manager.getDistance(entity_, next) / speed * 10) / 10;
    if ((next.col - here.col) * entity_.direction() < 0)
        hero.backward();
    else
        hero.forward();
    hero.walk();
    moveTo(next.getPos(), seconds, [this, next] {
        entity_.hero.setNewPiece(next);
        entity_.hero.wait();
        entity_.nextAction();
    });
}

void MoveAct::stop() {
    entity_.hero.stopMove();
}
