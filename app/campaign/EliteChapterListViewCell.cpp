#include "campaign/EliteChapterListViewCell.h"

#include "campaign/StageChest.h"
#include "campaign/StageStars.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/Effect.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "player/campaign/CombatProgress.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr int LockedChapter = 26; // what it says
constexpr int LockedElite = 27;
constexpr int LockedPurgatory = 29;

bool isOpen(BattleMode mode, int chapter) {
    if (mode == VIEW_FOR_ELITE) return chapter <= CombatProgress::getProgressChapterId();
    const Combat* elite = CombatDM::getById(CombatProgress::getProgressCombatId(VIEW_FOR_ELITE));
    return elite && chapter <= elite->sectionId;
}

} // namespace

EliteChapterListViewCell::EliteChapterListViewCell(Size size, const std::string& picture, bool open,
                                                   int refusal)
    : Cell(size)
    , button_(place(add<ScaleButton>("choseLevel/" + picture), middleOf(this)))
    , open_(open) {
    button_->setSound("");
    if (!open) button_->whenTapped([refusal] { Toast::show(text("ChoseLevelText", refusal)); });
}

EliteChapterListViewCell::EliteChapterListViewCell(BattleMode mode, int chapter, double height)
    : EliteChapterListViewCell({ChapterWidth, height}, "btn_chapter_open_normal.png", ::isOpen(mode, chapter),
                               LockedChapter) {
    Vec2 middle = middleOf(button_);
    auto* title = button_->add<Sprite>(commonImage("choseLevel/chapter_" + std::to_string(chapter) + ".png"));
    place(title, {middle.x, 315});
    if (mode == VIEW_FOR_PURGATORY)
        place(button_->add<Sprite>(commonImage(open_ ? "icon_purgatory_open.png" : "icon_purgatory_close.png")),
              middle - Vec2{0, 100});
    if (!open_) addLock("choseLevel/btn_chapter_lock_normal.png", middle.y);
    fadeTogether(this);
}

EliteChapterListViewCell::EliteChapterListViewCell(BattleMode mode, const Combat& combat, double height)
    : EliteChapterListViewCell({StageWidth, height},
                               "btn_elite_" + std::to_string(combat.eliteBg) + "_normal.png",
                               CombatProgress::canFight(mode, combat.combatId),
                               mode == VIEW_FOR_ELITE ? LockedElite : LockedPurgatory) {
    Vec2 middle = middleOf(button_);
    if (mode == VIEW_FOR_PURGATORY) place(button_->add<Sprite>(commonImage("info_bg_39.png")), middle);
    auto* plate = place(button_->add<Sprite>(commonImage("info_bg_28.png")), {middle.x, 2 * middle.y - 30});
    place(plate->add<Label>(combat.combatName, FONTS_SIZE_MEDIUM, Hue::Gold), middleOf(plate));
    const CombatRecord* record = CombatProgress::getFightCombat(mode, combat.combatId);
    if (record && CombatProgress::hasFighted(mode, combat.combatId)) {
        Vec2 row = {middle.x, 24};
        // Among the flames they would be lost.
        if (mode == VIEW_FOR_PURGATORY)
            place(button_->add<NinePatch>(commonImage("info_bg.png"), Size{84, 30}), row);
        addStageStars(button_, row, 20, record->star);
    }
    addPrizes(mode, combat);
    if (!open_) addLock("icon_lock.png", 225);
    fadeTogether(this);
}

void EliteChapterListViewCell::addLock(const char* picture, double y) {
    place(button_->add<Sprite>(commonImage(picture)), {button_->size().width / 2, y});
}

void EliteChapterListViewCell::addPrizes(BattleMode mode, const Combat& combat) {
    std::vector<Award> drops = CombatDM::getCombatShowDrop(mode, combat.combatId);
    bool hasChest = StageChest::waits(mode, combat);
    if (drops.empty() && !hasChest) return;
    auto* strip = place(button_->add<Sprite>(commonImage("info_bg_29.png")), {button_->size().width / 2, 70});
    Vec2 middle = middleOf(strip);
    ItemView* drop = nullptr;
    if (!drops.empty()) {
        drop = place(strip->add<ItemView>(drops[0].kind, drops[0].id), middle);
        drop->setScale(0.45);
        drop->extendItemViewToShowTipInfo();
    }
    if (!hasChest) return;
    auto* chest = place(strip->add<StageChest>(mode, combat), middle);
    if (!drop) return;
    drop->setPosition(middle - Vec2{40, 0});
    chest->setPosition(middle + Vec2{40, 0});
    chest->whenOpened([drop, middle] { drop->setPosition(middle); });
}

void EliteChapterListViewCell::whenChosen(std::function<void()> chosen) {
    if (open_) button_->whenTapped(std::move(chosen));
}
