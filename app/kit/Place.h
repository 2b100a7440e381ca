#pragma once

#include "engine/world/Node.h"

#include <string>
#include <string_view>

// What makes a line of layout a line:
//
//     place(bg()->add<Label>("曹操", FONTS_SIZE_SMALL), {30, 96}, Left);
//     place(bg()->add<Sprite>(commonImage("icon_coin.png")), {30, 60})->setScale(0.8);

/// Anchors by name: the point of a node that stands where it is placed.
inline constexpr Vec2 Center = {0.5, 0.5};
inline constexpr Vec2 Left = {0, 0.5};
inline constexpr Vec2 Right = {1, 0.5};
inline constexpr Vec2 Top = {0.5, 1};
inline constexpr Vec2 Bottom = {0.5, 0};
inline constexpr Vec2 UpperLeft = {0, 1};
inline constexpr Vec2 UpperRight = {1, 1};
inline constexpr Vec2 LowerLeft = {0, 0};
inline constexpr Vec2 LowerRight = {1, 0};

/// Puts a node at a point of its parent and gives it back.
template<class T>
T* place(T* node, Vec2 point) {
    node->setPosition(point);
    return node;
}
template<class T>
T* place(T* node, Vec2 point, Vec2 anchor) {
    node->setAnchor(anchor);
    return place(node, point);
}

/// Makes words small enough for their column; those that fit keep their scale.
void fit(Node* words, double width, double scale = 1);

/// For what is placed round the middle of a screen, once it stands: where the window is narrower than the
/// design, it comes nearer to the middle and shrinks by the same part, so that nothing runs out at the sides.
void keepInside(Node* node);

inline Vec2 middleOf(const Node* node) {
    return {node->size().width / 2, node->size().height / 2};
}

/// The path of a picture among the common ones: "btn_close.png". A path that begins with "image/" stays as it
/// is.
std::string commonImage(std::string_view name);
/// The file of a painted number font: `add<BitmapLabel>(numberFont(8), "12")`.
std::string numberFont(int number);
