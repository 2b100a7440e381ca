#include "trials/elements/BaGuaView.h"

#include "engine/pictures/Armature.h"
#include "gamedata/trials/TrialDM.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "player/trials/TrialBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"
#include "trials/ChooseDifficultyDlg.h"

namespace {

struct Element {
    BattleMode mode;
    const char* picture; ///< and the same with a 1 while it is closed
    Vec2 place;          ///< from the middle of the screen
    Vec2 glow;           ///< on the button
};
constexpr Element elements[] = {{VIEW_FOR_BAGUA_GOLD, "jin", {-12, 160}, {60, 60}},
                                {VIEW_FOR_BAGUA_WOOD, "mu", {290, 50}, {70, 85}},
                                {VIEW_FOR_BAGUA_WATER, "shui", {215, -200}, {80, 90}},
                                {VIEW_FOR_BAGUA_FIRE, "huo", {-245, -200}, {97, 85}},
                                {VIEW_FOR_BAGUA_EARTH, "tu", {-310, 50}, {87, 85}}};

void choose(BattleMode mode) {
    if (TrialBO::isOpen(mode)) return make<ChooseDifficultyDlg>(mode)->open();
    Toast::show(fill(text("BaGuaText", 2), {TrialDM::getTip(TrialDM::getOpenData(mode).days)}));
}

void creatBaguaButton(Node* stone, const Element& element, bool open) {
    stone->removeAllChildren();
    std::string picture = std::string("bagua/") + element.picture + (open ? ".png" : "1.png");
    auto* button = stone->add<ScaleButton>(picture, [mode = element.mode] { choose(mode); });
    if (open) addLoop(button, element.glow, {"baguazhen_mc", "ui_bgz_light"})->setBlend(Blend::Add);
}

} // namespace

BaGuaView::BaGuaView()
    : UIView("BaGuaView", "image/common/bagua/bg.jpg") {
    hasPanel(false);
    addLoop(this, middleOf(this), {"bgz_effect", "bgz_effect"})->setBlend(Blend::Add);
    auto* rules = add<MenuButton>(
        "btn_1", [] { make<RuleDescDlg>(text("BaGuaText", "content"))->open(); }, text("BaGuaText", 1));
    place(rules, {size().width - 50 - rules->size().width / 2, GAME_ORIGIANL_Y + 50});
    for (const Element& element : elements) {
        auto* stone = place(add<Node>(), middleOf(this) + element.place);
        follow(
            stone, [mode = element.mode] { return TrialBO::isOpen(mode); },
            [stone, &element](bool open) { creatBaguaButton(stone, element, open); });
    }
}
