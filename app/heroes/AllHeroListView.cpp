#include "heroes/AllHeroListView.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/items/GemDM.h"
#include "heroes/RosterCard.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/lists/Cell.h"
#include "player/heroes/EquipBO.h"
#include "shell/NotificationData.h"

#include <algorithm>

namespace {

constexpr double RowHeight = RosterCard::Extent.height + 6;
constexpr double LineHeight = 44;
/// One row after another.
constexpr double RowWait = 0.1;

} // namespace

AllHeroListView::AllHeroListView(Rect place, Tapped tapped)
    : ListView(place)
    , tapped_(std::move(tapped)) {
    addShades();
    follow();
}

void AllHeroListView::fill(const RosterOrder& order) {
    upper_ = order.upper;
    heroRows_.clear();
    cards_.clear();
    removeAllCell();
    std::vector<Row> rows = addRows(order.upper);
    if (!order.lower.empty()) addLine();
    std::ranges::move(addRows(order.lower), std::back_inserter(rows));
    // Only now that all stand in their places: those that are seen are drawn.
    heroRows_ = std::move(rows);
    drawSeen();
}

std::vector<AllHeroListView::Row> AllHeroListView::addRows(const std::vector<int64_t>& heroes) {
    std::vector<Row> rows;
    for (size_t i = 0; i < heroes.size(); i += 2) {
        auto cell = make<Cell>(Size{size().width, RowHeight});
        addCell(cell);
        Row row{cell.get(), {heroes[i]}};
        if (i + 1 < heroes.size()) row.heroes.push_back(heroes[i + 1]);
        rows.push_back(row);
    }
    return rows;
}

void AllHeroListView::addLine() {
    auto cell = make<Cell>(Size{size().width, LineHeight});
    place(cell->add<Sprite>(commonImage("style_14.png")), middleOf(cell.get()))->setScale(1.2, 1);
    place(cell->add<Sprite>(commonImage("label_unrecruit_hero.png")), middleOf(cell.get()));
    addCell(cell);
}

void AllHeroListView::onScrolled() {
    ListView::onScrolled();
    drawSeen();
}

void AllHeroListView::drawSeen() {
    double seen = scrolled() + size().height, wait = 0;
    double length = getView()->size().height;
    for (Row& row : heroRows_) {
        const Node* cell = row.cell;
        double top = length - cell->boxInParent().y - RowHeight;
        if (row.drawn || top > seen || top + RowHeight < scrolled()) continue;
        draw(row, wait);
        wait += RowWait;
    }
}

void AllHeroListView::draw(Row& row, double wait) {
    row.drawn = true;
    for (size_t i = 0; i < row.heroes.size(); ++i) {
        int64_t heroId = row.heroes[i];
        auto card = make<RosterCard>(heroId);
        cards_[heroId] = card.get();
        auto* button = row.cell->add<ScaleButton>(card, [this, heroId] {
            if (auto tapped = tapped_) tapped(heroId);
        });
        double side = (RosterCard::Extent.width / 2 + 5) * (i == 0 ? -1 : 1);
        place(button, middleOf(row.cell) + Vec2{side, 0});
        button->setOpacity(0);
        button->run(sequence({delay(wait), fadeIn(0.15)}));
    }
}

void AllHeroListView::refresh(int64_t heroId) {
    auto card = cards_.find(heroId);
    if (card != cards_.end()) card->second->refresh();
}

void AllHeroListView::follow() {
    for (std::string_view event : {EquipShenJiEvent, EquipShenJieEvent, HeroUpStarEvent, HeroExpUpdateEvent})
        NotificationData::bindUpdate(this, event,
                                     [this](const Value& news) { refresh(news["heroId"].toInt()); });
    for (std::string_view event : {MaterialEvent, PieceEvent})
        NotificationData::bindUpdate(this, event, [this](const Value& news) {
            for (const EquipBO::Place& place : EquipBO::getHeroTableByMetaId(news["bagId"].toInt()))
                refresh(place.heroId);
        });
    NotificationData::bindUpdate(this, YuanShenEvent,
                                 [this](const Value& news) { refresh(news["bagId"].toInt()); });
    auto refreshOwner = [this](const Value& gemKey) {
        if (const Gem* gem = GemDM::getGemByKeyId(gemKey.toInt())) refresh(gem->heroId);
    };
    for (std::string_view event : {GemEquipedEvent, GemMadeEvent})
        NotificationData::bindUpdate(this, event,
                                     [refreshOwner](const Value& news) { refreshOwner(news["gemKeyId"]); });
    NotificationData::bindUpdate(this, GemUpgradeEvent,
                                 [refreshOwner](const Value& news) { refreshOwner(news["newGemKeyId"]); });
}
