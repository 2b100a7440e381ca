#include "campaign/ChoseLevelView.h"

#include "campaign/ChoseCombatDlg.h"
#include "campaign/CombatScrollView.h"
#include "campaign/EliteChapterListView.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Screen.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "player/HomeBO.h"
#include "player/campaign/CombatProgress.h"
#include "player/campaign/TriggerBo.h"
#include "player/guide/NewerDM.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <array>

namespace {

constexpr Size Page = {1136, 500};
constexpr double PageAboveMiddle = 21;
constexpr double AccordionWidth = 880;
constexpr Vec2 FirstTab = {640, -30};
constexpr double TabPitch = 128;
constexpr double TabScale = 0.85;

/// By page; the last has no tab.
constexpr std::array Modes = {VIEW_FOR_CHAPTER, VIEW_FOR_ELITE, VIEW_FOR_PURGATORY, VIEW_FOR_GANG_COMBAT};
constexpr std::array Captions = {19, 20, 28};

size_t pageOf(int64_t mode) {
    auto page = std::find(Modes.begin(), Modes.end(), mode);
    return page == Modes.end() ? 0 : static_cast<size_t>(page - Modes.begin());
}

} // namespace

ChoseLevelView::ChoseLevelView(const Value& data)
    : UIView("ChoseLevelView", "image/scene/bj_combat.jpg")
    , indicateData_(data.isRecord() ? data : Value()) {
    hasPanel(false);
    addTitleView(1);
    getReturnButton()->setZ(1);
    addPages();
    pages_->setPageIndex(pageOf(data.isRecord() ? data["which"].toInt() : data.toInt()));
    if (indicateData_["indicate"] != true) addChild(Doors::make("UIButtonsView"));
    addEncounters();
    addEventListener("choseCombat", [this](Event& event) {
        auto mode = static_cast<BattleMode>(event.data["viewFor"].toInt32());
        pages_->setPageIndex(pageOf(mode));
        if (int64_t combatId = event.data["combatId"].toInt(); combatId > 0) openStage(mode, combatId);
    });
}

void ChoseLevelView::addPages() {
    Vec2 corner = middleOf(this) + Vec2{-Page.width / 2, PageAboveMiddle - Page.height / 2};
    auto makeTab = [this](size_t index, bool chosen) -> Ref<Button> {
        if (index >= Captions.size()) return {};
        auto tab = make<MenuButton>(chosen ? "btn_14_selected.png" : "btn_14_normal.png", Button::Tapped(),
                                    text("ChoseLevelText", Captions[index]), chosen ? Hue::Ink : Hue::Cream);
        place(tab.get(), FirstTab + Vec2{TabPitch * static_cast<double>(index), 0})->setScale(TabScale);
        auto* badge = tab->add<Sprite>(commonImage("activity/icon_double_drop.png"));
        place(badge, {tab->size().width - 12, tab->size().height - 20})->setScale(0.8);
        DoubleReward feature = index == 0 ? ACTIVITY_ID_DOUBLE_CHAPTER : ACTIVITY_ID_DOUBLE_ELITE;
        follow(
            badge, [feature] { return HomeBO::isFunctionDouble(feature); },
            [badge](bool doubled) { badge->setVisible(doubled); });
        return tab;
    };
    pages_ = add<MultiPageView>(Rect{corner.x, corner.y, Page.width, Page.height}, Modes.size(), makeTab,
                                [this](Node* page, size_t index) { fillPage(page, index); });
    keepInside(pages_);
    pages_->whenChanged([this](size_t index) { leaveLockedPage(index); });
}

void ChoseLevelView::fillPage(Node* page, size_t index) {
    switch (Modes[index]) {
    case VIEW_FOR_CHAPTER: return addChapters(page);
    // The gangs' own maps, with all that belongs to them.
    case VIEW_FOR_GANG_COMBAT: return page->addChild(Doors::make("GangScrollPage", indicateData_["sectionId"]));
    default: return addAccordion(page, Modes[index]);
    }
}

void ChoseLevelView::addChapters(Node* page) {
    auto* maps =
        page->add<CombatScrollView>(Page, [this](int64_t combatId) { openStage(VIEW_FOR_CHAPTER, combatId); });
    if (indicateData_["which"] == VIEW_FOR_CHAPTER) maps->indicateCombat(indicateData_["combatId"].toInt());

    const Combat* next = CombatDM::getById(CombatProgress::getProgressCombatId(VIEW_FOR_CHAPTER));
    if (!next || next->time.empty()) return;
    auto* year = page->add<Label>(text("ChoseLevelText", 39) + next->time, FONTS_SIZE_TINY, Hue::Cream);
    year->setOutline(Hue::Edge, 2);
    // Beside the tabs: it tells how far the lord has come, whichever map is in sight.
    place(year, {1046, FirstTab.y}, Center);
}

void ChoseLevelView::addAccordion(Node* page, BattleMode mode) {
    bool elite = mode == VIEW_FOR_ELITE;
    place(page->add<Sprite>(elite ? "image/map/map_elite.jpg" : "image/map/map_purgatory.jpg"), middleOf(page));
    int64_t indicated = indicateData_["which"] == mode ? indicateData_["combatId"].toInt() : 0;
    page->add<EliteChapterListView>(Rect{(Page.width - AccordionWidth) / 2, 0, AccordionWidth, Page.height},
                                    mode, indicated,
                                    [this, mode](int64_t combatId) { openStage(mode, combatId); });
}

void ChoseLevelView::leaveLockedPage(size_t index) {
    if (Modes[index] == VIEW_FOR_CHAPTER || NewerDM::eliteisOpen()) return;
    Toast::show(text("NewerText", Modes[index] == VIEW_FOR_ELITE ? 5 : 9));
    pages_->setPageIndex(0);
}

void ChoseLevelView::addEncounters() {
    if (!HomeBO::isBuildOpen(HOME_TAG_TRIGGER)) return;
    auto* button = add<MenuButton>("btn_qiyu", [] { TriggerBo::getTriggerList(); });
    Vec2 corner = {GAME_ORIGIANL_X + GAME_SIZE_WIDTH, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT};
    button->setPosition(corner - Vec2{10 + button->size().width / 2, 10 + button->size().height / 2});
}

void ChoseLevelView::openStage(BattleMode mode, int64_t combatId) {
    if (dialog_) return;
    auto dialog = make<ChoseCombatDlg>(mode, combatId, indicateData_);
    dialog_ = dialog;
    addChild(dialog);
}
