#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <optional>
#include <string>

/// The box that tells about an item, a hero or a skill while a finger rests on it.
class ItemTip : public Node {
public:
    struct Content {
        /// Without one there is no name either: the texts stand alone.
        Ref<Node> picture = {};
        std::string name = {};
        /// Beneath the name: a hero's level, or what an item sells for.
        int level = 0;
        std::optional<double> price = {};
        std::string text = {};
        /// A last text, in red.
        std::string note = {};
        /// What it brings, in green, between the two.
        std::string gain = {};
    };
    explicit ItemTip(const Content& content);

    /// Beside the view it points at it, so that the finger covers nothing.
    enum class Side { Above, Right, Left };
    /// From now on the view shows a tip while it is pressed. In a row of a list the list still scrolls.
    static void show(Node* view, std::function<Content()> content, Side side = Side::Above);

private:
    void addHead(const Content& content);
    /// Wholly on the screen, wherever the view is.
    void standBy(const Node* view, Side side);

    Node* arrow_ = nullptr;
};
