#include "kit/dialogs/RuleDescDlg.h"

#include "engine/pictures/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/text/TextView.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Board = {878, 496};
constexpr Rect Area = {30, 30, 785, 380};

} // namespace

RuleDescDlg::RuleDescDlg(std::string_view rules)
    : BaseDialog("dlg_bg_3.png", {.size = Board}) {
    closeOutside();
    place(bg()->add<Label>(text("TKText", 22), FONTS_SIZE_HUGE), {Board.width / 2, 450});

    bg()->add<TextView>(Area, rules, FONTS_SIZE_SMALL, Hue::Cream);
}
