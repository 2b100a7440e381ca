#include "kit/dialogs/Toast.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/services/Utf8.h"
#include "engine/world/Action.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "kit/Place.h"
#include "shell/Global.h"

#include <algorithm>

namespace {

constexpr int ToastTag = 999888;
constexpr int ToastZ = 999999;
constexpr Size ToastSize = {790, 60};

/// Half a second for a word or two, and a tenth for each character beyond the fifth.
double readingTime(std::string_view text) {
    constexpr size_t AtAGlance = 5;
    return 0.5 + 0.1 * static_cast<double>(std::max(Utf8::length(text), AtAGlance) - AtAGlance);
}

} // namespace

Toast::Toast(std::string_view text) {
    setAnchor(Center);
    setSize(ToastSize);
    setCascadeOpacity(true);
    place(add<NinePatch>(commonImage("info_bg_95.png"), ToastSize), middleOf(this));
    auto* label = place(add<Label>(text, FONTS_SIZE_MEDIUM), middleOf(this));
    fit(label, ToastSize.width - 40);
}

void Toast::show(std::string_view text, std::optional<double> seconds) {
    Scene* scene = Scene::running();
    if (!scene) return;
    // Words on words can't be read.
    for (const Ref<Node>& child : scene->children())
        if (child->tag() == ToastTag) child->setVisible(false);
    auto toast = make<Toast>(text);
    toast->setPosition(Screen::size().width / 2, Screen::size().height / 2 - 50);
    toast->setOpacity(0);
    toast->run(sequence({fadeIn(0.2), delay(seconds.value_or(readingTime(text))), fadeOut(0.5), removeSelf()}));
    scene->addChild(toast, ToastZ, ToastTag);
}

void Toast::unshow() {
    Scene* scene = Scene::running();
    if (Node* toast = scene ? scene->childByTag(ToastTag) : nullptr) toast->remove();
}

bool Toast::isShow() {
    return Scene::running() && Scene::running()->childByTag(ToastTag);
}
