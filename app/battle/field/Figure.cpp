#include "battle/field/Figure.h"

#include "battle/BattleError.h"
#include "battle/field/Movements.h"

#include <utility>

namespace {

FigureView unseen;

} // namespace

Figure::Figure(TimeUtil& clock, const std::string& asset, int direction)
    : clock_(clock)
    , view_(&unseen)
    , asset_(asset)
    , isDummy_(asset == "muren" || asset == "meinv")
    , direction_(direction)
    , facing_(direction) {}

void Figure::setView(FigureView* view) {
    view_ = view ? view : &unseen;
}

Vec2 Figure::position() const {
    return move_.pending() ? from_ + (to_ - from_) * move_.progress() : to_;
}

int Figure::order() const {
    if (layer_ == Layer::Top) return 100;
    return piece_.row * 10 + (piece_.index - 1) / 2 * 2 + 1 + (layer_ == Layer::Raised ? 1 : 0);
}

bool Figure::pieceIn(int row, int col, int index) const {
    Piece place{row, col, index};
    return piece_ == place || toPiece_ == place;
}

void Figure::setNewPiece(const Piece& piece) {
    piece_ = piece;
    toPiece_.reset();
    layer_ = Layer::Base;
}

void Figure::updatePos() {
    placeAt(piece_.getPos());
}

void Figure::placeAt(Vec2 position) {
    move_.stop();
    to_ = position;
}

void Figure::moveTo(Vec2 position, double seconds, std::function<void()> callback) {
    from_ = this->position();
    to_ = position;
    move_ = clock_.move(seconds, std::move(callback));
}

void Figure::stopMove() {
    to_ = position();
    move_.stop();
}

void Figure::rest() {
    if (state_ != State::Die) state_ = State::Rest;
}

void Figure::setChangeState() {
    if (state_ != State::Die) state_ = State::Change;
}

void Figure::toLayer(bool raised) {
    if (!raised)
        layer_ = Layer::Base;
    else if (layer_ == Layer::Base)
        layer_ = Layer::Raised;
}

void Figure::playView(const std::string& movement, bool loop, double speed) {
    if (movement == frame_) return;
    frame_ = movement;
    view_->play(movement, loop, speed);
}

void Figure::addTickEvt(const std::string& movement, std::function<void()> callback) {
    double seconds = Movements::length(asset_, isDummy_ ? "dummy" : "hero", movement);
    actTimer_ = clock_.delay(seconds, std::move(callback));
}

void Figure::playThen(const std::string& movement, std::function<void()> callback) {
    actTimer_.stop();
    playView(movement);
    addTickEvt(movement, std::move(callback));
}

void Figure::wait() {
    actTimer_.stop();
    layer_ = Layer::Base;
    // It may have stepped back.
    forward();
    playView("wait", true);
    act_ = Act::Wait;
}

void Figure::walk() {
    playView("walk", true);
    act_ = Act::Walk;
}

void Figure::provoke(std::function<void()> callback) {
    if (isDummy_) return;
    playView("ready");
    if (callback) addTickEvt("ready", std::move(callback));
}

void Figure::win() {
    provoke([this] { wait(); });
    act_ = Act::Win;
}

void Figure::attack(double seconds, std::function<void()> callback) {
    freq_ = Movements::length(asset_, isDummy_ ? "dummy" : "hero", "attack") / seconds;
    actTimer_ = clock_.delay(seconds, std::move(callback));
    layer_ = Layer::Raised;
    frame_.clear();
    playView("attack", false, freq_);
    act_ = Act::Attack;
}

std::string Figure::actorOf(const std::string& skill) const {
    return asset_.starts_with("zhouyu") ? skill + asset_.back() : skill;
}

void Figure::triggerSkill(const std::string& actor, double seconds, const Figure* target) {
    if (actor.empty()) throw BattleError("SkillMovie's skill is nil");
    layer_ = Layer::Raised;
    removeSkillAct();
    bool jumps = actor == "weiyan_skill_crzw", stages = jumps || actor == "diaochan_skill_cqyw";
    const char* kind = stages ? "stages" : actor.ends_with("_b") ? "active" : "skill";
    double length = 0;
    for (const char* part : {"start", "attack", "hit", "over"}) length += Movements::length(kind, part);
    freq_ = seconds > 0 ? length / seconds : 1;
    act_ = Act::Skill;
    inSkill_ = true;
    frame_.clear();
    view_->playSkill(actorOf(actor), freq_);

    if (stages) {
        std::optional<Vec2> place;
        if (jumps && target) place = target->position() + Vec2{target->direction() * Piece::CELL_WIDTH, 0};
        return playStages(length / freq_, place);
    }
    double start = Movements::atSpeed(Movements::length(kind, "start"), freq_);
    double rest = Movements::atSpeed(Movements::length(kind, "hit"), freq_);
    skillTimer_ =
        clock_.delay(start, [this, rest] { skillTimer_ = clock_.delay(rest, [this] { skillIsOver(); }); });
}

void Figure::playStages(double seconds, std::optional<Vec2> target) {
    auto length = [this](const char* part) { return Movements::length("stages", part) / freq_; };
    double before = length("start"), after = length("over");
    skillTimer_ = clock_.move(before, [this, seconds, before, after, target] {
        if (target) {
            leftFrom_ = position();
            placeAt(*target);
        }
        skillTimer_ = clock_.move(seconds - before - after, [this, after] {
            if (leftFrom_) placeAt(*std::exchange(leftFrom_, {}));
            skillTimer_ = clock_.move(after, [this] { skillIsOver(); });
        });
    });
}

void Figure::skillIsOver() {
    removeSkillAct();
    if (frame_.empty()) return wait();
    // What follows may have begun on this very tick. It is to be seen, though by the rules the figure waits.
    act_ = Act::Wait;
}

void Figure::removeSkillAct() {
    act_ = Act::None;
    skillTimer_.stop();
    if (!std::exchange(inSkill_, false)) return;
    view_->endSkill();
    if (leftFrom_) placeAt(*std::exchange(leftFrom_, {}));
}

void Figure::hit(std::function<void()> callback) {
    act_ = Act::Hurt;
    playView("hurt1");
    addTickEvt("hurt1", [this, callback = std::move(callback)] {
        playView("hurt2");
        addTickEvt("hurt2", callback);
    });
}

void Figure::hitAndWait() {
    if (act_ != Act::Hurt) hit([this] { wait(); });
}

void Figure::breakAct(int strength, std::function<void()> callback) {
    actTimer_.stop();
    removeSkillAct();
    if (strength == 1) return hit(std::move(callback));
    hit();
    if (strength == 2) {
        view_->knockUp();
        moveTo(position(), 0.4, std::move(callback));
        return;
    }
    Piece back = direction_ > 0 ? piece_.prev() : piece_.next();
    moveTo(back.getPos(), 0.2, [this, back, callback = std::move(callback)] {
        piece_ = back;
        // It may have died on the way, or begun something else.
        if (act_ == Act::Hurt) playView("hurt2");
        moveTo(position(), 0.2, callback);
    });
}

void Figure::fallDead(std::function<void()> callback) {
    actTimer_.stop();
    layer_ = Layer::Base;
    stop();
    playView("die");
    addTickEvt("die", std::move(callback));
}

void Figure::die(std::function<void()> callback) {
    fallDead(std::move(callback));
    state_ = State::Die;
    dying_ = std::move(actTimer_);
}

void Figure::relive(std::function<void()> callback) {
    state_ = State::Rest;
    fallDead([this, callback = std::move(callback)] {
        view_->revive();
        reviveTimer_ = clock_.delay(Movements::length("revive", "strike", "start"), [this, callback] {
            wait();
            state_ = State::Active;
            callback();
        });
    });
}

bool Figure::getUp() {
    if (state_ != State::Rest || !visible_) return false;
    reviveTimer_.stop();
    wait();
    state_ = State::Active;
    return true;
}

void Figure::jump(std::function<void()> callback) {
    playThen("jump1", [this, callback = std::move(callback)] {
        view_->land();
        playThen("jump2", callback);
    });
}

void Figure::jumpIn(std::function<void()> callback) {
    forward();
    playThen("in", std::move(callback));
}

void Figure::jumpBack(bool returns, std::function<void()> callback) {
    view_->removeLastSkill();
    forward();
    playThen(returns ? "back2" : "back1", std::move(callback));
}

void Figure::out(double seconds, std::function<void()> callback) {
    constexpr double screenWidth = 1136;
    // It leaves from its own place, though its skill has led it to a target: going back later would hold it
    // here.
    if (leftFrom_) placeAt(*std::exchange(leftFrom_, {}));
    playView("change");
    backward();
    moveTo({direction_ > 0 ? -100 : screenWidth + 100, position().y}, seconds, std::move(callback));
}

void Figure::rush(const Piece& piece, double seconds, std::function<void()> callback) {
    setNewPiece(piece);
    if (isDummy_) {
        updatePos();
        act_ = Act::Fall;
        playThen("fall", [this, callback = std::move(callback)] {
            act_ = Act::None;
            if (callback) callback();
        });
        return;
    }
    walk();
    moveTo(piece.getPos(), seconds, [this, callback = std::move(callback)] {
        wait();
        if (callback) callback();
    });
}

void Figure::addSkillEffect(const std::string& effect, int direction, std::function<void()> onHit) {
    view_->addSkillEffect(effect, direction);
    if (!onHit) return;
    std::erase_if(effects_, [](const Timer& timer) { return !timer.pending(); });
    effects_.push_back(clock_.delay(Movements::length(effect, "strike", "start"), std::move(onHit)));
}

void Figure::addLastSkill(const std::string& effect) {
    view_->addLastSkill(effect);
}

void Figure::clearEffects() {
    effects_.clear();
    view_->clearEffects();
}

void Figure::pause(bool effectsToo) {
    for (Timer* timer : {&move_, &actTimer_, &dying_, &skillTimer_, &reviveTimer_}) timer->pause();
    if (effectsToo)
        for (Timer& effect : effects_) effect.pause();
    view_->pause(effectsToo);
}

void Figure::resume() {
    for (Timer* timer : {&move_, &actTimer_, &dying_, &skillTimer_, &reviveTimer_}) timer->resume();
    for (Timer& effect : effects_) effect.resume();
    view_->resume();
}

void Figure::stop() {
    if (act_ == Act::Fall) return;
    actTimer_.stop();
    reviveTimer_.stop();
    removeSkillAct();
    frame_.clear();
    if (state_ != State::Die) view_->stop();
}
