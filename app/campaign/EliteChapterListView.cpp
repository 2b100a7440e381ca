#include "campaign/EliteChapterListView.h"

#include "campaign/EliteChapterListViewCell.h"
#include "engine/pictures/NinePatch.h"
#include "engine/world/Action.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "player/campaign/CombatProgress.h"
#include "shell/NotificationData.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double ScrollSeconds = 0.3;
constexpr double SlideSeconds = 0.3;
constexpr double StageDelay = 0.03;
constexpr double CardDelay = 0.05;
constexpr double FoldSpeed = 4000; // units a second

} // namespace

EliteChapterListView::EliteChapterListView(Rect place, BattleMode mode, int64_t indicated,
                                           std::function<void(int64_t)> chosen)
    : ListView(place, DIRECTION_HORIZONTAL)
    , mode_(mode)
    , chosen_(std::move(chosen)) {
    setData();
    addShades();
    onViewEnter(indicated > 0 ? indicated : CombatProgress::getProgressCombatId(mode));
    NotificationData::bindUpdate(this, EliteOpenEvent, [this] { onEliteOpen(); });
    NotificationData::bindUpdate(this, mode == VIEW_FOR_ELITE ? CombatOpenEvent : PurgatoryOpenEvent,
                                 [this] { onEliteOpen(); });
}

void EliteChapterListView::setData() {
    CombatProgress::checkCombat(mode_);
    removeAllCell();
    stages_.clear();
    unfolded_ = 0;
    for (int chapter = 1; chapter <= CombatDM::getChapterNum(); ++chapter) {
        auto card = make<EliteChapterListViewCell>(mode_, chapter, size().height);
        card->whenChosen([this, chapter] { onChosenChapter(chapter); });
        // Stages slide beneath it.
        card->setZ(1);
        addCell(card);
    }
}

void EliteChapterListView::onEliteOpen() {
    setData();
    if (open_ != 0)
        stretchOutChapter(open_, {});
    else
        rest();
}

void EliteChapterListView::onViewEnter(int64_t combatId) {
    constexpr double FadeSeconds = 0.2, RiseSeconds = 0.25, Rise = 30;
    const Combat* combat = CombatDM::getById(combatId);
    open_ = combat ? combat->sectionId : 1;
    size_t seen = 0;
    for (; seen < getTotalCellNum() && getCellAtIndex(seen)->position().x < size().width; ++seen) {
        Cell* card = getCellAtIndex(seen);
        card->setOpacity(10);
        card->setPosition(card->position() - Vec2{0, Rise});
        card->run(
            sequence({delay(CardDelay * static_cast<double>(seen + 1)),
                      together({fadeTo(FadeSeconds, 255), moveBy(RiseSeconds, {0, Rise}, Ease::BackOut)})}));
    }
    wait(CardDelay * static_cast<double>(seen) + RiseSeconds,
         [this, combatId] { stretchOutChapter(open_, [this, combatId] { adjustToCombat(combatId); }); });
}

void EliteChapterListView::onChosenChapter(int chapter) {
    // Stops a list that is still gliding.
    scrollTo(scrolled());
    if (light_) light_->remove();
    if (chapter != open_) return stretchOutChapter(chapter, {});
    open_ = 0;
    drawBackCahpater([this] {
        // Without the stages the list may end further left.
        relocateContainer(true);
        rest();
    });
}

void EliteChapterListView::stretchOutChapter(int chapter, std::function<void()> done) {
    open_ = chapter;
    drawBackCahpater([this, done] {
        getView()->run(moveTo(ScrollSeconds, {-collapsedPlace(open_), 0}, Ease::BackOut));
        wait(ScrollSeconds, [this, done] {
            insertStages();
            wait(StageDelay * static_cast<double>(stages_.size()) + SlideSeconds, [this, done] {
                rest();
                if (done) done();
            });
        });
    });
}

void EliteChapterListView::insertStages() {
    unfolded_ = open_;
    size_t index = static_cast<size_t>(open_);
    double width = 0;
    for (const Combat* combat : CombatDM::getElitesByChapter(open_)) {
        int64_t combatId = combat->combatId;
        auto card = make<EliteChapterListViewCell>(mode_, *combat, size().height);
        stages_[combatId] = card->button();
        card->whenChosen([this, combatId] {
            showChosenLight(combatId);
            if (auto chosen = chosen_) chosen(combatId);
        });
        insertCellAtIndex(card, index++);
        width += card->size().width;
    }
    scrollTo(collapsedPlace(open_));

    constexpr double From = 70;
    for (size_t i = 0; i < stages_.size(); ++i) {
        Cell* card = getCellAtIndex(static_cast<size_t>(open_) + i);
        card->setOpacity(0);
        card->setPosition(card->position() + Vec2{From, 0});
        card->run(sequence({delay(StageDelay * static_cast<double>(i + 1)),
                            together({fadeTo(0.15, 255, Ease::ExponentialIn),
                                      moveBy(SlideSeconds, {-From, 0}, Ease::BackOut)})}));
    }
    for (int chapter = open_ + 1; chapter <= CombatDM::getChapterNum(); ++chapter) {
        Cell* card = chapterCard(chapter);
        card->setPosition(collapsedPlace(chapter), 0);
        card->run(sequence({together({moveBy(SlideSeconds, {width, 0}), fadeTo(0.35, 0)}), fadeTo(0, 255)}));
    }
}

void EliteChapterListView::drawBackCahpater(std::function<void()> done) {
    double left = 0, right = 0;
    if (!stages_.empty()) {
        Rect last = getCellAtIndex(static_cast<size_t>(unfolded_) + stages_.size() - 1)->boxInParent();
        left = getCellAtIndex(static_cast<size_t>(unfolded_))->position().x - scrolled();
        right = last.x + last.width - scrolled();
    }
    if (left >= size().width || right <= 0) {
        // The banners that are seen stay where they are.
        removeStages(right <= 0 ? right - left : 0);
        return done();
    }
    double longest = 0;
    auto slide = [&longest](Cell* card, double x) {
        double seconds = std::abs(card->position().x - x) / FoldSpeed;
        longest = std::max(longest, seconds);
        card->run(moveTo(seconds, {x, 0}));
    };
    for (size_t i = 0; i < stages_.size(); ++i)
        slide(getCellAtIndex(static_cast<size_t>(unfolded_) + i), collapsedPlace(unfolded_));
    for (int chapter = unfolded_ + 1; chapter <= CombatDM::getChapterNum(); ++chapter)
        slide(chapterCard(chapter), collapsedPlace(chapter));
    wait(longest, [this, done] {
        removeStages();
        done();
    });
}

void EliteChapterListView::removeStages(double before) {
    double seen = getContentOffset() + before;
    for (size_t i = stages_.size(); i > 0; --i) removeCellAtIndex(static_cast<size_t>(unfolded_) + i - 1);
    stages_.clear();
    unfolded_ = 0;
    setContentOffset(seen);
}

void EliteChapterListView::adjustToCombat(int64_t combatId) {
    auto stage = stages_.find(combatId);
    if (stage == stages_.end()) return;
    scrollTo(stage->second->parent()->position().x - size().width / 2, true);
    wait(ScrollSeconds, [this, combatId] {
        showChosenLight(combatId);
        rest();
    });
}

void EliteChapterListView::showChosenLight(int64_t combatId) {
    if (light_) light_->remove();
    ScaleButton* stage = stages_[combatId];
    light_ =
        place(stage->add<NinePatch>(commonImage("chose_bg_1.png"), stage->size()), middleOf(stage), Center);
}

void EliteChapterListView::wait(double seconds, std::function<void()> next) {
    stopTimer(next_);
    setTouchEnabled(false);
    next_ = after(seconds, std::move(next));
}

void EliteChapterListView::rest() {
    stopTimer(next_);
    setTouchEnabled(true);
}

Cell* EliteChapterListView::chapterCard(int chapter) const {
    size_t stagesBefore = unfolded_ > 0 && chapter > unfolded_ ? stages_.size() : 0;
    return getCellAtIndex(static_cast<size_t>(chapter) - 1 + stagesBefore);
}

double EliteChapterListView::collapsedPlace(int chapter) const {
    return EliteChapterListViewCell::ChapterWidth * (chapter - 1);
}
