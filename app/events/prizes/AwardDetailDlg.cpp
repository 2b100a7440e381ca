#include "events/prizes/AwardDetailDlg.h"

#include "engine/pictures/NinePatch.h"
#include "kit/Place.h"
#include "kit/icons/Awards.h"

#include <algorithm>

namespace {

constexpr double Height = 112, Pitch = 104, MaxWidth = 900;

} // namespace

AwardDetailDlg::AwardDetailDlg(const std::vector<Award>& awards)
    : BaseDialog("", {.alpha = 0}) {
    // The dialog's background has no size, so every point lies beside it.
    double width = Pitch * static_cast<double>(std::max<size_t>(awards.size(), 1)) + 12;
    auto* panel =
        place(bg()->add<NinePatch>(commonImage("info_bg_62.png"), Size{width, Height}), Vec2(), Center);
    // Any touch closes it, so all must be seen at once.
    addAwards(panel, awards, awards.size());
    fit(panel, MaxWidth);
    closeOutside();
}
