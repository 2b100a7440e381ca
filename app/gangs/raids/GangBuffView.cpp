#include "gangs/raids/GangBuffView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "player/gangs/GangCombatBO.h"
#include "shell/Session.h"

GangBuffView::GangBuffView() {
    constexpr double LineSize = 20;
    setAnchor(Center);
    setSize({330, 80});
    place(add<NinePatch>(commonImage("info_bg_35.png"), size()), middleOf(this));
    const std::string words = GangCombatDM::getBuffInfo(session<GangBuff>().bufferId).descs;
    auto* label = place(add<Label>(words, LineSize, Hue::Cream), middleOf(this), Center);
    label->setBox({280, 0});
}
