#include "events/prizes/AwardDetailDlg.h"

#include "engine/pictures/NinePatch.h"
#include "kit/Place.h"
#include "kit/icons/Awards.h"

#include <algorithm>

namespace {

constexpr size_t PerRow = 4;
constexpr double Height = 112, Pitch = 104;

} // namespace

AwardDetailDlg::AwardDetailDlg(const std::vector<Award>& awards)
    : BaseDialog("", {.alpha = 0}) {
    // The dialog's background has no size, so every point lies beside it.
    double width = Pitch * static_cast<double>(std::clamp<size_t>(awards.size(), 1, PerRow)) + 12;
    auto* panel =
        place(bg()->add<NinePatch>(commonImage("info_bg_62.png"), Size{width, Height}), Vec2(), Center);
    addAwards(panel, awards, PerRow);
    closeOutside();
}
