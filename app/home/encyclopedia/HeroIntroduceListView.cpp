#include "home/encyclopedia/HeroIntroduceListView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "home/encyclopedia/IntroduceDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/icons/HeroHead.h"
#include "kit/lists/Cell.h"
#include "player/UserData.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/DataBase.h"

namespace {

constexpr size_t PerRow = 6;
constexpr double RowHeight = 150;
constexpr double HeadingHeight = 44;
constexpr double HeadScale = 0.8;

/// The head over its name.
Ref<Node> createFigure(const HeroKind& kind) {
    const HeroTable* own = session<Roster>().find(kind.heroId);
    auto figure = make<Node>();
    figure->setAnchor(Center);
    figure->setSize({124, RowHeight - 8});
    auto* head = own ? figure->add<HeroHead>(*own) : figure->add<HeroHead>(kind);
    place(head, {62, 86})->setScale(HeadScale);
    if (!own) head->setCover(HeroHead::Dark);
    place(figure->add<Label>(kind.heroName, FONTS_SIZE_SMALL, own ? Hue::Gold : Hue::Muted), {62, 14});
    return figure;
}

void introduce(const HeroKind& kind) {
    std::string story = DataBase::table("c_encyc_hero").byId(kind.heroId)["descs"].text();
    make<IntroduceDlg>("image/title/ui/title_hero_introduce.png", createFigure(kind), story)->open();
}

} // namespace

HeroIntroduceListView::HeroIntroduceListView(Rect place)
    : ListView(place) {
    std::vector<const HeroKind*> own, others = UserData::getUnRecruitHeros();
    for (const HeroTable& hero : session<Roster>().heroes) own.push_back(&heroKind(hero.heroId));
    addHeading("label_recruit_hero.png");
    addHeroes(own);
    if (!others.empty()) addHeading("label_unrecruit_hero.png");
    addHeroes(others);
    addShades();
}

void HeroIntroduceListView::addHeading(const char* title) {
    auto cell = make<Cell>(Size{size().width, HeadingHeight});
    auto* strip = place(cell->add<Sprite>(commonImage("info_bg_106.png")), middleOf(cell.get()));
    place(strip->add<Sprite>(commonImage(title)), middleOf(strip));
    addCell(cell);
}

void HeroIntroduceListView::addHeroes(const std::vector<const HeroKind*>& heroes) {
    double pitch = size().width / PerRow;
    Ref<Cell> row;
    for (size_t i = 0; i < heroes.size(); ++i) {
        if (i % PerRow == 0) addCell(row = make<Cell>(Size{size().width, RowHeight}));
        auto* button =
            row->add<ScaleButton>(createFigure(*heroes[i]), [kind = heroes[i]] { introduce(*kind); });
        place(button, {pitch * (static_cast<double>(i % PerRow) + 0.5), RowHeight / 2});
    }
}
