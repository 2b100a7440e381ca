#include "guide/SelectTipView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "kit/Effect.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr double Fading = 0.5;

const std::string& answer(int number) {
    return textItem("NewerText", 3, number);
}

} // namespace

SelectTipView::SelectTipView(const std::string& picture, const std::string& words)
    : scenery_(add<Node>()) {
    Vec2 middle = middleOf(this);
    place(scenery_->add<Sprite>("image/common/newer/" + picture), middle);
    addLoop(scenery_, middle, {"chenshouX_mc", "xinshouyindao3"});
    place(scenery_->add<Sprite>("image/common/newer/guideBg.png"), middle)->setOpacity(110);
    auto* label = add<Label>(words, FONTS_SIZE_HUGE, Hue::Cream);
    label->setAlign(Align::Center);
    label->setOutline(Hue::Edge, 2);
    Vec2 below = {middle.x, 160};
    place(add<NinePatch>(commonImage("info_bg_95.png"), Size{label->size().width + 160, 100}), below, Center);
    place(label, below, Center)->run(fadeIn(0.8));
    label->setZ(1);
    onTouch([](const Touch&) { return true; });
}

void SelectTipView::onEnter() {
    fadeTogether(this);
    run(fadeIn(Fading));
}

std::optional<Vec2> SelectTipView::wanted() const {
    return button_->toScreen(middleOf(button_));
}

void SelectTipView::addButton(const std::string& caption, double x, std::function<void()> tapped) {
    auto leave = [this, tapped = std::move(tapped)] {
        // Beneath whatever comes next.
        parent()->addChild(scenery_);
        scenery_->setOpacity(opacity());
        scenery_->run(sequence({fadeOut(Fading), removeSelf()}));
        remove();
        tapped();
    };
    button_ = place(add<MenuButton>("btn_2", leave, caption), {size().width / 2 + x, 70});
}

Ref<SelectTipView> SelectTipView::question(const std::string& words, std::function<void(bool)> answered) {
    auto view = make<SelectTipView>("guideBg1.jpg", words);
    view->addButton(answer(1), -130, [answered] { answered(true); });
    view->addButton(answer(2), 130, [answered] { answered(false); });
    return view;
}

Ref<SelectTipView> SelectTipView::outcome(bool agreed, const std::string& words, std::function<void()> seen) {
    auto view = make<SelectTipView>(agreed ? "guideBg2.jpg" : "guideBg3.jpg", words);
    view->addButton(answer(3), 0, std::move(seen));
    return view;
}
