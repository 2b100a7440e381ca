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
#include "tables/Texts.h"

namespace {

constexpr Size Sheet = {720, 168};
constexpr Size TextBox = {470, 140};
/// From the speaker's end of the sheet to the words.
constexpr double Margin = 214;
constexpr double Coming = 0.2;
/// So long the next one to speak is awaited in the dark.
constexpr double Pause = 0.4;
constexpr int64_t LeftVeil = 21;

} // namespace

AssistSceneTipView::AssistSceneTipView(const Speech& speech, std::function<void()> heard) {
    Vec2 middle = middleOf(this);
    veil_ = place(add<Sprite>("image/common/newer/guideBg.png"), middle);

    // The speaker stands at one end of the sheet and looks at the words.
    double side = speech.onRight ? -1 : 1;
    auto* sheet = place(add<NinePatch>(commonImage("info_bg_76.png"), Sheet), {middle.x, 110}, Center);
    auto* label = sheet->add<Label>(speech.text, FONTS_SIZE_MEDIUM, Hue::Ink);
    label->setBox(TextBox);
    label->setAlign(Align::Left, VerticalAlign::Top);
    place(label, middleOf(sheet) + Vec2{side * 95, 0}, Center);

    auto* speaker = add<Sprite>("image/common/newer/" + std::to_string(speech.picture) + ".png");
    double reach = speaker->size().width / 2;
    Vec2 stand = {middle.x - side * (Sheet.width / 2 - Margin + reach), 26};
    place(speaker, stand - Vec2{side * 60, 0}, Bottom)->setScale(side, 1);
    speaker->run(together({moveTo(Coming, stand, Ease::SineOut), fadeIn(Coming)}));

    auto* more = sheet->add<Sprite>(commonImage("arrow_11.png"));
    Vec2 corner = {speech.onRight ? 28 : Sheet.width - 28, 26};
    place(more, corner)->run(repeatForever(sequence({moveBy(0.4, {0, -6}), moveBy(0.4, {0, 6})})));

    onTouch([this, pause = speech.last ? 0 : Pause, heard = std::move(heard)](const Touch& touch) {
        if (touch.phase != TouchPhase::Ended) return true;
        parent()->addChild(veil_, z(), LeftVeil);
        veil_->run(sequence({delay(pause), fadeOut(Coming), removeSelf()}));
        remove();
        heard();
        return true;
    });
}

void AssistSceneTipView::onEnter() {
    Node* left = parent()->childByTag(LeftVeil);
    veil_->setOpacity(left ? left->opacity() : 0);
    veil_->run(fadeTo(Coming, 255));
    if (left) left->remove();
}

Vec2 AssistSceneTipView::wanted() const {
    return middleOf(this);
}

void AssistSceneTipView::offerSkip(std::function<void()> skip) {
    auto* button = add<MenuButton>("btn_2", std::move(skip), text("NewerText", 10));
    place(button, {size().width - 110, size().height - 60});
}
