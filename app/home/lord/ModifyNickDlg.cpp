/*
 * Starts with the present nick, lets the dice put another into the input, and on confirming asks
 * with LordName::modifyNickNeed filled in before the rename is requested; the rename's listener
 * closes the dialog.
 */
#include "home/lord/ModifyNickDlg.h"

#include "gamedata/Lord.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "shell/Session.h"
#include "tables/Texts.h"

ModifyNickDlg::ModifyNickDlg()
    : InputDialog(text("HomeText", 28), [this] { modifyHandler(); }) {
    setInput(session<Lord>().nick);
    addDice([this] { dice_.roll(this, [this](const std::string& name) { setInput(name); }); });
    closeOutside();
    // The question that follows is heard.
    okButton()->setSound("");
}

void ModifyNickDlg::modifyHandler() {
    // An unchanged nick closes the dialog without a question or a request.
    if (input() == session<Lord>().nick) return cancel();
    Listener<> rename{this, [this] { LordName::asynRename(input(), {this, [this] { cancel(); }}); }};
    make<ConfirmDialog>(fill(text("HomeText", 43), {LordName::modifyNickNeed}), rename)->open();
}
