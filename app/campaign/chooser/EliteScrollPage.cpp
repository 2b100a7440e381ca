#include "campaign/chooser/EliteScrollPage.h"

#include "campaign/StageChest.h"
#include "campaign/StageStars.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/Cell.h"
#include "player/campaign/CombatProgress.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr size_t PerRow = 4;
constexpr size_t PerPage = 2 * PerRow;
constexpr double Pitch = 210;
constexpr double Margin = 10;

} // namespace

EliteScrollPage::EliteScrollPage(Rect place, std::function<void(int64_t)> chosen)
    : ScrollPage(place)
    , chosen_(std::move(chosen)) {
    whenShown([this](size_t page) {
        if (!choices_[page].mark) mark(elites_[page * PerPage]->combatId);
    });
    setData();
    for (std::string_view event : {EliteOpenEvent, CombatOpenEvent})
        NotificationData::bindUpdate(this, event, [this] { onEliteOpen(); });
}

void EliteScrollPage::setData() {
    stages_.clear();
    choices_.clear();
    elites_ = CombatDM::getElites();
    std::erase_if(elites_, [](const Combat* elite) {
        return !CombatProgress::hasFighted(VIEW_FOR_CHAPTER, elite->combatId);
    });
    std::vector<std::vector<const Combat*>> pages;
    for (const Combat* elite : elites_) {
        if (pages.empty() || pages.back().size() == PerPage) pages.emplace_back();
        pages.back().push_back(elite);
    }
    fill(pages, [this](Cell* page, const std::vector<const Combat*>& stages) {
        for (size_t slot = 0; slot < stages.size(); ++slot) createEliteCombat(page, slot, *stages[slot]);
    });
    scrollToCell(0);
    indicateElite(CombatProgress::getProgressCombatId(VIEW_FOR_ELITE));
}

void EliteScrollPage::createEliteCombat(Cell* page, size_t slot, const Combat& elite) {
    int64_t combatId = elite.combatId;
    bool open = CombatProgress::canFight(VIEW_FOR_ELITE, combatId);
    auto* stage = page->add<ScaleButton>("info_bg_10.png");
    stages_[combatId] = stage;
    stage->setSound("ui_combat_chosen");
    stage->whenTapped([this, combatId, open] {
        if (!open) {
            Toast::unshow();
            return Toast::show(text("ChoseLevelText", "closed"));
        }
        choseElite(combatId);
        if (auto chosen = chosen_) chosen(combatId);
    });
    Size card = stage->size();
    bool top = slot < PerRow;
    place(stage, {Margin + static_cast<double>(slot % PerRow) * Pitch + card.width / 2,
                  top ? size().height - Margin - card.height / 2 : Margin + card.height / 2});

    Vec2 middle = middleOf(stage);
    place(stage->add<Sprite>(IMAGE_LEVEL + elite.asset + (open ? "_open.png" : "_close.png")),
          middle - Vec2{0, 20});
    auto* name =
        place(stage->add<Label>(elite.combatName, FONTS_SIZE_SMALL, Hue::Ink), {24, card.height - 32}, Left);
    place(stage->add<Label>(elite.time, FONTS_SIZE_TINY, Hue::Brown),
          {24 + name->size().width + 8, card.height - 34}, Left);
    const CombatRecord* record = CombatProgress::getFightCombat(VIEW_FOR_ELITE, combatId);
    if (record && CombatProgress::hasFighted(VIEW_FOR_ELITE, combatId))
        addWonStars(stage, {middle.x, 26}, 23, record->star);
    if (StageChest::waits(VIEW_FOR_ELITE, elite))
        place(page->add<StageChest>(VIEW_FOR_ELITE, elite), stage->position() + Vec2{60, -15});
}

void EliteScrollPage::choseElite(int64_t combatId) {
    mark(combatId);
    choices_[getCurrentIndex()].combatId = combatId;
}

void EliteScrollPage::mark(int64_t combatId) {
    Choice& choice = choices_[getCurrentIndex()];
    if (choice.mark) choice.mark->remove();
    Node* stage = stages_[combatId];
    Ref<Node> frame = make<NinePatch>(commonImage("chose_bg_2.png"), Size{212, 230}, Rect{26, 27, 1, 1});
    stage->addChild(place(frame.get(), middleOf(stage) + Vec2{0, 2}, Center));
    choice.mark = frame;
}

void EliteScrollPage::indicateElite(int64_t combatId) {
    auto elite = std::ranges::find(elites_, combatId, [](const Combat* each) { return each->combatId; });
    if (elite == elites_.end()) return;
    scrollToCell(static_cast<size_t>(elite - elites_.begin()) / PerPage);
    choseElite(combatId);
}

void EliteScrollPage::onEliteOpen() {
    size_t page = getCurrentIndex();
    int64_t chosen = choices_[page].combatId;
    setData();
    if (chosen > 0)
        indicateElite(chosen);
    else
        scrollToCell(page);
}
