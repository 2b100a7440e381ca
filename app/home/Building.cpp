#include "home/Building.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "home/Entrance.h"
#include "home/News.h"
#include "kit/Place.h"
#include "shell/NotificationData.h"

#include <algorithm>
#include <optional>

namespace {

constexpr int BoardZ = 10;
constexpr int BadgeTag = 1;
constexpr int BadgeZ = 30;

std::optional<News> newsOf(HomeTag tag) {
    switch (tag) {
    case HOME_TAG_MAIL: return News::Mail;
    case HOME_TAG_ARENA: return News::ArenaRecords;
    case HOME_TAG_ZHAOXIANGUAN: return News::FreeRecruit;
    case HOME_TAG_FAMERANK: return News::Praises;
    case HOME_TAG_MANOR: return News::Manors;
    case HOME_TAG_SHILIAN: return News::Trials;
    default: return {};
    }
}

} // namespace

Building::Building(const HomeBO::Building& kind)
    : Button([tag = kind.tag] { HomeBO::gotoBuild(tag); })
    , kind_(kind)
    , open_(HomeBO::isBuildOpen(kind.tag)) {
    // Each has a sound of its own.
    setSound("");
    board_ = add<Sprite>();
    board_->setZ(BoardZ);
    showBoard(false);
    NotificationData::bindUpdate(this, TeamLevelEvent, [this] {
        open_ = HomeBO::isBuildOpen(kind_.tag);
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

    if (auto news = newsOf(kind.tag)) showNews(board_, *news, {4, 4});

    for (auto [tag, reward] :
         {std::pair(HOME_TAG_ORE, ACTIVITY_ID_DOUBLE_ORE), {HOME_TAG_ARENA, ACTIVITY_ID_DOUBLE_ARENA}}) {
        if (tag != kind.tag) continue;
        showBadge(reward);
        NotificationData::bindUpdate(this, FunctionDoubleEvent, [this, reward = reward] { showBadge(reward); });
    }
}

void Building::showBoard(bool pressed) {
    const char* state = !open_ ? "_disabled.png" : pressed ? "_selected.png" : "_normal.png";
    board_->setPicture("image/scene/title_" + std::string(kind_.name) + state);
}

void Building::showBadge(DoubleReward reward) {
    Node* badge = childByTag(BadgeTag);
    if (badge) return badge->setVisible(HomeBO::isFunctionDouble(reward));
    if (!HomeBO::isFunctionDouble(reward)) return;
    auto picture = make<Sprite>(commonImage("activity/icon_double_balance.png"));
    place(picture.get(), {20, 60}, Right);
    picture->run(repeatForever(sequence({scaleTo(1.5, 1.1), scaleTo(1.7, 1)})));
    addChild(picture, BadgeZ, BadgeTag);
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
