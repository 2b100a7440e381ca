#include "gangs/bosses/PartyBossDetailDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Percent.h"
#include "gangs/bosses/PartyBossCard.h"
#include "gangs/bosses/PartyBossRankDlg.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/CardList.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Cards = {98, 130, 695, 290};
constexpr double CardPitch = Cards.width / 3 - 20;
constexpr double HeadRow = 446, Foot = 78;
constexpr double ButtonScale = 0.9;

} // namespace

PartyBossDetailDlg::PartyBossDetailDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_partyBoss_nanmw.png");
    hasCloseButton();
    addClock();
    auto explain = [] { make<RuleDescDlg>(text("GangText", "bossDetailRuleContent"))->open(); };
    place(bg()->add<MenuButton>("btn_15", explain), {Cards.x + 30, HeadRow});
    auto draw = [](Node* card, const PartyBoss& boss) {
        place(card->add<PartyBossCard>(boss), middleOf(card));
    };
    cards_ = bg()->add<CardList<PartyBoss>>(Cards, 1, CardPitch, draw, GridList::DIRECTION_HORIZONTAL);
    cards_->addShades();
    cards_->whenTapped([](const PartyBoss& boss) { PartyBossCard::bossBtnClicked(boss.bossId); });
    updateBoss();
    NotificationData::bindUpdate(this, PartyBossEvent, [this] { updateBoss(); });
    everyStep([this] { updateClock(); });
}

void PartyBossDetailDlg::addClock() {
    clock_ = place(bg()->add<Node>(), {bg()->size().width / 2, HeadRow});
    place(clock_->add<Sprite>(commonImage("icon_clock.png")), {-118, 0})->setScale(0.7);
    time_ = place(clock_->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {-94, 0}, Left);
}

void PartyBossDetailDlg::updateClock() {
    int64_t left = PartyBossBO::getBossDisapper();
    if (left <= 0) left = PartyBossBO::getRemainTime();
    time_->setText(left > 0 ? fill(text("GangText", 204), {ManagerTimer::format(left)})
                            : text("GangText", 227));
}

void PartyBossDetailDlg::updateBoss() {
    clock_->setVisible(PartyBossBO::getRemainTime() > 0 || PartyBossBO::getBossDisapper() > 0);
    updateClock();
    cards_->refill(PartyBossBO::getBosses());
    if (active_) active_->remove();
    active_ = place(bg()->add<Node>(), {0, Foot});
    auto rank = [] { make<PartyBossRankDlg>()->open(); };
    const PartyBoss* boss = PartyBossBO::getFightBoss();
    auto* button = active_->add<MenuButton>("btn_1", rank, text("GangText", 218));
    place(button, {boss ? 754 : bg()->size().width / 2, 0})->setScale(ButtonScale);
    if (boss) showFightBoss(*boss);
}

void PartyBossDetailDlg::showFightBoss(const PartyBoss& boss) {
    constexpr double BarMiddle = 334;
    place(active_->add<Sprite>(commonImage("gang/boss1.png")), {86, 0})->setScale(0.7);
    const GangDM::Monster* kind = GangDM::getCaptureById(boss.bossId);
    place(active_->add<Label>(kind ? kind->name : "", FONTS_SIZE_SMALL, Hue::Gold), {124, 24}, Left);
    auto lost = static_cast<double>(boss.totalHp - boss.hp), all = static_cast<double>(boss.totalHp);
    auto* bar = place(active_->add<ProgressBar>("gang/bar_2.png", "gang/bar_bg_2.png"), {BarMiddle, -8});
    bar->setPercent(all > 0 ? lost / all : 0);
    bar->setText(std::to_string(percentOf(lost, all)) + "%");
    auto* left = place(active_->add<Label>("", FONTS_SIZE_TINY, Hue::Muted), {BarMiddle + 210, 24}, Right);
    follow(
        left, [boss] { return PartyBossBO::getResetsLeft(boss); },
        [left](int resets) { left->setText(fill(text("GangText", 212), {resets})); });
    auto* reset = active_->add<MenuButton>(
        "btn_1", [this, id = boss.bossId] { this->reset(id); }, text("GangText", 215));
    place(reset, {620, 0})->setScale(ButtonScale);
}

void PartyBossDetailDlg::reset(int64_t bossId) {
    const PartyBoss* boss = PartyBossBO::getBossDataById(bossId);
    if (!boss) return;
    if (PartyBossBO::getResetsLeft(*boss) <= 0) return Toast::show(text("GangText", 217));
    make<ConfirmDialog>(text("GangText", 216), [bossId] { PartyBossBO::resetCaptureBoss(bossId, {}); })->open();
}
