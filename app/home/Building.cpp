#include "home/Building.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "home/Entrance.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "player/arena/FightRecords.h"
#include "player/shops/RecruitInfo.h"
#include "player/social/FameRankBo.h"
#include "player/social/MailBO.h"
#include "player/trials/ManorBO.h"

#include <algorithm>

namespace {

constexpr int BoardZ = 10;
constexpr int BadgeZ = 30;

/// Whether something waits for the player behind a house's board.
std::function<bool()> newsOf(HomeTag tag) {
    switch (tag) {
    case HOME_TAG_MAIL: return MailBO::isExistUnReadMail;
    case HOME_TAG_ARENA: return FightRecords::hasNews;
    case HOME_TAG_ZHAOXIANGUAN: return RecruitInfo::canRecruitFree;
    case HOME_TAG_FAMERANK: return FameRankBo::canPraise;
    case HOME_TAG_MANOR: return ManorBO::hasManorCanReceive;
    case HOME_TAG_SHILIAN: return [] { return !HomeBO::checkShiLianFightStatus().empty(); };
    default: return {};
    }
}

/// As long as its feature gives twice as much.
void addBadge(Node* house, DoubleReward reward) {
    auto* badge = place(house->add<Sprite>(commonImage("activity/icon_double_balance.png")), {20, 60}, Right);
    badge->setZ(BadgeZ);
    badge->run(repeatForever(sequence({scaleTo(1.5, 1.1), scaleTo(1.7, 1)})));
    follow(
        badge, [reward] { return HomeBO::isFunctionDouble(reward); },
        [badge](bool doubled) { badge->setVisible(doubled); });
}

} // namespace

Building::Building(const HomeBO::Building& kind)
    : Button([tag = kind.tag] { HomeBO::gotoBuild(tag); })
    , name_(kind.name) {
    // Each has a sound of its own.
    setSound("");
    board_ = add<Sprite>();
    board_->setZ(BoardZ);
    follow(
        board_, [tag = kind.tag] { return HomeBO::isBuildOpen(tag); },
        [this](bool open) {
            open_ = open;
            showBoard(false);
        });
    // Where the board hangs below the house, it can be tapped all the same.
    Vec2 foot = {0, std::max(0.0, board_->size().height / 2 - kind.title.y)};
    board_->setPosition(foot + kind.title);
    auto* house = place(add<Sprite>("image/scene/btn_" + std::string(kind.name) + ".png"), foot, LowerLeft);
    setSize({house->size().width, house->size().height + foot.y});
    place(this, kind.place - foot, Bottom);
    for (const HomeBO::Ornament& each : HomeBO::armatureData(kind.tag))
        addOrnament(this, foot + each.place, each.animation, each.file, "ui_home_view", each.order);

    if (auto news = newsOf(kind.tag)) setRedDotWhile(board_, news, {4, 4});

    if (kind.tag == HOME_TAG_ORE) addBadge(this, ACTIVITY_ID_DOUBLE_ORE);
    if (kind.tag == HOME_TAG_ARENA) addBadge(this, ACTIVITY_ID_DOUBLE_ARENA);
}

void Building::showBoard(bool pressed) {
    const char* state = !open_ ? "_disabled.png" : pressed ? "_selected.png" : "_normal.png";
    board_->setPicture("image/scene/title_" + name_ + state);
}

void Building::onPressed(Vec2) {
    showBoard(true);
    stopAllActions();
    run(scaleTo(0.08, 1.02, 0.95, Ease::QuadOut));
}

void Building::onReleased(Vec2) {
    showBoard(false);
    stopAllActions();
    run(sequence({scaleTo(0.1, 0.985, 1.03, Ease::QuadOut), scaleTo(0.16, 1, Ease::QuadInOut)}));
}
