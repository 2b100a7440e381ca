#include "events/WonderfulActivityView.h"

#include "engine/pictures/Label.h"
#include "events/EventPage.h"
#include "gamedata/ServerActivityDM.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/TabList.h"
#include "player/events/ServerActivityBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double MenuHeight = 455;
constexpr Vec2 Page = {UIView::Inside.x + UIView::Inside.width - EventPage::Extent.width, UIView::Inside.y};

} // namespace

WonderfulActivityView::WonderfulActivityView()
    : UIView("WonderfulActivityView") {
    setTitle("image/title/ui/title_jchd.png");
    addTitleView();
    ServerActivityBO::asynGetActivityList(
        {this,
         [this] { follow(this, running, [this](const std::vector<Entry>& events) { showMenu(events); }); }});
}

std::vector<WonderfulActivityView::Entry> WonderfulActivityView::running() {
    std::vector<Entry> events;
    for (const ServerActivity* event : ServerActivityBO::getMenu(ACTIVITY_TYPE_WONDERFULL))
        events.push_back({event->activityId, event->name});
    return events;
}

void WonderfulActivityView::showMenu(const std::vector<Entry>& events) {
    if (column_) column_->remove();
    column_ = getPanel()->add<Node>();
    if (events.empty()) {
        showPage(0);
        auto* none = column_->add<Label>(text("ActivityText", "noEvent"), FONTS_SIZE_SMALL, Hue::Muted);
        return void(::place(none, middleOf(getPanel()), Center));
    }
    // Of more than there is room for, one that is cut says that the menu goes on.
    constexpr size_t Room = 7;
    double height = events.size() > Room ? MenuHeight - 28 : MenuHeight;
    Rect place = {Inside.x - 4, Inside.y - 4 + MenuHeight - height, 150, height};
    std::vector<std::string> names;
    for (const Entry& event : events) names.push_back(event.name);
    auto* menu = column_->add<TabList>(place, names);
    menu->addShades();
    menu->createSlider();
    menu->whenTapped([this, menu, events](size_t index) {
        ServerActivityBO::updateActivityClick(events[index].id);
        menu->choose(index);
        showPage(events[index].id);
    });
    for (size_t i = 0; i < events.size(); ++i) {
        // Something can be claimed there, or the player hasn't opened it yet.
        auto calls = [id = events[i].id] {
            return ServerActivityBO::isActivityCanGetAward(id) || !ServerActivityBO::getActivityClick(id);
        };
        follow(menu, calls, [menu, i](bool dot) { menu->setDot(i, dot); });
    }
    auto shown = std::ranges::find(events, shown_, &Entry::id);
    if (shown == events.end()) return showPage(events[0].id);
    menu->choose(static_cast<size_t>(shown - events.begin()));
}

void WonderfulActivityView::showPage(int64_t id) {
    if (page_) page_->remove();
    page_ = nullptr;
    shown_ = id;
    const ServerActivityConfig* look = ServerActivityDM::getConfigById(id);
    if (!look) return;
    Ref<Node> page = Doors::make(look->name, id);
    page_ = page.get();
    if (page) getPanel()->addChild(::place(page_, Page));
}
