#include "items/BagView.h"

#include "engine/Label.h"
#include "engine/NinePatch.h"
#include "engine/Sprite.h"
#include "gamedata/Bag.h"
#include "gamedata/Lord.h"
#include "gamedata/MetaDM.h"
#include "gamedata/PropDM.h"
#include "items/BagInfoDlg.h"
#include "items/BagSellDlg.h"
#include "items/ItemSummary.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/ItemView.h"
#include "kit/icons/NumberHelper.h"
#include "kit/lists/GridList.h"
#include "player/BagBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>
#include <utility>

namespace {

constexpr Rect Pages = {54, 46, 556, 388};
constexpr Rect Sheet = {634, 42, 324, 440};
constexpr size_t PerRow = 4;
constexpr double RowHeight = 130;
constexpr int SaleLevel = 11;

bool sameThings(const std::vector<Award>& a, const std::vector<Award>& b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](const Award& x, const Award& y) { return x.kind == y.kind && x.id == y.id; });
}

/// What the button beside an item does.
enum class Deed { Inform, Merge, FeedHero, UseSome, UseOne };
Deed deedFor(const Award& item) {
    if (item.kind == BAG_KIND_PIECE && !BagBO::getItemInfo(item.kind, item.id).isShenBing &&
        MetaDM::getPeiceMergeById(item.id))
        return Deed::Merge;
    if (item.kind != BAG_KIND_XIAOHAOPIN) return Deed::Inform;
    switch (PropDM::getPropData(item.id)["propType"].toInt()) {
    case PROP_TYPE_EXP_MEDIC: return Deed::FeedHero;
    case PROP_TYPE_PRIZE_BAG:
    case PROP_TYPE_SKILL_STONE:
    case PROP_TYPE_VIGOR: return Deed::UseSome;
    case PROP_TYPE_POWER_BAG: return Deed::UseOne;
    default: return Deed::Inform;
    }
}

const std::string& nameOf(Deed deed) {
    return text("BagText", deed == Deed::Inform ? 2 : deed == Deed::Merge ? 17 : 18);
}

} // namespace

BagView::BagView()
    : UIView("BagView")
    , items_(readBag())
    , pages_(getPanel()->add<MultiPageView>(
          Pages,
          std::vector<std::string>{text("BagText", 12), text("BagText", 13), text("BagText", 14),
                                   text("BagText", 15), text("BagText", 16)},
          [this](Node* page, size_t tab) { fillPage(page, tab); }, MultiPageView::Small))
    , sheet_(getPanel()->add<NinePatch>(commonImage("info_bg_76.png"), Size{Sheet.width, Sheet.height})) {
    addTitleView();
    place(sheet_, {Sheet.x, Sheet.y}, LowerLeft);
    pages_->whenChanged([this](size_t) { showChosen(); });
    pages_->setPageIndex(All);
    showChosen();
    for (std::string_view event : {MaterialEvent, PieceEvent, YuanShenEvent, PropEvent})
        NotificationData::bindUpdate(this, event, [this] { refreshSoon(); });
}

std::array<BagView::Items, BagView::Tabs> BagView::readBag() {
    std::array<Items, Tabs> all;
    for (const Award& stack : session<Bag>().stacks) {
        if (stack.count <= 0) continue;
        switch (stack.kind) {
        case BAG_KIND_CAILIAO: all[Materials].push_back(stack); break;
        case BAG_KIND_YUANSHEN: all[Souls].push_back(stack); break;
        case BAG_KIND_XIAOHAOPIN:
            if (stack.id > PROP_ID_INVALID) all[Consumables].push_back(stack);
            break;
        case BAG_KIND_PIECE: all[Pieces].push_back(stack); break;
        default: break;
        }
    }
    for (Tab tab : {Materials, Souls, Consumables, Pieces})
        all[All].insert(all[All].end(), all[tab].begin(), all[tab].end());
    return all;
}

void BagView::fillPage(Node* page, size_t tab) {
    auto* grid = page->add<GridList>(
        Rect{0, 0, Pages.width, Pages.height}, PerRow, RowHeight, [this, tab](Node* card, size_t i) {
            const Award& item = items_[tab][i];
            place(card->add<ItemView>(item.kind, item.id), middleOf(card))->showOwned();
        });
    grids_[tab] = grid;
    grid->setMark(make<Sprite>(commonImage("chose_bg_1.png")));
    grid->whenTapped([this](size_t) { showChosen(); });
    grid->addShades();
    grid->addSlider();
    grid->fill(items_[tab].size());
    grid->select(0);
}

void BagView::refreshSoon() {
    if (std::exchange(stale_, true)) return;
    after(0, [this] { refresh(); });
}

void BagView::refresh() {
    stale_ = false;
    std::array<Items, Tabs> now = readBag();
    for (size_t tab = 0; tab < Tabs; ++tab) {
        bool same = sameThings(items_[tab], now[tab]);
        std::swap(items_[tab], now[tab]);
        GridList* grid = grids_[tab];
        if (!grid) continue;
        if (!same) {
            grid->fill(items_[tab].size());
            grid->select(0);
            continue;
        }
        for (size_t i = 0; i < items_[tab].size(); ++i)
            if (items_[tab][i].count != now[tab][i].count) grid->redraw(i);
    }
    showChosen();
}

const Award* BagView::chosen() const {
    size_t tab = pages_->getPageIndex();
    auto index = grids_[tab] ? grids_[tab]->selected() : std::nullopt;
    return index ? &items_[tab][*index] : nullptr;
}

void BagView::showChosen() {
    sheet_->removeAllChildren();
    const Award* item = chosen();
    if (!item) return;
    ItemInfo info = BagBO::getItemInfo(item->kind, item->id);
    place(sheet_->add<ItemSummary>(item->kind, item->id), {10, Sheet.height - 14});
    place(sheet_->add<Sprite>(commonImage("style_14.png")), {Sheet.width / 2, 304})->setScale(0.42, 1);
    auto* words = sheet_->add<Label>(info.desc, FONTS_SIZE_SMALL, Hue::Ink);
    words->setBox({Sheet.width - 40, 0});
    place(words, {20, 292}, UpperLeft);
    if (deedFor(*item) == Deed::Merge) {
        auto need = MetaDM::getPeiceMergeById(item->id);
        std::string share = NumberHelper::grouped(item->count) + "/" + NumberHelper::grouped(need->pieces);
        auto* caption = sheet_->add<Label>(text("BagText", 26), FONTS_SIZE_TINY, Hue::Brown);
        place(caption, {20, 112}, Left);
        bool enough = item->count >= need->pieces;
        auto* count = sheet_->add<Label>(share, FONTS_SIZE_SMALL, enough ? Color{48, 122, 0} : Hue::Seal);
        place(count, {20 + caption->size().width, 112}, Left);
    }
    addActions(*item);
}

void BagView::addActions(const Award& item) {
    bool sells = BagBO::getItemInfo(item.kind, item.id).price > 0 && session<Lord>().level >= SaleLevel;
    auto* action = sheet_->add<MenuButton>(
        "btn_2", [this, item] { act(item); }, nameOf(deedFor(item)));
    place(action, {Sheet.width * (sells ? 0.74 : 0.5), 52})->setScale(0.88);
    if (!sells) return;
    auto* sale = sheet_->add<MenuButton>(
        "btn_1", [item] { make<BagSellDlg>(item.kind, item.id, BagSellDlg::Sell)->open(); },
        text("BagText", 1));
    place(sale, {Sheet.width * 0.25, 52});
}

void BagView::act(const Award& item) {
    switch (deedFor(item)) {
    case Deed::Inform:
    case Deed::Merge: return make<BagInfoDlg>(item.kind, item.id)->open();
    case Deed::UseSome: return make<BagSellDlg>(item.kind, item.id, BagSellDlg::Use)->open();
    case Deed::UseOne: return BagBO::asynUseItem(item.id, 1, {});
    case Deed::FeedHero:
        UIDirector::pushUI(Doors::make("HeroView", Value::record({{"itemId", item.id}})),
                           UIDirector::UI_LEVEL_MIN);
        return;
    }
}
