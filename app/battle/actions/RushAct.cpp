#include "battle/actions/RushAct.h"

#include "battle/field/FightManager.h"
#include "battle/fighter/BaseEntity.h"
#include "engine/world/Action.h"

RushAct::RushAct(BaseEntity& entity, const Piece& piece, double delay, double wait)
    : BaseAction(entity)
    , piece_(piece)
    , delay_(delay)
    , wait_(wait) {}

void RushAct::start() {
    constexpr double running = 0.8;
    TimeUtil& clock = entity_.manager.clock;
    Figure& hero = entity_.hero;
    hero.setNewPiece(piece_);
    auto run = [this, &hero] {
        hero.walk();
        moveTo(piece_.getPos(), running, [&hero] { hero.wait(); });
    };
    if (delay_ > 0)
        run_ = clock.move(delay_, run);
    else
        run();
    end_ = clock.delay(delay_ + running + wait_, [this] {
        // Without a wait it arrives just now.
        entity_.hero.wait();
        entity_.nextAction();
    });
}

void RushAct::pause() {
    run_.pause();
    end_.pause();
}

void RushAct::resume() {
    run_.resume();
    end_.resume();
}

void RushAct::stop() {
    run_.stop();
    end_.stop();
    entity_.hero.stopMove();
}
