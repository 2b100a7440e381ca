#include "campaign/chooser/ChapterListView.h"

#include "campaign/CombatView.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/CardList.h"
#include "player/campaign/CombatProgress.h"
#include "tables/Texts.h"

namespace {

constexpr Size Card = {182, 85};
constexpr Size Map = {690, 455};
constexpr int OverMark = 6;

void drawChapter(Node* card, int chapter) {
    place(card->add<Sprite>(commonImage("choseLevel/btn_chapter_normal.png")), middleOf(card));
    auto* title = card->add<Sprite>("image/title/level/" + CombatDM::getChapter(chapter).title + ".png");
    place(title, middleOf(card))->setZ(OverMark);
    title->setScale(0.7);
    if (chapter > CombatProgress::getProgressChapterId())
        place(card->add<Sprite>(commonImage("icon_lock_2.png")), {24, Card.height / 2})->setZ(OverMark);
}

} // namespace

ChapterListView::ChapterListView(std::function<void(int64_t)> chosen)
    : chosen_(std::move(chosen)) {
    setSize({Card.width + 10 + Map.width, Map.height});
    list_ = add<CardList<int>>(Rect{0, 0, Card.width, Map.height}, 1, Card.height, drawChapter);
    list_->setMark(make<Sprite>(commonImage("choseLevel/btn_chapter_selected.png")));
    list_->whenTapped([this](int chapter) { onChosenChapter(chapter); });
    list_->fill(numbers(1, CombatDM::getChapterNum()));
    show(1);
}

void ChapterListView::onChosenChapter(int chapter) {
    if (chapter <= CombatProgress::getProgressChapterId()) return show(chapter);
    list_->select(list_->placeOf(shown_));
    if (!Toast::isShow()) Toast::show(text("ChoseLevelText", 26));
}

void ChapterListView::show(int chapter) {
    shown_ = chapter;
    list_->select(list_->placeOf(chapter));
    CombatView*& map = maps_[chapter];
    if (!map) {
        map = add<CombatView>(CombatView::Small, chapter, chosen_);
        map->setPosition(size().width - map->size().width, 0);
    }
    for (const auto& [each, view] : maps_) view->setVisible(each == chapter);
}

void ChapterListView::indicateCombat(int64_t combatId) {
    const Combat* combat = CombatDM::getById(combatId);
    if (!combat) return;
    show(combat->sectionId);
    maps_[shown_]->indicateCombat(combatId);
}
