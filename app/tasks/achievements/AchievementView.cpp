#include "tasks/achievements/AchievementView.h"

#include "kit/Follow.h"
#include "kit/lists/TabList.h"
#include "player/tasks/AchievementBO.h"
#include "tables/Texts.h"
#include "tasks/achievements/AchievementTypeListView.h"

namespace {

constexpr double TabsWidth = 150;
constexpr Rect Types = {UIView::Inside.x + TabsWidth + 12, UIView::Inside.y, 750, UIView::Inside.height};

AchievementBO::Kind kindOf(size_t tab) {
    return static_cast<AchievementBO::Kind>(textEntry("AchievementText", 1)[tab]["kind"].toInt32());
}

} // namespace

AchievementView::AchievementView()
    : UIView("AchievementView") {
    setTitle("image/title/ui/title_achievement.png");
    addTitleView();
    std::vector<std::string> names;
    for (const Value& kind : textEntry("AchievementText", 1).items()) names.push_back(kind["name"].toText());
    kinds_ = getPanel()->add<TabList>(Rect{Inside.x, Inside.y, TabsWidth, Inside.height}, names);
    kinds_->whenTapped([this](size_t tab) { openKind(tab); });
    for (size_t tab = 0; tab < names.size(); ++tab)
        follow(
            kinds_, [tab] { return AchievementBO::haveAward(kindOf(tab)); },
            [this, tab](bool waits) { kinds_->setDot(tab, waits); });
    openKind(0);
}

void AchievementView::openKind(size_t tab) {
    AchievementBO::getAchievement({this, [this, tab] { showTypes(tab); }});
}

void AchievementView::showTypes(size_t tab) {
    kinds_->choose(tab);
    if (types_) types_->remove();
    types_ = getPanel()->add<Node>();
    types_->add<AchievementTypeListView>(Types, AchievementBO::getTypes(kindOf(tab)))->createSlider();
}
