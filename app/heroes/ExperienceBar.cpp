#include "heroes/ExperienceBar.h"

#include "engine/pictures/BitmapLabel.h"
#include "gamedata/heroes/HeroDM.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "tables/Texts.h"

namespace {

constexpr double Height = 20;
constexpr double ManyLevelsSpeed = 4;

} // namespace

ExperienceBar::ExperienceBar(double width) {
    setAnchor(Center);
    setSize({width, Height});
    bar_ = place(add<ProgressBar>("bar_14.png", "bar_bg_14.png"), middleOf(this));
    bar_->setScale(width / bar_->size().width, 1);
    numbers_ = place(add<BitmapLabel>(numberFont(8)), middleOf(this), Center);
    numbers_->setScale(0.85);
}

/// Gives the share of the level that is reached.
double ExperienceBar::write(int level, int64_t exp) {
    int64_t need = HeroDM::getExpByLevel(level);
    numbers_->setText(need > 0 ? fill("%d/%d", {exp, need}) : "");
    // One point short is as far as a hero gets who may not leave its level.
    return need - exp <= 1 ? 1 : static_cast<double>(exp) / static_cast<double>(need);
}

void ExperienceBar::show(int level, int64_t exp) {
    bar_->setPercent(write(level, exp));
}

void ExperienceBar::growTo(int level, int64_t exp, int levelsGained) {
    double before = bar_->getPercent();
    bar_->setAniScale(levelsGained > 1 ? ManyLevelsSpeed : 1);
    bar_->animatePercent(before, write(level, exp), levelsGained);
}

void ExperienceBar::clearNumbers() {
    numbers_->setText("");
}
