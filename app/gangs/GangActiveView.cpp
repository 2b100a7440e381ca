#include "gangs/GangActiveView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "player/gangs/Gang.h"
#include "shell/Session.h"
#include "tables/Texts.h"

GangActiveView::GangActiveView() {
    constexpr double LineSize = 20, Margin = 20;
    setAnchor(Center);
    setSize({500, 160});
    place(add<NinePatch>(commonImage("info_bg_35.png"), size()), middleOf(this));
    auto* use = add<Label>(text("GangText", 102), LineSize, Hue::Cream);
    use->setBox({size().width - 2 * Margin, 0});
    place(use, {Margin, size().height - Margin}, UpperLeft);
    std::string earned = text("GangText", 103) + std::to_string(session<Gang>().gangMyActive) + "/" +
                         std::to_string(GangDM::ACTIVE_MAX_DAY);
    place(add<Label>(earned, LineSize, Hue::Gold), {Margin, Margin}, LowerLeft);
}
