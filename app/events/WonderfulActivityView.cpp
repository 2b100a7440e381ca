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

namespace {

constexpr double MenuHeight = 455;
constexpr Vec2 Page = {UIView::Inside.x + UIView::Inside.width - EventPage::Extent.width, UIView::Inside.y};

} // namespace

WonderfulActivityView::WonderfulActivityView()
    : UIView("WonderfulActivityView") {
    setTitle("image/title/ui/title_jchd.png");
    addTitleView();
    ServerActivityBO::asynGetActivityList({this, [this] { initMenu(); }});
}

void WonderfulActivityView::initMenu() {
    std::vector<std::string> names;
    for (const ServerActivity* event : ServerActivityBO::getMenu(ACTIVITY_TYPE_WONDERFULL)) {
        ids_.push_back(event->activityId);
        names.push_back(event->name);
    }
    if (ids_.empty()) {
        auto* none = getPanel()->add<Label>(text("ActivityText", "noEvent"), FONTS_SIZE_SMALL, Hue::Muted);
        return void(::place(none, middleOf(getPanel()), Center));
    }
    // Of more than there is room for, one that is cut says that the menu goes on.
    constexpr size_t Room = 7;
    double height = names.size() > Room ? MenuHeight - 28 : MenuHeight;
    Rect place = {Inside.x - 4, Inside.y - 4 + MenuHeight - height, 150, height};
    menu_ = getPanel()->add<TabList>(place, names);
    menu_->addShades();
    menu_->createSlider();
    menu_->whenTapped([this](size_t index) {
        ServerActivityBO::updateActivityClick(ids_[index]);
        showPage(index);
    });
    for (size_t i = 0; i < ids_.size(); ++i) {
        // Something can be claimed there, or the player hasn't opened it yet.
        auto calls = [id = ids_[i]] {
            return ServerActivityBO::isActivityCanGetAward(id) || !ServerActivityBO::getActivityClick(id);
        };
        follow(menu_, calls, [this, i](bool dot) { menu_->setDot(i, dot); });
    }
    showPage(0);
}

void WonderfulActivityView::showPage(size_t index) {
    menu_->choose(index);
    if (page_) page_->remove();
    page_ = nullptr;
    const ServerActivityConfig* look = ServerActivityDM::getConfigById(ids_[index]);
    if (!look) return;
    Ref<Node> page = Doors::make(look->name, ids_[index]);
    page_ = page.get();
    if (page) getPanel()->addChild(::place(page_, Page));
}
