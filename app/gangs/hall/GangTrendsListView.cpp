#include "gangs/hall/GangTrendsListView.h"

#include "engine/pictures/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/Strip.h"
#include "player/gangs/PartyBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr double RowHeight = 56;
constexpr double Column = 270; // behind the date

void drawTrend(Node* card, const GangTrend& trend) {
    Size extent = {card->size().width - 20, card->size().height - 6};
    auto* strip = addStrip(card, extent);
    double middle = extent.height / 2;
    place(strip->add<Label>(trend.time, FONTS_SIZE_SMALL, Hue::Muted), {20, middle}, Left);
    auto* content = strip->add<Label>(trend.content, FONTS_SIZE_SMALL, Hue::Cream);
    content->setBox({580, 0});
    place(content, {Column, middle}, Left);
}

} // namespace

GangTrendsListView::GangTrendsListView(Rect place)
    : CardList(place, 1, RowHeight, drawTrend) {
    whenTapped([](const GangTrend&) {});
    createSlider();
    addShades();
    setEmptyText(text("GangText", "noTrend"));
}

void GangTrendsListView::load(Listener<> done) {
    PartyBO::getPartyTrends({this, [this, done = std::move(done)] {
                                 fill(session<Gang>().trends);
                                 done();
                             }});
}
