#include "kit/dialogs/AlertDialog.h"

#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/MessageText.h"
#include "tables/Texts.h"

AlertDialog::AlertDialog(std::string_view message, std::function<void()> closed)
    : BaseDialog("dlg_bg_3.png") {
    addMessage(bg(), message);
    place(bg()->add<MenuButton>(
              "btn_2", [this, closed] { startCloseDialog(closed); }, text("DialogText", 1)),
          {bg()->size().width / 2, 85});
}
