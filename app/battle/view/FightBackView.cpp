#include "battle/view/FightBackView.h"

#include "battle/fighter/BaseEntity.h"
#include "battle/skills/SkillAsset.h"
#include "battle/view/ChainMovie.h"
#include "battle/view/FighterView.h"
#include "battle/view/SkillMovie.h"
#include "engine/pictures/Armature.h"
#include "engine/pictures/ColorLayer.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "gamedata/battle/FightBackDM.h"
#include "kit/Effect.h"
#include "kit/Place.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"

namespace {

constexpr Vec2 Middle = {Screen::Design.width / 2, Screen::Design.height / 2};
constexpr double Shaken = 8; ///< how far the field moves at most

} // namespace

FightBackView::FightBackView(const std::string& background)
    : rest_{(GAME_SIZE_WIDTH - Screen::Design.width) / 2, GAME_ORIGIANL_Y} {
    setPosition(rest_);
    addPlace(background);
    mask_ = add<ColorLayer>(Color{0, 0, 0}, 0, Size{pageWidth() * 1.5, Screen::size().height * 1.5});
    place(mask_, Middle, Center);
    page_ = add<Node>();
    fightLayer_ = page_->add<Node>();
    chainLayer_ = page_->add<Node>();
    chainLayer_->setCascadeOpacity(true);
    for (ChainMovie*& chain : chains_) chain = chainLayer_->add<ChainMovie>();
    overheads_ = page_->add<Node>();
    skillLayer_ = place(add<Node>(), Middle);
    skillLayer_->setCascadeOpacity(true);
    banner_ = place(add<Node>(), Middle);
}

double FightBackView::pageWidth() {
    return GAME_SIZE_WIDTH;
}

void FightBackView::addPlace(const std::string& background) {
    constexpr double beside = 144; ///< that a long window shows left of the field
    const auto [pictures, fires] = FightBackDM::getData(background);
    place_ = add<Node>();
    double x = 0, height = Screen::Design.height;
    for (const std::string& file : pictures) {
        auto* picture = place(place_->add<Sprite>(file), {x, Middle.y}, Left);
        x += picture->size().width;
        height = std::max(height, picture->size().height);
    }
    if (!fires.empty()) addLoop(place_, {0, Middle.y}, {fires.c_str(), fires.c_str()});
    // On nearly square windows the sky has to reach higher, and nowhere may a shake bare the edge.
    double scale = std::max(1.0, (Screen::size().height + 2 * Shaken) / height);
    place_->setScale(scale);
    place_->setPosition(Middle.x - (Middle.x + beside) * scale, Middle.y * (1 - scale));
}

void FightBackView::prepareSkills(const BaseEntity& entity) {
    using namespace SkillMovie;
    for (int number = 0; number < SkillSet::Count; ++number) {
        const FighterSkill* skill = entity.skills.find(number);
        if (!skill || !skill->asset) continue;
        const SkillAsset& asset = *skill->asset;
        if (skill->data.isSb) ahead_["sb_bishaziti"] = ahead_["sb_suduxian"] = WeaponFolder;
        if (!asset.actor.empty()) ahead_[entity.hero.actorOf(asset.actor)] = HeroFolder;
        for (const std::string* effect :
             {&asset.self_ef, &asset.self_last_ef, &asset.opp_target_ef, &asset.opp_sb_ef, &asset.screen_ef})
            ahead_[*effect] = SkillFolder;
    }
    for (const char* nothing : {"", "ZhanShenMovie"}) ahead_.erase(nothing);
}

void FightBackView::update() {
    if (!ahead_.empty()) {
        auto next = ahead_.extract(ahead_.begin());
        SkillMovie::prepare(next.key(), next.mapped());
    }
    for (const auto& [entity, hero] : heroes_) hero->update();
    if (calm_ > 0) --calm_;
    // What others' skills have left in the air stands still while somebody casts, and mustn't cover him.
    for (Node* layer : {skillLayer_, chainLayer_}) layer->setOpacity(255 - mask_->opacity());
}

void FightBackView::scrollTo(int page, double seconds, std::function<void()> callback) {
    double x = place_->position().x, way = pageWidth() * (page - pageNumber_);
    place_->run(moveTo(seconds, {x - way, place_->position().y}));
    page_->run(sequence({moveTo(seconds, {-way, 0}), call(std::move(callback))}));
    pageNumber_ = page;
}

void FightBackView::turnPage() {
    page_->setPosition({});
}

Vec2 FightBackView::onScreen(const BaseEntity& entity) const {
    return fightLayer_->toScreen(entity.hero.position());
}

FigureView* FightBackView::enter(const BaseEntity& entity) {
    FighterView* hero = fightLayer_->add<FighterView>(entity, overheads_);
    heroes_[&entity] = hero;
    prepareSkills(entity);
    return hero;
}

void FightBackView::leave(const BaseEntity& entity) {
    for (ChainMovie* chain : chains_) chain->forget(entity);
    auto hero = heroes_.find(&entity);
    if (hero == heroes_.end()) return;
    hero->second->remove();
    heroes_.erase(hero);
}

namespace {

/// Steps of a shake, 1 up, 2 left, 3 down, 4 right, and back to rest.
Action shaking(Vec2 rest, double way, double seconds, std::initializer_list<int> steps) {
    constexpr Vec2 ways[] = {{0, 1}, {-1, 0}, {0, -1}, {1, 0}};
    std::vector<Action> moves;
    for (int step : steps) moves.push_back(moveBy(seconds, ways[step - 1] * way));
    moves.push_back(moveTo(seconds, rest));
    return sequence(moves);
}

} // namespace

void FightBackView::shake() {
    run(shaking(rest_, Shaken, 0.05, {1, 2, 3, 4}));
}

void FightBackView::skillShake() {
    stopAllActions();
    setPosition(rest_);
    run(shaking(rest_, 5, 0.02, {1, 2, 3, 4, 1, 2, 3, 1, 2, 3, 4, 1, 2, 3, 3, 4, 1, 2, 3}));
}

void FightBackView::showMask(bool on) {
    constexpr int darkness = 200;
    constexpr double darkening = 0.15; // as long as the figures take
    mask_->stopAllActions();
    mask_->run(fadeTo(darkening, on ? darkness : 0));
}

void FightBackView::scaleScene(bool near) {
    constexpr double zoom = 1.2, column = 110, seconds = 0.1;
    if (near)
        return void(
            run(together({scaleTo(seconds, zoom), moveTo(seconds, {(rest_.x - column) * zoom, rest_.y})})));
    stopAllActions();
    setScale(1);
    setPosition(rest_);
}

void FightBackView::showTimeUp() {
    auto* sign = banner_->add<Sprite>(commonImage("fight/timeup.png"));
    sign->setScale(2);
    sign->run(sequence({scaleTo(0.4, 1, Ease::BackOut), delay(1), removeSelf()}));
}

void FightBackView::playBisha(const std::function<void()>& callback) {
    Ref<Armature> banner = SkillMovie::once("sb_bishaziti", SkillMovie::WeaponFolder);
    if (!banner) return callback();
    banner->after(banner->movementLength("start") / 60.0, callback);
    banner_->addChild(banner, 1);
}

void FightBackView::playSuduxian(bool on) {
    if (suduxian_) std::exchange(suduxian_, {})->remove();
    if (!on) return;
    suduxian_ = SkillMovie::looping("sb_suduxian", SkillMovie::WeaponFolder);
    banner_->addChild(suduxian_);
}

void FightBackView::playShanbai() {
    constexpr int second = 60;
    // Each bolt of a volley asks for one: the whole field would flicker.
    if (std::exchange(calm_, second) > 0) return;
    banner_->addChild(SkillMovie::once("sb_shanbai", SkillMovie::WeaponFolder));
}

void FightBackView::playScreenSkill(const std::string& effect, double speed, const BaseEntity& caster,
                                    const std::vector<BaseEntity*>& targets) {
    auto play = [&](const std::string& name, Vec2 place) {
        Ref<Armature> movie = SkillMovie::once(name, SkillMovie::SkillFolder, speed);
        if (!movie) return;
        movie->setScale(caster.direction(), 1);
        movie->setPosition(place);
        skillLayer_->addChild(movie);
    };
    if (effect != "ZhanShenMovie") return play(effect, {});
    for (const BaseEntity* target : targets) play("skill_lvbu_zskw", target->hero.position() - Middle);
}

void FightBackView::addChainEntity(const BaseEntity& entity, const SkillAsset* asset) {
    if (asset) chains_[entity.direction() > 0 ? 0 : 1]->add(entity, asset->extend_ef);
}

void FightBackView::pauseSkills() {
    for (Node* layer : {skillLayer_, chainLayer_}) SkillMovie::setPaused(layer, true);
}

void FightBackView::resumeSkills() {
    for (Node* layer : {skillLayer_, chainLayer_}) SkillMovie::setPaused(layer, false);
}

void FightBackView::stopSkills() {
    skillLayer_->removeAllChildren();
}

int64_t FightBackView::playSound(const std::string& name) {
    return ManagerSound::playSound(name);
}

void FightBackView::pauseSound(int64_t sound) {
    Audio::pauseSound(sound);
}

void FightBackView::resumeSound(int64_t sound) {
    Audio::resumeSound(sound);
}

void FightBackView::stopSound(int64_t sound) {
    Audio::stopSound(sound);
}
