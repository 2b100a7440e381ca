#include "lineup/ground/StandingHero.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"

namespace {

constexpr double Tall = 0.9;
constexpr double Breath = 1.3; // seconds in, and as many out
constexpr double BondPitch = 11;
constexpr Color Fallen = {28, 43, 48};

} // namespace

StandingHero::StandingHero(const HeroTable& hero, Looks looks)
    : heroId_(hero.heroId)
    , looks_(looks)
    , stature_(add<Node>())
    , figure_(place(stature_->add<Sprite>("image/npc/npc_" + hero.kind->asset + ".png"), {}, Bottom)) {
    setCascadeOpacity(true);
    stature_->setCascadeOpacity(true);
    figure_->setScale(Tall);
    figure_->setMirrored(looks == Looks::Left);
    breathe();
}

void StandingHero::setStature(double scale) {
    stature_->setScale(scale);
    // One touches the trunk, not the weapons.
    double grown = Tall * scale, width = TouchedWidth / grown;
    figure_->setTouchArea({(figure_->size().width - width) / 2, 0, width, TouchedHeight / grown});
}

Node* StandingHero::body() const {
    return figure_;
}

Vec2 StandingHero::behind(Vec2 way) const {
    return {looks_ == Looks::Right ? -way.x : way.x, way.y};
}

void StandingHero::showHp(double share) {
    if (!hp_) hp_ = place(add<ProgressBar>("bar_11.png", "bar_bg_11.png"), behind({50, 70}));
    hp_->setPercent(share);
    if (share <= 0) figure_->setColor(Fallen);
}

void StandingHero::showHired() {
    hired_ = place(add<Sprite>(commonImage("icon_employ_1.png")), behind({86, 76}));
    hired_->setScale(stature_->scale());
}

void StandingHero::showBonds(const std::vector<bool>& active) {
    if (bonds_) bonds_->remove();
    bonds_ = add<Node>();
    for (size_t i = 0; i < active.size(); ++i) {
        Vec2 point = behind({64 - BondPitch * static_cast<double>(i), 80});
        place(bonds_->add<Sprite>(commonImage("bar_bg_13.png")), point);
        if (active[i]) place(bonds_->add<Sprite>(commonImage("bar_13.png")), point);
    }
}

void StandingHero::breathe() {
    figure_->run(repeatForever(sequence(
        {scaleTo(Breath, Tall, Tall * 1.02, Ease::SineInOut), scaleTo(Breath, Tall, Tall, Ease::SineInOut)})));
}

void StandingHero::land() {
    figure_->stopAllActions();
    figure_->setPosition(0, 70);
    figure_->setScale(Tall * 0.94, Tall * 1.08);
    figure_->run(sequence({moveTo(0.14, {}, Ease::QuadIn), scaleTo(0.06, Tall * 1.1, Tall * 0.88),
                           scaleTo(0.22, Tall, Tall, Ease::BackOut), call([this] { breathe(); })}));
}

void StandingHero::lift() {
    figure_->stopAllActions();
    figure_->run(together({moveTo(0.16, {0, 14}, Ease::BackOut), scaleTo(0.16, Tall * 1.06, Ease::BackOut)}));
}

void StandingHero::goHome(Vec2 foot, double stature, double seconds) {
    stopAllActions();
    run(moveTo(seconds, foot, Ease::SineOut));
    stature_->stopAllActions();
    stature_->run(scaleTo(seconds, stature));
    if (hired_) hired_->run(scaleTo(seconds, stature));
    settle();
}

void StandingHero::settle() {
    figure_->stopAllActions();
    figure_->run(sequence({together({moveTo(0.1, {}, Ease::QuadIn), scaleTo(0.1, Tall, Tall * 0.94)}),
                           scaleTo(0.16, Tall, Tall, Ease::BackOut), call([this] { breathe(); })}));
}

void StandingHero::leave() {
    figure_->stopAllActions();
    run(sequence({together({fadeTo(0.12, 0), moveBy(0.12, {0, 40})}), removeSelf()}));
}
