#include "battle/view/FightTitleBar.h"

#include "battle/view/FightLabel.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "player/guide/NewerDM.h"
#include "shell/Global.h"

#include <cstdio>

FightTitleBar::FightTitleBar(std::function<void()> paused) {
    double top = GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT;
    timeLabel_ = place(add<FightLabel>("icon_clock.png", "00:00"), {95, top - 30});
    auto tapped = [this, paused = std::move(paused)] {
        if (pauseEable_) paused();
    };
    pauseBtn_ = place(add<MenuButton>("btn_pause", tapped), {GAME_SIZE_WIDTH - 42, top - 42});
    updateBtn(false);
}

void FightTitleBar::updateTime(double seconds) {
    int whole = static_cast<int>(seconds + 1e-6);
    char text[16];
    std::snprintf(text, sizeof text, "%02d:%02d", whole / 60, whole % 60);
    timeLabel_->updateValue(text);
}

void FightTitleBar::updateBtn(bool shown) {
    pauseBtn_->setVisible(shown && canPause_ && NewerDM::showBattlePause());
}
