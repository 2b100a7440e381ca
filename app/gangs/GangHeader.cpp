#include "gangs/GangHeader.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gangs/Fact.h"
#include "gangs/GangIcon.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/buttons/TouchButton.h"
#include "player/gangs/PartyBO.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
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
    follow(
        icon.get(), [] { return session<Gang>().partyIcon; },
        [icon = icon.get()](int64_t chosen) { icon->setIcon(chosen); });
    iconButton_ = place(add<ScaleButton>(icon), {70, Extent.height / 2});
    iconButton_->setEnabled(false);
    auto* name = add<Label>(gang.partyName, FONTS_SIZE_MEDIUM, Hue::Gold);
    place(name, {TextLeft, Lines[0]}, Left);
    ColoredText id = coloredText("GangText", 31);
    id.text += std::to_string(gang.partyId) + ")";
    place(add<Label>(id, FONTS_SIZE_SMALL), {TextLeft + name->size().width + 8, Lines[0]}, Left);

    Label* members = addFact(this, 32, {TextLeft, Lines[1]});
    follow(
        members, [] { return session<Gang>().lordList.size(); },
        [members](size_t count) { members->setText(fill(text("GangText", 35), {count})); });
    Label* master = addFact(this, 33, {SecondColumn, Lines[1]});
    follow(master, PartyBO::getMasterNick, [master](const std::string& nick) { master->setText(nick); });
    addLevel();
    addActivePoints();
}

void GangHeader::whenIconTapped(std::function<void()> tapped) {
    iconButton_->whenTapped(std::move(tapped));
    iconButton_->setEnabled(true);
}

void GangHeader::addLevel() {
    Label* name = addFact(this, 171, {TextLeft, Lines[2]});
    Vec2 behind = addFact(this, 172, {SecondColumn, Lines[2]})->position();
    auto* bar = place(add<ProgressBar>("bar_14.png", "bar_bg_14.png"), behind + Vec2{150, 0});
    auto show = [name, bar](int64_t partyExp) {
        GangDM::Level level = GangDM::getLevelObject(partyExp);
        name->setText(level.name);
        bool last = level.maxExp <= 0;
        bar->setPercent(last ? 1 : static_cast<double>(level.exp) / static_cast<double>(level.maxExp));
        bar->setText(last ? "" : std::to_string(level.exp) + "/" + std::to_string(level.maxExp));
    };
    follow(
        bar, [] { return session<Gang>().partyExp; }, show);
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
    auto* points = plate->add<BitmapLabel>(numberFont(Digits));
    place(points, middleOf(plate) + Vec2{14, 0}, Center);
    follow(
        points, [] { return session<Gang>().gangAllActive; },
        [points](int64_t left) { points->setText(std::to_string(left)); });
}
