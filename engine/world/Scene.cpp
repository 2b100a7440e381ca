#include "engine/world/Scene.h"

#include "engine/pictures/Canvas.h"
#include "engine/world/Loop.h"
#include "engine/world/Screen.h"

#include <cmath>

namespace {

Ref<Scene>& current = *new Ref<Scene>;

std::function<Scene::Still()> makeStill;
Scene::Still oldPicture;
int64_t fadeStart = 0;
int64_t fadeSteps = 0;

void cover(Canvas& canvas, double darkness) {
    canvas.transform = {};
    canvas.color = {0, 0, 0};
    canvas.opacity = int(std::lround(255 * darkness));
    canvas.rectangle({0, 0, Screen::size().width, Screen::size().height});
}

} // namespace

Scene::Scene() {
    setSize(Screen::size());
}

Scene* Scene::running() {
    return current.get();
}

bool Scene::fading() {
    return Loop::stepCount() < fadeStart + fadeSteps;
}

void Scene::show(Ref<Scene> scene, double fadeSeconds) {
    if (scene == current) return;
    // Where no scene was left for a moment, the one before it is still in sight.
    if (current) oldPicture = fadeSeconds > 0 && makeStill ? makeStill() : nullptr;
    fadeStart = Loop::stepCount();
    fadeSteps = std::lround(fadeSeconds / Loop::Step);

    std::exception_ptr error;
    // More than one turn only when an exit handler shows another scene.
    while (current && current->Node::running()) Ref<Scene>(current)->leave(error);
    current = scene;
    if (scene) scene->enterScene(error);
    if (error) std::rethrow_exception(error);
}

void Scene::clear() {
    show({});
}

void Scene::drawRunning(Canvas& canvas) {
    double share = fading() ? double(Loop::stepCount() - fadeStart) / double(fadeSteps) : 1;
    if (share < 0.5 && oldPicture) {
        oldPicture(canvas);
        return cover(canvas, 2 * share);
    }
    oldPicture = nullptr;
    if (current) current->drawAll(canvas, {}, {}, 255);
    if (share < 1) cover(canvas, 2 - 2 * std::max(share, 0.5));
}

void Scene::setStillMaker(std::function<Still()> maker) {
    makeStill = std::move(maker);
}
