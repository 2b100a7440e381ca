#include "kit/dialogs/NetErrorDlg.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

std::string words(std::optional<int64_t> code, std::string_view message) {
    if (!code) return std::string(message);
    return hasErrorText(*code) ? errorText(*code) : "ErrorCode:" + std::to_string(*code);
}

} // namespace

NetErrorDlg::NetErrorDlg(std::optional<int64_t> code, std::string_view message, std::function<void()> retry)
    : BaseDialog("dlg_bg_3.png") {
    auto* label = bg()->add<Label>(words(code, message), FONTS_SIZE_SMALL);
    fit(place(label, {bg()->size().width / 2, bg()->size().height - 150}), bg()->size().width - 80);
    place(bg()->add<MenuButton>(
              "btn_2", [this, retry] { startCloseDialog(retry); }, text("DialogText", 1)),
          {bg()->size().width / 2, 85});
}
