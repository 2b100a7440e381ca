#include "home/lord/ConvertCodeDlg.h"

#include "kit/dialogs/Toast.h"
#include "protocol/requests/LordRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "tables/Texts.h"

namespace {

constexpr size_t CodeLength = 15;

bool isCode(const std::string& typed) {
    return typed.size() == CodeLength && typed.find_first_of("0123456789") != std::string::npos;
}

void tellResult(Request& answer) {
    constexpr int64_t Redeemed = 0, Invalid = 1, LastKnown = 3;
    int64_t result = answer.data["result"].toInt(Invalid);
    if (result < Redeemed || result > LastKnown) result = Invalid;
    Toast::show(textItem("HomeText", 48, result + 1));
    // He reads the news meanwhile, or types the next code.
    if (result == Redeemed) ManagerRequest::requestGetMails({}, false);
}

} // namespace

ConvertCodeDlg::ConvertCodeDlg()
    : InputDialog(text("HomeText", 47), [this] { modifyConfirm(); }) {}

void ConvertCodeDlg::modifyConfirm() {
    std::string code = input();
    if (code.empty()) return Toast::show(textItem("HomeText", 49, 1));
    if (!isCode(code)) return Toast::show(textItem("HomeText", 49, 2));
    setInput("");
    ManagerRequest::requestConvertCode({tellResult}, code);
}
