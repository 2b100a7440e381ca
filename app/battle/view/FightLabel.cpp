#include "battle/view/FightLabel.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/DigitStrip.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/icons/ArmatureHelper.h"
#include "shell/Global.h"

FightLabel::FightLabel(const std::string& icon, const std::string& value) {
    auto* strip = add<Sprite>(commonImage("fight/fight_line.png"));
    setSize(strip->size());
    setAnchor(Center);
    place(strip, middleOf(this));
    auto* picture = place(add<Sprite>(commonImage(icon)), {24, size().height / 2});
    picture->setScale(38 / picture->size().height);
    number_ = place(add<DigitStrip>(commonImage("fight/golden_num.png"), Size{16, 20}, value),
                    {55, size().height / 2}, Left);
}

void FightLabel::createFlash() {
    Ref<Armature> flash = ArmatureHelper::createEffect("fight_box_light_3", "fight_box_light_3");
    flash_ = place(flash.get(), {60, size().height / 2});
    flash_->setVisible(false);
    flash_->onMovement([](MovementEvent event, const std::string&, Armature* self) {
        self->setVisible(event == MovementEvent::Start);
    });
    addChild(flash);
}

void FightLabel::updateValue(const std::string& value) {
    if (number_->text() == value) return;
    number_->setText(value);
    fit(number_, size().width - 65);
    if (flash_ && !flash_->playing()) flash_->play();
}

DropLabels addDropLabels(Node* view) {
    Vec2 upperRight = {GAME_SIZE_WIDTH, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 30};
    return {place(view->add<FightLabel>("icon_box.png"), upperRight - Vec2{335, 0}),
            place(view->add<FightLabel>("icon_coin.png"), upperRight - Vec2{165, 0})};
}
