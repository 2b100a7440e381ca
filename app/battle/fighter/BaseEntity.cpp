#include "battle/fighter/BaseEntity.h"

#include "battle/BattleError.h"
#include "battle/actions/AttackAct.h"
#include "battle/actions/HelpAttackAct.h"
#include "battle/actions/InterveneAct.h"
#include "battle/actions/MainSkillAct.h"
#include "battle/actions/MoveAct.h"
#include "battle/actions/RushAct.h"
#include "battle/actions/SkillAct.h"
#include "battle/actions/WaitAct.h"
#include "battle/field/FightManager.h"
#include "battle/field/Stage.h"
#include "gamedata/battle/FightDM.h"
#include "gamedata/heroes/HeroKind.h"

#include <algorithm>
#include <cmath>

using State = Figure::State;

namespace {

/// Somebody with a second look gets it with the third skill.
std::string animationOf(const HeroTable& hero) {
    const std::string& asset = hero.kind->asset;
    return asset == "zhouyu" ? asset + (hero.skillLv[2] > 0 ? "2" : "1") : asset;
}

} // namespace

BaseEntity::BaseEntity(FightManager& manager, const Fighter& record, int direction)
    : manager(manager)
    , baseData(record)
    , hero(manager.clock, animationOf(record.hero), direction)
    , values(record)
    , skills(record.hero)
    , foes(*this)
    , mainSkill(*this)
    , buffEntity_(std::make_unique<BuffEntity>(*this)) {
    initHp();
}

BaseEntity::~BaseEntity() = default;

double BaseEntity::getAttribute(Attribute attribute) {
    double own = values.whole(attribute);
    double value = std::max(0.0, own + buffEntity_->sum(&BuffMovie::buffAddition, own, attribute));
    return std::ceil(buffEntity_->changed(value, &BuffMovie::changeAttribute));
}

Dice& BaseEntity::dice() {
    return manager.dice;
}

double BaseEntity::ignorePhysicalDefence(double defence) {
    return buffEntity_->sum(&BuffMovie::ignorePhysicalDefence, defence);
}

double BaseEntity::ignoreMagicDefence(double defence) {
    return buffEntity_->sum(&BuffMovie::ignoreMagicDefence, defence);
}

double BaseEntity::getActRate() const {
    return buffEntity_->changed(1, &BuffMovie::getFreqencyRate);
}

double BaseEntity::updateMaxHp() {
    return maxHp_ = baseData.hero.heroMaxHp ? static_cast<double>(*baseData.hero.heroMaxHp)
                                            : getAttribute(Attribute::maxHp);
}

void BaseEntity::initHp() {
    updateMaxHp();
    hp_ = baseData.hero.heroHp ? std::min(maxHp_, static_cast<double>(*baseData.hero.heroHp)) : maxHp_;
    update();
}

void BaseEntity::updateHp(bool full) {
    updateMaxHp();
    if (full) hp_ = maxHp_;
}

void BaseEntity::setHp(double hp) {
    hp_ = std::clamp(hp, 0.0, maxHp_);
}

void BaseEntity::nextAction() {
    // Who rests behind another leaves its lane alone.
    if (hero.isActive()) setController(false);
    curAction_ = {};
    if (manager.battleCompleted()) return;
    // Who has stepped aside dies when it is back: else its rear, busy in its place, would never follow it.
    if (!hero.isActive()) return;
    if (std::exchange(isMortal_, false)) return die();
    // It was hurt while it stood aside.
    if (hp_ <= 0) return fallen();
    if (buffEntity_->any(&BuffMovie::limitAct)) {
        foes.setMyOpponent(nullptr);
        manager.removeLockedMe(*this);
        return procWait();
    }
    foes.clearDieOpponent();
    auto act = [this](BaseEntity& enemy) {
        foes.setMyOpponent(&enemy);
        enemy.foes.addLockedMe(*this);
        procAct();
        setController(true);
    };
    if (!foes.lockedMe().empty()) {
        for (BaseEntity* enemy : foes.lockedMe())
            if (inRange(*enemy)) return act(*enemy);
        foes.setMyOpponent(nullptr);
        return procWait();
    }
    BaseEntity* enemy = manager.seekOpponent(*this);
    if (!enemy) {
        if (lockAtRow) return procWait();
        return hero.wait();
    }
    if (!enemy->hero.isActive()) return procWait();
    if (inRange(*enemy)) return act(*enemy);
    foes.setMyOpponent(enemy);
    enemy->foes.addLockedMe(*this);
    procMove();
}

void BaseEntity::procAct() {
    hadDoMainSkill_ = false;
    hadAct_ = true;
    if (!canDoMainSkill()) createAction(skills.next());
}

void BaseEntity::setCurAction(Ref<BaseAction> action) {
    stopCurAction();
    curAction_ = std::move(action);
    if (!dynamic_cast<WaitAct*>(curAction_.get())) manager.noteDeed();
    Ref<BaseAction> started = curAction_;
    started->start();
}

void BaseEntity::stopCurAction() {
    if (Ref<BaseAction> action = std::exchange(curAction_, {})) action->stop();
}

void BaseEntity::procMove() {
    setCurAction(make<MoveAct>(*this));
}

void BaseEntity::procWait(double seconds) {
    setCurAction(make<WaitAct>(*this, seconds));
}

void BaseEntity::rushAct(const Piece& piece, double delay, double wait) {
    setCurAction(make<RushAct>(*this, piece, delay, wait));
}

bool BaseEntity::createAction(int number) {
    stopCurAction();
    if (number > 0 && buffEntity_->any(&BuffMovie::limitSkill)) number = SkillSet::Normal;
    const FighterSkill& skill = skills.skillInfo(number);
    switch (skill.data.skillType) {
    case SKILL_TYPE_NORMAL: setCurAction(make<AttackAct>(*this, skill)); return true;
    case SKILL_TYPE_ACTIVE: setCurAction(make<SkillAct>(*this, skill)); return true;
    case SKILL_TYPE_MAIN: break;
    default: throw BattleError("武将特性不能使用动画效果");
    }
    mainSkill.reduceMp();
    if (const FighterSkill* weapon = mainSkill.triggerShenbingSkill()) {
        mainSkill.setCool(weapon->data);
        setCurAction(make<MainSkillAct>(*this, *weapon));
    } else {
        mainSkill.setCool(skill.data);
        setCurAction(createMainSkill(skill));
    }
    return true;
}

Ref<BaseAction> BaseEntity::createMainSkill(const FighterSkill& skill) {
    return make<SkillAct>(*this, skill);
}

bool BaseEntity::createHelpAction() {
    BaseEntity* front = manager.getStateHero(*this, State::Active);
    // While others hold the battle for their skills, it may be ready again before it has left.
    if (!front || front == this) return false;
    mainSkill.reduceMp();
    const FighterSkill* weapon = mainSkill.triggerShenbingSkill();
    const FighterSkill& skill = weapon ? *weapon : skills.skillInfo(SkillSet::A);
    mainSkill.setCool(skill.data);
    setCurAction(make<HelpAttackAct>(*this, skill, *front));
    return true;
}

bool BaseEntity::inRange(const BaseEntity& enemy) const {
    return enemy.hero.isActive() && manager.checkEntityRange(*this, enemy);
}

bool BaseEntity::canDoMainSkill() {
    if (!manager.battleStart || !hadAct_ || hadDoMainSkill_ || !hero.isActive() || hp_ <= 0) return false;
    bool cast = !mainSkill.hadLimitMainSkill() && manager.rounds.actSkill(*this);
    if (mainEntity_ && mainEntity_->mainSkill.hadLimitMainSkill()) cast = false;
    if (cast) hadDoMainSkill_ = true;
    return cast;
}

bool BaseEntity::doMainskill() {
    bool started = false;
    if (manager.battleCompleted() || (baseData.first && !hero.isActive())) return false;
    if (baseData.first) {
        setController(false);
        stopAct();
        started = createAction(SkillSet::A);
    } else {
        started = createHelpAction();
    }
    mainSkill.forgetWeapon();
    return started;
}

void BaseEntity::updateController() {
    setController(!mainSkill.hadLimitMainSkill());
}

void BaseEntity::join() {
    hero.stop();
    hero.setVisible(true);
    hero.ready();
}

void BaseEntity::rest() {
    hero.stop();
    hero.rest();
    hero.setVisible(false);
    buffEntity_->rest();
}

void BaseEntity::fight() {
    goldenBody_ = false;
    hero.wait();
    hero.active();
    buffEntity_->active();
    skills.restart();
}

void BaseEntity::leave() {
    stopAct();
    hero.setChangeState();
    buffEntity_->pause();
}

void BaseEntity::comeBack() {
    hero.active();
    buffEntity_->resume();
    // No action follows after the end.
    if (manager.battleCompleted()) hero.wait();
}

void BaseEntity::help() {
    hero.active();
    hero.wait();
    goldenBody_ = true;
}

void BaseEntity::helpFinish() {
    hero.toLayer(false);
    rest();
}

void BaseEntity::comeOn(BaseEntity& front) {
    front.stopAct();
    front.buffEntity_->clear();
    front.hero.setChangeState();
    foes.acceptOpp(front.foes);
    front.foes.clearOpponent();
    hero.setNewPiece(front.hero.piece());
    baseData.first = true;
    front.baseData.first = false;
    mainEntity_ = nullptr;
    exchangeHeads();
    setCurAction(make<InterveneAct>(*this));
}

void BaseEntity::disappear() {
    foes.clearOpponent();
    hero.view().fadeOut();
}

void BaseEntity::finish(End end) {
    buffEntity_->clear();
    stop();
    hadAct_ = false;
    if (end == End::Win)
        hero.win();
    else
        hero.wait();
}

void BaseEntity::pause() {
    buffEntity_->pause();
    pauseAct();
}

void BaseEntity::resume() {
    buffEntity_->resume();
    resumeAct();
}

void BaseEntity::stop() {
    stopAct();
    clearHeroSkill();
    buffEntity_->clear();
}

void BaseEntity::pauseAct(bool effectsToo) {
    hero.pause(effectsToo);
    if (curAction_) curAction_->pause();
    for (const auto& skill : heroSkills_) skill->pause();
}

void BaseEntity::resumeAct() {
    hero.resume();
    for (const auto& skill : heroSkills_) skill->resume();
    if (Ref<BaseAction> action = curAction_)
        action->resume();
    else
        nextAction();
}

void BaseEntity::stopAct(bool keepAction) {
    if (!keepAction) stopCurAction();
    hero.stop();
    buffEntity_->resume();
}

void BaseEntity::stopActAndWait() {
    stopAct();
    procWait(FightDM::breakDealy);
}

void BaseEntity::hurt(double amount, bool crit, int breakLevel) {
    if (goldenBody_) {
        if (breakLevel > 0 && hero.isActive()) hero.breakAct(1, {});
        return;
    }
    double damage = std::ceil(std::abs(amount));
    if (hero.state() == State::Die || isMortal_ || damage == 0) return;
    if (breakLevel > 0) clearHeroSkill();
    hp_ = std::max(0.0, hp_ - damage);
    hero.toLayer(false);
    hero.view().showHp(-damage, crit);
    if (hp_ > 0) {
        breakAct(breakLevel, [this, damage] { mainSkill.hurtMp(damage); });
    } else {
        if (hero.isActive()) fallen();
        mainSkill.hurtMp(damage);
    }
    update();
    if (hpChangeCallback) hpChangeCallback(-damage);
}

void BaseEntity::fallen() {
    stopCurAction();
    constexpr int64_t lastGasp = 1;
    if (std::optional<int> skill = skills.withCondition(lastGasp)) {
        createAction(*skill);
        isMortal_ = true;
    } else if (BuffMovie* buff = buffEntity_->getReliveBuff()) {
        relive(*buff);
    } else {
        die();
    }
}

void BaseEntity::breakAct(int level, std::function<void()> callback) {
    if (level <= 0) return callback();
    if (!hero.isActive()) return;
    hero.breakAct(level, [this, callback = std::move(callback)] {
        if (buffEntity_->any(&BuffMovie::keepStill) || hero.act() != Figure::Act::Hurt) return;
        hero.wait();
        callback();
    });
}

void BaseEntity::die() {
    if (hero.state() == State::Die) return;
    hp_ = 0; // Somebody may have healed it during its last breath.
    hadAct_ = false;
    stop();
    hero.die([this] {
        hero.clearEffects();
        disappear();
        manager.updateDie(*this);
    });
    update();
    manager.deathForBuff(*this);
}

void BaseEntity::relive(BuffMovie& buff) {
    Ref<BuffMovie> kept(&buff);
    double hp = buff.relive(maxHp_);
    stop();
    hero.relive([this] { nextAction(); });
    addHp(hp);
}

bool BaseEntity::canInterrupt() {
    Ref<BaseAction> action = curAction_;
    return !action || action->interrupt();
}

void BaseEntity::interruptSkillAct() {
    if (hero.act() != Figure::Act::Skill || !canInterrupt()) return;
    stopAct();
    hero.wait();
    procWait(FightDM::breakDealy);
}

void BaseEntity::addHeroSkill(HeroSkill& skill) {
    std::erase_if(heroSkills_, [](const auto& former) { return !former->goesOn(); });
    heroSkills_.emplace_back(&skill);
}

void BaseEntity::clearHeroSkill() {
    for (const auto& skill : std::exchange(heroSkills_, {})) skill->depose();
}

void BaseEntity::dodge() {
    hero.view().showLabel("shanbi");
    manager.stage.playSound("dodge");
}

void BaseEntity::immune(int formulaType) {
    hero.view().showLabel(formulaType == FORMULA_TYPE_PHYSICAL ? "wmianyi"
                          : formulaType == FORMULA_TYPE_MAGIC  ? "fmianyi"
                                                               : "mainyi");
}

void BaseEntity::addHp(double amount) {
    double healed = std::ceil(amount);
    if (healed <= 0 || hero.state() == State::Die) return;
    hp_ = std::min(maxHp_, hp_ + healed);
    hero.view().showHp(healed, false);
    update();
    if (hpChangeCallback) hpChangeCallback(healed);
}

double BaseEntity::battleHeal() {
    if (!hero.alive()) return 0;
    double own = values.getBaseAttribute(Attribute::heal);
    double healed = std::ceil(
        own + values.getSpecAttribute(Attribute::heal, own) +
        buffEntity_->sum(&BuffMovie::buffAddition, values.getBaseAttribute(Attribute::maxHp), Attribute::heal));
    addHp(healed);
    return healed;
}

double BaseEntity::suck(double damage) {
    double healed = std::ceil(values.getSpecAttribute(Attribute::suck, damage) +
                              buffEntity_->sum(&BuffMovie::buffAddition, damage, Attribute::suck));
    addHp(healed);
    return healed;
}

void BaseEntity::thorns(BaseEntity& attacker, double damage) {
    double reflected = std::ceil(values.getSpecAttribute(Attribute::thorns, damage) +
                                 buffEntity_->sum(&BuffMovie::thorns, damage));
    if (reflected <= 0) return;
    attacker.hurt(reflected);
    mainSkill.killMp(attacker);
}

void BaseEntity::defaultSkill() {
    enum Valid { OnField = 0, OffField = 1, Always = 2 };
    bool started = false;
    for (int number : {SkillSet::Weapon, SkillSet::E, SkillSet::D, SkillSet::C, SkillSet::B}) {
        const FighterSkill* skill = skills.find(number);
        if (!skill || skill->data.skillType != SKILL_TYPE_PASSIVE) continue;
        int valid = skill->data.validType;
        bool holds = (valid == OnField && hero.isActive()) ||
                     (valid == OffField && hero.state() == State::Rest) ||
                     (valid == Always && hero.alive() && validBuff_);
        if (!holds) continue;
        make<HeroSkill>(*this, *skill)->start();
        started = true;
    }
    validBuff_ = false;
    if (started) initHp();
}

void BaseEntity::addSceneBuff(const Buff& buff) {
    static const Skill scene;
    addBuff(nullptr, scene, buff);
    initHp();
}

void BaseEntity::addBuff(BaseEntity* caster, const Skill& skill, const Buff& buff,
                         std::optional<double> damage) {
    if (hero.state() == State::Die) return;
    if (buff.spacial > 0 && buff.spacial != kind().spacial) return;
    BuffSource source{caster, &skill, &buff, damage};
    if (buff.relateSkill > 0) return buffEntity_->addSkillBuff(source);
    buffEntity_->addView(source);
    if (buff.buffType == BUFF_TYPE_MAGIC && buff.magicEffect == MagicEffect::Chain)
        manager.stage.addChainEntity(*this, SkillAsset::find(skill.asset));
}
