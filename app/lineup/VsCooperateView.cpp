#include "lineup/VsCooperateView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/world/Action.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/SolderDM.h"
#include "kit/Place.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Bar = {800, 65};
constexpr double Middle = Bar.height / 2;
constexpr double BondWidth = 106;
constexpr Color Caption = {255, 249, 203};
constexpr Color Power = {224, 200, 2};
constexpr Color Active = {152, 255, 0};
constexpr Color Inactive = {183, 185, 184};

struct Kind {
    int text;
    Color color;
};
constexpr Kind Kinds[] = {{35, {100, 120, 255}}, {36, {255, 240, 100}}, {37, {255, 100, 120}}};

} // namespace

VsCooperateView::VsCooperateView(FormationPurpose purpose)
    : purpose_(purpose) {
    setAnchor(Center);
    setSize(Bar);
    setCascadeOpacity(true);
    auto* plate = place(add<NinePatch>(commonImage("info_bg.png"), Bar), middleOf(this));
    plate->setOpacity(220);

    name_ = place(add<Label>("", FONTS_SIZE_BIG, Caption), {10, Middle}, Left);
    auto* power = place(add<Label>(text("HeroText", 40), FONTS_SIZE_MEDIUM, Caption), {110, Middle}, Left);
    power_ = place(add<Label>("", FONTS_SIZE_MEDIUM, Power), {110 + power->size().width, Middle}, Left);
    kind_ = place(add<Label>("", FONTS_SIZE_MEDIUM), {295, Middle}, Left);
    place(add<Label>(text("StartGameText", 27), FONTS_SIZE_MEDIUM, Caption), {440, Middle}, Left);
    for (size_t i = 0; i < bonds_.size(); ++i)
        bonds_[i] =
            place(add<Label>("", FONTS_SIZE_SMALL), {i % 2 == 0 ? 560.0 : 670.0, i < 2 ? 45.0 : 20.0}, Left);
    clear();
}

void VsCooperateView::showCooperate(const HeroTable& hero) {
    heroId_ = hero.heroId;
    name_->setText(hero.kind->heroName);
    FightList lineup = getFightList(purpose_);
    int64_t power = HeroValueDM::getHeroFightValueWidhJiPan(hero, lineup);
    power_->setText(std::to_string(power));

    int spacial = hero.kind->spacial;
    bool known = spacial >= 1 && spacial <= static_cast<int>(std::size(Kinds));
    kind_->setText(known ? text("HeroText", Kinds[spacial - 1].text) : "");
    if (known) kind_->setColor(Kinds[spacial - 1].color);

    const auto& bonds = SolderDM::getHeroSolder(hero.heroId);
    for (size_t i = 0; i < bonds_.size(); ++i) {
        bonds_[i]->setText(i < bonds.size() ? bonds[i]->name : "");
        fit(bonds_[i], BondWidth);
        if (i >= bonds.size()) continue;
        bool active = SolderDM::isHeroSolderActive(lineup, *bonds[i]);
        bonds_[i]->setColor(active ? Active : Inactive);
    }

    stopAllActions();
    setOpacity(status_ == VIEW_STATUS_OPACITY ? 0 : 255);
    if (status_ == VIEW_STATUS_OPACITY) run(sequence({fadeIn(0.3), delay(3), fadeOut(0.3)}));
}

void VsCooperateView::clear() {
    heroId_ = 0;
    stopAllActions();
    setOpacity(0);
}

void VsCooperateView::setStatus(Status status) {
    if (status == std::exchange(status_, status)) return;
    stopAllActions();
    if (heroId_ != 0) run(fadeTo(0.15, status == VIEW_STATUS_SHOW ? 255 : 0));
}
