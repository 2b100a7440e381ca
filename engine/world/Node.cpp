#include "engine/world/Node.h"

#include "engine/pictures/Canvas.h"
#include "engine/world/Action.h"
#include "engine/world/Actions.h"
#include "engine/world/LiveList.h"
#include "engine/world/Loop.h"
#include "engine/world/Timers.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>
#include <optional>
#include <stdexcept>

/// What few nodes have.
struct Node::Extras {
    Listeners listeners;
    LiveList<std::function<void()>> enterHandlers;
    LiveList<std::function<void()>> exitHandlers;
    std::vector<std::function<void()>> bindings;
    std::optional<Rect> clip;
    std::optional<Rect> touchArea;
};

namespace {

size_t alive = 0;

/// Removed in this step: their callbacks are dropped at its end.
std::vector<Ref<Node>>& removedNodes() {
    static auto& nodes = *new std::vector<Ref<Node>>;
    return nodes;
}

/// Runs a handler in the midst of a change to the tree. The change is completed whatever the handler does; its
/// error then passes on to who asked for the change.
template<class Handler>
void keepGoing(std::exception_ptr& error, const Handler& handler) {
    try {
        handler();
    } catch (...) {
        if (!error) error = std::current_exception();
    }
}

void passOn(const std::exception_ptr& error) {
    if (error) std::rethrow_exception(error);
}

/// Multiplies shares that are given as 0 to 255.
uint8_t times(int a, int b) {
    return uint8_t((a * b + 127) / 255);
}

Color times(Color a, Color b) {
    return {times(a.r, b.r), times(a.g, b.g), times(a.b, b.b)};
}

} // namespace

Node::Node() {
    ++alive;
}

Node::~Node() {
    --alive;
    stopActivities();
    for (const Ref<Node>& child : children_) child->parent_ = nullptr;
    if (!extras_) return;
    for (const auto& end : std::exchange(extras_->bindings, {})) Loop::guard(end);
}

size_t Node::living() {
    return alive;
}

Node::Extras& Node::extras() {
    if (!extras_) extras_ = std::make_unique<Extras>();
    return *extras_;
}

void Node::addChild(Ref<Node> child) {
    if (!child) return;
    for (Node* above = this; above; above = above->parent_)
        if (above == child.get()) throw std::logic_error("a node can't stand beneath itself");
    static int64_t added = 0;
    child->takeOut();
    child->parent_ = this;
    child->order_ = ++added;
    insert(child);
    std::exception_ptr error;
    if (running_)
        child->enterScene(error);
    else
        child->exitScene(error);
    passOn(error);
}

void Node::addChild(Ref<Node> child, int z, int64_t tag) {
    if (!child) return;
    child->takeOut();
    child->z_ = z;
    if (tag != NoTag) child->tag_ = tag;
    addChild(std::move(child));
}

void Node::insert(Ref<Node> child) {
    auto place =
        std::upper_bound(children_.begin(), children_.end(), child, [](const Ref<Node>& a, const Ref<Node>& b) {
            return a->z_ != b->z_ ? a->z_ < b->z_ : a->order_ < b->order_;
        });
    children_.insert(place, std::move(child));
}

void Node::takeOut() {
    if (!parent_) return;
    std::vector<Ref<Node>>& siblings = parent_->children_;
    parent_ = nullptr;
    siblings.erase(std::find_if(siblings.begin(), siblings.end(),
                                [this](const Ref<Node>& sibling) { return sibling.get() == this; }));
}

void Node::remove() {
    if (!parent_) return;
    Ref<Node> self = this;
    takeOut();
    std::exception_ptr error;
    leave(error);
    passOn(error);
}

Ref<Node> Node::detach() {
    Ref<Node> self = this;
    takeOut();
    std::exception_ptr error;
    exitScene(error);
    passOn(error);
    return self;
}

void Node::removeAllChildren() {
    std::exception_ptr error;
    for (const Ref<Node>& child : std::vector(children_))
        if (child->parent_ == this) keepGoing(error, [&] { child->remove(); });
    passOn(error);
}

Node* Node::childByTag(int64_t tag) const {
    for (const Ref<Node>& child : children_)
        if (child->tag_ == tag) return child.get();
    return nullptr;
}

void Node::setZ(int z) {
    if (z == z_) return;
    Node* parent = parent_;
    Ref<Node> self = this;
    takeOut();
    z_ = z;
    if (!parent) return;
    parent_ = parent;
    parent->insert(self);
}

void Node::enterScene(std::exception_ptr& error) {
    if (running_) return;
    running_ = true;
    keepGoing(error, [this] { onEnter(); });
    if (extras_)
        extras_->enterHandlers.walk([&](int64_t, const auto& handler) {
            if (running_) keepGoing(error, handler);
        });
    // Handlers may have changed the children, and each child's may change its siblings.
    for (const Ref<Node>& child : std::vector(children_))
        if (running_ && child->parent_ == this) child->enterScene(error);
}

void Node::exitScene(std::exception_ptr& error) {
    if (!running_) return;
    running_ = false;
    keepGoing(error, [this] { onExit(); });
    if (extras_) {
        extras_->exitHandlers.walk([&](int64_t, const auto& handler) { keepGoing(error, handler); });
        for (const auto& end : std::exchange(extras_->bindings, {})) keepGoing(error, end);
    }
    for (const Ref<Node>& child : std::vector(children_))
        if (!running_ && child->parent_ == this) child->exitScene(error);
}

void Node::leave(std::exception_ptr& error) {
    exitScene(error);
    stopAllActivities();
    removedNodes().push_back(this);
}

void Node::stopActivities() {
    if (!active_) return;
    active_ = false;
    Actions::stopAll(this);
    Timers::stopAll(this);
}

void Node::stopAllActivities() {
    stopActivities();
    for (const Ref<Node>& child : children_) child->stopAllActivities();
}

void Node::freeRemoved() {
    for (const Ref<Node>& node : std::exchange(removedNodes(), {})) node->dropCallbacks();
    RefCounted::freeReleased();
}

/// Handlers given to the node may own it.
void Node::dropCallbacks() {
    // Put back into a scene within the step: it lives on.
    if (running_) return;
    stopActivities();
    touchHandler_ = nullptr;
    if (extras_) {
        auto all = [](const auto&) { return true; };
        extras_->listeners.removeAll();
        extras_->enterHandlers.removeIf(all);
        extras_->exitHandlers.removeIf(all);
    }
    for (const Ref<Node>& child : std::vector(children_)) child->dropCallbacks();
}

void Node::setPosition(Vec2 position) {
    position_ = position;
    moved_ = true;
}

void Node::setAnchor(Vec2 anchor) {
    anchor_ = anchor;
    moved_ = true;
}

void Node::setSize(Size size) {
    size_ = size;
    moved_ = true;
}

void Node::setScale(double x, double y) {
    scaleX_ = x;
    scaleY_ = y;
    moved_ = true;
}

void Node::setRotation(double degrees) {
    rotation_ = degrees;
    moved_ = true;
}

void Node::setOpacity(int opacity) {
    opacity_ = uint8_t(std::clamp(opacity, 0, 255));
}

const Transform& Node::local() const {
    if (!moved_) return local_;
    moved_ = false;
    double cosine = 1, sine = 0;
    if (rotation_ != 0) {
        double angle = rotation_ * std::numbers::pi / 180;
        cosine = std::cos(angle);
        sine = std::sin(angle);
    }
    local_ = {cosine * scaleX_, -sine * scaleX_, sine * scaleY_, cosine * scaleY_, 0, 0};
    Vec2 corner = position_ - local_.apply({anchor_.x * size_.width, anchor_.y * size_.height});
    local_.tx = corner.x;
    local_.ty = corner.y;
    return local_;
}

Transform Node::toParent() const {
    return local();
}

Transform Node::toScreen() const {
    Transform result = local();
    for (const Node* above = parent_; above; above = above->parent_) result = above->local() * result;
    return result;
}

Vec2 Node::fromScreen(Vec2 point) const {
    Transform screen = toScreen();
    constexpr double Nowhere = std::numeric_limits<double>::quiet_NaN();
    return screen.invertible() ? screen.inverse().apply(point) : Vec2{Nowhere, Nowhere};
}

Vec2 Node::totalScale() const {
    Vec2 total = {1, 1};
    for (const Node* node = this; node; node = node->parent_)
        total = {total.x * node->scaleX_, total.y * node->scaleY_};
    return total;
}

Rect Node::boxInParent() const {
    const Transform& parent = local();
    Vec2 corners[] = {parent.apply({0, 0}), parent.apply({size_.width, 0}), parent.apply({0, size_.height}),
                      parent.apply({size_.width, size_.height})};
    Vec2 low = corners[0], high = corners[0];
    for (Vec2 corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

bool Node::covers(Vec2 screenPoint) const {
    return Rect{0, 0, size_.width, size_.height}.contains(fromScreen(screenPoint));
}

void Node::setClip(Rect rect) {
    extras().clip = rect;
}

ActionId Node::run(Action action) {
    active_ = true;
    return Actions::start(this, action);
}

void Node::stopAction(ActionId id) {
    Actions::stop(id);
}

void Node::stopAllActions() {
    if (active_) Actions::stopAll(this);
}

void Node::pauseActions() {
    Actions::setPaused(this, true);
}

void Node::resumeActions() {
    Actions::setPaused(this, false);
}

TimerId Node::every(double seconds, std::function<void()> callback) {
    active_ = true;
    return Timers::add(this, seconds, true, std::move(callback));
}

TimerId Node::after(double seconds, std::function<void()> callback) {
    active_ = true;
    return Timers::add(this, seconds, false, std::move(callback));
}

TimerId Node::everyStep(std::function<void()> callback) {
    active_ = true;
    return Timers::addUpdate(this, std::move(callback));
}

void Node::stopTimer(TimerId id) {
    Timers::stop(id);
}

void Node::onTouch(TouchHandler handler, bool swallow) {
    touchHandler_ = handler ? std::make_shared<TouchHandler>(std::move(handler)) : nullptr;
    swallow_ = swallow;
}

void Node::setTouchArea(Rect area) {
    extras().touchArea = area;
}

bool Node::touch(const Touch& touch) {
    // The handler may replace itself.
    std::shared_ptr<TouchHandler> handler = touchHandler_;
    return handler && (*handler)(touch);
}

std::vector<Ref<Node>> Node::touchedAt(Vec2 screenPoint) {
    std::vector<Ref<Node>> found;
    collectTouched(screenPoint, parent_ ? parent_->toScreen() : Transform(), found);
    return found;
}

void Node::collectTouched(Vec2 point, const Transform& above, std::vector<Ref<Node>>& found) {
    if (!visible_) return;
    Transform screen = above * local();
    if (!screen.invertible()) return;
    Vec2 own = screen.inverse().apply(point);
    if (extras_ && extras_->clip && !extras_->clip->contains(own)) return;

    auto child = children_.rbegin();
    for (; child != children_.rend() && (*child)->z_ >= 0; ++child)
        (*child)->collectTouched(point, screen, found);
    if (touchEnabled()) {
        Rect area = extras_ && extras_->touchArea ? *extras_->touchArea : Rect{0, 0, size_.width, size_.height};
        if (area.width > 0 && area.height > 0 && area.contains(own)) found.push_back(this);
    }
    for (; child != children_.rend(); ++child) (*child)->collectTouched(point, screen, found);
}

ListenerId Node::addEventListener(std::string_view name, EventListener listener) {
    return extras().listeners.add(name, std::move(listener));
}

void Node::removeEventListener(ListenerId id) {
    if (extras_) extras_->listeners.remove(id);
}

void Node::removeAllEventListeners() {
    if (extras_) extras_->listeners.removeAll();
}

void Node::dispatchEvent(Event event) {
    if (!extras_) return;
    event.target = this;
    extras_->listeners.dispatch(event);
}

void Node::whenEnter(std::function<void()> handler) {
    extras().enterHandlers.add(std::move(handler));
}

void Node::whenExit(std::function<void()> handler) {
    extras().exitHandlers.add(std::move(handler));
}

void Node::whenGone(std::function<void()> handler) {
    extras().bindings.push_back(std::move(handler));
}

bool Node::shown() const {
    const Node* node = this;
    while (node && node->visible_) node = node->parent_;
    return !node;
}

void Node::drawAll(Canvas& canvas, const Transform& above, Color tint, int shade) {
    if (!visible_) return;
    Transform screen = above * local();
    if (!screen.invertible()) return;
    const Rect* clip = extras_ && extras_->clip ? &*extras_->clip : nullptr;
    if (clip) {
        canvas.transform = screen;
        if (canvas.hides(*clip)) return;
        canvas.pushClip(*clip);
    }

    Color color = times(color_, tint);
    int opacity = times(opacity_, shade);
    Color childTint = cascadeColor_ ? color : Color();
    int childShade = cascadeOpacity_ ? opacity : 255;
    auto child = children_.begin();
    for (; child != children_.end() && (*child)->z_ < 0; ++child)
        (*child)->drawAll(canvas, screen, childTint, childShade);
    if (opacity > 0) {
        canvas.transform = screen;
        canvas.color = color;
        canvas.opacity = opacity;
        paint(canvas);
    }
    for (; child != children_.end(); ++child) (*child)->drawAll(canvas, screen, childTint, childShade);

    if (clip) canvas.popClip();
}
