#pragma once

#include "engine/world/Event.h"
#include "engine/world/Geometry.h"
#include "engine/world/Ref.h"
#include "engine/world/Touch.h"

#include <exception>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

class Action;
class Canvas;
using ActionId = int64_t;
using TimerId = int64_t;

/// A thing on the screen, or the place for others: the scene is a tree of these.
///
/// A parent owns its children. `remove` acts at once: the node is no longer drawn or touched, its exit handlers
/// run inside the call, its actions, timers and listeners end; the memory goes at the end of the step. Whoever
/// else refers to a node does so through a `Handle`, or owns it too through a `Ref`. A callback holds `this` or
/// a `Listener`, never a `Ref` to the node that keeps the callback or to one above: neither would ever go.
class Node : public RefCounted {
public:
    Node();
    ~Node() override;
    /// How many there are now, in a scene or not.
    static size_t living();

    /// Makes a child in one go: `Label* name = add<Label>("曹操", 22);`
    template<class T, class... Args>
    T* add(Args&&... args) {
        Ref<T> child = make<T>(std::forward<Args>(args)...);
        addChild(child);
        return child.get();
    }
    /// A child that has a parent already moves over. Siblings are drawn by z, equal ones in the order of
    /// adding. No child (a picture that is missing) adds nothing.
    void addChild(Ref<Node> child);
    void addChild(Ref<Node> child, int z, int64_t tag = NoTag);
    /// Ends the node and all beneath it. Handlers and listeners still work until the end of the step, then they
    /// go, unless the node is back in a scene. `detach` what is to be used again.
    void remove();
    /// Takes the node out with its actions, timers and listeners; they rest until it is in a scene again.
    Ref<Node> detach();
    void removeAllChildren();
    Node* parent() const { return parent_; }
    /// In the order of drawing.
    const std::vector<Ref<Node>>& children() const { return children_; }
    /// The first child with that tag.
    Node* childByTag(int64_t tag) const;

    static constexpr int64_t NoTag = -1;
    int64_t tag() const { return tag_; }
    void setTag(int64_t tag) { tag_ = tag; }
    int z() const { return z_; }
    /// A child with z below 0 is drawn behind its parent's own picture.
    void setZ(int z);

    /// Counts from the parent's lower left corner, whatever the parent's anchor.
    Vec2 position() const { return position_; }
    void setPosition(Vec2 position);
    void setPosition(double x, double y) { setPosition({x, y}); }
    /// The point of the node that stands at its position: (0, 0) lower left, (1, 1) upper right.
    Vec2 anchor() const { return anchor_; }
    void setAnchor(Vec2 anchor);
    Size size() const { return size_; }
    virtual void setSize(Size size);
    double scaleX() const { return scaleX_; }
    double scaleY() const { return scaleY_; }
    double scale() const { return scaleX_; }
    /// Negative scales mirror.
    void setScale(double scale) { setScale(scale, scale); }
    void setScale(double x, double y);
    /// Degrees, clockwise.
    double rotation() const { return rotation_; }
    void setRotation(double degrees);
    bool visible() const { return visible_; }
    /// A hidden node lives on: its bindings, timers, actions and animations continue.
    void setVisible(bool visible) { visible_ = visible; }

    Color color() const { return color_; }
    virtual void setColor(Color color) { color_ = color; }
    int opacity() const { return opacity_; }
    virtual void setOpacity(int opacity);
    /// Whether colour and opacity pass on to the children; off at first.
    void setCascadeColor(bool on) { cascadeColor_ = on; }
    void setCascadeOpacity(bool on) { cascadeOpacity_ = on; }

    /// The transform from this node's own space (0, 0 is its lower left corner) to the parent's and the
    /// screen's.
    Transform toParent() const;
    Transform toScreen() const;
    Vec2 toScreen(Vec2 point) const { return toScreen().apply(point); }
    /// From the screen into the node's own space; nothing lies inside a node that is flattened to nothing.
    Vec2 fromScreen(Vec2 point) const;
    /// The scales of this node and all above it, multiplied.
    Vec2 totalScale() const;
    /// The rectangle that the node covers in its parent.
    Rect boxInParent() const;
    /// Whether a screen point lies between (0, 0) and the node's size.
    bool covers(Vec2 screenPoint) const;

    /// Draws nothing outside a rectangle of the node's own space, and lets no touch through there.
    void setClip(Rect rect);

    ActionId run(Action action);
    void stopAction(ActionId id);
    /// Of this node alone, not of its children; so do the next two.
    void stopAllActions();
    void pauseActions();
    void resumeActions();

    /// Calls again and again while the node is in the running scene, first after one interval.
    TimerId every(double seconds, std::function<void()> callback);
    TimerId after(double seconds, std::function<void()> callback);
    /// Calls once a step.
    TimerId everyStep(std::function<void()> callback);
    /// A timer that is over is harmless.
    void stopTimer(TimerId id);

    /// Touches on this node. With swallow on, a touch that it claims reaches nothing beneath it.
    void onTouch(TouchHandler handler, bool swallow = true);
    void setTouchEnabled(bool enabled) { touchEnabled_ = enabled; }
    bool touchEnabled() const { return touchEnabled_ && touchHandler_ != nullptr; }
    bool swallowsTouches() const { return swallow_; }
    /// Replaces the touchable area, which is (0, 0) to the node's size.
    void setTouchArea(Rect area);
    /// Hands a touch to the handler: a widget passes on its altered copy.
    bool touch(const Touch& touch);
    /// Which of this node and those beneath it take a touch at a point of the screen, the topmost first.
    std::vector<Ref<Node>> touchedAt(Vec2 screenPoint);

    ListenerId addEventListener(std::string_view name, EventListener listener);
    void removeEventListener(ListenerId id);
    void removeAllEventListeners();
    void dispatchEvent(Event event);

    /// Run once a stay in the running scene, the parent's before the children's.
    void whenEnter(std::function<void()> handler);
    void whenExit(std::function<void()> handler);
    /// Ends a binding made for this node: `whenGone([id] { unbind(id); })`. Runs once, at the exit or, for a
    /// node that never enters a scene, when it is freed: so it must not use the node.
    void whenGone(std::function<void()> handler);
    /// Whether the node stands in the running scene.
    bool running() const { return running_; }
    /// Whether neither the node nor one above it is hidden.
    bool shown() const;

    /// Ends a step: frees what was removed in it and has no other owner.
    static void freeRemoved();

protected:
    virtual void onEnter() {}
    virtual void onExit() {}
    /// Draws the node's own picture, children apart.
    virtual void paint(Canvas&) {}

private:
    friend class Scene;
    struct Extras;

    Extras& extras();
    const Transform& local() const;
    void takeOut();
    void insert(Ref<Node> child);
    void enterScene(std::exception_ptr& error);
    void exitScene(std::exception_ptr& error);
    void leave(std::exception_ptr& error);
    void stopActivities();
    void stopAllActivities();
    void dropCallbacks();
    void collectTouched(Vec2 point, const Transform& above, std::vector<Ref<Node>>& found);
    void drawAll(Canvas& canvas, const Transform& above, Color tint, int shade);

    Node* parent_ = nullptr;
    std::vector<Ref<Node>> children_;
    std::unique_ptr<Extras> extras_;
    std::shared_ptr<TouchHandler> touchHandler_;
    mutable Transform local_;
    Vec2 position_;
    Vec2 anchor_;
    Size size_;
    double scaleX_ = 1;
    double scaleY_ = 1;
    double rotation_ = 0;
    int64_t tag_ = NoTag;
    int64_t order_ = 0;
    int z_ = 0;
    Color color_;
    uint8_t opacity_ = 255;
    bool visible_ = true;
    bool cascadeColor_ = false;
    bool cascadeOpacity_ = false;
    bool touchEnabled_ = true;
    bool swallow_ = true;
    bool running_ = false;
    bool active_ = false;
    mutable bool moved_ = false;
};
