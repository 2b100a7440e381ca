#include "campaign/WipeListView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/Cell.h"
#include "kit/text/NumberHelper.h"
#include "shell/Global.h"

#include <algorithm>

namespace {

constexpr double FirstAfter = 0.2; // seconds
constexpr double NextAfter = 1.1;
constexpr double GrowAfter = 0.3;
constexpr double GrowSeconds = 0.25;
constexpr double RowHeight = 160;
constexpr double ClosingHeight = 60;
constexpr Size Panel = {660, 138};
constexpr double ItemPitch = 105;
constexpr double ItemScale = 0.72;

/// Comes in with the row, a little late.
void growIn(Node* node, double from, std::function<void()> grown = {}) {
    double scale = node->scale();
    node->setCascadeOpacity(true);
    node->setOpacity(0);
    node->setScale(scale * from);
    std::vector<Action> steps = {delay(GrowAfter),
                                 together({scaleTo(GrowSeconds, scale, Ease::BackOut), fadeIn(0.2)})};
    if (grown) steps.push_back(call(std::move(grown)));
    node->run(sequence(std::move(steps)));
}

/// One prize after another.
void showPrizes(Node* panel, const std::vector<Award>& prizes) {
    auto count = static_cast<double>(prizes.size());
    double pitch = std::min(ItemPitch, (panel->size().width - 20) / std::max(count, 1.0));
    for (size_t i = 0; i < prizes.size(); ++i) {
        auto* item = panel->add<ItemView>(prizes[i]);
        auto before = static_cast<double>(i);
        place(item, {14 + pitch * (before + 0.5), panel->size().height / 2 - 2});
        item->extendItemViewToShowTipInfo();
        double scale = std::min(ItemScale, pitch / item->size().width);
        item->setScale(0.3 * scale);
        item->setVisible(false);
        item->run(sequence({delay(before * GrowSeconds), show(), scaleTo(GrowSeconds, scale, Ease::BackOut)}));
    }
}

void addGain(Node* row, const char* icon, double amount, double y) {
    place(row->add<Sprite>(commonImage(icon)), {34, y})->setScale(0.8);
    auto* label = row->add<Label>("+" + NumberHelper::whole(amount), FONTS_SIZE_SMALL, Hue::Gold);
    fit(place(label, {60, y}, Left), row->size().width - Panel.width - 64);
    label->setOpacity(0);
    label->run(sequence({delay(GrowAfter + GrowSeconds), fadeIn(0.1)}));
}

Ref<Cell> createRow(double width, const std::string& name, const std::vector<Award>& prizes) {
    auto row = make<Cell>(Size{width, RowHeight});
    place(row->add<Sprite>(commonImage("balance/" + name)), {66, RowHeight / 2});
    auto* panel = row->add<NinePatch>(commonImage("info_bg_73.png"), Panel);
    place(panel, {width - Panel.width / 2, RowHeight / 2});
    growIn(panel, 0.5, [panel, prizes] { showPrizes(panel, prizes); });
    return row;
}

Ref<Cell> createClosingRow(double width) {
    auto row = make<Cell>(Size{width, ClosingHeight});
    Vec2 middle = middleOf(row.get());
    auto* light = place(row->add<Sprite>(commonImage("light_1.png")), middle);
    light->setScale(0.5);
    light->run(repeatForever(rotateBy(4, 360)));
    growIn(place(row->add<Sprite>(commonImage("balance/label_tax_done.png")), middle), 0.3);
    return row;
}

} // namespace

WipeListView::WipeListView(Rect place, const CombatBO::Wipe& wipe)
    : ListView(place)
    , wipe_(wipe) {
    setBounceable(false);
    setTouchEnabled(false);
}

void WipeListView::start() {
    after(FirstAfter, [this] { showNext(); });
}

void WipeListView::showNext() {
    double width = size().width;
    size_t sweeps = wipe_.prizes.size(), number = ++shown_;
    if (number <= sweeps) {
        Ref<Cell> row = createRow(width, "wipe_" + std::to_string(number) + ".png", wipe_.prizes[number - 1]);
        // Beneath the number, where the panel begins only further right.
        addGain(row.get(), "label_exp.png", static_cast<double>(wipe_.expAward), 46);
        addGain(row.get(), "icon_coin.png", wipe_.coinAward, 18);
        addCell(row);
    } else if (number == sweeps + 1) {
        addCell(createClosingRow(width));
        setTouchEnabled(true);
    } else {
        addCell(createRow(width, "wipe_extra.png", wipe_.extraPrizes));
    }
    scrollToNewest();
    if (number < sweeps + 2) after(NextAfter, [this] { showNext(); });
}

/// The new row slides in at the foot.
void WipeListView::scrollToNewest() {
    if (minContainerOffset() >= 0) return;
    setContentOffset(-getCellAtIndex(getTotalCellNum() - 1)->size().height);
    setContentOffset(0, true);
}
