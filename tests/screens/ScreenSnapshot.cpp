#include "tests/screens/ScreenSnapshot.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/buttons/Button.h"
#include "kit/dialogs/Dialog.h"
#include "tests/monkey/Eyes.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

/// "00:29:59", or in words.
bool isTime(const std::string& words) {
    auto isDigit = [&words](size_t place) {
        return place < words.size() && words[place] >= '0' && words[place] <= '9';
    };
    size_t colon = words.find(':');
    return (isDigit(colon - 1) && isDigit(colon + 1)) || words.find("秒") != words.npos;
}

} // namespace

ScreenSnapshot::ScreenSnapshot(Node* screen) {
    for (const Ref<Node>& child : screen->children()) add(child.get());
    std::ranges::sort(seen_);
}

void ScreenSnapshot::add(Node* node) {
    if (!node->visible() || node->opacity() == 0 || dynamic_cast<Dialog*>(node)) return;
    if (auto* number = dynamic_cast<BitmapLabel*>(node)) {
        seen_.push_back(number->text());
    } else if (dynamic_cast<Label*>(node) || dynamic_cast<Sprite*>(node)) {
        if (std::string words = Eyes::words(node); !isTime(words)) seen_.push_back(words);
    } else if (auto* button = dynamic_cast<Button*>(node); button && !button->isEnabled()) {
        seen_.push_back("grey " + Eyes::words(node));
    }
    for (const Ref<Node>& child : node->children()) add(child.get());
}

std::string ScreenSnapshot::missing(const ScreenSnapshot& other) const {
    std::vector<std::string> missing;
    std::ranges::set_difference(other.seen_, seen_, std::back_inserter(missing));
    std::string all;
    for (const std::string& each : missing) all += each + "; ";
    return all;
}

void ScreenSnapshot::expectSame(const ScreenSnapshot& fresh, const std::string& where) const {
    EXPECT_EQ(fresh.missing(*this), "") << where << " still shows what is over";
    EXPECT_EQ(missing(fresh), "") << where << " doesn't show what is new";
}
