#include "kit/lists/ItemWayView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/items/MetaDM.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/lists/CardList.h"
#include "player/campaign/CombatProgress.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr Size Sheet = {375, 360};
constexpr double RowHeight = 100;
constexpr Size Row = {365, 92};

/// Where the item drops decides from which map its stages are fought.
BattleMode modeOf(BagKind kind, int64_t id) {
    if (kind != BAG_KIND_CAILIAO && kind != BAG_KIND_PIECE) return VIEW_FOR_ELITE;
    return MetaDM::getMetaData(id)["isSpChip"].toInt() == 0 ? VIEW_FOR_CHAPTER : VIEW_FOR_PURGATORY;
}

void openMap(BattleMode mode, int64_t combatId) {
    if (!CombatProgress::canFight(mode, combatId)) return;
    ManagerSound::playNormalButtonSound();
    Value goal = Value::record({{"which", mode}, {"combatId", combatId}, {"indicate", true}});
    if (Ref<Node> map = Doors::make("ChoseLevelView", goal)) UIDirector::pushUI(map);
}

void drawStage(Node* card, const Combat& stage, BattleMode mode, const std::string& chapter, bool leads) {
    Node* row;
    if (leads) {
        auto* button = card->add<MenuButton>("btn_18", [mode, id = stage.combatId] { openMap(mode, id); });
        button->setSound(""); // a closed stage is silent
        row = button;
    } else {
        row = card->add<Node>();
        row->setSize(Row);
    }
    place(row, middleOf(card), Center);
    constexpr double Start = 96, Gap = 8;
    double middle = Row.height / 2;
    place(row->add<Sprite>(commonImage("info_bg_27.png")), {Row.width - 8, middle}, Right);
    place(row->add<Sprite>("image/level/" + stage.asset + "_open.png"), {48, middle})->setScale(0.5);
    auto words = make<Node>();
    auto write = [&words](const std::string& text) {
        auto label = ManagerUI::createShadowLabel(text, FONTS_SIZE_MEDIUM, {});
        words->addChild(place(label.get(), {words->size().width, 0}, Left));
        words->setSize({words->size().width + label->size().width + Gap, 0});
    };
    write(chapter);
    write(stage.combatName);
    auto* lock = place(words->add<Sprite>(commonImage("icon_lock_2.png")), {words->size().width, 0}, Left);
    words->setSize({words->size().width + lock->size().width, 0});
    // The way back from the stage before it leads here.
    follow(
        words.get(), [mode, id = stage.combatId] { return CombatProgress::canFight(mode, id); },
        [lock](bool open) { lock->setVisible(!open); });
    fit(words.get(), Row.width - Start - 16);
    row->addChild(place(words.get(), {Start, middle}, LowerLeft));
}

} // namespace

ItemWayView::ItemWayView(BagKind kind, int64_t id, const std::vector<int64_t>& stages, std::string_view title,
                         bool leads) {
    setAnchor(Center);
    setSize(Sheet);
    place(add<NinePatch>(commonImage("info_bg_76.png"), Sheet), middleOf(this));
    place(add<Label>(title, FONTS_SIZE_MEDIUM, Color{114, 73, 41}), {Sheet.width / 2, Sheet.height - 28});

    if (kind == BAG_KIND_YUANSHEN && stages.empty()) {
        auto* hint = add<Label>(text("HeroText", 81), FONTS_SIZE_MEDIUM, Color{150, 23, 23});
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
        Rect{0, 10, Sheet.width, 290}, 1, RowHeight, [mode, leads](Node* row, const Combat* stage) {
            // Each map has stages of the same names.
            int words = mode == VIEW_FOR_ELITE ? 2 : mode == VIEW_FOR_PURGATORY ? 4 : 1;
            drawStage(row, *stage, mode, fill(text("CombatText", words), {stage->sectionId}), leads);
        });
    list->addShades();
    list->fill(std::move(shown));
}
