#include "social/fame/FamePlace.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/services/Utf8.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "gamedata/LordDM.h"
#include "kit/Effect.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/icons/RankMark.h"
#include "kit/text/KeepApart.h"
#include "shell/Global.h"
#include "social/fame/Worth.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size Plate = {210, 66};
constexpr Vec2 PlatePlace = {0, -42};
constexpr Vec2 PraisePlace = {100, 92};
constexpr Size Bubble = {134, 70};
constexpr Vec2 BubblePlace = {-104, 104};

} // namespace

FamePlace::FamePlace(const FameRank& lord, int place, FameRankBo::Board board, std::function<void()> praised) {
    ::place(add<Sprite>(LordDM::bodyPicture(lord.lordIcon)), {0, -8}, Bottom);
    addPlate(lord, place, board);

    auto* praise = ::place(add<ScaleButton>("icon_good.png", std::move(praised)), PraisePlace);
    praise->setSound("ui_get_box");
    praise_ = praise;
    auto* count = ::place(add<Label>(std::to_string(lord.praise), FONTS_SIZE_SMALL, Hue::Gold),
                          PraisePlace - Vec2{0, 40});
    count->setOutline({40, 16, 8}, 2);

    bubble_ = ::place(add<NinePatch>(commonImage("info_bg_76.png"), Bubble), BubblePlace);
    std::string words = Utf8::isBlank(lord.message) ? text("FameRankText", 13) : lord.message;
    auto* message = ::place(bubble_->add<Label>(words, 16, Hue::Ink), middleOf(bubble_));
    message->setBox({Bubble.width - 22, 0});
    message->setAlign(Align::Center);
    bubble_->setVisible(false);
}

void FamePlace::addPlate(const FameRank& lord, int place, FameRankBo::Board board) {
    auto* plate = ::place(add<NinePatch>(commonImage("info_bg.png"), Plate), PlatePlace);
    addRankMark(plate, {28, Plate.height / 2}, place, 0.72);
    ::place(plate->add<Label>(lord.lordName, FONTS_SIZE_SMALL, Hue::Gold), {60, 46}, Left);
    bool power = board == FameRankBo::RANK_FIGHT;
    addWorth(plate, {60, 20}, board, power ? lord.fightValue : lord.lordLevel, 0.75);
    keepApart(plate);
}

void FamePlace::speak(bool on) {
    if (on == bubble_->visible()) return;
    bubble_->setVisible(on);
    bubble_->setScale(0.4);
    // In a narrow window the outermost lords stand close to its edge.
    double scale = std::min(1.0, GAME_SIZE_WIDTH / Screen::Design.width);
    double edge = GAME_ORIGIANL_X - position().x;
    bubble_->setPosition(std::max(BubblePlace.x, edge + Bubble.width * scale / 2), BubblePlace.y);
    bubble_->run(scaleTo(0.2, scale, Ease::BackOut));
}

void FamePlace::celebrate() {
    playEffect(praise_, middleOf(praise_), {"mingrentang_dianzan_mc", "ui_mrt_good"});
}
