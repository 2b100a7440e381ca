#include "events/christmas/ChristmasRechargeView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "events/christmas/ChristmasGiftView.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

ChristmasRechargeView::ChristmasRechargeView() {
    setSize(ChristmasGiftView::Extent);
    double middle = size().width / 2;
    place(add<Sprite>(commonImage("activity/christmas_desc_2.png")), {middle, size().height}, Top);
    place(add<Sprite>(commonImage("activity/christmas_prizes.png")), {middle, 212})->setScale(0.76);
    place(add<Label>(text("FundText", 29), FONTS_SIZE_SMALL, Hue::Gold), {middle, 82}, Center);
    auto recharge = [] { UIDirector::pushUI(Doors::make("VipFrameView"), UIDirector::UI_LEVEL_MIN); };
    place(add<MenuButton>("btn_2", recharge, text("FundText", 30)), {middle, 38});
}
