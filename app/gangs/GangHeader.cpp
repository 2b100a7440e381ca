#include "gangs/GangHeader.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gangs/Fact.h"
#include "gangs/GangIcon.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/buttons/TouchButton.h"
#include "player/gangs/PartyBO.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr double TextLeft = 136, SecondColumn = 420;
constexpr double Lines[] = {100, 62, 26};

} // namespace

GangHeader::GangHeader() {
    setSize(Extent);
    place(add<NinePatch>(commonImage("info_bg_75.png"), Extent), {0, 0}, LowerLeft);
    const Gang& gang = session<Gang>();
    Ref<GangIcon> icon = make<GangIcon>(gang.partyIcon);
    icon_ = icon.get();
    iconButton_ = place(add<ScaleButton>(icon), {70, Extent.height / 2});
    iconButton_->setEnabled(false);
    auto* name = add<Label>(gang.partyName, FONTS_SIZE_MEDIUM, Hue::Gold);
    place(name, {TextLeft, Lines[0]}, Left);
    ColoredText id = coloredText("GangText", 31);
    id.text += std::to_string(gang.partyId) + ")";
    place(add<Label>(id, FONTS_SIZE_SMALL), {TextLeft + name->size().width + 8, Lines[0]}, Left);

    members_ = addFact(this, 32, {TextLeft, Lines[1]});
    master_ = addFact(this, 33, {SecondColumn, Lines[1]});
    level_ = addFact(this, 171, {TextLeft, Lines[2]});
    Vec2 bar = addFact(this, 172, {SecondColumn, Lines[2]})->position();
    exp_ = place(add<ProgressBar>("bar_14.png", "bar_bg_14.png"), bar + Vec2{150, 0});
    addActivePoints();
    show();
    for (std::string_view news : {PartyApplyEvent, PartyLevelUpEvent, GangActiveEvent, PartySetEvent})
        NotificationData::bindUpdate(this, news, [this] { show(); });
}

void GangHeader::whenIconTapped(std::function<void()> tapped) {
    iconButton_->whenTapped(std::move(tapped));
    iconButton_->setEnabled(true);
}

void GangHeader::addActivePoints() {
    auto* plate = place(add<TouchButton>("info_bg_17.png"), {Extent.width - 18, Lines[0] - 8}, Right);
    plate->setSound("");
    plate->whenPressed([](Vec2) {
        ManagerSound::playNormalButtonSound();
        ManagerUI::addGangActiveView();
    });
    plate->whenReleased([](Vec2) { ManagerUI::deleteGangActiveView(); });
    place(plate->add<Sprite>(commonImage("gang/activeIcon.png")), {26, plate->size().height / 2 + 2});
    constexpr int Digits = 8;
    active_ = place(plate->add<BitmapLabel>(numberFont(Digits)), middleOf(plate) + Vec2{14, 0}, Center);
}

void GangHeader::show() {
    const Gang& gang = session<Gang>();
    icon_->setIcon(gang.partyIcon);
    members_->setText(fill(text("GangText", 35), {gang.lordList.size()}));
    master_->setText(PartyBO::getMasterNick());
    active_->setText(std::to_string(gang.gangAllActive));
    GangDM::Level level = GangDM::getLevelObject(gang.partyExp);
    level_->setText(level.name);
    bool last = level.maxExp <= 0;
    exp_->setPercent(last ? 1 : static_cast<double>(level.exp) / static_cast<double>(level.maxExp));
    exp_->setText(last ? "" : std::to_string(level.exp) + "/" + std::to_string(level.maxExp));
}
