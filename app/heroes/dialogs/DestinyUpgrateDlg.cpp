#include "heroes/dialogs/DestinyUpgrateDlg.h"

#include "engine/NinePatch.h"
#include "engine/Sprite.h"
#include "heroes/dialogs/HeroStarUpgrateDlg.h"
#include "heroes/pages/DestinyPage.h"
#include "kit/Place.h"

namespace {

constexpr Size Board = {878, 496};
constexpr Size Box = {740, 265};
constexpr Size Column = {300, 236};
constexpr Color Green = {60, 255, 0};

} // namespace

DestinyUpgrateDlg::DestinyUpgrateDlg(const HeroTable& hero)
    : BaseDialog("dlg_bg_3.png", {.size = Board}) {
    addTriumph(bg(), "image/title/ui/title_tianming_upgrade_success.png", hero);
    auto* box = place(bg()->add<NinePatch>(commonImage("info_bg_8.png"), Box), {Board.width / 2, 168});
    Ref<Node> before = createDestinyColumn(hero.destinyLevel - 1, Column, {});
    Ref<Node> now = createDestinyColumn(hero.destinyLevel, Column, Green);
    box->addChild(place(before.get(), {180, Box.height / 2}));
    box->addChild(place(now.get(), {Box.width - 180, Box.height / 2}));
    place(box->add<Sprite>(commonImage("arrow_1.png")), middleOf(box))->setScale(1.2);
}

void DestinyUpgrateDlg::onShowEnd() {
    closeByAnyTap(this);
}
