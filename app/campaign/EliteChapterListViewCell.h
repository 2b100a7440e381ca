#pragma once

#include "gamedata/battle/BattleMode.h"
#include "kit/lists/Cell.h"

class ScaleButton;
struct Combat;

/// The banner of a chapter in elite or purgatory mode, or the card of one of its stages: who waits there, what
/// it is known to drop, its stars and its chest. What is locked says so when it is tapped.
class EliteChapterListViewCell : public Cell {
public:
    static constexpr double ChapterWidth = 200;
    static constexpr double StageWidth = 175;
    EliteChapterListViewCell(BattleMode mode, int chapter, double height);
    EliteChapterListViewCell(BattleMode mode, const Combat& combat, double height);

    /// A tap on what is open.
    void whenChosen(std::function<void()> chosen);
    /// The picture that it consists of.
    ScaleButton* button() const { return button_; }

private:
    EliteChapterListViewCell(Size size, const std::string& picture, bool open, int refusal);
    void addLock(const char* picture, double y);
    void addPrizes(BattleMode mode, const Combat& combat);

    ScaleButton* button_;
    bool open_;
};
