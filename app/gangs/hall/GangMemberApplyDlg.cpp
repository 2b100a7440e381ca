#include "gangs/hall/GangMemberApplyDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/LordPortrait.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

enum Audit : int { Accept = 1, Reject = 2 };

} // namespace

GangMemberApplyDlg::GangMemberApplyDlg(const GangApplicant& applicant)
    : BaseDialog("dlg_bg_11.png")
    , lordId_(applicant.lord.lordId) {
    setTitle("image/title/ui/title_ask_join.png");
    hasCloseButton();
    double middle = bg()->size().width / 2;
    place(bg()->add<LordPortrait>(applicant.lord.lordIcon), {130, 384});
    place(bg()->add<Label>(applicant.lord.lordName, FONTS_SIZE_BIG, Hue::Gold), {206, 404}, Left);
    std::string level = "Lv." + std::to_string(applicant.lord.lordLevel);
    place(bg()->add<Label>(level, FONTS_SIZE_MEDIUM, Hue::Cream), {206, 364}, Left);

    constexpr Size Sheet = {740, 150};
    auto* sheet = place(bg()->add<NinePatch>(commonImage("info_bg_38.png"), Sheet), {middle, 230});
    auto* message = sheet->add<Label>(applicant.applyDesc, FONTS_SIZE_MEDIUM, Hue::Cream);
    message->setBox({Sheet.width - 44, 0});
    place(message, {22, Sheet.height - 16}, UpperLeft);
    place(bg()->add<MenuButton>(
              "btn_1", [this] { auditApply(Reject); }, coloredText("GangText", 43)),
          {middle - 130, 92});
    place(bg()->add<MenuButton>(
              "btn_2", [this] { auditApply(Accept); }, coloredText("GangText", 44)),
          {middle + 130, 92});
    // Also when another officer was faster.
    closeWhen([lordId = lordId_] {
        return std::ranges::none_of(session<Gang>().applicants,
                                    [lordId](const GangApplicant& each) { return each.lord.lordId == lordId; });
    });
}

void GangMemberApplyDlg::auditApply(int audit) {
    ManagerRequest::requestAuditApply({}, lordId_, audit);
}
