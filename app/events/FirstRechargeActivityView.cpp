#include "events/FirstRechargeActivityView.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemView.h"
#include "player/events/ServerActivityBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr size_t Places = 6, PerRow = 3;
constexpr Vec2 FirstPlace = {412, 182}, Pitch = {106, 104};
constexpr Vec2 Featured = {745, 235};
constexpr Vec2 ActionPlace = {585, 76};

void addFeatured(Node* on, const Award& featured) {
    auto* light = place(on->add<Sprite>(commonImage("light_2.png")), Featured);
    light->setScale(1.5);
    light->run(repeatForever(rotateBy(4, 360)));
    if (featured.kind == BAG_KIND_YUANSHEN) {
        auto* hero = place(on->add<HeroHead>(heroKind(featured.id)), Featured, Center);
        hero->setScale(0.86);
        hero->extendItemViewToShowTipInfo();
    } else {
        place(on->add<ItemView>(featured), Featured)->extendItemViewToShowTipInfo();
    }
}

} // namespace

FirstRechargeActivityView::FirstRechargeActivityView()
    : BaseDialog("activity/first_recharge_bg.jpg", {.alpha = 210, .enter = ENTER_ACTION_SCALE}) {
    showUI();
    auto* back = add<MenuButton>("btn_return", [this] { startCloseDialog(); });
    back->setSound("ui_page_change");
    Size size = back->size();
    back->setPosition(GAME_ORIGIANL_X + 10 + size.width / 2,
                      GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 5 - size.height / 2);
}

void FirstRechargeActivityView::showUI() {
    place(bg()->add<MenuButton>(
              "btn_2", [this] { gotoRecharge(); }, text("RechargeText", 2)),
          ActionPlace);
    const ServerActivity* gift = ServerActivityBO::getActivityById(ACTIVITY_ID_FIRST_RECHARGE);
    if (!gift) return;
    const ServerActivityPrize& prize = gift->prizes[0];
    if (!prize.display.empty()) addFeatured(bg(), prize.display[0]);
    for (size_t i = 0; i < std::min(prize.awards.size(), Places); ++i) {
        auto column = static_cast<double>(i % PerRow), row = static_cast<double>(i / PerRow);
        auto* item =
            place(bg()->add<ItemView>(prize.awards[i]), FirstPlace + Vec2{column * Pitch.x, row * Pitch.y});
        item->setScale(0.82);
        item->extendItemViewToShowTipInfo();
    }
}

void FirstRechargeActivityView::gotoRecharge() {
    startCloseDialog();
    UIDirector::pushUI(Doors::make("VipFrameView"), UIDirector::UI_LEVEL_MIN, true);
}
