#include "lineup/result/BalanceReportView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/text/NumberHelper.h"
#include "lineup/result/HeroShowList.h"

#include <algorithm>

namespace {

constexpr Size Report = {800, 470};
constexpr Size Panel = {405, 465};
/// The middles of the bars on the left side; the other side is its mirror image.
constexpr double FrontBar = 342, RearBar = 140;
constexpr double LaneBars[] = {296, 171, 46};

double mostOf(const BalanceReportView::Damage& damage) {
    double most = 0;
    for (const auto& [slot, dealt] : damage) most = std::max(most, dealt);
    return most;
}

} // namespace

BalanceReportView::BalanceReportView(const Side& left, const Side& right, bool attacked) {
    setAnchor(Center);
    setSize(Report);
    double most = std::max({mostOf(left.damage), mostOf(right.damage), 0.1});
    addSide(left, true, !attacked, most);
    addSide(right, false, attacked, most);
}

void BalanceReportView::addSide(const Side& side, bool onLeft, bool mine, double most) {
    auto* panel = add<NinePatch>(commonImage("info_bg_5.png"), Panel);
    place(panel, {onLeft ? 0 : Report.width, Report.height / 2}, onLeft ? Left : Right);
    auto* plate = panel->add<NinePatch>(commonImage("info_bg_53.png"), Size{300, 50});
    place(plate, {Panel.width / 2, Panel.height - 12}, Top);
    place(plate->add<Sprite>(commonImage(mine ? "balance/my_heros.png" : "balance/enemy_heros.png")),
          middleOf(plate));

    auto direction = onLeft ? FormatView::FORMAT_DIRECTION_RIGHT : FormatView::FORMAT_DIRECTION_LEFT;
    auto* lineup = panel->add<HeroShowList>(side.heroes, direction);
    place(lineup, middleOf(panel) + Vec2{onLeft ? -45.0 : 45.0, -35});

    for (int slot = 1; slot <= SLOTS; ++slot) {
        auto entry = side.damage.find(slot);
        double dealt = entry == side.damage.end() ? 0 : entry->second;
        double x = slot <= LANES ? FrontBar : RearBar;
        Vec2 point = {onLeft ? x : Panel.width - x, LaneBars[(slot - 1) % LANES]};
        auto* bar = place(panel->add<ProgressBar>(onLeft ? "bar_6.png" : "bar_7.png",
                                                  onLeft ? "bar_bg_5.png" : "bar_bg_6.png"),
                          point);
        if (!onLeft) bar->setScale(-1, 1);
        bar->animatePercent(0, dealt / most);

        double half = bar->size().width / 2;
        auto* number =
            panel->add<Label>(NumberHelper::whole(dealt), 16, onLeft ? Color{102, 223, 4} : Color{251, 24, 52});
        place(number, point + Vec2{onLeft ? -half : half, 15}, onLeft ? Left : Right);
    }
}
