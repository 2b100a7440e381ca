#include "gangs/UnionBalanceDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/Awards.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "lineup/BattleFlow.h"
#include "player/battle/FightGameBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>
#include <cmath>

namespace {

/// The lines' start, left of the screen's middle, and their heights over it.
constexpr double Start = -220;
constexpr double Progress = 120, Contributed = 70, Gained = 20;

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
    place(title, {0, star_ == TimeUp ? 120.0 : 220.0})->setScale(0.5);
    auto tell = [this] { star_ == TimeUp ? addTimeUp() : addResult(); };
    title->run(sequence({scaleTo(growing, 1, Ease::BackOut), call(tell)}));
}

void UnionBalanceDlg::addTimeUp() {
    auto* words = bg()->add<Label>(text("BalanceText", 6), FONTS_SIZE_HUGE, Hue::Cream);
    words->setBox({480, 0});
    words->setAlign(Align::Center);
    place(words, {0, 0}, Center);
    addOk(-120);
}

void UnionBalanceDlg::addResult() {
    addLine(7, percentOf(share_), Progress);
    addLine(8, std::to_string(damage_), Contributed);
    // Cities are looted by the gang, not by who fights there.
    bool looted = game()->viewFor == VIEW_FOR_GANG_COMBAT;
    addOk(looted ? Contributed - 100 : addGains() - 90);
}

Label* UnionBalanceDlg::addLine(int words, const std::string& value, double height) {
    auto* caption = bg()->add<Label>(text("BalanceText", words), FONTS_SIZE_BIG, Hue::Cream);
    place(caption, {Start, height}, Left);
    return place(bg()->add<Label>(value, FONTS_SIZE_BIG, Hue::Good),
                 {Start + caption->size().width + 6, height}, Left);
}

double UnionBalanceDlg::addGains() {
    constexpr double Scale = 0.6, Indent = 30, Step = 70;
    constexpr size_t MostSteps = 4;
    Vec2 at = addLine(9, "", Gained)->position() + Vec2{Indent, 0};
    const std::vector<Award>& gains = game()->result.drops;
    // Further steps would lead out of the window, and the button with them.
    if (gains.size() > MostSteps) {
        auto* tray = place(bg()->add<Node>(), {0, Gained - 20}, Top);
        tray->setSize({566, 170});
        addAwards(tray, gains);
        return Gained - tray->size().height;
    }
    double last = Gained;
    for (const Award& award : gains) {
        auto* item = bg()->add<ItemView>(award.kind, award.id);
        double width = item->size().width * Scale;
        place(item, at + Vec2{width / 2, 0})->setScale(Scale);
        item->extendItemViewToShowTipInfo();
        place(bg()->add<Label>("*" + NumberHelper::whole(award.count), FONTS_SIZE_MEDIUM, Hue::Cream),
              at + Vec2{width + 6, 0}, Left);
        last = at.y;
        at = at + Vec2{width, -Step};
    }
    return last;
}

void UnionBalanceDlg::addOk(double height) {
    auto* ok = bg()->add<MenuButton>(
        "btn_2", [this] { BattleFlow::leave(game()); }, text("DialogText", 1));
    place(ok, {0, height})->run(fadeIn(0.25));
    BagBO::show(game()->result.news);
}
