#include "gangs/worship/PartyContributeAwardDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/Awards.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

PartyContributeAwardDlg::PartyContributeAwardDlg(const std::vector<Award>& awards, int64_t partyExp)
    : TriumphDlg({620, 380}, "image/title/dlg/title_prize.png") {
    constexpr Size Tray = {566, 135};
    constexpr size_t Named = 6;
    ManagerSound::playSound("ui_receive_prize");
    double middle = bg()->size().width / 2;
    auto* gain = bg()->add<Label>(fill(text("GangText", 179), {partyExp}), FONTS_SIZE_MEDIUM, Hue::Gold);
    place(gain, {middle, 286}, Center);
    place(bg()->add<Label>(text("GangText", 180), FONTS_SIZE_SMALL, Hue::Cream), {middle, 238}, Center);
    auto* tray = place(bg()->add<NinePatch>(commonImage("info_bg_8.png"), Tray), {middle, 122});
    if (awards.size() > Named) {
        addAwards(tray, awards);
        return;
    }
    double pitch = Tray.width / static_cast<double>(awards.size());
    for (size_t i = 0; i < awards.size(); ++i) {
        Vec2 at = {pitch * (static_cast<double>(i) + 0.5) - 50, Tray.height / 2};
        auto* prize = place(tray->add<ItemView>(awards[i]), at);
        prize->setScale(0.9);
        prize->extendItemViewToShowTipInfo();
        std::string name =
            BagBO::getItemInfo(awards[i].kind, awards[i].id).name + "*" + NumberHelper::whole(awards[i].count);
        place(tray->add<Label>(name, FONTS_SIZE_SMALL, Hue::Cream), at + Vec2{62, 0}, Left);
    }
}
