#include "trials/manors/ChosePatrolHeroDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/HeroHead.h"
#include "kit/lists/CardList.h"
#include "player/trials/ManorBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size Extent = {920, 470};

std::vector<int64_t> freeHeroes() {
    std::vector<const HeroTable*> heroes;
    for (const HeroTable& hero : session<Roster>().heroes)
        if (!ManorBO::isHeroInPatrol(hero.heroId)) heroes.push_back(&hero);
    std::ranges::stable_sort(heroes, std::greater(), &HeroTable::heroLv);
    std::vector<int64_t> ids;
    for (const HeroTable* hero : heroes) ids.push_back(hero->heroId);
    return ids;
}

void drawHero(Node* card, int64_t heroId) {
    const HeroTable* hero = session<Roster>().find(heroId);
    if (!hero) return;
    auto* plate = place(card->add<Sprite>(commonImage("info_bg_49.png")), middleOf(card));
    double middle = plate->size().height / 2;
    place(plate->add<HeroHead>(*hero), {74, middle})->setScale(0.74);
    place(plate->add<Label>(hero->kind->heroName, FONTS_SIZE_BIG, Hue::Gold), {146, middle + 18}, Left);
    place(plate->add<Label>("Lv." + std::to_string(hero->heroLv), FONTS_SIZE_SMALL, Hue::Cream),
          {146, middle - 22}, Left);
}

} // namespace

ChosePatrolHeroDlg::ChosePatrolHeroDlg(int64_t manorId, int period, Listener<> sent)
    : BaseDialog("dlg_bg_3.png", {.size = Extent}) {
    closeOutsideWith("ui_combat_close");
    auto* list =
        bg()->add<CardList<int64_t>>(Rect{24, 28, Extent.width - 48, Extent.height - 56}, 2, 138, drawHero);
    list->setEmptyText(text("ManorText", 14));
    list->createSlider();
    list->addShades();
    list->whenTapped([manorId, period](int64_t heroId) {
        ManorBO::asynManorPatrol(manorId, heroId, period, [] { Toast::show(text("ManorText", 13)); });
    });
    list->fill(freeHeroes());
    follow(
        this, [manorId] { return ManorBO::getManorPatrol(manorId) != nullptr; },
        [this, sent](bool left) {
            if (left) startCloseDialog(sent);
        });
}
