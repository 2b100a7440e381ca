#include "gangs/raids/GangRaidBar.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gangs/raids/GangBuffRefreshDlg.h"
#include "gangs/raids/GangRaidRankDlg.h"
#include "gangs/raids/loot/GangRewardApplyDlg.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/TouchButton.h"
#include "kit/dialogs/Toast.h"
#include "player/gangs/GangCombatBO.h"
#include "player/gangs/GangLootBO.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr double Upper = 46, Lower = 20; // of the two lines
constexpr double IconScale = 0.4;
constexpr int FightsADay = 2;

} // namespace

GangRaidBar::GangRaidBar() {
    auto* ground = add<Sprite>(commonImage("gang/combatInfoBg.png"));
    setSize(ground->size());
    place(ground, middleOf(this));
    buff_ = place(add<TouchButton>(make<Node>()), {52, size().height / 2});
    buff_->setSize({50, 50});
    buff_->whenPressed([](Vec2) { ManagerUI::addGangBuffView(UIDirector::getTopUI()); });
    buff_->whenReleased([](Vec2) { ManagerUI::deleteGangBuffView(); });
    buffName_ = addValue(122, 86);
    timesTxt_ = addValue(123, 214);
    rewardTimeTxt_ = addValue(124, 336);
    addButton(125, 0, [] { make<GangBuffRefreshDlg>()->open(); });
    addButton(126, 1, [this] { openRank(); });
    addButton(127, 2, [this] { openReward(); });
    follow(
        this, [] { return session<GangBuff>().bufferId; }, [this](int64_t id) { showBuff(id); });
    setVisible(false);
}

Label* GangRaidBar::addValue(int caption, double x) {
    place(add<Label>(text("GangText", caption), FONTS_SIZE_TINY, Hue::Muted), {x, Upper}, Left);
    return place(add<Label>("", FONTS_SIZE_SMALL, Hue::Gold), {x, Lower}, Left);
}

void GangRaidBar::addButton(int caption, int place, std::function<void()> tapped) {
    auto* button = add<MenuButton>("btn_1", std::move(tapped), text("GangText", caption));
    ::place(button, {size().width - 372 + place * 144, size().height / 2});
}

void GangRaidBar::updateBottom() {
    const GangRaid& raid = session<GangRaid>();
    setVisible(raid.hasAward);
    timesTxt_->setText(fill("%d/%d", {raid.times, FightsADay}));
    rewardTimeTxt_->setText(GangCombatDM::transSecToDay(raid.awardTime));
}

void GangRaidBar::showBuff(int64_t id) {
    GangCombatDM::Buff buff = GangCombatDM::getBuffInfo(id);
    buffName_->setText(buff.bufferName);
    if (buff.icon.empty()) return;
    auto icon = make<Sprite>(commonImage("gang/" + buff.icon + ".png"));
    icon->setScale(IconScale);
    buff_->setPicture(icon);
}

void GangRaidBar::openRank() {
    int chapter = session<GangRaid>().raidId;
    GangCombatBO::asynRaidRank(chapter, {this, [chapter](const GangCombatBO::Ranking& ranking) {
                                             if (ranking.rows.empty())
                                                 return Toast::show(text("GangText", 162));
                                             make<GangRaidRankDlg>(chapter, ranking)->open();
                                         }});
}

void GangRaidBar::openReward() {
    GangLootBO::asynRewardApply(session<GangRaid>().raidId, {this, [] { make<GangRewardApplyDlg>()->open(); }});
}
