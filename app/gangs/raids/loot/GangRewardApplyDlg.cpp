#include "gangs/raids/loot/GangRewardApplyDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gangs/raids/loot/GangRewardApplyDetailDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr Size Board = {878, 496};
constexpr Rect Area = {36, 26, 805, 380};
constexpr Size Strip = {800, 100};
constexpr double RowHeight = 110;
constexpr double Middle = Strip.height / 2;

enum Caption : int { Allot = 1, Details, Apply, Withdraw };

std::string nameOf(const Award& item) {
    return BagBO::getItemInfo(item.kind, item.id).name;
}

/// How many are left, and how the player stands with them.
std::string standingOf(const GangLoot::Item& item) {
    GangLootBO::Application mine = GangLootBO::getMyApply(item);
    std::string words;
    if (item.award.count > 0) words = fill(textItem("GangText", 145, 1), {item.award.count}) + "  ";
    if (mine.rank > 0) return words + fill(textItem("GangText", 145, 2), {mine.rank});
    return mine.num > 0 ? words + fill(textItem("GangText", 145, 3), {mine.num}) : words;
}

} // namespace

GangRewardApplyDlg::GangRewardApplyDlg()
    : BaseDialog("dlg_bg_3.png", {.size = Board}) {
    place(bg()->add<Sprite>("image/title/ui/title_apply_booty.png"), {Board.width / 2, Board.height - 34});
    auto* band =
        place(bg()->add<NinePatch>(commonImage("info_bg_95.png"), Size{890, 30}), {Board.width / 2, 424});
    place(band->add<Label>(text("GangText", 144), FONTS_SIZE_TINY, Hue::Cream), {48, 15}, Left);
    hasCloseButton();
    list_ = bg()->add<CardList<GangLoot::Item>>(
        Area, 1, RowHeight, [this](Node* card, const GangLoot::Item& item) { drawItem(card, item); });
    list_->createSlider();
    list_->addShades();
    updateList();
}

void GangRewardApplyDlg::updateList() {
    list_->refill(session<GangLoot>().items);
}

void GangRewardApplyDlg::drawItem(Node* card, const GangLoot::Item& item) {
    Award award = item.award;
    auto* strip = addStrip(card, Strip);
    auto* view = place(strip->add<ItemView>(award.kind, award.id), {64, Middle});
    view->setScale(0.8);
    view->extendItemViewToShowTipInfo();
    place(strip->add<Label>(nameOf(award), FONTS_SIZE_MEDIUM, Hue::Gold), {124, Middle + 20}, Left);
    place(strip->add<Label>(standingOf(item), FONTS_SIZE_SMALL, Hue::Good), {124, Middle - 20}, Left);

    auto addButton = [strip](Caption words, double fromRight, std::function<void()> tapped) {
        auto* button = strip->add<MenuButton>("btn_1", std::move(tapped), textItem("GangText", 146, words));
        place(button, {Strip.width - fromRight, Middle})->setScale(0.88);
    };
    addButton(GangLootBO::getMyApply(item).rank > 0 ? Withdraw : Apply, 74, [this, award] { apply(award); });
    if (item.applyRank.empty()) return;
    addButton(Details, 202, [award] { make<GangRewardApplyDetailDlg>(award)->open(); });
    if (session<GangLoot>().official != OFFICIAL_MASTER || award.count <= 0) return;
    addButton(Allot, 330, [this, award] {
        make<GangRewardApplyDetailDlg>(award, Listener<>(this, [this] { updateList(); }))->open();
    });
}

void GangRewardApplyDlg::apply(const Award& item) {
    Listener<> show{this, [this] { updateList(); }};
    const GangLoot::Item* mine = GangLootBO::getMyApplyProp();
    if (!mine) return GangLootBO::asynApply(item, show);
    std::string name = nameOf(mine->award);
    int rank = GangLootBO::getMyApply(*mine).rank;
    if (mine == GangLootBO::find(item)) {
        std::string question = fill(textItem("GangText", 150, 1), {name, rank, name});
        return make<ConfirmDialog>(question, [item, show] { GangLootBO::asynWithdraw(item, show); })->open();
    }
    std::string question = fill(textItem("GangText", 150, 2), {name, rank, name, nameOf(item)});
    make<ConfirmDialog>(question, [item, show] { GangLootBO::asynApply(item, show); })->open();
}
