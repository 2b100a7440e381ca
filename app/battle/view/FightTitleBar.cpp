#include "battle/view/FightTitleBar.h"

#include "battle/view/FightLabel.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "player/guide/NewerDM.h"
#include "shell/Doors.h"
#include "shell/Global.h"

#include <cstdio>

FightTitleBar::FightTitleBar(std::function<void(bool paused)> paused)
    : paused_(std::move(paused)) {
    double top = GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT;
    timeLabel_ = place(add<FightLabel>("icon_clock.png", "00:00"), {95, top - 30});
    pauseBtn_ = place(add<MenuButton>("btn_pause", [this] { pause(); }), {GAME_SIZE_WIDTH - 42, top - 42});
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

void FightTitleBar::pause() {
    if (!pauseEable_) return;
    Ref<Node> menu = Doors::make("GamePauseDlg", {}, [bar = Handle<FightTitleBar>(this)](const Value&) {
        if (bar) bar->paused_(false);
    });
    if (!menu) return;
    addChild(menu);
    paused_(true);
}
