#include "heroes/HeroTujianDescView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr double Ground = 85;
constexpr Vec2 FromCorner = {80, 50};

} // namespace

HeroTujianDescView::HeroTujianDescView(const HeroTable& hero, Size area) {
    setSize(area);
    place(add<Sprite>("image/npc/npc_" + hero.kind->asset + ".png"), {area.width / 2, Ground}, Bottom);
    auto* button = add<MenuButton>(
        "btn_1", [this] { dispatchEvent({.name = "onTapAttributeBtn"}); }, coloredText("HeroText", 1));
    place(button, {area.width - FromCorner.x, FromCorner.y})->setScale(0.5);
}
