#include "gangs/raids/loot/GangRewardApplyDetailDlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/icons/LordPortrait.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "player/BagBO.h"
#include "player/gangs/GangLootBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Board = {878, 496};
constexpr Rect Area = {36, 136, 805, 270};
constexpr Size Strip = {800, 100};
constexpr double RowHeight = 110;
constexpr int Digits = 1;

std::string nameOf(const Award& item) {
    return BagBO::getItemInfo(item.kind, item.id).name;
}

struct Waiting {
    int rank = 0; ///< from 1
    GangLord lord = {};
};

void drawLord(Node* card, const Waiting& waiting) {
    const auto& [rank, lord] = waiting;
    constexpr double Middle = Strip.height / 2;
    auto* strip = addStrip(card, Strip);
    place(strip->add<BitmapLabel>(numberFont(Digits), std::to_string(rank)), {60, Middle}, Center);
    place(strip->add<LordPortrait>(lord.lordIcon, lord.lordLevel), {160, Middle})->setScale(0.76);
    place(strip->add<Label>(lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold), {220, Middle}, Left);
}

} // namespace

GangRewardApplyDetailDlg::GangRewardApplyDetailDlg(const Award& item, Listener<> allotted)
    : BaseDialog("dlg_bg_3.png", {.size = Board})
    , item_(item)
    , allotted_(std::move(allotted)) {
    const char* title = allotted_ ? "distribute" : "apply";
    place(bg()->add<Sprite>("image/title/ui/title_" + std::string(title) + "_list.png"),
          {Board.width / 2, Board.height - 34});
    for (double height : {424.0, 118.0})
        place(bg()->add<NinePatch>(commonImage("info_bg_95.png"), Size{890, 30}), {Board.width / 2, height});
    hasCloseButton();
    if (const GangLoot::Item* loot = GangLootBO::find(item)) addLords(loot->applyRank);
    addItem();
}

void GangRewardApplyDetailDlg::addLords(const std::vector<GangLord>& lords) {
    auto* list = bg()->add<CardList<Waiting>>(Area, 1, RowHeight, drawLord);
    if (allotted_) list->whenTapped([this](const Waiting& waiting) { allot(waiting.lord); });
    list->createSlider();
    list->addShades();
    std::vector<Waiting> all;
    for (const GangLord& lord : lords) all.push_back({static_cast<int>(all.size()) + 1, lord});
    list->fill(std::move(all));
}

void GangRewardApplyDetailDlg::addItem() {
    constexpr double Height = 62;
    place(bg()->add<ItemView>(item_.kind, item_.id), {104, Height})->setScale(0.7);
    std::string left = nameOf(item_) + fill(text("GangText", 147), {item_.count});
    place(bg()->add<Label>(left, FONTS_SIZE_SMALL, Hue::Gold), {158, Height + 16}, Left);
    const GangLoot::Item* loot = GangLootBO::find(item_);
    int rank = loot ? GangLootBO::getMyApply(*loot).rank : 0;
    if (rank == 0) return;
    std::string place_ = fill(text("GangText", 148), {rank});
    place(bg()->add<Label>(place_, FONTS_SIZE_SMALL, Hue::Good), {158, Height - 16}, Left);
}

void GangRewardApplyDetailDlg::allot(const GangLord& lord) {
    auto finish = [this] {
        Toast::show(text("GangText", 155));
        allotted_();
        startCloseDialog();
    };
    Listener<> give{this, [this, finish, lordId = lord.lordId] {
                        GangLootBO::asynAllot(item_, lordId, {this, finish});
                    }};
    make<ConfirmDialog>(fill(text("GangText", 154), {nameOf(item_), lord.lordName}), give)->open();
}
