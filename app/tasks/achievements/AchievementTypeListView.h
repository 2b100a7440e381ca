#pragma once

#include "kit/lists/FoldingList.h"
#include "player/tasks/AchievementBO.h"

/// Achievements, each with its first stage: the one with something to take, else the next to reach. A tap on
/// the name unfolds the other stages.
class AchievementTypeListView : public FoldingList {
public:
    AchievementTypeListView(Rect place, const std::vector<AchievementType>& types);

protected:
    std::vector<Ref<Cell>> createRows(size_t type) override;

private:
    struct Title;
    std::vector<Title*> titles_;
};
