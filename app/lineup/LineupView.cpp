#include "lineup/LineupView.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "lineup/FightStrategyDlg.h"
#include "lineup/HeroListView.h"
#include "lineup/VsCooperateView.h"
#include "lineup/ground/FightShowView.h"
#include "player/UserData.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/LineupRelay.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

namespace {

constexpr Size Panel = {795, 210};
/// From the middle of the lower edge.
constexpr Vec2 PanelPlace = {-130, 112};
constexpr double Horizon = 111; // above the middle
constexpr Vec2 LineupPlace = {-255, 340};
constexpr double ButtonScale = 0.65;

int laneOf(int slot) {
    return (slot - 1) % LANES + 1;
}

} // namespace

LineupView::LineupView(std::string_view name, Fight game)
    : UIView(name, "image/scene/bg_fight_1.png")
    , game_(std::move(game)) {
    hasPanel(false);
    addGround();
    // On wide screens the cliffs reach over it.
    addChild(getReturnButton()->detach());
}

void LineupView::addGround() {
    double middle = size().width / 2;
    double centre = size().height / 2;
    double horizon = centre + Horizon;
    auto* cliffs = place(add<Sprite>("image/scene/bg_fight_2.png"), {middle, horizon - 14}, Bottom);
    for (double x : {-393.0, 372.0}) {
        Vec2 edge = {cliffs->size().width / 2 + x, 190};
        addLoop(cliffs, edge, {"dz_liushui_mc", "ui_fight_vs_falls", "ui_fight_vs"})->setScale(0.8);
    }

    // A wheel that lies on the ground.
    auto* lying = place(add<Node>(), {middle, centre + 28});
    lying->setScale(1.37, 0.5);
    auto* wheel = lying->add<Sprite>(commonImage("hero/fight_wheel.png"));
    wheel->setOpacity(110);
    wheel->run(repeatForever(rotateBy(12, 360)));

    addLoop(this, {middle, horizon}, {"dz_wuuu_mc", "ui_fight_vs_fog", "ui_fight_vs"});
    title_ =
        place(add<Sprite>(commonImage("hero/title.png")), {middle, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 36});
}

void LineupView::addLineup(Ref<FightShowView> lineup) {
    // Not only the return button leads away: the game may be closed here.
    whenExit(Listener<>{Owner::login(), [] { UserData::writeFightList(); }});
    lineup_ = place(lineup.get(), Vec2{size().width / 2, GAME_ORIGIANL_Y} + LineupPlace);
    addChild(lineup);
    addList();
    LineupRelay::join(LineupRelay::Part::Screen, this,
                      [this](const FightEvent& event) { onResponseEvent(event); });
}

void LineupView::addList() {
    Vec2 foot = {size().width / 2, GAME_ORIGIANL_Y};
    listPanel_ = place(add<NinePatch>(commonImage("info_bg_75.png"), Panel), foot + PanelPlace, Center);
    keepInside(listPanel_);
    heroList_ = listPanel_->add<HeroListView>(game_, Rect{16, 10, Panel.width - 32, Panel.height - 20});
    heroList_->createSlider();

    auto* plate = place(add<Sprite>(commonImage("info_bg_2.png")), foot + Vec2{0, 238});
    auto* caption = place(plate->add<Label>(text("StartGameText", 21), FONTS_SIZE_SMALL, Hue::Cream),
                          {plate->size().width / 2, plate->size().height / 2}, Right);
    auto* total =
        place(plate->add<Label>("", FONTS_SIZE_MEDIUM, Hue::Gold), caption->position() + Vec2{4, 0}, Left);
    follow(
        total, [purpose = purpose()] { return copyFightList(purpose); },
        [total, purpose = purpose()](const auto&) {
            total->setText(std::to_string(HeroValueDM::getFightValue(getFightList(purpose))));
        });
}

void LineupView::addTactics() {
    bonds_ = place(add<VsCooperateView>(purpose()),
                   {size().width / 2 - 10, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 100});
    keepInside(bonds_);
    updateCooperate();

    Vec2 corner = {GAME_ORIGIANL_X + GAME_SIZE_WIDTH, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT};
    auto addButton = [this, corner](double fromTop, int words, Button::Tapped tapped) {
        auto* button = add<MenuButton>("btn_13", std::move(tapped), text("StartGameText", words));
        place(button, corner - Vec2{78, fromTop})->setScale(ButtonScale);
        button->label()->setFontSize(FONTS_SIZE_SMALL / ButtonScale);
        return button;
    };
    addButton(38, 22, [this] {
        UserData::writeFightList();
        make<FightStrategyDlg>(purpose())->open();
    });
    bondsButton_ = addButton(98, 40, [this] { toggleBonds(); });
}

FormationPurpose LineupView::purpose() const {
    return FightGameBO::getHeroFightFor(*game_);
}

void LineupView::toggleBonds() {
    showsBonds_ = !showsBonds_;
    bondsButton_->setLabel(text("StartGameText", showsBonds_ ? 41 : 40));
    lineup_->setInCooperate(showsBonds_);
    bonds_->setStatus(showsBonds_ ? VsCooperateView::VIEW_STATUS_SHOW : VsCooperateView::VIEW_STATUS_OPACITY);
}

void LineupView::showBondsOf(int64_t heroId) {
    if (!bonds_) return;
    for (const HeroTable* hero : getFightList(purpose()))
        if (hero && hero->heroId == heroId) return bonds_->showCooperate(*hero);
    bonds_->clear();
}

void LineupView::updateCooperate(int64_t heroId) {
    if (!bonds_) return;
    if (heroId == 0) heroId = bonds_->getCurShowHero();
    if (UserData::getFightIndex(purpose(), heroId) > 0) return showBondsOf(heroId);
    for (const HeroTable* hero : getFightList(purpose()))
        if (hero) return bonds_->showCooperate(*hero);
    bonds_->clear();
}

void LineupView::playGreeting(const FightEvent& event) {
    if (event.kind != FightEventOnHeroForFightInHeroListView) return;
    ManagerSound::playSound("ui_hero_show");
    ManagerSound::playSound(HeroDM::getHeroView(heroKind(event.heroId).asset)["talk"].toText());
}

void LineupView::onResponseEvent(const FightEvent& event) {
    switch (event.kind) {
    case FightEventStartOffExchangeFromFightView: startOffLight(); return showBondsOf(event.heroId);
    case FightEventTapHeroInCooperateInFightView: return showBondsOf(event.heroId);
    case FightEventOnHeroForFightInHeroListView:
    case FightEventOnHeroForFightInEmployListView:
        UserData::updateDefaultSkillOrder(purpose(), laneOf(event.slot));
        updateCooperate(event.heroId);
        break;
    case FightEventHeroOffFromFightView:
        UserData::updateDefaultSkillOrder(purpose(), laneOf(event.slot));
        updateCooperate();
        break;
    case FightEventOnExchangePosition:
        UserData::updateDefaultSkillOrder(purpose(), laneOf(event.sourceIndex));
        UserData::updateDefaultSkillOrder(purpose(), laneOf(event.dstIndex));
        break;
    default: break;
    }
    stopOffLight();
}

void LineupView::startOffLight() {
    stopOffLight();
    Rect panel = listPanel_->boxInParent();
    exit_ = place(add<NinePatch>(commonImage("chose_bg_3.png"), Size{panel.width + 40, panel.height + 30}),
                  listPanel_->position(), Center);
    exit_->run(repeatForever(sequence({scaleTo(1.1, 1.01), scaleTo(1.1, 1)})));
    exit_->onTouch([](const Touch& touch) {
        if (touch.phase == TouchPhase::Ended)
            LineupRelay::tell({.kind = FightEventTapHeroListViewAtOffExchange});
        return true;
    });
}

void LineupView::stopOffLight() {
    if (exit_) exit_->remove();
    exit_ = nullptr;
}

void LineupView::onEnter() {
    UIView::onEnter();
    ManagerSound::stopMusic();
    ManagerSound::playMusic("vs", true);
}

void LineupView::onReturnCallback() {
    ManagerSound::stopMusic();
    ManagerSound::playMusic("main", true);
    UIView::onReturnCallback();
}
