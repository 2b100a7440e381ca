#include "kit/lists/ItemWayView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/items/MetaDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/lists/CardList.h"
#include "player/campaign/CombatProgress.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr Size Sheet = {375, 360};
constexpr double RowHeight = 97, List = 3 * RowHeight;
/// Of more than three, the last in sight is cut, so that the eye goes on.
constexpr double WideRow = 112;

/// Where the item drops decides from which map its stages are fought.
BattleMode modeOf(BagKind kind, int64_t id) {
    if (kind != BAG_KIND_CAILIAO && kind != BAG_KIND_PIECE) return VIEW_FOR_ELITE;
    return MetaDM::getMetaData(id)["isSpChip"].toInt() == 0 ? VIEW_FOR_CHAPTER : VIEW_FOR_PURGATORY;
}

void openMap(BattleMode mode, int64_t combatId) {
    if (!CombatProgress::canFight(mode, combatId)) return;
    Value goal = Value::record({{"which", mode}, {"combatId", combatId}, {"indicate", true}});
    if (Ref<Node> map = Doors::make("ChoseLevelView", goal)) UIDirector::pushUI(map);
}

void drawStage(Node* row, const Combat& stage, BattleMode mode, const std::string& chapter, bool leads) {
    bool open = CombatProgress::canFight(mode, stage.combatId);
    Node* board;
    if (leads && open)
        board = row->add<MenuButton>("btn_18", [mode, id = stage.combatId] { openMap(mode, id); });
    else
        board = row->add<Sprite>(commonImage("btn_18_normal.png"));
    place(board, middleOf(row));
    double middle = board->size().height / 2;
    place(board->add<Sprite>("image/level/" + stage.asset + "_open.png"), {52, middle})->setScale(0.5);
    auto heading = ManagerUI::createShadowLabel(chapter, FONTS_SIZE_TINY, Hue::Gold);
    board->addChild(place(heading.get(), {100, middle + 16}, Left));
    auto name = ManagerUI::createShadowLabel(stage.combatName, FONTS_SIZE_SMALL, Hue::Cream);
    board->addChild(place(name.get(), {100, middle - 12}, Left));
    if (!open) place(board->add<Sprite>(commonImage("icon_lock_2.png")), {board->size().width - 36, middle});
}

} // namespace

ItemWayView::ItemWayView(BagKind kind, int64_t id, const std::vector<int64_t>& stages, std::string_view title,
                         bool leads) {
    setAnchor(Center);
    setSize(Sheet);
    place(add<NinePatch>(commonImage("info_bg_76.png"), Sheet), middleOf(this));
    place(add<Label>(title, FONTS_SIZE_MEDIUM, Color{114, 73, 41}), {Sheet.width / 2, Sheet.height - 28});

    bool souls = kind == BAG_KIND_YUANSHEN;
    if (souls && stages.empty()) {
        auto* hint = add<Label>(text("HeroText", 81), FONTS_SIZE_SMALL, Color{150, 23, 23});
        place(hint, middleOf(this))->setBox({Sheet.width - 60, 0});
        hint->setAlign(Align::Center);
        return;
    }
    std::vector<const Combat*> shown;
    for (int64_t stage : stages)
        if (const Combat* combat = CombatDM::getById(stage); combat && combat->isElite())
            shown.push_back(combat);
    BattleMode mode = modeOf(kind, id);
    auto* list = add<CardList<const Combat*>>(
        Rect{2, 10, Sheet.width - 4, List}, 1, shown.size() > 3 ? WideRow : RowHeight,
        [mode, souls, leads](Node* row, const Combat* stage) {
            std::string chapter =
                souls ? text("CombatText", 2) : fill(text("CombatText", 1), {stage->sectionId});
            drawStage(row, *stage, mode, chapter, leads);
        });
    list->addShades();
    list->fill(std::move(shown));
}
