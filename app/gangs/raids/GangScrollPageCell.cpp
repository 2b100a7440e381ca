#include "gangs/raids/GangScrollPageCell.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "player/gangs/GangCombatBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Map = {1136, 500};
/// Where the cities' places count from.
constexpr Vec2 Cities = {158, 38};
constexpr Vec2 Unplaced = {200, 200};

Ref<Node> pictureOf(const GangCombat& combat, bool open) {
    return make<Sprite>(IMAGE_LEVEL + combat.pic + (open ? "_open.png" : "_close.png"));
}

} // namespace

GangScrollPageCell::GangScrollPageCell(int chapter, std::function<void(const GangCombat&)> chosen)
    : chosen_(std::move(chosen)) {
    setSize(Map);
    auto* map = add<Sprite>("image/map/" + CombatDM::getChapter(chapter).asset + ".jpg");
    place(map, middleOf(this));
    for (const GangCombat* combat : GangCombatDM::getCombatsBySectionId(chapter)) addCity(*combat);
}

void GangScrollPageCell::addCity(const GangCombat& combat) {
    Vec2 foot = Cities + combat.place.value_or(Unplaced);
    bool open = combat.combatType != GangCombat::TYPE_BOSS;
    size_t index = cities_.size();
    auto* button = add<ScaleButton>(pictureOf(combat, open), [this, index] { choose(index); });
    place(button, foot, Bottom)->setSound("ui_combat_chosen");
    auto* name = button->add<Label>(combat.combatName, FONTS_SIZE_TINY, Hue::Gold);
    place(name, {button->size().width / 2, 4}, Center)->setOutline(Hue::Edge, 2);
    name->setZ(1);
    auto* bar = place(add<ProgressBar>("bar_10.png", "bar_bg_10.png"), foot - Vec2{0, 16});
    bar->setScale(0.5, 0.6);
    bar->setPercent(0);
    cities_.push_back({&combat, button, bar});
}

void GangScrollPageCell::choose(size_t index) {
    const City& city = cities_[index];
    if (!city.open) return Toast::show(text("GangText", 121), 2);
    if (auto chosen = chosen_) chosen(*city.combat);
}

void GangScrollPageCell::updateCombatUi() {
    for (City& city : cities_) {
        double progress = GangCombatBO::getCombatProgress(city.combat->combatId);
        city.bar->setPercent(progress);
        city.open = GangCombatBO::isOpen(*city.combat);
        city.button->setPicture(pictureOf(*city.combat, city.open));
    }
}
