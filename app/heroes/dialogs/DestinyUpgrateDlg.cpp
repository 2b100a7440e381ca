#include "heroes/dialogs/DestinyUpgrateDlg.h"

#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "heroes/DestinyColumn.h"
#include "kit/Place.h"

DestinyUpgrateDlg::DestinyUpgrateDlg(const HeroTable& hero)
    : RisenHeroDlg("image/title/ui/title_tianming_upgrade_success.png", hero) {
    place(head()->add<NinePatch>(commonImage("chose_bg_1.png"), head()->size()), middleOf(head()));
    constexpr Size Column = {300, 236};
    constexpr Color Green = {60, 255, 0};
    double middle = box()->size().height / 2;
    place(box()->add<DestinyColumn>(hero.destinyLevel - 1, Column, Color()), {180, middle});
    place(box()->add<DestinyColumn>(hero.destinyLevel, Column, Green), {box()->size().width - 180, middle});
    place(box()->add<Sprite>(commonImage("arrow_1.png")), middleOf(box()))->setScale(1.2);
}
