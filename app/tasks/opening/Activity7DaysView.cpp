#include "tasks/opening/Activity7DaysView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/TabList.h"
#include "player/tasks/ActivityBO.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"
#include "tasks/opening/ActivityTaskListView.h"
#include "tasks/opening/SevenDaySale.h"

#include <algorithm>

namespace {

constexpr int Days = 7;
constexpr double TabsWidth = 150;
constexpr double ContentX = UIView::Inside.x + TabsWidth + 10, Width = UIView::Inside.width - TabsWidth - 10;
constexpr double Upper = UIView::Inside.y + UIView::Inside.height;
constexpr double BannerScale = 0.79, BannerHeight = 104;
constexpr Size TimeBox = {138, 49};
constexpr Rect Groups = {ContentX, Upper - BannerHeight - 70, Width, 68};
constexpr Rect Content = {ContentX, UIView::Inside.y, Width, Groups.y - UIView::Inside.y - 4};

} // namespace

Activity7DaysView::Activity7DaysView()
    : UIView("Activity7DaysView") {
    setTitle("image/title/ui/title_seven_day.png");
    addTitleView();
    addBanner();
    std::vector<std::string> names;
    for (int day = 1; day <= Days; ++day) names.push_back(textItem("Activity7DaysText", 1, day));
    // Beside the title there is room for all seven.
    days_ = getPanel()->add<TabList>(Rect{Inside.x, Inside.y - 6, TabsWidth, 466}, names);
    days_->whenTapped([this](size_t index) { openDay(static_cast<int>(index) + 1); });
    int today = std::clamp(ActivityBO::getDay(), 1, Days);
    days_->choose(static_cast<size_t>(today) - 1);
    // The town's button has asked for it already.
    ActivityBO::getGroups(today).empty() ? openDay(today) : showDay(today);
    // Some tasks count logins and payments, which the server alone does.
    for (std::string_view event : {ReloadedEvent, RechargeEvent})
        NotificationData::bindUpdate(this, event, [this] {
            ActivityBO::Get7DaysActivityDetail(static_cast<int>(days_->chosen()) + 1, {}, false);
        });
}

void Activity7DaysView::addBanner() {
    auto* banner = getPanel()->add<Sprite>(commonImage("activity/seven_day_bg.png"));
    place(banner, {ContentX, Upper}, UpperLeft)->setScale(BannerScale);

    auto addTime = [this](int64_t words, int64_t (*seconds)(), double top) {
        auto* box = getPanel()->add<NinePatch>(commonImage("info_bg_75.png"), TimeBox);
        place(box, {ContentX + Width, top}, UpperRight);
        auto* label = place(box->add<Label>("", 16, Hue::Cream), middleOf(box), Center);
        label->setAlign(Align::Center);
        follow(label, seconds, [label, words](int64_t left) {
            std::string time = ActivityBO::getCd(left);
            label->setText(left > 0 ? textItem("Activity7DaysText", 2, words) + "\n" + time : time);
        });
    };
    addTime(1, ActivityBO::getActivityTime, Upper);
    addTime(2, ActivityBO::getAwardTime, Upper - TimeBox.height - 4);
}

void Activity7DaysView::openDay(int day) {
    if (day > std::max(ActivityBO::getDay(), 1)) return Toast::show(text("Activity7DaysText", 21));
    ActivityBO::Get7DaysActivityDetail(day, {this, [this, day] { showDay(day); }});
}

void Activity7DaysView::showDay(int day) {
    days_->choose(static_cast<size_t>(day) - 1);
    if (detail_) detail_->remove();
    detail_ = getPanel()->add<Node>();
    // Another day may have other ones.
    auto tellNames = [day] {
        std::vector<std::string> names;
        for (const SevenDayGroup& group : ActivityBO::getGroups(day)) names.push_back(group.name);
        return names;
    };
    follow(detail_, tellNames, [this, day](const std::vector<std::string>& names) { showGroups(day, names); });
}

void Activity7DaysView::showGroups(int day, const std::vector<std::string>& names) {
    detail_->removeAllChildren();
    content_ = nullptr;
    // Of more than there is room for, one that is cut says that the row goes on.
    constexpr size_t Room = 5;
    Rect row = Groups;
    if (names.size() > Room) row.width -= 40;
    groups_ = detail_->add<TabList>(row, names, ListView::DIRECTION_HORIZONTAL);
    groups_->whenTapped([this, day](size_t index) { showGroup(day, index); });
    groups_->addShades();
    if (!names.empty()) showGroup(day, 0);
}

void Activity7DaysView::showGroup(int day, size_t index) {
    groups_->choose(index);
    if (content_) content_->remove();
    content_ = detail_->add<Node>();
    const SevenDayGroup& group = ActivityBO::getGroups(day)[index];
    if (group.type == SevenDayTask::Sale) {
        content_->add<SevenDaySale>(Content, group.list[0].id);
        return;
    }
    auto* tasks = content_->add<ActivityTaskListView>(Content, day, group.type);
    tasks->createSlider();
    tasks->addShades();
}
