#include "tasks/achievements/AchievementStage.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/tasks/AchievementBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double PictureX = 66, TextX = 136;
constexpr double AwardPitch = 100, AwardScale = 0.8, AwardsRoom = 3 * AwardPitch;
constexpr EffectName Glow = {"chengjiu_faguang_q_mc", "ui_chenjiu_receive"};

/// A stage to be won counts as one, whatever its number.
std::string progressOf(const Achievement& stage) {
    constexpr int WinStage = 19;
    if (stage.row()["dataType"] == WinStage)
        return stage.isFinished() ? "1/1" : NumberHelper::whole(stage.schedule) + "/1";
    return NumberHelper::whole(stage.schedule) + "/" + stage.row()["finishValue"].toText();
}

} // namespace

AchievementStage::AchievementStage(int64_t id)
    : id_(id) {
    setSize(Area);
    setCascadeOpacity(true);
    // The VIP level tells which awards glow.
    auto now = [id] {
        const Achievement* stage = AchievementBO::find(id);
        return std::pair(stage ? *stage : Achievement(), session<Lord>().vip);
    };
    follow(this, now, [this](const auto& stage) { show(stage.first); });
}

void AchievementStage::show(const Achievement& stage) {
    removeAllChildren();
    Table::Row row = stage.row();
    if (!row) return;
    auto* strip = place(add<NinePatch>(commonImage("info_bg_75.png"), Area), middleOf(this), Center);
    strip->setCascadeOpacity(true);
    auto* picture = strip->add<Sprite>("image/achievement/" + row["pic"].toText() + ".png");
    place(picture, {PictureX, Area.height / 2 + 10})->setScale(0.7);

    auto* plate =
        place(strip->add<NinePatch>(commonImage("info_bg_65.png"), Size{230, 36}), {TextX, 106}, Left);
    plate->setCascadeOpacity(true);
    place(plate->add<Label>(row["name"].toText(), FONTS_SIZE_SMALL, Hue::Gold), middleOf(plate), Center);
    auto* progress = place(strip->add<Label>(progressOf(stage), 20, Hue::Good), {12, 18}, Left);
    fit(progress, TextX - 18);
    auto* words = strip->add<Label>(row["desc"].toText(), 20, Hue::Cream);
    words->setBox({300, 70});
    place(words, {TextX, 84}, UpperLeft);

    // Many draw together, in two rows: beside them stand the words.
    size_t count = stage.awards.size(), rows = count > 4 ? 2 : 1,
           perRow = std::max<size_t>((count + rows - 1) / rows, 1);
    double shrink = std::min({1.0, AwardsRoom / (static_cast<double>(perRow) * AwardPitch),
                              (Area.height - 8) / (static_cast<double>(rows) * AwardPitch)});
    double pitch = AwardPitch * shrink;
    for (size_t i = 0; i < count; ++i) {
        size_t row = i / perRow, inRow = std::min(perRow, count - row * perRow);
        double fromRight = static_cast<double>(inRow - i % perRow) - 0.5;
        double fromMiddle = static_cast<double>(rows - 1) / 2 - static_cast<double>(row);
        Ref<Node> view = createAward(stage.awards[i], stage.isFinished());
        view->setScale(view->scale() * shrink);
        strip->addChild(
            place(view.get(), {Area.width - 12 - fromRight * pitch, Area.height / 2 + fromMiddle * pitch}));
    }
}

Ref<Node> AchievementStage::createAward(const AchievementAward& award, bool finished) {
    auto item = make<ItemView>(award.award);
    Size size = item->size();
    if (award.vip > 0) {
        std::string badge = "achievement/v" + std::to_string(award.vip) + ".png";
        place(item->add<Sprite>(commonImage(badge)), {size.width - 14, size.height - 8});
    }
    if (award.taken) place(item->add<Sprite>(commonImage("signet_received_green.png")), middleOf(item.get()));
    if (!finished) item->extendItemViewToShowTipInfo();
    if (!finished || award.taken) {
        item->setScale(AwardScale);
        return item;
    }
    if (award.vip <= session<Lord>().vip) addLoop(item.get(), middleOf(item.get()), Glow)->setScale(1.4);
    auto button =
        make<ScaleButton>(item, [this, number = award.number, vip = award.vip] { take(number, vip); });
    button->setScale(AwardScale);
    return button;
}

void AchievementStage::take(int number, int vip) {
    if (vip > session<Lord>().vip) return Toast::show(fill(text("AchievementText", 3), {vip}));
    AchievementBO::getReward(id_, number, {});
}
