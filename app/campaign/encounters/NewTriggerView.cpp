#include "campaign/encounters/NewTriggerView.h"

#include "engine/pictures/Armature.h"
#include "engine/world/Action.h"
#include "gamedata/campaign/TriggerDM.h"
#include "kit/dialogs/Dialog.h"
#include "kit/icons/ArmatureHelper.h"
#include "shell/ManagerSound.h"

namespace {

Ref<Armature> makeSign(int64_t type) {
    constexpr const char* Atlas = "ui_qiyu_baoxiang_libao_zhaomu";
    switch (type) {
    case TRIGGER_TYPE_SHOP: return ArmatureHelper::createEffect("qiyu_libaoxxxi_mc", "ui_qiyu_libao", Atlas);
    case TRIGGER_TYPE_HERO: return ArmatureHelper::createEffect("qiyu_zhaomuxxxi_mc", "ui_qiyu_zhaomu", Atlas);
    default: return ArmatureHelper::createEffect("qiyu_baoxiangxxxi_mc", "ui_qiyu_baoxiang", Atlas);
    }
}

} // namespace

NewTriggerView::NewTriggerView(const Value& data)
    : button_{data["x"].toReal(), data["y"].toReal()} {
    // Over the panel of the stage that has just been swept, but gone with the map.
    setZ(Dialog::Z + 1);
    // The sheet of prizes with which it comes is still leaving.
    constexpr double Leaving = 0.25;
    after(Leaving, [this, type = data["type"].toInt()] { appear(type); });
}

void NewTriggerView::appear(int64_t type) {
    ManagerSound::playSound("ui_qiyu_show");
    Ref<Armature> sign = makeSign(type);
    playOnce(sign, {size().width / 2, size().height / 2}, [this, sign = sign.get()] { fly(sign); });
}

void NewTriggerView::playOnce(const Ref<Armature>& effect, Vec2 place, std::function<void()> done) {
    effect->setPosition(place);
    addChild(effect);
    effect->onMovement([done](MovementEvent event, const std::string&, Armature*) {
        if (event == MovementEvent::Complete) done();
    });
    if (!effect->play()) done();
}

void NewTriggerView::fly(Armature* sign) {
    constexpr double Seconds = 0.5, Smaller = 0.5;
    sign->run(sequence({together({moveTo(Seconds, button_), scaleTo(Seconds, Smaller)}), removeSelf()}));
    after(Seconds, [this] { sparkle(); });
}

void NewTriggerView::sparkle() {
    playOnce(ArmatureHelper::createEffect("qiyu_sadianzixing_mc", "ui_qiyu_sadianzixin"), button_,
             [this] { remove(); });
}
