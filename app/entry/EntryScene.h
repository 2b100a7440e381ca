#pragma once

#include "engine/world/Scene.h"

class Sprite;

/// The city gate at dawn, over the whole screen.
Sprite* addGate(Scene* scene);
/// Leads back to an earlier scene, for whom the server refuses: nothing else would lead out.
void addWayBack(Scene* scene, const char* earlier);

/// Before the gate: where everything happens until the game begins.
class EntryScene : public Scene {
protected:
    EntryScene();

    /// The version of the data files, in the lower right corner.
    void showVersion();
    /// Adds a panel that swings in; its position is its middle.
    void bringIn(const Ref<Node>& panel, Vec2 position);
    /// A press anywhere that nothing else takes.
    void whenPressed(std::function<void()> act);
    void onExit() override;
};
