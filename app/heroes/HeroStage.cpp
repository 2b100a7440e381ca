#include "heroes/HeroStage.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/Button.h"
#include "kit/icons/ArmatureHelper.h"
#include "kit/icons/HeroHead.h"
#include "player/heroes/HeroBO.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"

#include <algorithm>

namespace {

struct Act {
    const char* movement;
    bool loop;
};
constexpr Act Acts[] = {{"wait", true}, {"walk", true}, {"attack", false}};

constexpr Vec2 Feet = {205, 92};
/// Figures are made for the battlefield; here one fills the stage.
constexpr double FigureScale = 1.36;
constexpr Rect FigureTouch = {-90, -20, 180, 250};

void addAura(Node* on, int camp) {
    struct Aura {
        const char* skeleton;
        const char* name;
    };
    constexpr Aura auras[] = {{"ui_hero_blue", "SX_lanse_mc"},
                              {"ui_hero_green", "SX_lvse_mc"},
                              {"ui_hero_red", "SX_hongse_mc"},
                              {"ui_hero_yellow", "SX_huangse_mc"}};
    const Aura& aura = auras[std::clamp(camp, 1, 4) - 1];
    Ref<Armature> light = ArmatureHelper::createEffect(aura.name, aura.skeleton);
    light->setOpacity(90);
    light->setScale(1.2);
    light->play({}, true);
    on->addChild(light);
}

} // namespace

HeroStage::HeroStage(const ShownHero& shown, double grown, const std::string& card)
    : shown_(shown)
    , feet_(nullptr) {
    setAnchor(Center);
    setSize(Extent);
    const HeroKind& kind = *shown_.get().kind;
    place(add<Sprite>(commonImage(card)), middleOf(this));
    feet_ = place(add<Node>(), Feet);
    addAura(feet_, kind.camp);
    addFigure(FigureScale * grown);
    if (kind.spacial > 0) {
        auto* vocation = add<Sprite>(commonImage("hero_vocation_" + std::to_string(kind.spacial) + ".png"));
        place(vocation, {50, 290});
    }
    if (kind.grade > 0) place(add<Sprite>(HeroBO::getGradeAsset(kind)), {56, 46});
    refresh();
}

void HeroStage::addFigure(double scale) {
    auto* touch = feet_->add<Button>([this] { playNext(); });
    touch->setSound("");
    touch->setAnchor(LowerLeft);
    touch->setPosition(FigureTouch.x, FigureTouch.y);
    touch->setSize({FigureTouch.width, FigureTouch.height});
    Ref<Armature> figure = createHeroFigure(shown_.get());
    figure_ = figure.get();
    figure_->setScale(scale * 0.8);
    figure_->run(scaleTo(0.3, scale, Ease::BackOut));
    figure_->onMovement([this](MovementEvent event, const std::string& movement, Armature*) {
        if (event != MovementEvent::Complete || movement != "attack") return;
        // Another page may show the same hero, and be further on.
        act(action_ == shown_.action() ? 0 : shown_.action());
    });
    feet_->addChild(figure);
}

void HeroStage::act(size_t action) {
    shown_.action() = action_ = action;
    figure_->play(Acts[action].movement, Acts[action].loop);
}

void HeroStage::playNext() {
    act((shown_.action() + 1) % std::size(Acts));
    if (Acts[action_].loop) return;
    if (const Skill* attack = SkillDM::getData(shown_.get().kind->skill))
        ManagerSound::playSound(SkillDM::getAsset(attack->asset)["sound"].toText());
}

void HeroStage::refresh() {
    if (action_ != shown_.action()) act(shown_.action());
    if (plate_) plate_->remove();
    if (stars_) stars_->remove();
    const HeroTable& hero = shown_.get();
    Ref<Node> plate = createHeroPlate(hero);
    plate_ = place(plate.get(), {20, Extent.height - 42}, Left);
    addChild(plate);
    constexpr double StarPitch = 40;
    // Another lord's name stands beneath those of his hero.
    double height = shown_.isOwn() ? 46 : 66, width = StarPitch * starsOf(hero.heroStar).count;
    stars_ = showBigStar(this, hero.heroStar, {(Extent.width - width) / 2, height}, StarPitch);
}

Ref<Armature> createHeroFigure(const HeroTable& hero) {
    std::string name = hero.kind->asset;
    // He has a plain and a splendid figure.
    if (name == "zhouyu") name += hero.quality > 2 ? "2" : "1";
    Ref<Armature> figure = ArmatureHelper::createArmature(name, "image/animation/hero/");
    figure->play("wait", true);
    return figure;
}
