#include "gangs/raids/GangScrollPage.h"

#include "gamedata/campaign/CombatDM.h"
#include "gangs/raids/GangRaidBar.h"
#include "gangs/raids/GangScrollPageCell.h"
#include "gangs/raids/PreGangCombatDlg.h"
#include "kit/Place.h"
#include "kit/UIView.h"
#include "kit/lists/Cell.h"
#include "player/campaign/CombatProgress.h"
#include "player/gangs/GangCombatBO.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size Map = {1136, 500};

int chapterAt(size_t index) {
    return static_cast<int>(index) + GangCombatDM::FirstChapter;
}

std::string titleOf(size_t index) {
    return "image/title/level/level_" + CombatDM::getChapter(chapterAt(index)).title + ".png";
}

/// Why the next chapter is still closed.
std::string barrierAt(size_t index) {
    int next = chapterAt(index) + 1;
    if (next > GangCombatDM::getChapterNum()) return text("ChoseLevelText", 4);
    return next < CombatProgress::getProgressChapterId() ? "" : fill(text("GangText", 119), {next});
}

GangScrollPageCell* mapOn(Cell* page) {
    return static_cast<GangScrollPageCell*>(page->children().front().get());
}

} // namespace

GangScrollPage::GangScrollPage(int chapter)
    : MapPager(Map, {0, 0, Map.width, Map.height},
               [this](Cell* page, size_t index) {
                   page->add<GangScrollPageCell>(chapterAt(index),
                                                 [this](const GangCombat& combat) { chose(combat); });
               })
    , bottomUi_(add<GangRaidBar>()) {
    place(bottomUi_, {Map.width / 2, -4}, Top);
    setTitles(titleOf);
    setBarrier(barrierAt);
    if (chapter == 0) chapter = CombatProgress::getProgressChapterId() - 1;
    int last = GangCombatDM::getChapterNum();
    chapter = std::clamp(chapter, GangCombatDM::FirstChapter, last);
    fill(static_cast<size_t>(last - GangCombatDM::FirstChapter + 1),
         static_cast<size_t>(chapter - GangCombatDM::FirstChapter));
    whenShown([this](size_t) { refresh(); });
}

void GangScrollPage::onEnter() {
    refresh();
    // Back from a battle things stand otherwise.
    if (UIView* screen = UIView::top("ChoseLevelView"))
        screen->addEventListener("onUIFront", [this](Event&) { refresh(); });
}

void GangScrollPage::refresh() {
    if (!running()) return;
    size_t index = shown();
    GangCombatBO::asynRaidData(chapterAt(index), {this, [this, index] {
                                                      mapOn(map(index))->updateCombatUi();
                                                      bottomUi_->updateBottom();
                                                  }});
}

void GangScrollPage::chose(const GangCombat& combat) {
    auto open = [this, &combat] {
        if (dialog_) return;
        auto dialog = make<PreGangCombatDlg>(combat);
        dialog_ = dialog;
        dialog->openOnScreen();
    };
    GangCombatBO::asynCombatData(combat.combatId, {this, open});
}
