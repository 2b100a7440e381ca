#include "gangs/raids/PartyCombatDlg.h"

#include "engine/pictures/ColorLayer.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Percent.h"
#include "gamedata/battle/BattleMode.h"
#include "gangs/raids/loot/GangAllotHisDlg.h"
#include "gangs/raids/loot/PartyCombatDropDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "player/campaign/CombatProgress.h"
#include "player/gangs/PartyBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Area = {60, 36, 770, 350};
constexpr Size Strip = {730, 134};
constexpr double RowHeight = 140;
constexpr double ButtonY = 424;

void toast(int words) {
    Toast::show(text("GangText", words));
}

std::string titleOf(int chapter) {
    return fill(text("GangText", 112), {chapter}) + GangCombatDM::getSection(chapter).name;
}

/// It stays open while the gang has too few points.
class OpenQuestion : public ConfirmDialog {
public:
    OpenQuestion(const GangRaids::Chapter& chapter, Answered ok)
        : ConfirmDialog(fill(textItem("GangText", 116, chapter.status == 0 ? 1 : 2),
                             {GangCombatBO::getOpenNeed(chapter), titleOf(chapter.raidId)}),
                        std::move(ok))
        , need_(GangCombatBO::getOpenNeed(chapter)) {}

private:
    void onOk() override {
        if (session<Gang>().gangAllActive < need_) return toast(115);
        ConfirmDialog::onOk();
    }

    int64_t need_;
};

void addBoss(Node* strip, const std::string& portrait) {
    auto* frame = place(strip->add<Sprite>(commonImage("info_bg_42.png")), {72, Strip.height / 2});
    place(frame->add<Sprite>("image/head/" + portrait + ".png"), middleOf(frame))->setScale(0.9);
}

void addProgress(Node* strip, double progress) {
    auto* bar = place(strip->add<ProgressBar>("bar_10.png", "bar_bg_10.png"), {242, 32});
    bar->setScale(0.7, 1);
    bar->setPercent(progress);
    std::string words = std::to_string(percentOf(progress, 1)) + "/100";
    auto* label = place(strip->add<Label>(words, FONTS_SIZE_TINY, Hue::Cream), bar->position(), Center);
    label->setOutline(Hue::Edge, 2);
}

} // namespace

void PartyCombatDlg::openRaids() {
    GangCombatBO::asynRaidStatus([] { make<PartyCombatDlg>()->open(); });
}

PartyCombatDlg::PartyCombatDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_gonghui_raid.png");
    hasCloseButton();
    auto explain = [] { make<RuleDescDlg>(text("GangText", 106))->open(); };
    place(bg()->add<MenuButton>("btn_1", explain, text("GangText", 104)), {Area.x + 80, ButtonY});
    auto* history = bg()->add<MenuButton>(
        "btn_1", [this] { showHistory(); }, text("GangText", 105));
    place(history, {Area.x + 230, ButtonY});
    using Chapter = GangRaids::Chapter;
    list_ = bg()->add<CardList<Chapter>>(
        Area, 1, RowHeight, [this](Node* card, const Chapter& chapter) { drawChapter(card, chapter); });
    list_->whenTapped([](const Chapter& chapter) { make<PartyCombatDropDlg>(chapter.raidId)->open(); });
    list_->createSlider();
    list_->addShades();
    update();
}

void PartyCombatDlg::onEnter() {
    BaseDialog::onEnter();
    // Back from the maps, the gang has come further.
    parent()->addEventListener("onUIFront", [self = Handle<PartyCombatDlg>(this)](Event&) {
        if (self) GangCombatBO::asynRaidStatus({self.get(), [self] { self->update(); }});
    });
}

void PartyCombatDlg::update() {
    list_->refill(session<GangRaids>().chapters);
}

void PartyCombatDlg::drawChapter(Node* card, const GangRaids::Chapter& chapter) {
    GangCombatDM::Section section = GangCombatDM::getSection(chapter.raidId);
    bool closed = chapter.status == 0;
    auto* strip = addStrip(card, Strip);
    addBoss(strip, section.bossPic);
    place(strip->add<Label>(titleOf(chapter.raidId), FONTS_SIZE_MEDIUM, Hue::Gold), {136, 104}, Left);
    std::string bonus = fill(text("GangText", 107), {section.partyCoin});
    place(strip->add<Label>(bonus, FONTS_SIZE_TINY, Hue::Bad), {136, 70}, Left);
    addProgress(strip, chapter.progress);
    if (closed) {
        strip->add<ColorLayer>(Color{0, 0, 0}, 150, Strip);
        place(strip->add<Label>(text("GangText", 118), FONTS_SIZE_SMALL, Hue::Bad), {400, 104}, Left);
    }

    GangOffice office = PartyBO::getMyOfficial();
    auto addButton = [strip](const char* look, int caption, double height, std::function<void()> tapped) {
        auto* button = strip->add<MenuButton>(look, std::move(tapped), text("GangText", caption));
        place(button, {Strip.width - 96, height});
    };
    bool officer = office > OFFICIAL_MEMBER;
    if (!closed || officer) addButton("btn_2", 108, officer ? 96 : 66, [this, chapter] { enter(chapter); });
    if (!officer) return;
    addButton("btn_1", closed ? 109 : 110, 34, [this, chapter] { askToOpen(chapter); });
    std::string cost = text("GangText", 111) + std::to_string(GangCombatBO::getOpenNeed(chapter));
    place(strip->add<Label>(cost, FONTS_SIZE_TINY, Hue::Cream), {Strip.width - 180, 34}, Right);
}

void PartyCombatDlg::enter(const GangRaids::Chapter& chapter) {
    if (chapter.status == 0) return toast(118);
    if (CombatProgress::getProgressChapterId() < chapter.raidId)
        return Toast::show(fill(text("GangText", 119), {chapter.raidId}));
    Value way =
        Value::record({{"indicate", true}, {"which", VIEW_FOR_GANG_COMBAT}, {"sectionId", chapter.raidId}});
    UIDirector::pushUI(Doors::make("ChoseLevelView", way));
}

void PartyCombatDlg::askToOpen(const GangRaids::Chapter& chapter) {
    auto open = [this, chapter] { GangCombatBO::asynOpenRaid(chapter, {this, [this] { update(); }}); };
    make<OpenQuestion>(chapter, Listener<>(this, open))->open();
}

void PartyCombatDlg::showHistory() {
    GangLootBO::asynAllotHis({this, [](const std::vector<GangLootBO::Allotment>& history) {
                                  if (history.empty()) return toast(160);
                                  make<GangAllotHisDlg>(history)->open();
                              }});
}
