#include "home/HomeView.h"

#include "engine/world/Screen.h"
#include "gamedata/Lord.h"
#include "home/ChatHandle.h"
#include "home/HomeButtons.h"
#include "home/HomeMapListView.h"
#include "home/LordHead.h"
#include "home/UIButtonsView.h"
#include "kit/Place.h"
#include "player/events/ServerActivityBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"

namespace {

/// Until the guide has led so far, nothing opens by itself.
constexpr int PromoteGuideEnd = 300;
constexpr int CombatGuideEnd = 290;

} // namespace

HomeView::HomeView() {
    setSize(Screen::size());
    build();
    everyStep(ManagerTimer::checkStop);
    addEventListener("onUIFront", [this](Event&) { returnHome(); });
    addEventListener("open7DaysView", [this](Event&) { open7DaysView(); });
    addEventListener("renewTown", [this](Event&) { renew(); });
    addEventListener("showHouse", [this](Event& event) { map_->showHouse(event.data.toReal()); });
}

void HomeView::build() {
    if (town_) town_->remove();
    town_ = add<Node>();
    town_->setSize(size());
    town_->setZ(-1);
    map_ = town_->add<HomeMapListView>();
    place(town_->add<LordHead>(this), {GAME_ORIGIANL_X, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 5}, UpperLeft);
    Ref<Node> riches = ManagerUI::createTitleView();
    keepInside(riches.get());
    town_->addChild(riches);
    town_->add<HomeButtons>();
    town_->add<UIButtonsView>(UIButtonsView::AtHome);
    place(town_->add<ChatHandle>(this), {0, size().height / 2}, Left);
}

void HomeView::setOffset(double x) {
    map_->setContentOffset(x);
}

double HomeView::getHomeWidth() const {
    return map_->getWidth();
}

/// The town as it is now, seen from where it was.
void HomeView::renew() {
    double offset = map_->getContentOffset();
    build();
    setOffset(offset);
}

void HomeView::returnHome() {
    renew();
    // Who only comes by here on the way from one screen to another isn't held up.
    after(0, [this] {
        if (UIDirector::getTopUI() == this) open7DaysView();
    });
}

void HomeView::open7DaysView() {
    // Once while the game runs, whoever logs in.
    static bool shown = false;
    const Lord& lord = session<Lord>();
    bool guided = lord.newPromoteState >= PromoteGuideEnd && lord.newCombatState >= CombatGuideEnd;
    bool waits = !ServerActivityBO::isGetLoginAward() &&
                 ServerActivityBO::getActivityRemainTime(ACTIVITY_ID_SEVEN_LOGIN) > 0;
    if (shown || !guided || !waits) return;
    shown = UIDirector::pushUI(Doors::make("ActivityLoginDaysView"), UIDirector::UI_LEVEL_MIN);
}
