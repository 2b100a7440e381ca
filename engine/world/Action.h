#pragma once

#include "engine/world/Geometry.h"

#include <functional>
#include <memory>
#include <vector>

class Node;

/// How a movement spreads over its time.
enum class Ease {
    Linear,
    SineIn,
    SineOut,
    SineInOut,
    QuadIn,
    QuadOut,
    QuadInOut,
    CubicIn,
    CubicOut,
    CubicInOut,
    ExponentialIn,
    ExponentialOut,
    BackIn,
    BackOut,
    BounceOut,
    ElasticOut,
};

/// What a node does over time. An action is a description: the same one can be given to many nodes.
///
///     node->run(sequence({moveTo(0.3, {200, 80}, Ease::BackOut), call([this] { show(); })}));
class Action {
public:
    class Spec;
    Action(std::shared_ptr<const Spec> spec)
        : spec_(std::move(spec)) {}
    const Spec& spec() const { return *spec_; }

private:
    std::shared_ptr<const Spec> spec_;
};

Action moveTo(double seconds, Vec2 point, Ease ease = Ease::Linear);
Action moveBy(double seconds, Vec2 way, Ease ease = Ease::Linear);
/// Along a cubic curve from where the node stands.
Action bezierTo(double seconds, Vec2 control1, Vec2 control2, Vec2 end, Ease ease = Ease::Linear);
Action scaleTo(double seconds, double scale, Ease ease = Ease::Linear);
Action scaleTo(double seconds, double scaleX, double scaleY, Ease ease = Ease::Linear);
/// Degrees, clockwise.
Action rotateBy(double seconds, double degrees, Ease ease = Ease::Linear);
/// From 0 to 255, whatever the opacity was.
Action fadeIn(double seconds);
/// From the present opacity.
Action fadeOut(double seconds);
Action fadeTo(double seconds, int opacity, Ease ease = Ease::Linear);

Action delay(double seconds);
Action call(std::function<void()> callback);
Action show();
Action hide();
Action removeSelf();

Action sequence(std::vector<Action> actions);
Action together(std::vector<Action> actions);
Action repeat(int times, Action action);
Action repeatForever(Action action);
