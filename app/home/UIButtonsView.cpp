#include "home/UIButtonsView.h"

#include "home/Entrance.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/buttons/MenuButton.h"
#include "player/HomeBO.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/GemBO.h"
#include "player/heroes/HeroBO.h"
#include "player/tasks/AchievementBO.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/GetDayActive.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/UIDirector.h"

namespace {

constexpr Vec2 HeroesPlace = {75, 65};
constexpr Vec2 BarPlace = {185, 50};
constexpr double BarPitch = 90;
/// One after another, once the heroes are there.
constexpr double BarWaits[] = {0.02, 0.25, 0.45, 0.65};

/// Some hero can be won, or grow.
bool heroesWait() {
    return HeroBO::anyHeroCanRecruit() || HeroBO::haveAnyHeroCanUpStar() || EquipBO::haveAnyEquipCanShenJie() ||
           EquipBO::haveAnyEquipCanUpgrade() || GemBO::haveAnyGemCanGrow();
}

bool goalsWait() {
    return HomeBO::isBuildOpen(HOME_TAG_EVERYDAY) && GetDayActive::hasShowListNeedReceive();
}

} // namespace

UIButtonsView::UIButtonsView(Where where) {
    setPosition(GAME_ORIGIANL_X, GAME_ORIGIANL_Y);
    setSize({GAME_SIZE_WIDTH, GAME_SIZE_HEIGHT});
    auto open = [where](const char* screen) {
        return [where, screen] {
            UIDirector::pushUI(Doors::make(screen), UIDirector::UI_LEVEL_MIN, where == AtHome);
        };
    };
    auto* heroes = place(add<MenuButton>("btn_hero", open("HeroView")), HeroesPlace);
    Entrance::grow(heroes);
    setRedDotWhile(heroes, heroesWait, {34, 24});

    if (where == AtHome) addToBar("btn_bag", open("BagView"));
    setRedDotWhile(addToBar("btn_everyday", [] { HomeBO::gotoBuild(HOME_TAG_EVERYDAY); }), goalsWait);
    setRedDotWhile(addToBar("btn_task", open("TaskView")), GetAllTask::hasShowListNeedReceive);
    setRedDotWhile(addToBar("btn_achieve", open("AchievementView")), [] { return AchievementBO::haveAward(); });
}

MenuButton* UIButtonsView::addToBar(const char* look, std::function<void()> tapped) {
    auto* button = add<MenuButton>(look, std::move(tapped));
    place(button, BarPlace + Vec2{places_ * BarPitch, 0});
    Entrance::slide(button, {0, 90 + GAME_ORIGIANL_Y}, 0.46, Entrance::GrowSeconds + BarWaits[places_]);
    ++places_;
    return button;
}
