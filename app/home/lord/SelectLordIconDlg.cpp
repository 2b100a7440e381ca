/*
 * Lets the player pick a portrait from a sliding list. The choice is requested with an empty
 * listener and the dialog closes at once, so a new portrait reaches TeamDetailDlg only because
 * that follows the session's lord.
 */
#include "home/lord/SelectLordIconDlg.h"

#include "engine/pictures/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/RoleListView.h"
#include "protocol/requests/LordRequests.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Portraits = {55, 40, 780, 430};

} // namespace

SelectLordIconDlg::SelectLordIconDlg()
    : BaseDialog("dlg_bg_11.png") {
    place(bg()->add<Label>(text("HomeText", 29), FONTS_SIZE_BIG, Hue::Gold),
          {bg()->size().width / 2, bg()->size().height - 42});
    auto choose = [this](int portrait) {
        ManagerRequest::requestUpdatePortrait({}, portrait);
        startCloseDialog();
    };
    bg()->add<RoleListView>(Portraits, 6, choose)->createSlider();
    hasCloseButton();
    closeOutside();
}
