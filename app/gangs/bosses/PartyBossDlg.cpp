#include "gangs/bosses/PartyBossDlg.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Screen.h"
#include "gamedata/Lord.h"
#include "gangs/bosses/CaptureBossAwardDlg.h"
#include "gangs/bosses/PartyBossDetailDlg.h"
#include "gangs/bosses/PartyCaptureDlg.h"
#include "kit/Chance.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/RedDot.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/icons/ArmatureHelper.h"
#include "player/gangs/PartyBossBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr Size Panel = {530, 520};
constexpr int Full = 100;

} // namespace

PartyBossDlg::PartyBossDlg()
    : BaseDialog("dlg_bg_3.png", {.size = Panel}) {
    auto* title = bg()->add<Label>(coloredText("GangText", 187), FONTS_SIZE_HUGE);
    title->setShadow(Hue::Edge, {2, -2});
    place(title, {Panel.width / 2 + 26, Panel.height - 44}, Center);
    auto* icon = bg()->add<Sprite>(commonImage("gang/boss1.png"));
    place(icon, title->position() - Vec2{title->size().width / 2 + 10, 0}, Right)->setScale(0.7);
    addLair();
    addProgress();
    addButtons();
    closeOutside();
    everyStep([this] { showCalling(); });
    // Overnight the gang may have called him.
    NotificationData::bindUpdate(this, ReloadedEvent, [] { PartyBossBO::getCaptureBoss({}, false); });
}

void PartyBossDlg::addLair() {
    constexpr double Shrunk = 0.42;
    auto frame = make<Sprite>(commonImage("info_bg_6.png"));
    Vec2 middle = middleOf(frame.get());
    auto* yard = place(frame->add<Sprite>("image/scene/bj_mrz1.jpg"), middle);
    yard->setScale(Shrunk);
    // Its sides are for wide windows.
    constexpr double Shown = Screen::Design.width;
    yard->setClip({(yard->size().width - Shown) / 2, 0, Shown, yard->size().height});
    Ref<Armature> king = ArmatureHelper::createArmature("nanmw", "image/animation/hero/");
    frame->addChild(place(king.get(), middle - Vec2{0, 78}));
    king->setScale(-1, 1);
    king->play({}, true);
    addSpeech(frame.get());
    auto* lair = bg()->add<ScaleButton>(frame, [] { make<PartyBossDetailDlg>()->open(); });
    place(lair, {Panel.width / 2, 316});
}

void PartyBossDlg::addSpeech(Node* lair) {
    constexpr double Pause = 5; // seconds
    auto* bubble = place(lair->add<Sprite>(commonImage("info_bg_d_5.png")), middleOf(lair) + Vec2{0, 100});
    auto* words = bubble->add<Label>("", FONTS_SIZE_TINY, Hue::Ink);
    place(words, middleOf(bubble) + Vec2{0, 7}, Center);
    auto speak = [words] {
        auto lines = static_cast<int>(textEntry("GangText", 202).size());
        words->setText(textItem("GangText", 202, Chance::pick(1, std::max(lines, 1))));
    };
    speak();
    every(Pause, speak);
}

void PartyBossDlg::addProgress() {
    constexpr double Height = 142;
    auto* caption = bg()->add<Label>(text("GangText", 188), FONTS_SIZE_SMALL, Hue::Gold);
    place(caption, {40, Height}, Left);
    auto* progress = place(bg()->add<ProgressBar>("gang/bar_1.png", "gang/bar_bg_1.png"), {324, Height});
    follow(progress, PartyBossBO::getCallBoss, [progress](int called) {
        progress->setPercent(static_cast<double>(called) / Full);
        progress->setText(fill(text("GangText", 189), {called, Full}));
    });
    calling_ = bg()->add<NinePatch>(commonImage("info_bg.png"), Size{440, 36});
    place(calling_, {Panel.width / 2, 200});
    callingTime_ = place(calling_->add<Label>("", FONTS_SIZE_TINY, Hue::Good), middleOf(calling_), Center);
}

void PartyBossDlg::addButtons() {
    constexpr double Height = 72;
    auto capture = [this] {
        PartyCaptureBO::getPartyCapture(session<Lord>().captureId,
                                        {this, [] { make<PartyCaptureDlg>()->open(); }});
    };
    auto* grain = place(bg()->add<MenuButton>("btn_2", capture, text("GangText", 190)), {134, Height});
    setRedDotWhile(grain, [] { return session<Lord>().captureId > 0; });
    auto* spoils = bg()->add<MenuButton>(
        "btn_2", [this] { openAwards(); }, text("GangText", 191));
    place(spoils, {324, Height});
    auto explain = [] { make<RuleDescDlg>(text("GangText", "bossRuleContent"))->open(); };
    place(bg()->add<MenuButton>("btn_15", explain), {458, Height});
}

void PartyBossDlg::openAwards() {
    using namespace PartyBossBO;
    auto show = [](AwardType type) { return [type] { make<CaptureBossAwardDlg>(type)->open(); }; };
    if (getFightBoss()) return show(BOSS_AWARD_TYPE_SHOW)();
    getCaptureBossAwardList({this, show(BOSS_AWARD_TYPE_GET)}, {this, show(BOSS_AWARD_TYPE_NEW)});
}

void PartyBossDlg::showCalling() {
    int64_t left = PartyBossBO::getRemainTime();
    calling_->setVisible(left > 0 && PartyBossBO::getCallBoss() >= Full);
    callingTime_->setText(fill(text("GangText", 203), {ManagerTimer::format(left)}));
}
