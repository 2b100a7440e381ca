#include "kit/KitDoors.h"

#include "kit/CoverEffect.h"
#include "kit/ResourceTip.h"
#include "kit/TitleView.h"
#include "kit/dialogs/AlertDialog.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/NetErrorDlg.h"
#include "kit/dialogs/TaskActivityReceiveDlg.h"
#include "kit/dialogs/Toast.h"
#include "shell/Doors.h"

namespace {

std::function<void()> answering(const Doors::Answer& answer, const Value& result) {
    return [answer, result] {
        if (answer) answer(result);
    };
}

/// The question alone, or {text, closeOutside}. Answers true or false.
Ref<Node> confirmDialog(const Value& question, const Doors::Answer& answer) {
    const Value& words = question.isRecord() ? question["text"] : question;
    auto dialog = make<ConfirmDialog>(words.toText(), answering(answer, true), answering(answer, false));
    dialog->setTouchCloseEnabled(question["closeOutside"].toBool(true));
    return dialog;
}

/// {code, msg}, either of them absent.
Ref<Node> netErrorDlg(const Value& error, const Doors::Answer& answer) {
    std::optional<int64_t> code;
    if (error["code"]) code = error["code"].toInt();
    return make<NetErrorDlg>(code, error["msg"].toText(), answering(answer, {}));
}

} // namespace

void setKitDoors() {
    Doors::set("AlertDialog", [](const Value& message, const Doors::Answer& answer) {
        return Ref<Node>(make<AlertDialog>(message.toText(), answering(answer, {})));
    });
    Doors::set("ConfirmDialog", confirmDialog);
    Doors::set("NetErrorDlg", netErrorDlg);
    Doors::set("TaskActivityReceiveDlg", [](const Value& prizes, const Doors::Answer& answer) {
        return Ref<Node>(make<TaskActivityReceiveDlg>(readAwardRecords(prizes), answering(answer, {})));
    });
    Doors::set("Toast", [](const Value& words, const Doors::Answer&) {
        Toast::show(words.toText());
        return Ref<Node>();
    });
    // {effect, skeleton}
    Doors::set("CoverEffect", [](const Value& effect, const Doors::Answer& answer) {
        return Ref<Node>(
            make<CoverEffect>(effect["effect"].toText(), effect["skeleton"].toText(), answering(answer, {})));
    });
    Doors::set("TitleView", Doors::maker<TitleView>());
    Doors::set("PowerDetailView",
               [](const Value&, const Doors::Answer&) { return Ref<Node>(ResourceTip::power()); });
    Doors::set("VigorDetailView",
               [](const Value&, const Doors::Answer&) { return Ref<Node>(ResourceTip::vigor()); });
}
