#include "campaign/CombatView.h"

#include "campaign/StageChest.h"
#include "campaign/StageStars.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "player/campaign/CombatProgress.h"
#include "shell/Global.h"

namespace {

/// How the two kinds of map differ.
struct Layout {
    Size size;
    const char* format; ///< of the map's picture
    Vec2 picture;       ///< from the upper left corner
    Vec2 stages;        ///< where the stages' places count from
    double scale;       ///< of the picture, and so of those places
    double townScale;
    double campMark;   ///< how high an arrow stands over a camp's middle
    const char* sound; ///< of a stage that is tapped
};
constexpr Layout layouts[] = {{{1136, 500}, ".jpg", {5, -4}, {148, 0}, 1, 1, 20, "ui_combat_chosen"},
                              {{690, 455}, ".png", {0, 0}, {-38, -4}, 0.925, 0.75, 40, ""}};

constexpr Vec2 Unplaced = {200, 200};
constexpr Vec2 ChestFromFoot = {70, 65};
constexpr double StarPitch = 65.0 / 3, WonPitch = 27;

enum Layer { Map, Stages, MarkedStage, Mark, Chests };

/// A ring of light round a town, or an arrow over a camp.
Ref<Node> createMark(bool town) {
    auto mark = make<Sprite>(
        commonImage(town ? "choseLevel/level_b_chose_ind.png" : "choseLevel/level_n_chose_ind.png"));
    Action pulse = sequence({scaleTo(1, 0.8, Ease::SineInOut), scaleTo(1, 1, Ease::SineInOut)});
    Action bob = sequence({moveBy(1, {0, -15}, Ease::SineInOut), moveBy(1, {0, 15}, Ease::SineInOut)});
    mark->run(repeatForever(town ? pulse : bob));
    return mark;
}

} // namespace

CombatView::CombatView(Kind kind, int chapter, std::function<void(int64_t)> chosen)
    : kind_(kind)
    , whenChosen_(std::move(chosen)) {
    const Layout& layout = layouts[kind];
    setSize(layout.size);
    auto* map = add<Sprite>("image/map/" + CombatDM::getChapter(chapter).asset + layout.format);
    place(map, Vec2{0, layout.size.height} + layout.picture, UpperLeft)->setZ(Map);
    for (const Combat* combat : CombatDM::getCombatsByChapter(chapter)) addStage(*combat);
    indicateCombat(CombatProgress::getLastestOpenCombatId(chapter));
}

Vec2 CombatView::footOf(const Combat& combat) const {
    const Layout& layout = layouts[kind_];
    return combat.place == Vec2() ? Unplaced : combat.place * layout.scale + layout.stages;
}

void CombatView::addStage(const Combat& combat) {
    int64_t combatId = combat.combatId;
    bool town = combat.isElite();
    bool next = CombatProgress::combatIsNewOpen(VIEW_FOR_CHAPTER, combatId);
    bool won = !next && CombatProgress::hasFighted(VIEW_FOR_CHAPTER, combatId);
    bool lit = next || (won && (town || kind_ == Whole));

    std::string picture = IMAGE_LEVEL + (town ? combat.asset : "level_n") + (lit ? "_open.png" : "_close.png");
    auto* stage = add<ScaleButton>(make<Sprite>(picture), [this, combatId] {
        indicateCombat(combatId);
        if (auto chosen = whenChosen_) chosen(combatId);
    });
    place(stage, footOf(combat), Bottom)->setZ(Stages);
    stage->setSound(layouts[kind_].sound);
    // Camps are passed once and for all.
    stage->setEnabled(next || (won && town));
    stages_[combatId] = stage;
    if (town) decorate(stage, combat, next, won);
}

void CombatView::decorate(ScaleButton* stage, const Combat& combat, bool next, bool won) {
    double middle = stage->size().width / 2;
    stage->setScale(layouts[kind_].townScale);
    auto* name = stage->add<Label>(combat.combatName, FONTS_SIZE_SMALL, next || won ? Hue::Gold : Hue::Cream);
    place(name, {middle, 11})->setOutline(Hue::Edge, 2);
    const CombatRecord* record = CombatProgress::getFightCombat(VIEW_FOR_CHAPTER, combat.combatId);
    if (won && record && kind_ == Whole) addStageStars(stage, {middle, 37}, StarPitch, record->star);
    if (won && record && kind_ == Small)
        addWonStars(stage, {middle, 37}, WonPitch, record->star)->setScale(1 / stage->scale());
    if (kind_ == Whole && StageChest::waits(VIEW_FOR_CHAPTER, combat))
        place(add<StageChest>(VIEW_FOR_CHAPTER, combat), footOf(combat) + ChestFromFoot)->setZ(Chests);
}

void CombatView::indicateCombat(int64_t combatId) {
    auto stage = stages_.find(combatId);
    if (stage == stages_.end()) return;
    if (auto before = stages_.find(chosen_); before != stages_.end()) before->second->setZ(Stages);
    chosen_ = combatId;
    mark(*CombatDM::getById(combatId));
}

void CombatView::mark(const Combat& combat) {
    ScaleButton* stage = stages_[combat.combatId];
    if (mark_) mark_->remove();
    Ref<Node> mark = createMark(combat.isElite());
    mark_ = mark;
    Vec2 middle = footOf(combat) + Vec2{0, stage->size().height * stage->scaleY() / 2};
    mark->setPosition(combat.isElite() ? middle : middle + Vec2{0, layouts[kind_].campMark});
    addChild(mark, Mark);
    if (combat.isElite()) stage->setZ(MarkedStage);
}
