#include "simulator/TestBalanceDlg.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/UIDirector.h"
#include "simulator/TestStartView.h"

namespace {

constexpr double ButtonScale = 0.8;

void showLineups() {
    ManagerSound::stopMusic();
    UIDirector::pushUI(make<TestStartView>(), {}, true);
    ManagerUI::clearImageCache();
}

} // namespace

TestBalanceDlg::TestBalanceDlg(const Fight& game, bool success)
    : BalanceDlg(game, success) {
    onShowLight();
    success ? addVictory() : addDefeat();
}

void TestBalanceDlg::addVictory() {
    Vec2 head = {panelMiddle(), bg()->size().height + 20};
    for (int side : {-1, 0, 1}) {
        auto* star = place(bg()->add<Sprite>(commonImage("balance/prize_star_bg.png")),
                           head + Vec2{side * 140.0, side == 0 ? 15.0 : 0.0});
        star->setRotation(side * 10);
        star->setScale(side == 0 ? 1 : 0.87);
    }
    addButtons();
}

void TestBalanceDlg::addDefeat() {
    place(bg()->add<Sprite>(commonImage("balance/fight_fail.png")), {panelMiddle(), bg()->size().height});
    place(bg()->add<Sprite>(commonImage("balance/fail_view_1.png")), {panelMiddle() - 172, 230});
    place(bg()->add<Sprite>(commonImage("balance/fail_view_2.png")), {panelMiddle() + 172, 230});
}

void TestBalanceDlg::onShowEnd() {
    if (!success()) addButtons();
}

void TestBalanceDlg::addButtons() {
    auto* back = bg()->add<MenuButton>("btn_return", showLineups);
    back->setScale(-1, 1);
    place(back, {bg()->size().width - 73, 70});
    auto* again = bg()->add<MenuButton>("btn_again", showLineups);
    place(again, back->position() + Vec2{0, 120})->setScale(ButtonScale);
}
