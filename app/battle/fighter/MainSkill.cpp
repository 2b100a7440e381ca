#include "battle/fighter/MainSkill.h"

#include "battle/field/FightManager.h"
#include "battle/fighter/BaseEntity.h"
#include "gamedata/heroes/HeroKind.h"

#include <algorithm>
#include <cmath>

std::optional<double> MainSkill::getNeedMp() const {
    if (entity_.kind().spacial <= 0) return {};
    return std::max(0.0, FormulaDM::needMp(entity_.kind().spacial) -
                             entity_.buffEntity().sum(&BuffMovie::canReduceMp));
}

void MainSkill::addMp(double energy) {
    if (energy <= 0) return;
    entity_.manager.info.addMp(entity_, std::ceil(energy));
    entity_.update();
    entity_.canDoMainSkill();
}

void MainSkill::reduceMp() {
    entity_.manager.info.reduceMp(entity_, getNeedMp().value_or(0));
    entity_.update();
}

void MainSkill::actMp() {
    double energy = FormulaDM::perMp(entity_.kind());
    addMp(energy + entity_.buffEntity().sum(&BuffMovie::actMp, energy));
}

void MainSkill::hurtMp(double damage) {
    double energy = FormulaDM::hurtMp(damage, entity_.getAttribute(Attribute::maxHp), entity_.kind());
    addMp(energy + entity_.buffEntity().sum(&BuffMovie::hurtMp, energy));
}

void MainSkill::killMp(BaseEntity& target) {
    if (target.hero.state() != Figure::State::Die || std::exchange(target.mainSkill.hadKill_, true)) return;
    entity_.hero.view().showKillMana(FormulaDM::awardMp);
    addMp(FormulaDM::awardMp);
}

double MainSkill::manaRegen() {
    double gained =
        std::ceil(entity_.values.getSpecAttribute(Attribute::energy, FormulaDM::maxMp) +
                  entity_.buffEntity().sum(&BuffMovie::buffAddition, FormulaDM::maxMp, Attribute::energy));
    if (gained <= 0) return 0;
    entity_.hero.view().showMana(gained);
    addMp(gained);
    return gained;
}

double MainSkill::getSkillCdTime() const {
    double cooldown = entity_.kind().skillCd;
    return std::max(1.0, (cooldown - entity_.buffEntity().sum(&BuffMovie::reduceCD, cooldown)) * 10) / 10;
}

void MainSkill::setCool(const Skill& skill) {
    entity_.manager.info.setRestTime(entity_, skill.totalTime);
    cdTimeData_.emplace(entity_.manager.clock, skill.totalTime + getSkillCdTime());
}

bool MainSkill::hadLimitMainSkill() const {
    return entity_.buffEntity().any(&BuffMovie::limitSkill) || entity_.buffEntity().any(&BuffMovie::limitAct);
}

bool MainSkill::canDoSbSkill() {
    if (std::exchange(judgeSb_, true)) return sbSkillEable_;
    const FighterSkill* weapon = entity_.skills.find(SkillSet::Weapon);
    return sbSkillEable_ = weapon && static_cast<double>(*entity_.dice().randomInt(1, 100)) < weapon->data.prob;
}

const FighterSkill* MainSkill::triggerShenbingSkill() {
    return std::exchange(sbSkillEable_, false) ? entity_.skills.find(SkillSet::Weapon) : nullptr;
}
