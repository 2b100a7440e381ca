#include "gems/GemEnterView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "player/HomeBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

GemEnterView::GemEnterView()
    : UIView("GemEnterView") {
    hasPanel(false);
    addTitleView();
    addWay(-230, "bw/enter_star.png", 83, "ZhanXingTaiView");
    addWay(230, "bw/enter_gem.png", 84, "GemView");
}

void GemEnterView::addWay(double aside, const char* picture, int about, const char* screen) {
    Vec2 at = middleOf(this) + Vec2{aside, 0};
    auto* button = add<ScaleButton>(
        picture, [screen] { UIDirector::pushUI(Doors::make(screen), UIDirector::UI_LEVEL_MIN); });
    button->setSound("");
    place(button, at);
    place(add<Label>(text("GemText", about), FONTS_SIZE_SMALL, Hue::Cream), at - Vec2{0, 238}, Center);
    if (std::string_view(screen) != "ZhanXingTaiView") return;
    auto* badge = place(button->add<Sprite>(commonImage("signet_double.png")), {330, 350});
    badge->setScale(0.85);
    follow(
        badge, [] { return HomeBO::isFunctionDouble(ACTIVITY_ID_DOUBLE_ZHANXINGTAI); },
        [badge](bool doubled) { badge->setVisible(doubled); });
}
