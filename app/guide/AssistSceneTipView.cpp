#include "guide/AssistSceneTipView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "tables/Texts.h"

namespace {

constexpr Size Sheet = {720, 168};
constexpr Size TextBox = {470, 140};
/// From the speaker's end of the sheet to the words.
constexpr double Margin = 214;
constexpr double Coming = 0.2;

} // namespace

AssistSceneTipView::AssistSceneTipView()
    : veil_(place(add<Sprite>("image/common/newer/guideBg.png"), middleOf(this))) {
    veil_->setOpacity(0);
    ManagerUI::darkens(veil_, 0.6);
}

void AssistSceneTipView::say(const Speech& speech, std::function<void()> heard) {
    if (words_) words_->remove();
    heard_ = std::move(heard);
    darken(255);
    words_ = add<Node>();
    words_->setSize(size());
    words_->onTouch([this](const Touch& touch) {
        if (touch.phase == TouchPhase::Ended) hear();
        return true;
    });
    // Nobody reads so fast.
    ManagerUI::outlastDoubleTap(words_);

    double side = speech.onRight ? -1 : 1;
    auto* sheet =
        place(words_->add<NinePatch>(commonImage("info_bg_76.png"), Sheet), {size().width / 2, 110}, Center);
    auto* label = sheet->add<Label>(speech.text, FONTS_SIZE_MEDIUM, Hue::Ink);
    label->setBox(TextBox);
    label->setAlign(Align::Left, VerticalAlign::Top);
    place(label, middleOf(sheet) + Vec2{side * 95, 0}, Center);
    auto* more = sheet->add<Sprite>(commonImage("arrow_11.png"));
    Vec2 corner = {speech.onRight ? 28 : Sheet.width - 28, 26};
    place(more, corner)->run(repeatForever(sequence({moveBy(0.4, {0, -6}), moveBy(0.4, {0, 6})})));
    if (!speaker_) {
        sheet->setCascadeOpacity(true);
        sheet->run(fadeIn(Coming));
    }
    showSpeaker(speech);
}

/// He stands at one end of the sheet and looks at the words.
void AssistSceneTipView::showSpeaker(const Speech& speech) {
    bool stays = speaker_ && speech.picture == speech_.picture && speech.onRight == speech_.onRight;
    if (stays) return;
    if (speaker_) speaker_->remove();
    speech_ = speech;
    speaker_ = add<Sprite>("image/common/newer/" + std::to_string(speech.picture) + ".png");
    speaker_->setZ(1);
    double side = speech.onRight ? -1 : 1;
    double reach = speaker_->size().width / 2;
    Vec2 stand = {size().width / 2 - side * (Sheet.width / 2 - Margin + reach), 26};
    place(speaker_, stand - Vec2{side * 60, 0}, Bottom)->setScale(side, 1);
    speaker_->run(together({moveTo(Coming, stand, Ease::SineOut), fadeIn(Coming)}));
}

void AssistSceneTipView::hear() {
    std::exchange(words_, nullptr)->remove();
    std::exchange(heard_, {})();
    if (!words_) std::exchange(speaker_, nullptr)->remove();
}

void AssistSceneTipView::lightUp() {
    darken(0);
}

void AssistSceneTipView::darken(int opacity) {
    if (std::exchange(darkness_, opacity) == opacity) return;
    veil_->stopAllActions();
    veil_->run(fadeTo(Coming, opacity));
}

std::optional<Vec2> AssistSceneTipView::wanted() const {
    return words_ ? std::optional(middleOf(this)) : std::nullopt;
}

void AssistSceneTipView::offerSkip(std::function<void()> skip) {
    auto* button = words_->add<MenuButton>("btn_2", std::move(skip), text("NewerText", 10));
    place(button, {size().width - 110, size().height - 60});
}
