#include "home/HomeMapListView.h"

#include "engine/pictures/Sprite.h"
#include "engine/services/Settings.h"
#include "engine/world/Screen.h"
#include "home/Building.h"
#include "home/Entrance.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/lists/Cell.h"
#include "player/shops/ShopBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/UIDirector.h"
#include "shell/phone/GameService.h"

#include <algorithm>

namespace {

constexpr Size Land = {2048, 640};
constexpr double SkyWidth = 1700;
constexpr double FirstOffset = -500;
constexpr const char* Atlas = "ui_home_view";

/// What makes the town as large as the screen.
double townScale() {
    return std::max(Screen::size().height / Land.height, Screen::size().width / Land.width);
}

Rect visibleTown() {
    Size screen = Screen::size();
    return {0, 0, screen.width / townScale(), screen.height / townScale()};
}

/// The developers' way to the test screens can be touched, but not seen: a setting puts it there.
void addTestButton(Node* town) {
    if (GameService::platform() != "windows" || !Settings::on("testButton")) return;
    auto* button = town->add<Button>(
        [] { UIDirector::pushUI(Doors::make("TestStartView"), UIDirector::UI_LEVEL_SECOND, true); });
    button->setSize({60, 138});
    button->setPosition(324, 250);
}

} // namespace

HomeMapListView::HomeMapListView()
    : ListView(visibleTown(), DIRECTION_HORIZONTAL) {
    setScale(townScale());
    setBounceable(false);

    auto town = make<Cell>(Land);
    sky_ = place(town->add<Sprite>("image/scene/home_sky.jpg"), {0, Land.height}, UpperLeft);
    sky_->setScale(std::max(1.0, size().width / SkyWidth));
    place(town->add<Sprite>("image/scene/home_land.png"), {0, 0}, LowerLeft);
    addOrnament(town.get(), {141, 422}, "ttx_heshui_xingxingshan_mc", "ui_home_view_river1", Atlas);
    addOrnament(town.get(), {1600, 538}, "ttx_heshui_ddaaxingxingshan_mc", "ui_home_view_river2", Atlas);
    addTestButton(town.get());

    for (const HomeBO::Building& building : HomeBO::uiItems()) {
        auto* house = town->add<Building>(building);
        if (building.tag != HOME_TAG_HEISHI) continue;
        follow(house, ShopBO::isBlackMarketOpen, [house](bool open) { house->setVisible(open); });
    }

    addCell(town);
    setContentOffset(FirstOffset);
    addOrnament(this, {100, 538}, "ttx_shuye_mc", "ui_home_view_tree", Atlas);
}

void HomeMapListView::onScrolled() {
    double way = getWidth() - viewLength();
    // Both right ends meet at the end of the way.
    if (sky_ && way > 0)
        sky_->setPosition(scrolled() * (Land.width - SkyWidth * sky_->scale()) / way, Land.height);
    ListView::onScrolled();
}
