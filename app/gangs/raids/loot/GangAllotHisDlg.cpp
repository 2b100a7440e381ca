#include "gangs/raids/loot/GangAllotHisDlg.h"

#include "engine/pictures/Label.h"
#include "engine/world/Clock.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Area = {60, 36, 770, 410};
constexpr Size Strip = {750, 112};
constexpr double Middle = Strip.height / 2;

/// "3月1日 9:05 ..."
std::string courseOf(const GangLootBO::Allotment& allotment) {
    Clock::Date date = Clock::date(allotment.time);
    std::string minute = fill("%02d", {date.minute});
    return fill(text("GangText", 114), {date.month, date.day, date.hour, minute}) +
           textItem("GangText", 113, allotment.type);
}

void drawAllotment(Node* card, const GangLootBO::Allotment& allotment) {
    auto* strip = addStrip(card, Strip);
    auto* view = place(strip->add<ItemView>(allotment.prop.kind, allotment.prop.id), {78, Middle});
    view->setScale(0.78);
    view->extendItemViewToShowTipInfo();
    place(strip->add<Label>(allotment.toName, FONTS_SIZE_MEDIUM, Hue::Gold), {150, Middle + 20}, Left);
    place(strip->add<Label>(courseOf(allotment), FONTS_SIZE_SMALL, Hue::Muted), {150, Middle - 20}, Left);
}

} // namespace

GangAllotHisDlg::GangAllotHisDlg(const std::vector<GangLootBO::Allotment>& history)
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_distribute_record.png");
    hasCloseButton();
    auto* list = bg()->add<CardList<GangLootBO::Allotment>>(Area, 1, Strip.height + 8, drawAllotment);
    list->createSlider();
    list->addShades();
    list->fill(history);
}
