#include "kit/Place.h"

#include "engine/world/Screen.h"
#include "shell/Global.h"

#include <algorithm>

void fit(Node* words, double width, double scale) {
    words->setScale(std::min(scale, width / std::max(words->size().width, 1.0)));
}

void keepInside(Node* node) {
    double part = GAME_SIZE_WIDTH / Screen::Design.width;
    if (part >= 1) return;
    Rect box = node->boxInParent();
    Vec2 middle = {box.x + box.width / 2, box.y + box.height / 2};
    Vec2 goal = {GAME_ORIGIANL_X + GAME_SIZE_WIDTH / 2 + (middle.x - Screen::size().width / 2) * part,
                 middle.y};
    node->setPosition(goal + (node->position() - middle) * part);
    node->setScale(node->scaleX() * part, node->scaleY() * part);
}

std::string commonImage(std::string_view name) {
    return name.starts_with("image/") ? std::string(name) : IMAGE_COMMON + std::string(name);
}

std::string numberFont(int number) {
    return IMAGE_FONT + ("num_" + std::to_string(number)) + ".fnt";
}
