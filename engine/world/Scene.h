#pragma once

#include "engine/world/Node.h"

/// The root of what is on the screen; one scene runs at a time.
class Scene : public Node {
public:
    Scene();

    /// Nothing before the first scene.
    static Scene* running();
    /// The old scene exits wholly, the new one becomes the running scene, then it gets its enter notice. With a
    /// fade, a still picture of the old scene goes through black meanwhile and touches rest.
    static void show(Ref<Scene> scene, double fadeSeconds = 0);
    static bool fading();
    /// Leaves no scene.
    static void clear();
    /// Draws the running scene.
    static void drawRunning(Canvas& canvas);

    /// Draws a picture that was kept, over the whole screen.
    using Still = std::function<void(Canvas&)>;
    /// The window's part in a fade: keeps what `drawRunning` draws at this moment.
    static void setStillMaker(std::function<Still()> maker);
};
