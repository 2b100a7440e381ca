#include "home/HomeButtons.h"

#include "engine/world/Action.h"
#include "gamedata/Lord.h"
#include "home/Entrance.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "player/HomeBO.h"
#include "player/events/ServerActivityBO.h"
#include "player/tasks/ActivityBO.h"
#include "player/tasks/SignInHelper.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"

namespace {

using UIDirector::UI_LEVEL_MIN, UIDirector::UI_LEVEL_SECOND;

constexpr const char* Atlas = "ui_home_btn";

void addGlow(Node* button, const char* animation, const char* skeleton, const char* atlas = Atlas) {
    addOrnament(button, middleOf(button), animation, skeleton, atlas);
}

/// As long as there is something behind the button; its place stays free.
void showWhile(ScaleButton* button, bool (*waits)()) {
    Node* stand = button->parent();
    follow(stand, waits, [stand](bool waits) { stand->setVisible(waits); });
}

/// Leads to a screen that takes the place of what its level shows.
std::function<void()> to(const char* screen, int level = UI_LEVEL_MIN) {
    return [screen, level] { UIDirector::pushUI(Doors::make(screen), level, true); };
}

void openSevenDayLogin() {
    if (ServerActivityBO::getActivityRemainTime(ACTIVITY_ID_SEVEN_LOGIN) > 0)
        UIDirector::pushUI(Doors::make("ActivityLoginDaysView"), UI_LEVEL_MIN);
}

} // namespace

HomeButtons::HomeButtons() {
    setPosition(GAME_ORIGIANL_X, GAME_ORIGIANL_Y);
    setSize({GAME_SIZE_WIDTH, GAME_SIZE_HEIGHT});
    auto* signIn =
        addAtLeft(BUTTON_TAG_SIGNIN, "btn_signin_normal.png", 130, 0, to("SignInView", UI_LEVEL_SECOND));
    setRedDotWhile(signIn, SignInHelper::canSignToday);
    addAtLeft(BUTTON_TAG_ENCYCLOPEDIA, "btn_encyclo_normal.png", 220, 0.15, to("EncyclopediaView"));

    addVipGift();
    auto* sevenDays = addAbove(BUTTON_TAG_SEVENDAYS, 5, "btn_7_login_normal.png", openSevenDayLogin);
    addGlow(sevenDays, "7risongli_mc", "ui_home_btn_7days");
    showWhile(sevenDays, [] { return ServerActivityBO::getActivityById(ACTIVITY_ID_SEVEN_LOGIN) != nullptr; });

    auto* opening = addAbove(BUTTON_TAG_SERVER, 4, "btn_server_normal.png",
                             [] { ActivityBO::asynGet7DaysActivity(to("Activity7DaysView")); });
    opening->setSound("");
    addGlow(opening, "kaifu_kuanghuang_mc", "ui_home_btn_server");
    showWhile(opening, [] { return ActivityBO::getAwardTime() > 0; });

    auto* firstGift = addAbove(BUTTON_TAG_RECHARGE_FIRST, 3, "btn_first_recharge_normal.png",
                               [] { Doors::open("FirstRechargeActivityView"); });
    firstGift->setSound("");
    addGlow(firstGift, "shouchong_libao_mc", "ui_home_btn_recharge_first");
    showWhile(firstGift, [] { return session<Lord>().payGift <= 0; });

    auto* events = addAbove(BUTTON_TAG_ACTIVITE, 2, "btn_activity_normal.png", to("WonderfulActivityView"));
    addGlow(events, "huodongtishi_mc", "ui_activity_effect", "ui_activity_effect");
    showWhile(events, [] { return !ServerActivityBO::getMenu(ACTIVITY_TYPE_WONDERFULL).empty(); });

    addGlow(addAbove(BUTTON_TAG_RECHARGE, 1, "btn_recharge_normal.png", to("VipFrameView")),
            "chongzhi_zuanshi_mc", "ui_home_btn_recharge");
    addCampaign();
}

ScaleButton* HomeButtons::addAtLeft(Tag tag, const char* picture, double top, double wait,
                                    std::function<void()> tapped) {
    Node* stand = place(add<Node>(), {50, size().height - top});
    stand->setTag(tag);
    Entrance::slide(stand, {70, 0}, 0.3, wait);
    return stand->add<ScaleButton>(picture, std::move(tapped));
}

ScaleButton* HomeButtons::addAbove(Tag tag, int slot, const char* picture, std::function<void()> tapped) {
    Node* stand = place(add<Node>(), {size().width + 20 - slot * 100, size().height - 100});
    stand->setTag(tag);
    Entrance::grow(stand);
    return stand->add<ScaleButton>(picture, std::move(tapped));
}

void HomeButtons::addVipGift() {
    auto* gift = addAbove(BUTTON_TAG_VIP1_REWARD, 6, "vip/icon_vip_1.png", ActivityBO::getVip1Award);
    addGlow(gift, "vip1_libao_mc", "ui_home_btn_vip1_reward");
    gift->parent()->run(sequence({delay(Entrance::GrowSeconds + 0.1),
                                  repeatForever(sequence({moveBy(0.8, {0, 12}), moveBy(0.85, {0, -12})}))}));
    showWhile(gift, [] { return session<Lord>().vip < 1; });
}

void HomeButtons::addCampaign() {
    auto* campaign = add<MenuButton>("btn_fight", [] { HomeBO::gotoBuild(HOME_TAG_FIGHT); });
    place(campaign, {size().width - 85, 78})->setTag(BUTTON_TAG_FIGHT);
    addGlow(campaign, "chuzheng_shangguangxx_mc", "ui_home_btn_fight");
    Entrance::grow(campaign);
}
