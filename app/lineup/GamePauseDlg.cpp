#include "lineup/GamePauseDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/world/Screen.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "lineup/BattleFlow.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

#include <tuple>

namespace {

constexpr double Pitch = 200, ButtonWidth = 100;
constexpr Size Board = {660, 230};

const char* soundLook() {
    return ManagerSound::soundEnable() ? "btn_sound_on" : "btn_sound_off";
}

} // namespace

GamePauseDlg::GamePauseDlg(const Fight& game, std::function<void()> resumed, std::function<void()> soundOn)
    : Dialog(150, make<NinePatch>(commonImage("info_bg_75.png"), Board),
             {Screen::size().width / 2, Screen::size().height / 2}, ENTER_ACTION_SCALE)
    , soundOn_(std::move(soundOn)) {
    auto add = [this](int index, const char* family, const std::string& words, const Button::Tapped& tapped) {
        Vec2 point = middleOf(bg()) + Vec2{(index - 1) * Pitch, 20};
        auto* button = place(bg()->add<MenuButton>(family, tapped), point);
        button->setScale(ButtonWidth / button->size().width);
        // A tap on the words will do, too.
        auto* line = place(bg()->add<Button>(tapped), point - Vec2{0, 82});
        line->setSize({Pitch, 50});
        auto* label = place(line->add<Label>(words, FONTS_SIZE_BIG, Hue::Cream), middleOf(line), Center);
        return std::pair(button, label);
    };
    add(0, "btn_exit", text("StartGameText", 3), [game] { BattleFlow::leave(game); });
    std::tie(sound_, soundWords_) = add(1, soundLook(), "", [this] { switchSound(); });
    showSound();
    add(2, "btn_continue", text("StartGameText", 6), [this, resumed] { startCloseDialog(resumed); });
}

void GamePauseDlg::showSound() {
    sound_->setLook(soundLook());
    soundWords_->setText(text("StartGameText", ManagerSound::soundEnable() ? 5 : 4));
}

void GamePauseDlg::switchSound() {
    ManagerSound::setSoundEnable(!ManagerSound::soundEnable());
    showSound();
    if (ManagerSound::soundEnable() && soundOn_) soundOn_();
}
