/*
 * Puts the item's summary on top and below it one body that suits the item: a merge panel, a
 * description, or the way to get it. sizeFor runs before the base is built, and the constructor
 * later reads the chosen size back to decide on a body, so the two must be changed together.
 */
#include "items/BagInfoDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/items/MetaDM.h"
#include "items/MergeInfoView.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemSummary.h"
#include "kit/lists/ItemWayView.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Sheet = {430, 590};
constexpr Size Small = {400, 330};
constexpr double Headroom = 34; // free above the summary

/// The material that a piece merges into; nothing for the pieces of divine weapons.
std::optional<MetaDM::PieceMerge> findMerge(BagKind kind, int64_t id) {
    // The lookup may find nothing either, so callers have to test the result for every piece.
    if (kind != BAG_KIND_PIECE || BagBO::getItemInfo(kind, id).isShenBing) return {};
    return MetaDM::getPeiceMergeById(id);
}

/// What there is to tell decides the size.
Size sizeFor(BagKind kind, int64_t id) {
    if (kind == BAG_KIND_XIAOHAOPIN) return Small;
    ItemWay way = BagBO::getItemWay(kind, id);
    // A BAG_KIND_YUANSHEN item gets the large sheet even with neither recipe nor stages; addWay
    // then shows an ItemWayView with no stages.
    bool tells = findMerge(kind, id) || !way.recipe.empty() || !way.stages.empty() || kind == BAG_KIND_YUANSHEN;
    return tells ? Sheet : Small;
}

} // namespace

BagInfoDlg::BagInfoDlg(BagKind kind, int64_t id)
    : BaseDialog("dlg_bg_1.png", {.size = sizeFor(kind, id)})
    , kind_(kind)
    , id_(id) {
    Size size = bg()->size();
    place(bg()->add<ItemSummary>(kind, id), {34, size.height - Headroom});
    // The order counts: a piece that merges also has the large sheet and would end in addWay if
    // that were tested first. What matches no branch shows its summary alone.
    if (auto piece = findMerge(kind, id))
        addPieceMerge(piece->metaId);
    else if (kind == BAG_KIND_XIAOHAOPIN)
        addDescription();
    else if (size == Sheet)
        addWay();
    hasCloseButton();
    closeOutside();
}

void BagInfoDlg::addDescription() {
    auto* words = bg()->add<Label>(BagBO::getItemInfo(kind_, id_).desc, FONTS_SIZE_SMALL, Hue::Ink);
    // Wraps the words at 400 - 80 = 320. Placed by the upper left corner, a longer text grows
    // downwards, away from the summary.
    words->setBox({bg()->size().width - 80, 0});
    place(words, {40, bg()->size().height - Headroom - ItemSummary::Extent.height - 16}, UpperLeft);
}

void BagInfoDlg::addPieceMerge(int64_t metaId) {
    double middle = bg()->size().width / 2;
    recipe_ = bg()->add<MergeInfoView>(Size{350, 330}, ColoredText{text("BagText", 24), Hue::Ink}, metaId);
    place(recipe_, {middle, 270});
    auto merge = [this] {
        recipe_->merge(text("BagText", 25), [] { Toast::show(text("BagText", "merged")); });
    };
    place(bg()->add<MenuButton>("btn_2", merge, coloredText("BagText", 22)), {middle, 62});
}

void BagInfoDlg::addWay() {
    ItemWay way = BagBO::getItemWay(kind_, id_);
    // One variable holds either view until bg() takes it. A recipe goes before stages when an item
    // has both.
    Ref<Node> sheet;
    if (way.recipe.empty())
        sheet = make<ItemWayView>(kind_, id_, way.stages, BagBO::getItemInfo(kind_, id_).name, false);
    else
        sheet = make<MergeInfoView>(Size{350, 360}, coloredText("BagText", 20), id_);
    bg()->addChild(place(sheet.get(), {bg()->size().width / 2, 236}));
}
