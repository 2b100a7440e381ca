#include "home/LordHead.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/icons/RoundPicture.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"

namespace {

constexpr double PortraitRadius = 37;
constexpr const char* Tip = "ui_sys_tip";

} // namespace

LordHead::LordHead(Node* home) {
    auto* plate = add<ScaleButton>("info_bg_16.png", [home] {
        Ref<Node> profile = Doors::make("TeamDetailDlg");
        home->addChild(profile, profile->z());
    });
    plate->setSound(Tip);
    setSize(plate->size());
    place(plate, middleOf(this));
    auto* portrait = place(plate->add<RoundPicture>(PortraitRadius), {45, 47});
    place(plate->add<Sprite>(commonImage("info_bg_37.png")), {76, 20});
    auto* level = place(plate->add<Label>("", 20, Hue::Cream), {76, 20}, Center);
    auto* nick = place(plate->add<Label>("", FONTS_SIZE_SMALL, Hue::Gold), {98, 63}, Left);

    auto* vip = add<ScaleButton>("icon_vip.png", [] {
        UIDirector::pushUI(Doors::make("VipFrameView", Value::record({{"page", "vip"}})),
                           UIDirector::UI_LEVEL_MIN, true);
    });
    vip->setSound(Tip);
    place(vip, {142, 30});
    auto* vipLevel = place(vip->add<BitmapLabel>(numberFont(15)), {64, 17}, Center);
    vipLevel->setScale(0.85);

    follow(
        this, [] { return session<Lord>().portrait; },
        [portrait](int id) { portrait->setPicture(LordDM::headPicture(id)); });
    double room = plate->size().width - nick->position().x - 16;
    follow(
        this, [] { return session<Lord>().nick; },
        [nick, room](const std::string& name) {
            nick->setText(name);
            fit(nick, room);
        });
    follow(
        this, [] { return std::pair(session<Lord>().level, session<Lord>().vip); },
        [level, vipLevel](const auto& now) {
            level->setText(std::to_string(now.first));
            vipLevel->setText(std::to_string(now.second));
        });
}
