#include "arena/ring/RingView.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/arena/RingDM.h"
#include "gamedata/battle/BattleMode.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/TouchButton.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "kit/text/RichLabel.h"
#include "player/UserData.h"
#include "player/arena/RingInfo.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr const char* Atlas = "ui_ring_effect";
constexpr double Pitch = 350;

struct Lights {
    EffectName above, beneath;
};
/// Of bronze, silver and gold.
constexpr Lights lights[] = {
    {{"qint_xg_mc", "ui_ring_qint_light", Atlas}, {"hj_leitai03_mc", "ui_ring_qint_bottom", Atlas}},
    {{"yin_mc", "ui_ring_baiy_light", Atlas}, {"hj_leitai02_mc", "ui_ring_baiy_bottom", Atlas}},
    {{"jin_xg_mc", "ui_ring_huangj_light", Atlas}, {"hj_leitai01_mc", "ui_ring_huangj_bottom", Atlas}}};

const Lights& lightsOf(int ringId) {
    return lights[ringId - RING_BRONZE];
}

} // namespace

RingView::RingView()
    : UIView("RingView", "image/scene/bj_ring.jpg") {
    hasPanel(false);
    double top = GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT, middle = size().width / 2;
    auto* plate = place(add<NinePatch>(commonImage("info_bg.png"), Size{380, 50}), {middle, top - 42});
    auto* left = plate->add<Label>("", FONTS_SIZE_MEDIUM, textColor("RingText", 2));
    place(left, middleOf(plate), Center);
    follow(
        left, [] { return session<Ring>().count; },
        [left](int count) { left->setText(fill(text("RingText", 2), {count})); });
    auto* rules = add<MenuButton>(
        "btn_1", [] { make<RuleDescDlg>(text("RingText", 6))->open(); }, text("TKText", 22));
    place(rules, {size().width - 24 - rules->size().width / 2, top - 42});
    for (int ringId : {RING_BRONZE, RING_SILVER, RING_GLODEN})
        addRing(ringId, {middle + (ringId - RING_SILVER) * Pitch, GAME_ORIGIANL_Y + 345});
}

void RingView::addRing(int ringId, Vec2 middle) {
    auto* stage = place(add<Node>(), middle);
    auto* button = stage->add<TouchButton>("ring/btn_" + std::to_string(ringId) + ".png",
                                           [this, ringId] { onChosePosition(ringId); });
    button->setSound("");
    button->whenPressed([this, ringId, stage](Vec2) { onChoseBegan(ringId, stage); });
    addLoop(stage, {}, lightsOf(ringId).above)->setBlend(Blend::Add);
    keepInside(stage);

    RingDM::Prize prize = RingDM::getTotalPrizeById(ringId);
    auto* plate = place(add<NinePatch>(commonImage("info_bg.png"), Size{310, 88}), middle - Vec2{0, 232});
    keepInside(plate);
    auto* coins = place(plate->add<RichLabel>(), {20, 62});
    coins->print(text("RingText", 1), FONTS_SIZE_SMALL, textColor("RingText", 1));
    coins->addIcon(createItemSprite(BAG_KIND_COIN));
    coins->print(" " + NumberHelper::whole(prize.coin), FONTS_SIZE_SMALL, Hue::Cream);
    std::string stones = fill(text("RingText", 9), {prize.fosterNum});
    place(plate->add<Label>(stones, FONTS_SIZE_SMALL, Hue::Cream), {20, 24}, Left);
}

void RingView::onChoseBegan(int ringId, Node* stage) {
    if (ringId == choseIndex_) return;
    if (choseEffect_) choseEffect_->remove();
    choseIndex_ = ringId;
    choseEffect_ = addLoop(stage, {}, lightsOf(ringId).beneath);
    choseEffect_->setZ(-1);
}

void RingView::onChosePosition(int ringId) {
    if (session<Ring>().count <= 0) return Toast::show(text("RingText", 5));
    UserData::clearMember(HERO_FIGHT_FOR_RING);
    Value ring = Value::record({{"viewFor", VIEW_FOR_RING_PREPARE}, {"combatId", ringId}});
    UIDirector::pushUI(Doors::make("StartGameView", ring), {}, true);
}
