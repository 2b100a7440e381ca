#include "campaign/CombatScrollView.h"

#include "campaign/CombatView.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/lists/Cell.h"
#include "player/campaign/CombatProgress.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

namespace {

std::string titleOf(int chapter) {
    return "image/title/level/level_" + CombatDM::getChapter(chapter).title + ".png";
}

/// Why the next chapter is still closed.
MapPager::Barrier barrierAt(int chapter) {
    int open = CombatProgress::getCurCanFightChapter();
    if (chapter == CombatDM::getChapterNum()) return {text("ChoseLevelText", 4)};
    if (chapter < open) return {};
    int progress = CombatProgress::getProgressChapterId();
    if (chapter == open && open < progress)
        return {fill(text("ChoseLevelText", 24), {CombatDM::getChapterLevelLimit(progress)}), true};
    return {text("ChoseLevelText", 5)};
}

} // namespace

CombatScrollView::CombatScrollView(Size size, std::function<void(int64_t)> chosen)
    : MapPager(size, {0, 0, size.width, size.height},
               [this](Cell* map, int chapter) { map->add<CombatView>(CombatView::Whole, chapter, chosen_); })
    , chosen_(std::move(chosen)) {
    setTitles(titleOf);
    setBarrier(barrierAt);
    build();
    NotificationData::bindUpdate(this, CombatOpenEvent, [this] { onCombatOpen(); });
}

void CombatScrollView::build() {
    CombatProgress::checkCombat(VIEW_FOR_CHAPTER);
    fill(1, CombatDM::getChapterNum(), CombatProgress::getCurCanFightChapter());
}

CombatView* CombatScrollView::chapter() const {
    return static_cast<CombatView*>(map(shownChapter())->children().front().get());
}

void CombatScrollView::indicateCombat(int64_t combatId) {
    const Combat* combat = CombatDM::getById(combatId);
    if (!combat) return;
    show(combat->sectionId);
    chapter()->indicateCombat(combatId);
}

void CombatScrollView::onCombatOpen() {
    int before = shownChapter();
    const Combat* chosen = CombatDM::getById(chapter()->getChosenCombatId());
    build();
    if (chosen && chosen->isElite())
        indicateCombat(chosen->combatId);
    else
        show(before);
}
