/*
 * Builds the box of a tip and ties it to touches on a view. show registers a handler that makes
 * the tip when a finger comes down, lets standBy place it at each move, and removes it when the
 * finger lifts or slides off. One tip at most is up: current holds it and asked names the view it
 * belongs to, and both change together. The constructor stacks the texts from below and needs the
 * resulting height before it can place the head.
 */
#include "kit/icons/ItemTip.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/Cell.h"
#include "kit/text/NumberHelper.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"

#include <algorithm>

namespace {

constexpr double Width = 340;
constexpr double NarrowWidth = 290; // of texts alone
constexpr Color TextColor = {224, 217, 191};
constexpr Color NoteColor = {247, 22, 81};
constexpr double PictureSize = 80;
constexpr double Margin = 12;
constexpr double EdgeRoom = 5; // between tip and screen
constexpr double ArrowRoom = 20;
constexpr int TipZ = 10000;

/// There is one finger that asks, about one view.
Handle<ItemTip> current;
// Serves for comparison only and is never followed, so it does no harm if the view is gone.
const Node* asked = nullptr;

void removeTip() {
    if (current) current->remove();
    current = {};
    asked = nullptr;
}

// Looks at the node itself and then at all its parents.
bool inCell(const Node* node) {
    for (; node; node = node->parent())
        if (dynamic_cast<const Cell*>(node)) return true;
    return false;
}

} // namespace

ItemTip::ItemTip(const Content& content) {
    double width = content.picture ? Width : NarrowWidth;
    // From below: the last text, the first, then the picture with what stands beside it.
    double foot = 2 * Margin;
    for (const auto& [words, color] : {std::pair(&content.note, NoteColor), std::pair(&content.gain, Hue::Good),
                                       std::pair(&content.text, TextColor)}) {
        if (words->empty()) continue;
        auto* label = add<Label>(*words, FONTS_SIZE_SMALL, color);
        label->setBox({width - 40, 0});
        place(label, {width / 2, foot}, Bottom);
        foot += label->size().height;
    }
    // The height of the panel behind the texts, 0 without any. One text 30 high brings foot from
    // 24 to 54; the panel then reaches from 12 to 66, with a margin of 12 around the text.
    double bed = foot > 2 * Margin ? foot : 0;
    // With that text and a picture the tip is 54 + 12 + 92 + 12 = 170 high, without a picture 66,
    // and with a picture alone 104.
    setSize({width, bed + Margin + (content.picture ? PictureSize + Margin + (bed > 0 ? Margin : 0) : 0)});
    place(add<NinePatch>(commonImage("info_bg_35.png"), size()), middleOf(this))->setZ(-2);
    if (!content.picture) return;
    if (bed > 0)
        place(add<NinePatch>(commonImage("info_bg_85.png"), Size{width - 2 * Margin, bed}), {width / 2, Margin},
              Bottom)
            ->setZ(-1);
    addHead(content);
}

// Reads the size of the tip, so setSize must come first. In a tip 170 high the picture's middle is
// at 118, and it reaches down to 78, a margin above the panel.
void ItemTip::addHead(const Content& content) {
    double middle = size().height - Margin - PictureSize / 2, left = Margin + 8;
    addChild(content.picture);
    // The lower bound of 1 keeps a picture without height from dividing by zero.
    content.picture->setScale(PictureSize / std::max(content.picture->size().height, 1.0));
    place(content.picture.get(), {left + PictureSize / 2, middle}, Center);
    left += PictureSize + 14;
    bool hasLine = content.level > 0 || content.price;
    place(add<Label>(content.name, FONTS_SIZE_MEDIUM, Hue::Gold), {left, middle + (hasLine ? 18 : 0)}, Left);
    // The level takes the only line beneath the name; a price given along with it isn't shown.
    if (content.level > 0)
        place(add<Label>("Lv." + std::to_string(content.level), FONTS_SIZE_MEDIUM, Hue::Cream),
              {left, middle - 18}, Left);
    else if (content.price) {
        auto* coin = place(add<Sprite>(commonImage("icon_coin.png")), {left + 16, middle - 18});
        coin->setScale(0.8);
        place(add<Label>(NumberHelper::whole(*content.price), FONTS_SIZE_MEDIUM, Hue::Cream),
              {left + 40, middle - 18}, Left);
    }
}

void ItemTip::standBy(const Node* view, Side side) {
    Size screen = Screen::size();
    // On a screen 1000 wide a tip of 340 that would start at 900 is drawn back to 655, and one at
    // -40 starts at 5. If it is longer than the room, the start wins and the far end runs over.
    auto within = [](double start, double length, double room) {
        return std::max(EdgeRoom, std::min(start, room - length - EdgeRoom));
    };
    if (side == Side::Above) {
        Vec2 top = view->toScreen({view->size().width / 2, view->size().height});
        return setPosition(within(top.x - size().width / 2, size().width, screen.width),
                           within(top.y, size().height, screen.height));
    }
    bool right = side == Side::Right;
    Vec2 edge = view->toScreen({right ? view->size().width : 0, view->size().height / 2});
    double left = right ? edge.x + ArrowRoom : edge.x - ArrowRoom - size().width;
    setPosition(within(left, size().width, screen.width),
                within(edge.y - size().height / 2, size().height, screen.height));
    if (!arrow_) arrow_ = add<Sprite>(commonImage("arrow_12.png"));
    // The arrow keeps to the height of the view's middle even where the tip was pushed up or down,
    // which is why the position must be set before.
    place(arrow_, {right ? -ArrowRoom / 2 : size().width + ArrowRoom / 2, edge.y - position().y});
    arrow_->setRotation(right ? -90 : 90);
}

void ItemTip::show(Node* view, std::function<Content()> content, Side side) {
    auto touched = [view, content = std::move(content), side](const Touch& touch) {
        if (touch.phase == TouchPhase::Began) {
            // A second view pressed meanwhile takes the tip over from the first.
            removeTip();
            ManagerSound::playNormalButtonSound();
            auto tip = make<ItemTip>(content());
            current = tip;
            asked = view;
            if (Scene* scene = Scene::running()) scene->addChild(tip, TipZ);
        }
        // This press has already lost its tip. After sliding off, a finger that comes back doesn't
        // bring it up again; that takes a new press.
        if (asked != view) return true;
        bool held = touch.phase == TouchPhase::Began || touch.phase == TouchPhase::Moved;
        if (!held || !view->covers(touch.point))
            removeTip();
        else if (current)
            current->standBy(view, side);
        return true;
    };
    // Only in its place it is known whether a list lies beneath.
    auto listen = [view, touched] { view->onTouch(touched, !inCell(view)); };
    // A view not yet in a running scene has no full chain of parents, so the search for a Cell
    // waits until it enters.
    if (view->running())
        listen();
    else
        view->whenEnter(listen);
    // A view that leaves while pressed may get no end of the touch, and its tip would stay. The
    // check spares the tip of another view.
    view->whenExit([view] {
        if (asked == view) removeTip();
    });
}
