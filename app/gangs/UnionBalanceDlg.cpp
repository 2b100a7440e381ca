#include "gangs/UnionBalanceDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/Awards.h"
#include "lineup/BattleRoad.h"
#include "player/battle/FightGameBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double Width = 620, Lines = 122, Gains = 148;
constexpr double PanelTop = 135;
constexpr double Captions = 210, Values = 226; // where captions end and values begin

/// With two decimals; no damage is too small to be seen.
std::string percentOf(double share) {
    int64_t hundredths = std::max<int64_t>(std::llround(share * 10000), share > 0 ? 1 : 0);
    std::string decimals = std::to_string(hundredths % 100);
    if (decimals.size() < 2) decimals.insert(0, "0");
    return "+" + std::to_string(hundredths / 100) + "." + decimals + "%";
}

} // namespace

UnionBalanceDlg::UnionBalanceDlg(const Fight& game, int star, double share, int64_t damage)
    : BalanceDlg(game, star > 0, "", {.position = Vec2{Screen::size().width / 2, Screen::size().height / 2}})
    , star_(star)
    , share_(share)
    , damage_(damage) {}

void UnionBalanceDlg::onShowEnd() {
    constexpr double growing = 0.1;
    auto* title = bg()->add<Sprite>(commonImage("balance/fight_end.png"));
    place(title, {0, star_ == TimeUp ? 120.0 : 205.0})->setScale(0.5);
    auto tell = [this] { star_ == TimeUp ? addTimeUp() : addResult(); };
    title->run(sequence({scaleTo(growing, 1, Ease::BackOut), call(tell)}));
}

void UnionBalanceDlg::addTimeUp() {
    auto* words = bg()->add<Label>(text("BalanceText", 6), FONTS_SIZE_HUGE, Hue::Cream);
    words->setBox({560, 0});
    words->setAlign(Align::Center);
    place(words, {0, 0}, Center);
    addOk(-120);
}

void UnionBalanceDlg::addResult() {
    // Cities are looted by the gang, not by who fights there.
    double gains = game()->viewFor == VIEW_FOR_GANG_COMBAT ? 0 : Gains;
    auto* panel = place(bg()->add<NinePatch>(commonImage("info_bg_75.png"), Size{Width, Lines + gains}),
                        {0, PanelTop - (Lines + gains) / 2});
    auto addCaption = [panel](int words, double height) {
        place(panel->add<Label>(text("BalanceText", words), FONTS_SIZE_BIG, Hue::Muted), {Captions, height},
              Right);
    };
    auto addLine = [&](int words, const std::string& value, double height) {
        addCaption(words, height);
        place(panel->add<Label>(value, FONTS_SIZE_BIG, Hue::Good), {Values, height}, Left);
    };
    addLine(7, percentOf(share_), gains + 86);
    addLine(8, std::to_string(damage_), gains + 34);
    if (gains > 0) {
        addCaption(9, 78);
        addGains(panel);
    }
    panel->setScale(0.5);
    panel->run(scaleTo(0.2, 1, Ease::BackOut));
    addOk(PanelTop - Lines - gains - 55);
}

void UnionBalanceDlg::addGains(Node* panel) {
    const std::vector<Award>& drops = game()->result.drops;
    auto* prizes = place(panel->add<Node>(), {Values - 8, 22});
    prizes->setSize({std::min(static_cast<double>(drops.size()), 4.0) * 96, 112});
    if (!drops.empty()) addAwards(prizes, drops, 4);
}

void UnionBalanceDlg::addOk(double height) {
    auto* ok = bg()->add<MenuButton>(
        "btn_2", [this] { BattleRoad::leave(game()); }, text("DialogText", 1));
    place(ok, {0, height})->run(fadeIn(0.25));
}
