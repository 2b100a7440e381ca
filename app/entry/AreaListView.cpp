#include "entry/AreaListView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr double RowHeight = 57;

void drawSection(Node* card, int section) {
    auto* plate = place(card->add<Sprite>(commonImage("login/bj_area.png")), middleOf(card));
    int before = section * AreaListView::SectionLength;
    std::string bounds = fill(text("LoginText", 43), {before + 1, before + AreaListView::SectionLength});
    place(plate->add<Label>(bounds, FONTS_SIZE_SMALL), middleOf(plate), Center);
    for (double side : {-1, 1}) {
        auto* cloud = plate->add<Sprite>(commonImage("style_10.png"));
        place(cloud, middleOf(plate) + Vec2{side * 70, 0})->setScale(side * 0.6, 0.6);
    }
}

} // namespace

AreaListView::AreaListView(Rect place, int servers, std::function<void(int section)> chosen)
    : CardList(place, 1, RowHeight, drawSection) {
    setMark(make<NinePatch>(commonImage("chose_bg_2.png"), Size{188, 60}));
    whenTapped(std::move(chosen));
    fill(numbers(0, (servers - 1) / SectionLength));
    select(0);
}
