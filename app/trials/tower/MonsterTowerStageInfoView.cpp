#include "trials/tower/MonsterTowerStageInfoView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "gamedata/Lord.h"
#include "gamedata/trials/TowerDM.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/ItemView.h"
#include "kit/icons/LordPortrait.h"
#include "kit/text/NumberHelper.h"
#include "player/trials/TowerBO.h"
#include "protocol/requests/TrialRequests.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr double Middle = 215;
constexpr Size Board = {366, 140};

std::string words(int number) {
    return text("MosterTowerText", number);
}

/// From the left come those that would hide their own floor.
bool comesFromLeft(int floor) {
    return floor % 4 == 3;
}

} // namespace

MonsterTowerStageInfoView::MonsterTowerStageInfoView()
    : Sprite(commonImage("tower/stage_info_bg.png")) {
    setVisible(false);
    // Taps on the sheet don't reach the tower.
    onTouch([](const Touch&) { return true; });
    // The gains grow with both.
    follow(
        this, [] { return std::pair(session<Lord>().level, session<Lord>().vip); }, [this](auto) { fillIn(); });
}

void MonsterTowerStageInfoView::show(int floor) {
    floor_ = floor;
    side_ = comesFromLeft(floor) ? -1 : 1;
    setMirrored(side_ < 0);
    fillIn();
    setVisible(true);
    stopAllActions();
    double edge = side_ > 0 ? Screen::size().width : 0;
    setPosition(edge + side_ * size().width / 2, Screen::size().height / 2);
    slide(size().width);
}

void MonsterTowerStageInfoView::hide() {
    if (floor_ == 0) return;
    floor_ = 0;
    slide(-size().width);
}

void MonsterTowerStageInfoView::slide(double inwards) {
    constexpr double Overshoot = 15;
    double beyond = inwards > 0 ? Overshoot : -Overshoot;
    run(sequence(
        {moveBy(0.2, {-side_ * (inwards + beyond), 0}, Ease::QuadOut), moveBy(0.04, {side_ * beyond, 0})}));
}

void MonsterTowerStageInfoView::fillIn() {
    removeAllChildren();
    const TowerBO::Floor* guard = TowerBO::getTowerStageInfo(floor_);
    if (!guard) return;
    double top = size().height;
    place(add<Label>(words(4 + floor_) + " " + words(20), FONTS_SIZE_BIG, textColor("MosterTowerText", 20)),
          {Middle, top - 48}, Center);
    place(add<LordPortrait>(guard->evilIcon), {88, top - 138})->setScale(0.95);
    auto* plate = place(add<NinePatch>(commonImage("info_bg.png"), Size{246, 40}), {276, top - 116});
    std::string name = guard->evilName + "  Lv." + std::to_string(guard->evilLevel);
    Ref<Label> who = ManagerUI::createShadowLabel(name, FONTS_SIZE_SMALL);
    plate->addChild(place(who.get(), {14, 20}, Left));
    fit(who.get(), 218);
    if (!guard->evilGang.empty())
        fit(place(add<Label>(words(24) + guard->evilGang, FONTS_SIZE_TINY, textColor("MosterTowerText", 24)),
                  {166, top - 160}, Left),
            226);
    addGains();
    if (floor_ != TowerBO::getTowerInfo().towerId) return;
    place(add<MenuButton>(
              "btn_2", [this] { fight(); }, coloredText("MosterTowerText", 23)),
          {Middle, 66});
}

void MonsterTowerStageInfoView::addGains() {
    auto addBoard = [this](double y, int heading) {
        auto* board = place(add<NinePatch>(commonImage("info_bg_5.png"), Board), {Middle, y});
        place(board->add<Label>(coloredText("MosterTowerText", heading), FONTS_SIZE_SMALL),
              {Board.width / 2, Board.height - 24}, Center);
        return board;
    };
    Node* certain = addBoard(322, 21);
    TowerDM::Gain gain = TowerDM::getData(floor_, session<Lord>().level);
    double y = 78;
    for (auto [kind, count] : {std::pair{BAG_KIND_COIN, gain.coin}, {BAG_KIND_TOWER_COIN, gain.currency}}) {
        Ref<Sprite> icon = createItemSprite(kind);
        certain->addChild(place(icon.get(), {92, y}));
        icon->setScale(36 / icon->size().height);
        place(certain->add<Label>(NumberHelper::grouped(count), FONTS_SIZE_SMALL,
                                  textColor("MosterTowerText", 21)),
              {130, y}, Left);
        y -= 46;
    }
    Node* more = addBoard(172, 22);
    place(more->add<Sprite>(commonImage("tower/box_2.png")), {Board.width / 2, 56})->setScale(0.9);
}

void MonsterTowerStageInfoView::fight() {
    // What the player's own side has left is the server's to tell.
    ManagerRequest::requestTowerHero(
        {this, [floor = floor_] {
             Value fight = Value::record({{"viewFor", VIEW_FOR_TOWER}, {"combatId", floor}});
             UIDirector::pushUI(Doors::make("StartGameView", fight));
         }});
}
