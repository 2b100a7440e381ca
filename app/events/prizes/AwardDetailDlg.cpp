#include "events/prizes/AwardDetailDlg.h"

#include "engine/NinePatch.h"
#include "kit/Place.h"
#include "kit/icons/Awards.h"

namespace {

constexpr Size Panel = {420, 112};

} // namespace

AwardDetailDlg::AwardDetailDlg(const std::vector<Award>& awards)
    : BaseDialog("", {.alpha = 0}) {
    // The dialog's background has no size, so every point lies beside it.
    auto* panel = place(bg()->add<NinePatch>(commonImage("info_bg_62.png"), Panel), Vec2(), Center);
    addAwards(panel, awards, 4, 0.72);
    closeOutside();
}
