#include "battle/view/FighterView.h"

#include "battle/field/FightManager.h"
#include "battle/fighter/BaseEntity.h"
#include "battle/view/FightHelper.h"
#include "battle/view/GhostMovie.h"
#include "battle/view/HpBar.h"
#include "battle/view/SkillMovie.h"
#include "engine/pictures/Armature.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"
#include "kit/icons/ArmatureHelper.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr Color Dark = {150, 150, 150};
/// What lies over what above its head: wounds over all else.
enum Z : int { KillZ = 0, WordZ = 15, GainZ = 100, WoundZ = 200 };

/// Goes a part of the way, so that nothing jumps.
double towards(double from, double to) {
    constexpr double share = 0.25, near = 0.004;
    return std::abs(to - from) < near ? to : from + (to - from) * share;
}

uint8_t towards(uint8_t from, uint8_t to) {
    return static_cast<uint8_t>(from + std::clamp(to - from, -12, 12));
}

Table::Row assetOf(const Buff& buff) {
    int effect = buff.buffType == BUFF_TYPE_BUFF     ? int(buff.bufEffect)
                 : buff.buffType == BUFF_TYPE_DEBUFF ? int(buff.debufEffect)
                                                     : int(buff.magicEffect);
    return BuffDM::getAsset(buff.buffType, effect);
}

/// Two of a side may have come to the same spot.
bool standsInAnother(const BaseEntity& entity) {
    if (!entity.hero.onField()) return false;
    for (const BaseEntity* other : entity.manager.everybody()) {
        if (other == &entity) return false;
        if (other->direction() == entity.direction() && other->hero.onField() &&
            other->hero.position() == entity.hero.position())
            return true;
    }
    return false;
}

/// Before the figure or behind it.
int layerOf(const Table::Row& asset) {
    return asset["layer"] == 1 ? 1 : -1;
}

} // namespace

FighterView::FighterView(const BaseEntity& entity, Node* overheads)
    : entity_(entity)
    , overhead_(make<Node>()) {
    setCascadeColor(true);
    setCascadeOpacity(true);
    auto* shadow = add<Sprite>(commonImage("fight/mf_box_shadow.png"));
    behind_ = add<Node>();
    body_ = add<Node>();
    Ref<Armature> figure = ArmatureHelper::createArmature(entity.hero.asset(), SkillMovie::HeroFolder);
    figure_ = figure.get();
    body_->addChild(figure);
    effects_ = add<Node>();
    for (Node* part : {behind_, body_, effects_}) {
        part->setCascadeColor(true);
        part->setCascadeOpacity(true);
    }
    height_ = figure_->size().height;
    shadow->setScale(figure_->size().width * 1.3 / shadow->size().width);
    setScale(entity.hero.scale());

    overheads->addChild(overhead_);
    overhead_->setScale(entity.hero.scale());
    overhead_->setCascadeOpacity(true);
    overhead_->setCascadeColor(true);
    auto bar = make<HpBar>(entity.direction() > 0, entity.getHp() / entity.getMaxHp());
    hpBar_ = bar.get();
    hpBar_->setPosition(0, height_ + 5);
    hpBar_->setVisible(false);
    overhead_->addChild(bar, GainZ);
    update();
}

void FighterView::onExit() {
    overhead_->remove();
}

void FighterView::update() {
    constexpr double step = 30;
    const Figure& hero = entity_.hero;
    aside_ = towards(aside_, standsInAnother(entity_) ? -hero.direction() * step : 0);
    setPosition(hero.position() + Vec2{aside_, 0});
    if (z() != hero.order()) setZ(hero.order());
    setVisible(hero.visible());
    setScale(towards(scale(), hero.scale()));
    Color shade = color(), wanted = hero.dark() ? Dark : Color();
    if (shade != wanted) {
        uint8_t light = towards(shade.r, wanted.r);
        setColor({light, light, light});
    }
    for (Armature* figure : {figure_, skill_.get()})
        if (figure) figure->setScale(hero.facing(), 1);
    overhead_->setPosition(position() + body_->position());
    overhead_->setVisible(hero.visible());
    overhead_->setColor(color());
    bool hidesBuffs = skill_ && entity_.curAction() && entity_.curAction()->hidesBuffs();
    for (const BuffLook& look : buffs_) {
        // A skill hides what its caster wears, but not a ghost, which goes on striking.
        bool shows = !look.buff->hadFreeze() && (!hidesBuffs || look.place);
        for (const Ref<Node>& part : {look.movie, look.caption})
            if (part) part->setVisible(shows);
        if (look.place) look.movie->setPosition((*look.place - position()) * (1 / scale()));
    }
    hpBar_->setOpacity(hero.state() == Figure::State::Change ? 0 : 255);
    breathe();
}

void FighterView::breathe() {
    bool still = entity_.hero.isActive() && entity_.curAction() && !paused_ && !skill_ && !figure_->playing() &&
                 !entity_.buffEntity().any(&BuffMovie::keepStill);
    still_ = still ? still_ + 1 : 0;
    if (still_ > TimeUtil::StepsInTick) figure_->play("wait", true);
}

void FighterView::play(const std::string& movement, bool loop, double speed) {
    figure_->setSpeed(speed);
    figure_->play(movement, loop);
}

void FighterView::playSkill(const std::string& actor, double speed) {
    // Another's skill may have held up what strikes it, and when all go on, who casts is left out.
    resume();
    endSkill();
    skill_ = SkillMovie::held(actor, SkillMovie::HeroFolder, speed);
    if (!skill_) return;
    skill_->setScale(entity_.hero.facing(), 1);
    body_->addChild(skill_);
    figure_->setVisible(false);
}

void FighterView::endSkill() {
    if (skill_) std::exchange(skill_, {})->remove();
    figure_->setVisible(true);
}

void FighterView::stop() {
    figure_->stop();
}

void FighterView::pause(bool effectsToo) {
    paused_ = true;
    SkillMovie::setPaused(effectsToo ? this : body_, true);
}

void FighterView::resume() {
    paused_ = false;
    SkillMovie::setPaused(this, false);
}

void FighterView::addSkillEffect(const std::string& effect, int direction) {
    Ref<Armature> movie = SkillMovie::once(effect, SkillMovie::SkillFolder);
    if (!movie) return;
    movie->setScale(direction, 1);
    effects_->addChild(movie);
}

void FighterView::addLastSkill(const std::string& effect) {
    if (!behind_->children().empty()) return;
    Ref<Armature> movie = SkillMovie::looping(effect, SkillMovie::SkillFolder);
    if (!movie) return;
    movie->setScale(entity_.direction(), 1);
    behind_->addChild(movie);
}

void FighterView::removeLastSkill() {
    behind_->removeAllChildren();
}

void FighterView::clearEffects() {
    effects_->removeAllChildren();
    removeLastSkill();
}

void FighterView::land() {
    addChild(SkillMovie::once("shake", SkillMovie::EffectFolder), -1);
}

void FighterView::knockUp() {
    constexpr double height = 100, half = 0.2;
    body_->stopAllActions();
    body_->run(sequence({moveTo(half, {0, height}, Ease::QuadOut), moveTo(half, {0, 0}, Ease::QuadIn)}));
}

void FighterView::revive() {
    effects_->addChild(SkillMovie::once("revive", SkillMovie::SkillFolder));
}

void FighterView::fadeOut() {
    constexpr double lying = 2, fading = 1;
    hpBar_->setVisible(false);
    // Some buffs outlast their fighter: their words would hang in the air over nobody.
    while (!buffs_.empty()) removeBuff(*buffs_.back().buff);
    run(sequence({delay(lying), ::fadeOut(fading)}));
}

void FighterView::showHp(double change, bool crit) {
    constexpr double barTime = 1;
    hpBar_->setValue(entity_.getHp() / entity_.getMaxHp());
    overhead_->addChild(FightHelper::showHp(change, height_, crit, entity_.direction()),
                        change > 0 ? WordZ : WoundZ);
    if (change > 0) return;
    hpBar_->stopAllActions();
    hpBar_->run(sequence({show(), delay(barTime), hide()}));
}

void FighterView::showMana(double gain) {
    overhead_->addChild(FightHelper::showMana(gain, height_), GainZ);
}

void FighterView::showKillMana(double gain) {
    overhead_->addChild(FightHelper::showKillMana(gain, height_, entity_.direction()), KillZ);
}

void FighterView::showLabel(const std::string& name) {
    overhead_->addChild(FightHelper::showLabel(name, height_, entity_.direction()), WordZ);
}

void FighterView::showBuffText(const Buff& first, size_t count) {
    overhead_->addChild(FightHelper::showBuffText(first, count, height_), WordZ);
}

void FighterView::addBuff(const BuffMovie& buff) {
    const Buff& data = buff.buffData();
    if (data.isHide == 1) return;
    BuffLook& look = buffs_.emplace_back(BuffLook{&buff, {}, {}});
    if (data.buffType == BUFF_TYPE_MAGIC && data.magicEffect == MagicEffect::Summon) {
        const Piece& piece = entity_.hero.piece();
        Piece before = entity_.direction() > 0 ? piece.next() : piece.prev();
        look.movie = make<GhostMovie>(buff.extendEffect(), -entity_.direction());
        look.place = before.getPos();
        addChild(look.movie);
        return update();
    }
    Table::Row asset = assetOf(data);
    if (!buff.isQuiet()) {
        look.movie = SkillMovie::looping(asset["asset"].toText(), SkillMovie::BuffFolder);
        addChild(look.movie, layerOf(asset));
    }
    std::string word = asset["text"].toText();
    if (word.empty()) return;
    look.caption = make<Sprite>(std::string(SkillMovie::BuffFolder) + "txt/" + word + ".png");
    look.caption->setScale(1.3);
    overhead_->addChild(look.caption);
    arrangeCaptions();
}

std::vector<FighterView::BuffLook>::iterator FighterView::lookOf(const BuffMovie& buff) {
    return std::ranges::find(buffs_, &buff, &BuffLook::buff);
}

void FighterView::removeBuff(const BuffMovie& buff) {
    auto gone = lookOf(buff);
    if (gone == buffs_.end()) return;
    for (const Ref<Node>& part : {gone->movie, gone->caption})
        if (part) part->remove();
    buffs_.erase(gone);
    arrangeCaptions();
}

void FighterView::arrangeCaptions() {
    // Over the numbers of wounds and healing.
    const double firstLine = height_ + 70;
    constexpr Size word = {66, 30};
    std::vector<Node*> captions;
    for (const BuffLook& look : buffs_)
        if (look.caption) captions.push_back(look.caption.get());
    // Two in a line.
    for (size_t i = 0; i < captions.size(); ++i) {
        bool alone = i % 2 == 0 && i + 1 == captions.size();
        double x = alone ? 0 : i % 2 == 0 ? -0.5 : 0.5;
        captions[i]->setPosition(x * word.width, firstLine + static_cast<double>(i / 2) * word.height);
    }
}

void FighterView::playBuff(const BuffMovie& buff) {
    auto look = lookOf(buff);
    if (look == buffs_.end()) return;
    if (auto* ghost = dynamic_cast<GhostMovie*>(look->movie.get())) return ghost->attack();
    bool stillPlays = look->movie && look->movie->parent();
    if (stillPlays) return;
    Table::Row asset = assetOf(buff.buffData());
    look->movie = SkillMovie::once(asset["asset"].toText(), SkillMovie::BuffFolder);
    addChild(look->movie, layerOf(asset));
}
