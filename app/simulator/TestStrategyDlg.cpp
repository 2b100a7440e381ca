#include "simulator/TestStrategyDlg.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "simulator/TestData.h"

namespace {

constexpr double Pitch = 100;
constexpr const char* Captions[] = {"策略:不换人", "策略2:20%", "策略3:20%"};

} // namespace

TestStrategyDlg::TestStrategyDlg()
    : BaseDialog("dlg_bg_1.png")
    , mark_(bg()->add<Sprite>(commonImage("chose_3.png"))) {
    for (size_t i = 0; i < places_.size(); ++i) {
        places_[i] = middleOf(bg()) + Vec2{20, Pitch * (1 - static_cast<double>(i))};
        auto* button = bg()->add<MenuButton>(
            ButtonLook("btn_2", {220, 64}), [this, i] { chose(i); }, Captions[i],
            MenuButton::BUTTON_SMALL_LABEL_COLOR);
        place(button, places_[i]);
    }
    chose(TestData::m_fightStrategy - TestData::FIGHT_STRATEGY_1);
    hasCloseButton();
}

void TestStrategyDlg::chose(size_t index) {
    TestData::m_fightStrategy = static_cast<TestData::Strategy>(TestData::FIGHT_STRATEGY_1 + index);
    mark_->setPosition(places_[index] - Vec2{145, 0});
}
