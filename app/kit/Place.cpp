#include "kit/Place.h"

#include "shell/Global.h"

#include <algorithm>

void fit(Node* words, double width, double scale) {
    words->setScale(std::min(scale, width / std::max(words->size().width, 1.0)));
}

std::string commonImage(std::string_view name) {
    return name.starts_with("image/") ? std::string(name) : IMAGE_COMMON + std::string(name);
}

std::string numberFont(int number) {
    return IMAGE_FONT + ("num_" + std::to_string(number)) + ".fnt";
}
