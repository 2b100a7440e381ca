#include "campaign/chooser/ChapterListView.h"

#include "campaign/CombatView.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/GridList.h"
#include "player/campaign/CombatProgress.h"
#include "tables/Texts.h"

namespace {

constexpr Size Card = {182, 85};
constexpr Size Map = {690, 455};
constexpr int OverMark = 6;

} // namespace

ChapterListView::ChapterListView(std::function<void(int64_t)> chosen)
    : chosen_(std::move(chosen))
    , maps_(static_cast<size_t>(CombatDM::getChapterNum())) {
    setSize({Card.width + 10 + Map.width, Map.height});
    list_ = add<GridList>(Rect{0, 0, Card.width, Map.height}, 1, Card.height,
                          [this](Node* card, size_t index) { drawChapter(card, index); });
    list_->setMark(make<Sprite>(commonImage("choseLevel/btn_chapter_selected.png")));
    list_->whenTapped([this](size_t index) { tap(index); });
    list_->fill(maps_.size());
    show(0);
}

void ChapterListView::drawChapter(Node* card, size_t index) {
    int chapter = static_cast<int>(index) + 1;
    place(card->add<Sprite>(commonImage("choseLevel/btn_chapter_normal.png")), middleOf(card));
    auto* title = card->add<Sprite>("image/title/level/" + CombatDM::getChapter(chapter).title + ".png");
    place(title, middleOf(card))->setZ(OverMark);
    title->setScale(0.7);
    if (chapter > CombatProgress::getProgressChapterId())
        place(card->add<Sprite>(commonImage("icon_lock_2.png")), {24, Card.height / 2})->setZ(OverMark);
}

void ChapterListView::tap(size_t index) {
    if (static_cast<int>(index) < CombatProgress::getProgressChapterId()) return show(index);
    list_->select(shown_);
    if (!Toast::isShow()) Toast::show(text("ChoseLevelText", 26));
}

void ChapterListView::show(size_t index) {
    shown_ = index;
    list_->select(index);
    if (!maps_[index]) {
        maps_[index] = add<CombatView>(CombatView::Small, static_cast<int>(index) + 1, chosen_);
        maps_[index]->setPosition(size().width - maps_[index]->size().width, 0);
    }
    for (size_t i = 0; i < maps_.size(); ++i)
        if (maps_[i]) maps_[i]->setVisible(i == index);
}

void ChapterListView::indicateCombat(int64_t combatId) {
    const Combat* combat = CombatDM::getById(combatId);
    if (!combat) return;
    show(static_cast<size_t>(combat->sectionId) - 1);
    maps_[shown_]->indicateCombat(combatId);
}
