#include "engine/world/Action.h"

#include "engine/world/Actions.h"
#include "engine/world/Loop.h"
#include "engine/world/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

using std::numbers::pi;

double bounceOut(double t) {
    constexpr double Curve = 7.5625;
    if (t < 1 / 2.75) return Curve * t * t;
    if (t < 2 / 2.75) return Curve * (t - 1.5 / 2.75) * (t - 1.5 / 2.75) + 0.75;
    if (t < 2.5 / 2.75) return Curve * (t - 2.25 / 2.75) * (t - 2.25 / 2.75) + 0.9375;
    return Curve * (t - 2.625 / 2.75) * (t - 2.625 / 2.75) + 0.984375;
}

double inOut(double t, double power) {
    return t < 0.5 ? std::pow(2 * t, power) / 2 : 1 - std::pow(2 - 2 * t, power) / 2;
}

double eased(Ease ease, double t) {
    constexpr double Overshoot = 1.70158;
    switch (ease) {
    case Ease::Linear: return t;
    case Ease::SineIn: return 1 - std::cos(t * pi / 2);
    case Ease::SineOut: return std::sin(t * pi / 2);
    case Ease::SineInOut: return (1 - std::cos(t * pi)) / 2;
    case Ease::QuadIn: return t * t;
    case Ease::QuadOut: return t * (2 - t);
    case Ease::QuadInOut: return inOut(t, 2);
    case Ease::CubicIn: return t * t * t;
    case Ease::CubicOut: return 1 - std::pow(1 - t, 3);
    case Ease::CubicInOut: return inOut(t, 3);
    case Ease::ExponentialIn: return t <= 0 ? 0 : std::pow(2, 10 * (t - 1));
    case Ease::ExponentialOut: return 1 - std::pow(2, -10 * t);
    case Ease::BackIn: return t * t * ((Overshoot + 1) * t - Overshoot);
    case Ease::BackOut: return 1 + (t - 1) * (t - 1) * ((Overshoot + 1) * (t - 1) + Overshoot);
    case Ease::BounceOut: return bounceOut(t);
    case Ease::ElasticOut: return t <= 0 ? 0 : 1 + std::pow(2, -10 * t) * std::sin((t - 0.075) * 2 * pi / 0.3);
    }
    return t;
}

/// Sets a node's state for a share of the way, 0 to 1 (a little beyond for some eases).
using Apply = std::function<void(Node& node, double share)>;
/// Reads where the node stands when the action begins.
using Begin = std::function<Apply(Node& node)>;

class Timed : public ActionPlay {
public:
    Timed(double duration, Ease ease, const Begin& begin)
        : duration_(duration)
        , ease_(ease)
        , begin_(begin) {}

    std::optional<double> advance(Actions::Run& run, double seconds) override {
        if (!apply_) apply_ = begin_(*run.node);
        elapsed_ += seconds;
        double left = elapsed_ - duration_;
        bool done = left >= -Loop::Tolerance;
        apply_(*run.node, done ? 1 : eased(ease_, std::max(0.0, elapsed_ / duration_)));
        return done ? std::optional(left) : std::nullopt;
    }

private:
    double duration_;
    Ease ease_;
    Begin begin_;
    Apply apply_;
    double elapsed_ = 0;
};

class Instant : public ActionPlay {
public:
    using Deed = std::shared_ptr<const std::function<void(Node&)>>;
    explicit Instant(Deed deed)
        : deed_(std::move(deed)) {}

    std::optional<double> advance(Actions::Run& run, double seconds) override {
        Loop::guard([&] { (*deed_)(*run.node); });
        return seconds;
    }

private:
    Deed deed_;
};

class Sequence : public ActionPlay {
public:
    explicit Sequence(const std::vector<Action>& actions) {
        for (const Action& action : actions) parts_.push_back(action.spec().play());
    }

    std::optional<double> advance(Actions::Run& run, double seconds) override {
        while (next_ < parts_.size()) {
            std::optional<double> left = parts_[next_]->advance(run, seconds);
            if (!left) return std::nullopt;
            seconds = *left;
            ++next_;
            if (run.halted()) return std::nullopt;
        }
        return seconds;
    }

private:
    std::vector<std::unique_ptr<ActionPlay>> parts_;
    size_t next_ = 0;
};

class Together : public ActionPlay {
public:
    explicit Together(const std::vector<Action>& actions) {
        for (const Action& action : actions) parts_.push_back(action.spec().play());
    }

    std::optional<double> advance(Actions::Run& run, double seconds) override {
        double least = seconds;
        bool done = true;
        for (auto& part : parts_) {
            if (!part) continue;
            if (std::optional<double> left = part->advance(run, seconds)) {
                least = std::min(least, *left);
                part.reset();
            } else {
                done = false;
            }
            if (run.halted()) return std::nullopt;
        }
        return done ? std::optional(least) : std::nullopt;
    }

private:
    std::vector<std::unique_ptr<ActionPlay>> parts_;
};

class Repeat : public ActionPlay {
public:
    static constexpr int Forever = -1;

    Repeat(int times, Action action)
        : action_(std::move(action))
        , left_(times) {}

    std::optional<double> advance(Actions::Run& run, double seconds) override {
        bool started = false;
        while (round_ || left_ != 0) {
            if (!round_) {
                // At most one round starts a step; one that had to wait for its step begins with it.
                if (started) {
                    waited_ = true;
                    return std::nullopt;
                }
                started = true;
                if (std::exchange(waited_, false)) seconds = 0;
                round_ = action_.spec().play();
                if (left_ != Forever) --left_;
            }
            std::optional<double> left = round_->advance(run, seconds);
            if (!left) return std::nullopt;
            seconds = *left;
            round_.reset();
            if (run.halted()) return std::nullopt;
        }
        return seconds;
    }

private:
    Action action_;
    int left_;
    bool waited_ = false;
    std::unique_ptr<ActionPlay> round_;
};

template<class Play, class... Args>
Action describe(Args... args) {
    auto spec = std::make_shared<Action::Spec>();
    spec->play = [=] { return std::make_unique<Play>(args...); };
    return Action(spec);
}

Action timed(double seconds, Ease ease, Begin begin) {
    return describe<Timed>(seconds, ease, std::move(begin));
}

Action instant(std::function<void(Node&)> deed) {
    return describe<Instant>(std::make_shared<const std::function<void(Node&)>>(std::move(deed)));
}

/// Exact at both ends.
double between(double from, double to, double share) {
    return share == 1 ? to : from + (to - from) * share;
}

Vec2 between(Vec2 from, Vec2 to, double share) {
    return {between(from.x, to.x, share), between(from.y, to.y, share)};
}

Apply move(Vec2 from, Vec2 to) {
    return [=](Node& node, double share) { node.setPosition(between(from, to, share)); };
}

Apply bezier(Vec2 from, Vec2 control1, Vec2 control2, Vec2 to) {
    return [=](Node& node, double share) {
        if (share == 1) return node.setPosition(to);
        double rest = 1 - share;
        node.setPosition(from * (rest * rest * rest) + control1 * (3 * share * rest * rest) +
                         control2 * (3 * share * share * rest) + to * (share * share * share));
    };
}

Apply fade(double from, double to) {
    return [=](Node& node, double share) { node.setOpacity(int(std::lround(between(from, to, share)))); };
}

} // namespace

Action moveTo(double seconds, Vec2 point, Ease ease) {
    return timed(seconds, ease, [=](Node& node) { return move(node.position(), point); });
}

Action moveBy(double seconds, Vec2 way, Ease ease) {
    return timed(seconds, ease, [=](Node& node) { return move(node.position(), node.position() + way); });
}

Action bezierTo(double seconds, Vec2 control1, Vec2 control2, Vec2 end, Ease ease) {
    return timed(seconds, ease, [=](Node& node) { return bezier(node.position(), control1, control2, end); });
}

Action scaleTo(double seconds, double scale, Ease ease) {
    return scaleTo(seconds, scale, scale, ease);
}

Action scaleTo(double seconds, double scaleX, double scaleY, Ease ease) {
    return timed(seconds, ease, [=](Node& node) -> Apply {
        return [=, fromX = node.scaleX(), fromY = node.scaleY()](Node& node, double share) {
            node.setScale(between(fromX, scaleX, share), between(fromY, scaleY, share));
        };
    });
}

Action rotateBy(double seconds, double degrees, Ease ease) {
    return timed(seconds, ease, [=](Node& node) -> Apply {
        return [from = node.rotation(), degrees](Node& node, double share) {
            node.setRotation(between(from, from + degrees, share));
        };
    });
}

Action fadeIn(double seconds) {
    return timed(seconds, Ease::Linear, [](Node&) { return fade(0, 255); });
}

Action fadeOut(double seconds) {
    return fadeTo(seconds, 0);
}

Action fadeTo(double seconds, int opacity, Ease ease) {
    return timed(seconds, ease, [=](Node& node) { return fade(node.opacity(), opacity); });
}

Action delay(double seconds) {
    return timed(seconds, Ease::Linear, [](Node&) -> Apply { return [](Node&, double) {}; });
}

Action call(std::function<void()> callback) {
    return instant([callback = std::move(callback)](Node&) {
        if (callback) callback();
    });
}

Action show() {
    return instant([](Node& node) { node.setVisible(true); });
}

Action hide() {
    return instant([](Node& node) { node.setVisible(false); });
}

Action removeSelf() {
    return instant([](Node& node) { node.remove(); });
}

Action sequence(std::vector<Action> actions) {
    return describe<Sequence>(std::move(actions));
}

Action together(std::vector<Action> actions) {
    return describe<Together>(std::move(actions));
}

Action repeat(int times, Action action) {
    return describe<Repeat>(std::max(times, 0), std::move(action));
}

Action repeatForever(Action action) {
    return describe<Repeat>(Repeat::Forever, std::move(action));
}
