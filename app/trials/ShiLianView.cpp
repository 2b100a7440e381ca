#include "trials/ShiLianView.h"

#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/icons/ItemView.h"
#include "shell/Global.h"

#include <algorithm>
#include <array>

namespace {

constexpr std::array Trials = {std::pair{HOME_TAG_RING, ACTIVITY_ID_DOUBLE_RING},
                               std::pair{HOME_TAG_JIGUANYING, ACTIVITY_ID_DOUBLE_JIGUANYING},
                               std::pair{HOME_TAG_BAGUAZHEN, ACTIVITY_ID_DOUBLE_BAGUAZHEN},
                               std::pair{HOME_TAG_TOWER, ACTIVITY_ID_DOUBLE_TOWER}};
constexpr double MostPitch = 300;
constexpr double CardScale = 0.9;

} // namespace

ShiLianView::ShiLianView()
    : UIView("ShiLianView") {
    hasPanel(false);
    addTitleView(1);
    double pitch = std::min(MostPitch, GAME_SIZE_WIDTH / Trials.size());
    double x = size().width / 2 - pitch * (Trials.size() - 1) / 2;
    std::vector<std::pair<HomeTag, Node*>> cards;
    for (auto [tag, doubled] : Trials) {
        Node* card = place(addCard(tag), {x, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT / 2 - 36});
        fit(card, pitch, CardScale);
        auto* badge = card->add<Sprite>(commonImage("activity/icon_double_prize.png"));
        place(badge, {38, card->size().height - 74})->setScale(0.85);
        follow(
            badge, [doubled] { return HomeBO::isFunctionDouble(doubled); },
            [badge](bool isDouble) { badge->setVisible(isDouble); });
        cards.emplace_back(tag, card);
        x += pitch;
    }
    follow(this, HomeBO::checkShiLianFightStatus, [cards](const std::vector<HomeTag>& waiting) {
        for (auto [tag, card] : cards) setRedDot(card, std::ranges::count(waiting, tag) > 0, {8, 8});
    });
}

Node* ShiLianView::addCard(HomeTag tag) {
    constexpr size_t MostAwards = 3;
    constexpr double Pitch = 82, Scale = 0.6, Foot = 54;
    auto* card = add<ScaleButton>("shilian_" + std::to_string(tag) + ".png", [tag] { HomeBO::gotoBuild(tag); });
    if (tag != HOME_TAG_TOWER) card->setSound(""); // the other ways have their own
    std::vector<Award> awards = HomeBO::getShiLian(tag);
    awards.resize(std::min(awards.size(), MostAwards));
    if (awards.empty()) return card;
    double middle = card->size().width / 2;
    place(card->add<NinePatch>(commonImage("info_bg.png"), Size{card->size().width - 24, 88}), {middle, Foot});
    double x = middle - Pitch * static_cast<double>(awards.size() - 1) / 2;
    for (const Award& award : awards) {
        auto* item = place(card->add<ItemView>(award.kind, award.id), {x, Foot});
        item->setScale(Scale);
        item->extendItemViewToShowTipInfo();
        x += Pitch;
    }
    return card;
}
