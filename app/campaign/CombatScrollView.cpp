#include "campaign/CombatScrollView.h"

#include "campaign/CombatView.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/lists/Cell.h"
#include "player/campaign/CombatProgress.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

namespace {

int chapterAt(size_t index) {
    return static_cast<int>(index) + 1;
}

size_t indexOf(int chapter) {
    return static_cast<size_t>(std::max(chapter, 1) - 1);
}

std::string titleOf(size_t index) {
    return "image/title/level/level_" + CombatDM::getChapter(chapterAt(index)).title + ".png";
}

/// Why the next chapter is still closed.
std::string barrierAt(size_t index) {
    int chapter = chapterAt(index), open = CombatProgress::getCurCanFightChapter();
    if (chapter == CombatDM::getChapterNum()) return text("ChoseLevelText", 4);
    if (chapter < open) return {};
    int progress = CombatProgress::getProgressChapterId();
    if (chapter == open && open < progress)
        return fill(text("ChoseLevelText", 24), {CombatDM::getChapterLevelLimit(progress)});
    return text("ChoseLevelText", 5);
}

} // namespace

CombatScrollView::CombatScrollView(Size size, std::function<void(int64_t)> chosen)
    : MapPager(size, {0, 0, size.width, size.height},
               [this](Cell* map, size_t index) {
                   map->add<CombatView>(CombatView::Whole, chapterAt(index), chosen_);
               })
    , chosen_(std::move(chosen)) {
    setTitles(titleOf);
    setBarrier(barrierAt);
    build();
    NotificationData::bindUpdate(this, CombatOpenEvent, [this] { onCombatOpen(); });
}

void CombatScrollView::build() {
    CombatProgress::checkCombat(VIEW_FOR_CHAPTER);
    fill(static_cast<size_t>(CombatDM::getChapterNum()), indexOf(CombatProgress::getCurCanFightChapter()));
}

CombatView* CombatScrollView::chapter() const {
    return static_cast<CombatView*>(map(shown())->children().front().get());
}

void CombatScrollView::indicateCombat(int64_t combatId) {
    const Combat* combat = CombatDM::getById(combatId);
    if (!combat) return;
    show(indexOf(combat->sectionId));
    chapter()->indicateCombat(combatId);
}

void CombatScrollView::onCombatOpen() {
    size_t before = shown();
    const Combat* chosen = CombatDM::getById(chapter()->getChosenCombatId());
    build();
    if (chosen && chosen->isElite())
        indicateCombat(chosen->combatId);
    else
        show(before);
}
