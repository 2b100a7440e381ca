#include "gangs/raids/PreGangCombatDlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Percent.h"
#include "gamedata/battle/BattleMode.h"
#include "gangs/raids/GangCombatRankAreaDlg.h"
#include "gangs/raids/GangCombatRankDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/icons/LordPortrait.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr double PollSeconds = 10, Breath = 0.1;

constexpr double Margin = 38;
constexpr double ProgressY = 226, DropsY = 138, CostsY = 52;
constexpr double BarX = 292;

void toast(int words) {
    Toast::show(text("GangText", words));
}

} // namespace

PreGangCombatDlg::PreGangCombatDlg(const GangCombat& combat)
    : BaseDialog("dlg_bg_4.png", {.alpha = 0})
    , combat_(combat) {
    auto* shade = add<NinePatch>(commonImage("dlg_bg_shade.png"), Size{size().width, GAME_ORIGIANL_Y + 360});
    place(shade, {size().width / 2, 0}, Bottom)->setZ(-1);
    closeOutsideWith("ui_combat_close");
    addHead();
    addDrops();
    addRankings();
    place(bg()->add<MenuButton>("btn_continue", [this] { fight(); }), {bg()->size().width - 88, 98})
        ->setScale(0.8);
    fighting_ = bg()->add<Node>();
    update();
}

void PreGangCombatDlg::onEnter() {
    BaseDialog::onEnter();
    poll();
    every(PollSeconds, [this] { poll(); });
}

void PreGangCombatDlg::addHead() {
    constexpr int Digits = 8;
    auto* plate = place(bg()->add<Sprite>(commonImage("info_bg_89.png")), {bg()->size().width / 2, 292});
    Ref<Label> name = ManagerUI::createShadowLabel(combat_.combatName, FONTS_SIZE_HUGE, Hue::Gold);
    plate->addChild(place(name.get(), middleOf(plate), Center));

    auto* adviser = bg()->add<Sprite>(commonImage("npc_1.png"));
    place(adviser, {bg()->size().width - 120, bg()->size().height - 14}, Bottom)->setZ(-1);
    // She looks at what she tells of.
    adviser->setScale(-0.85, 0.85);

    auto* caption = bg()->add<Label>(text("GangText", 131), FONTS_SIZE_SMALL, Hue::Gold);
    place(caption, {Margin, ProgressY}, Left);
    process_ = place(bg()->add<ProgressBar>("bar_10.png", "bar_bg_10.png"), {BarX, ProgressY});
    percent_ = place(bg()->add<BitmapLabel>(numberFont(Digits)), {BarX, ProgressY}, Center);
    group_ = place(bg()->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {BarX + 168, ProgressY}, Left);
}

void PreGangCombatDlg::addDrops() {
    constexpr double Pitch = 115, Scale = 0.85;
    auto* label = place(bg()->add<Sprite>(commonImage("label_get.png")), {Margin, DropsY}, Left);
    double x = Margin + label->size().width + 56;
    for (const Award& drop : combat_.drops) {
        auto* view = place(bg()->add<ItemView>(drop.kind, drop.id), {x, DropsY});
        view->setScale(Scale);
        view->extendItemViewToShowTipInfo();
        x += Pitch;
    }
}

void PreGangCombatDlg::addRankings() {
    auto* label = place(bg()->add<Sprite>(commonImage("label_take_action.png")), {Margin, CostsY}, Left);
    double x = Margin + label->size().width + 6;
    auto* power = place(bg()->add<Sprite>(commonImage("icon_action.png")), {x, CostsY}, Left);
    power->setScale(0.8);
    place(bg()->add<Label>("0", FONTS_SIZE_SMALL, Hue::Cream), {x + 44, CostsY}, Left);
    auto* gang = bg()->add<MenuButton>(
        "btn_2", [this] { showRank(); }, text("GangText", 133));
    place(gang, {400, CostsY})->setScale(0.9);
    auto* all = bg()->add<MenuButton>(
        "btn_2", [this] { showRankAll(); }, text("GangText", 134));
    place(all, {580, CostsY})->setScale(0.9);
}

void PreGangCombatDlg::poll() {
    after(Breath, [this] {
        // Nobody looks at the city while a ranking stands before it, or is being fetched.
        if (ranking_ || ManagerUI::hasShadow() || closing()) return;
        GangCombatBO::asynCombatData(combat_.combatId, {this, [this] { update(); }});
    });
}

void PreGangCombatDlg::update() {
    const GangSiege& siege = session<GangSiege>();
    int percent = percentOf(siege.process, 1);
    process_->setPercent(percent / 100.0);
    percent_->setText(std::to_string(percent) + "/100");
    bool fallen = siege.process >= 1;
    group_->setText(fallen ? text("GangText", 158)
                           : fill(text("GangText", 132), {siege.group, combat_.groups}));

    fighting_->removeAllChildren();
    if (siege.state == 0 || !siege.inBattleLord) return;
    const GangLord& lord = *siege.inBattleLord;
    place(fighting_->add<LordPortrait>(lord.lordIcon), {712, 228})->setScale(0.7);
    std::string name = lord.lordName + " Lv" + std::to_string(lord.lordLevel);
    place(fighting_->add<Label>(name, FONTS_SIZE_SMALL, Hue::Gold), {760, 242}, Left);
    std::string state = textItem("GangText", 151, siege.state);
    place(fighting_->add<Label>(state, FONTS_SIZE_TINY, Hue::Bad), {760, 214}, Left);
}

void PreGangCombatDlg::openRanking(Ref<Dialog> ranking) {
    if (ranking_) return;
    ranking_ = ranking;
    ranking->open();
}

void PreGangCombatDlg::showRank() {
    GangCombatBO::asynCombatRank(combat_,
                                 {this, [this](const GangCombatBO::Ranking& ranking) {
                                      if (ranking.rows.empty()) return toast(161);
                                      openRanking(make<GangCombatRankDlg>(combat_.combatName, ranking));
                                  }});
}

void PreGangCombatDlg::showRankAll() {
    GangCombatBO::asynCombatRankAll(combat_, {this, [this](const GangCombatBO::Ranking& ranking) {
                                                  if (ranking.rows.empty()) return toast(161);
                                                  openRanking(make<GangCombatRankAreaDlg>(combat_, ranking));
                                              }});
}

void PreGangCombatDlg::fight() {
    if (session<GangRaid>().times == 0) return toast(153);
    if (session<GangSiege>().process >= 1) return toast(152);
    auto prepare = [this](GangCombatBO::Permission permission) {
        if (permission == GangCombatBO::Occupied) return toast(140);
        if (permission == GangCombatBO::Impossible) return toast(141);
        if (permission != GangCombatBO::Granted) return;
        // The map stays beneath the battle.
        Value way = Value::record({{"indicate", true}, {"which", VIEW_FOR_GANG_COMBAT}});
        way.set("sectionId", combat_.sectionId);
        Value battle = Value::record({{"viewFor", VIEW_FOR_GANG_COMBAT}, {"combatId", combat_.combatId}});
        if (UIDirector::pushUI(Doors::make("StartGameView", battle.set("indicateData", way)))) close();
    };
    GangCombatBO::asynPrepare(combat_.combatId, {this, prepare});
}
