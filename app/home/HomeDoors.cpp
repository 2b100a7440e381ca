#include "home/HomeDoors.h"

#include "home/HomeView.h"
#include "home/UIButtonsView.h"
#include "home/encyclopedia/EncyclopediaView.h"
#include "home/encyclopedia/HeroExlpainDlg.h"
#include "home/lord/TeamDetailDlg.h"
#include "home/lord/TeamUpgradeDlg.h"
#include "shell/Doors.h"

using Doors::maker;

namespace {

/// {oldLevel, newLevel}
Ref<Node> teamUpgradeDlg(const Value& levels, const Doors::Answer& closed) {
    auto tell = [closed] {
        if (closed) closed({});
    };
    return make<TeamUpgradeDlg>(levels["oldLevel"].toInt32(), levels["newLevel"].toInt32(), tell);
}

} // namespace

void setHomeDoors() {
    Doors::set("HomeView", maker<HomeView>());
    Doors::set("UIButtonsView", maker<UIButtonsView>());
    Doors::set("TeamDetailDlg", maker<TeamDetailDlg>());
    Doors::set("TeamUpgradeDlg", teamUpgradeDlg);
    Doors::set("EncyclopediaView", maker<EncyclopediaView>());
    Doors::set("HeroExlpainDlg", maker<HeroExlpainDlg>());
}
