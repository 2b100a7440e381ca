#include "lineup/result/ArenaBalanceDlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "gamedata/Lord.h"
#include "kit/Effect.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/ItemView.h"
#include "lineup/BattleFlow.h"
#include "player/arena/ArenaBO.h"
#include "player/battle/FightGameBO.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <cmath>

namespace {

bool isReplay(const Fight& game) {
    return game->viewFor == VIEW_FOR_ARENA_REPLAY;
}

Vec2 belowMiddle(double distance) {
    return {Screen::size().width / 2, Screen::size().height / 2 - distance};
}

} // namespace

ArenaBalanceDlg::ArenaBalanceDlg(const Fight& game, int star)
    : BalanceDlg(game, star > 0, isReplay(game) ? "" : "balance/arena_bg.png",
                 {.position = belowMiddle(isReplay(game) ? 20 : 25)})
    , isReplay_(isReplay(game)) {
    if (!isReplay_) onShowResult();
}

void ArenaBalanceDlg::onShowResult() {
    hasNoBoard();
    Size size = bg()->size();
    auto picture = [this](const char* won, const char* lost) {
        return bg()->add<Sprite>(commonImage(std::string("balance/") + (success() ? won : lost) + ".png"));
    };
    onShowLight();
    place(picture("icon_fight_success", "icon_fight_fail"), {panelMiddle(), size.height + 12});
    place(picture("balance_prize", "balance_prize_extra"), {panelMiddle(), 300});
    frame_ = place(picture("prize_bg_1", "prize_bg_2"), {panelMiddle(), 195});
}

void ArenaBalanceDlg::onShowEnd() {
    isReplay_ ? onShowReplay() : onShowRank();
}

void ArenaBalanceDlg::onShowReplay() {
    bool attacked = game()->combatId != session<Lord>().lordId;
    FightList defenders = game()->groups.empty() ? FightList() : heroesOf(game()->groups.front());
    auto* report =
        bg()->add<BalanceReportView>(BalanceReportView::Side{heroesOf(game()->replayed), game()->myDamage},
                                     BalanceReportView::Side{defenders, game()->enemyDamage}, attacked);
    place(report, middleOf(bg()));
    auto* back = bg()->add<MenuButton>(
        "btn_2", [this] { BattleFlow::leave(game()); }, text("DialogText", 1));
    place(back, middleOf(bg()) - Vec2{0, 260})->setSound("");
}

void ArenaBalanceDlg::onShowRank() {
    constexpr int Digits = 1;
    row_ = place(bg()->add<Sprite>(commonImage("balance/team_bg.png")),
                 {panelMiddle() - 50, bg()->size().height - 115});
    double middle = bandMiddle(row_);
    auto* label =
        row_->add<Sprite>(commonImage(success() ? "balance/label_success.png" : "balance/label_fail.png"));
    place(label, {55, middle}, Left);
    label->run(fadeIn(0.5));
    if (!success()) return void(after(0.7, [this] { onShowAwards(); }));

    auto* rank = row_->add<BitmapLabel>(numberFont(Digits), std::to_string(session<Arena>().rank));
    place(rank, {55 + label->size().width + rank->size().width / 2, middle}, Center);
    rank->setOpacity(0);
    rank->run(
        sequence({delay(0.55), call([rank] {
                      rank->setOpacity(255);
                      rank->setScale(4);
                  }),
                  delay(0.02), scaleTo(0.4, 1, Ease::BackOut), delay(0.2), call([this] { onShowAwards(); })}));
}

void ArenaBalanceDlg::onShowAwards() {
    const std::vector<Award>& drops = game()->result.drops;
    double width = (frame_->size().width - 200) / static_cast<double>(std::max<size_t>(drops.size(), 1));
    for (const Award& drop : drops) {
        Award shown = drop;
        if (success()) shown.count = std::floor(drop.count / 2);
        double x = 100 + (static_cast<double>(awards_.size()) + 0.5) * width;
        auto* view = place(frame_->add<ItemView>(shown), {x, frame_->size().height / 2});
        fit(view, width, 0.9);
        view->extendItemViewToShowTipInfo();
        awards_.push_back(view);
    }
    after(success() ? 0.1 : 0.2, [this] { success() ? doubleAwards() : createDlgButton(); });
}

void ArenaBalanceDlg::doubleAwards() {
    const std::vector<Award>& drops = game()->result.drops;
    for (size_t i = 0; i < awards_.size(); ++i) {
        playEffect(awards_[i], middleOf(awards_[i]) + Vec2{10, -10},
                   {"shengli_fb_mc", "ui_arena_balance_light"},
                   [view = awards_[i], count = drops[i].count] { view->setCount(count); });
    }
    auto stamp = [this] {
        auto* seal = place(frame_->add<Sprite>(commonImage("signet_double.png")), {40, 150});
        seal->setScale(3);
        seal->run(scaleTo(0.6, 1, Ease::BackOut));
    };
    run(sequence({delay(0.5), call(stamp), delay(1), call([this] { createDlgButton(); })}));
}

void ArenaBalanceDlg::createDlgButton() {
    auto* back = bg()->add<MenuButton>(
        "btn_2", [this] { BattleFlow::leave(game()); }, text("DialogText", 1));
    place(back, {panelMiddle(), 70})->setSound("");
    addReportButton(row_);
    BagBO::show(game()->result.news, [won = success()] {
        if (won && session<Arena>().bestRankIngot > 0) Doors::open("ArenaHighestDlg");
    });
}
