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
#include "shell/NotificationData.h"
#include "tables/Texts.h"

namespace {

constexpr Size Map = {1136, 500};

std::string titleOf(int chapter) {
    return "image/title/level/level_" + CombatDM::getChapter(chapter).title + ".png";
}

/// Why the next chapter is still closed.
MapPager::Barrier barrierAt(int chapter) {
    int next = chapter + 1;
    if (next > GangCombatDM::getChapterNum()) return {text("ChoseLevelText", 4)};
    if (next < CombatProgress::getProgressChapterId()) return {};
    return {fill(text("GangText", 119), {next}), true};
}

GangScrollPageCell* mapOn(Cell* page) {
    return static_cast<GangScrollPageCell*>(page->children().front().get());
}

} // namespace

GangScrollPage::GangScrollPage(int chapter)
    : MapPager(Map, {0, 0, Map.width, Map.height},
               [this](Cell* map, int chapter) {
                   map->add<GangScrollPageCell>(chapter, [this](const GangCombat& combat) { chose(combat); });
               })
    , bottomUi_(add<GangRaidBar>()) {
    place(bottomUi_, {Map.width / 2, 0}, Bottom);
    setTitles(titleOf);
    setBarrier(barrierAt);
    if (chapter == 0) chapter = CombatProgress::getProgressChapterId() - 1;
    fill(GangCombatDM::FirstChapter, GangCombatDM::getChapterNum(), chapter);
    whenShown([this](int) { refresh(); });
    // The new day brings new fights.
    NotificationData::bindUpdate(this, ReloadedEvent, [this] { refresh(false); });
}

void GangScrollPage::onEnter() {
    refresh();
    // Back from a battle things stand otherwise.
    if (UIView* screen = UIView::top("ChoseLevelView"))
        screen->addEventListener("onUIFront", [this](Event&) { refresh(); });
}

void GangScrollPage::refresh(bool hasShade) {
    constexpr double Breath = 0.1;
    if (!running()) return;
    after(Breath, [this, hasShade] {
        int chapter = shownChapter();
        auto show = [this, chapter] {
            mapOn(map(chapter))->updateCombatUi();
            bottomUi_->updateBottom();
        };
        GangCombatBO::asynRaidData(chapter, {this, show}, hasShade);
    });
}

void GangScrollPage::chose(const GangCombat& combat) {
    auto open = [this, &combat] {
        if (dialog_) return;
        auto dialog = make<PreGangCombatDlg>(combat);
        dialog_ = dialog;
        dialog->open();
    };
    GangCombatBO::asynCombatData(combat.combatId, {this, open});
}
