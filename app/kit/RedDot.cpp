#include "kit/RedDot.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"

namespace {

constexpr int DotTag = 20131109;
constexpr int DotZ = 20;

} // namespace

void setRedDot(Node* on, bool shown, Vec2 inset) {
    if (Node* dot = on->childByTag(DotTag)) return dot->setVisible(shown);
    if (!shown) return;
    Ref<Node> dot = make<Sprite>(commonImage("icon_tip.png"));
    dot->setPosition(on->size().width - inset.x, on->size().height - inset.y);
    on->addChild(dot, DotZ, DotTag);
}

void setRedDotWhile(Node* on, std::function<bool()> waits, Vec2 inset) {
    auto look = [on, waits = std::move(waits), inset] { setRedDot(on, waits(), inset); };
    look();
    on->every(0.5, look);
}
