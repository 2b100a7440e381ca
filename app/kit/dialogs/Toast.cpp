#include "kit/dialogs/Toast.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/world/Action.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "kit/Place.h"
#include "shell/Global.h"

namespace {

constexpr int ToastTag = 999888;
constexpr int ToastZ = 999999;
constexpr Size ToastSize = {790, 60};

} // namespace

Toast::Toast(std::string_view text) {
    setAnchor(Center);
    setSize(ToastSize);
    setCascadeOpacity(true);
    // Twice, or the words of a toast beneath shine through.
    for (int layer = 0; layer < 2; ++layer)
        place(add<NinePatch>(commonImage("info_bg_95.png"), ToastSize), middleOf(this));
    auto* label = place(add<Label>(text, FONTS_SIZE_MEDIUM), middleOf(this));
    fit(label, ToastSize.width - 40);
}

void Toast::show(std::string_view text, double seconds) {
    Scene* scene = Scene::running();
    if (!scene) return;
    auto toast = make<Toast>(text);
    toast->setPosition(Screen::size().width / 2, Screen::size().height / 2 - 50);
    toast->setOpacity(0);
    toast->run(sequence({fadeIn(0.2), delay(seconds), fadeOut(0.5), removeSelf()}));
    scene->addChild(toast, ToastZ, ToastTag);
}

void Toast::unshow() {
    Scene* scene = Scene::running();
    if (Node* toast = scene ? scene->childByTag(ToastTag) : nullptr) toast->remove();
}

bool Toast::isShow() {
    return Scene::running() && Scene::running()->childByTag(ToastTag);
}
