#pragma once

#include "kit/lists/ListView.h"
#include "player/events/AchievementBO.h"

#include <optional>

/// Achievements, each with its first stage: the one with something to take, else the next to reach. A tap on
/// the name folds the other stages out and in; one achievement is open at a time.
class AchievementTypeListView : public ListView {
public:
    AchievementTypeListView(Rect place, const std::vector<AchievementType>& types);

private:
    struct Title;

    void tapTitle(size_t index);
    void stretchOut(size_t index);
    void drawBack(std::function<void()> done);
    void removeStages();

    std::vector<Title*> titles_;
    std::optional<size_t> open_;
};
