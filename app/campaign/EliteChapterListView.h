#pragma once

#include "gamedata/battle/BattleMode.h"
#include "kit/lists/ListView.h"

#include <map>

class ScaleButton;
struct Combat;

/// The chapters of elite or purgatory mode as banners side by side. A tap on one unfolds its stages behind it;
/// the banners further right make room.
class EliteChapterListView : public ListView {
public:
    /// It comes in and opens at a stage: the one to point at, or else (0) the one to be won next. `chosen` is
    /// told of each open stage that the player taps.
    EliteChapterListView(Rect place, BattleMode mode, int64_t indicated,
                         std::function<void(int64_t combatId)> chosen);

private:
    void setData();
    void onEliteOpen();
    void onViewEnter(int64_t combatId);

    void onChosenChapter(int chapter);
    /// Unfolds a chapter and folds the one before.
    void stretchOutChapter(int chapter, std::function<void()> done);
    void insertStages();
    void drawBackCahpater(std::function<void()> done);
    /// `before` is the room that they took left of what is seen.
    void removeStages(double before = 0);
    void adjustToCombat(int64_t combatId);
    void showChosenLight(int64_t combatId);

    void wait(double seconds, std::function<void()> next);
    void rest();
    Cell* chapterCard(int chapter) const;
    double collapsedPlace(int chapter) const;

    BattleMode mode_;
    std::function<void(int64_t)> chosen_;
    /// The chapter that is open, or is going to be; 0: none.
    int open_ = 0;
    /// The chapter whose stages stand in the list; 0: none.
    int unfolded_ = 0;
    std::map<int64_t, ScaleButton*> stages_;
    Handle<Node> light_;
    /// What follows when the present movement is over. Until then nothing can be touched.
    TimerId next_ = 0;
};
