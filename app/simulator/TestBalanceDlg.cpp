#include "simulator/TestBalanceDlg.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Screen.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/UIDirector.h"
#include "simulator/TestStartView.h"
#include "tables/Texts.h"

namespace {

constexpr double ButtonScale = 0.8;

/// Room for the report.
DialogLook lookOf(bool success) {
    if (!success) return {};
    return {.size = {970, 520}, .position = Vec2{Screen::size().width / 2, Screen::size().height / 2 - 40}};
}

void showLineups() {
    ManagerSound::stopMusic();
    UIDirector::pushUI(make<TestStartView>(), {}, true);
    ManagerUI::clearImageCache();
}

} // namespace

TestBalanceDlg::TestBalanceDlg(bool success, BalanceReportView::Side mine, BalanceReportView::Side enemies)
    : BalanceDlg(success, "dlg_bg_5.png", lookOf(success))
    , mine_(std::move(mine))
    , enemies_(std::move(enemies)) {
    onShowLight();
    success ? addVictory() : addDefeat();
}

void TestBalanceDlg::addVictory() {
    Vec2 head = {bg()->size().width / 2 - 60, bg()->size().height + 20};
    for (int side : {-1, 0, 1}) {
        auto* star = place(bg()->add<Sprite>(commonImage("balance/prize_star_bg.png")),
                           head + Vec2{side * 140.0, side == 0 ? 15.0 : 0.0});
        star->setRotation(side * 10);
        star->setScale(side == 0 ? 1 : 0.87);
    }
    place(bg()->add<BalanceReportView>(mine_, enemies_), {430, 252});
    addButtons();
}

void TestBalanceDlg::addDefeat() {
    place(bg()->add<Sprite>(commonImage("balance/fight_fail.png")),
          {bg()->size().width / 2, bg()->size().height});
    place(bg()->add<Sprite>(commonImage("balance/fail_view_1.png")), {208, 230});
    place(bg()->add<Sprite>(commonImage("balance/fail_view_2.png")), {552, 230});
}

void TestBalanceDlg::onShowEnd() {
    if (!success()) addButtons();
}

void TestBalanceDlg::addButtons() {
    auto* next = bg()->add<MenuButton>("btn_continue", showLineups);
    next->setScale(ButtonScale);
    double height = next->size().height * ButtonScale;
    place(next, {bg()->size().width - 73, height / 2 + 28});
    auto* again =
        place(bg()->add<MenuButton>("btn_again", showLineups), next->position() + Vec2{0, height + 30});
    again->setScale(ButtonScale);
    if (success()) return;
    auto* report = bg()->add<MenuButton>(
        "btn_1", [this] { onShowReport(mine_, enemies_); }, text("BalanceText", 1));
    place(report, {380, 60});
}
