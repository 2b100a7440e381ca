#include "gangs/hall/GangMemberRow.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gangs/Fact.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/LordPortrait.h"
#include "kit/lists/Strip.h"
#include "kit/text/NumberHelper.h"
#include "player/gangs/PartyBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr double TextLeft = 130;

} // namespace

const std::string& officeName(int official) {
    return textItem("GangText", 49, official);
}

std::string lastLoginText(int64_t days) {
    return days <= 0 ? text("GangText", 48) : fill(text("GangText", 47), {days});
}

GangMemberRow::GangMemberRow(Size size, const GangMember& member, Listener<> changed) {
    setSize(size);
    bool me = member.lord.lordId == session<Lord>().lordId;
    Size extent = {size.width - 20, size.height - 4};
    auto* strip = addStrip(this, extent, me);
    double upper = extent.height / 2 + 20, lower = extent.height / 2 - 20, middle = extent.width * 0.36;
    place(strip->add<LordPortrait>(member.lord.lordIcon, member.lord.lordLevel), {66, extent.height / 2})
        ->setScale(0.76);
    place(strip->add<Label>(member.lord.lordName, FONTS_SIZE_MEDIUM, Hue::Gold), {TextLeft, upper}, Left);
    addFact(strip, 166, {TextLeft, lower}, officeName(member.official));
    addFact(strip, 46, {middle, upper}, lastLoginText(member.lastLogin));
    addFact(strip, 163, {middle, lower}, std::to_string(member.threeActive));
    addFact(strip, 167, {extent.width * 0.61, lower}, NumberHelper::whole(member.contribute));
    addGift(member, std::move(changed));
}

/// A gift that waits is taken first. Its place takes the touch even when there is none.
void GangMemberRow::addGift(const GangMember& member, Listener<> changed) {
    int64_t lordId = member.lord.lordId;
    bool take = member.power > 0 && PartyBO::getGetPowerLeft() > 0;
    bool give =
        !take && lordId != session<Lord>().lordId && !member.givenPower && PartyBO::getGivePowerLeft() > 0;
    auto tapped = [lordId, take, changed = std::move(changed)] {
        take ? PartyBO::getPower(lordId, changed) : PartyBO::givePower(lordId, changed);
    };
    auto* button = add<MenuButton>("btn_1", tapped, text("GangText", take ? 183 : 168));
    place(button, {size().width - 96, size().height / 2});
    auto* picture = button->add<Sprite>(commonImage(take ? "gang/getPower.png" : "gang/givePower.png"));
    place(picture, {28, button->size().height / 2});
    button->label()->setPosition(button->label()->position() + Vec2{16, 0});
    button->setVisible(take || give);
}
