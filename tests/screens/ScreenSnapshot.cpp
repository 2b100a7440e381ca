#include "tests/screens/ScreenSnapshot.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/buttons/Button.h"
#include "kit/dialogs/Dialog.h"
#include "kit/lists/Cell.h"
#include "tests/monkey/Eyes.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>

namespace {

/// "剩余时间: 00:29:59", or in words.
bool isTime(const std::string& words) {
    auto isDigit = [&words](size_t place) {
        return place < words.size() && words[place] >= '0' && words[place] <= '9';
    };
    for (size_t colon = words.find(':'); colon != words.npos; colon = words.find(':', colon + 1))
        if (isDigit(colon - 1) && isDigit(colon + 1)) return true;
    return std::ranges::any_of(std::array{"秒", "分钟", "小时"},
                               [&words](const char* unit) { return words.find(unit) != words.npos; });
}

/// Rows and pages stand on a strip that moves behind their list, and are drawn as they are needed.
bool isOutOfSight(const Node* row) {
    const Node* list = row->parent()->parent();
    return !list->covers(row->toScreen({row->size().width / 2, row->size().height / 2}));
}

} // namespace

ScreenSnapshot::ScreenSnapshot(Node* screen) {
    for (const Ref<Node>& child : screen->children()) add(child.get());
    std::ranges::sort(seen_);
}

void ScreenSnapshot::add(Node* node) {
    if (!node->visible() || node->opacity() == 0 || dynamic_cast<Dialog*>(node)) return;
    if (dynamic_cast<Cell*>(node) && isOutOfSight(node)) return;
    if (auto* number = dynamic_cast<BitmapLabel*>(node)) {
        seen_.push_back(number->text());
    } else if (auto* label = dynamic_cast<Label*>(node)) {
        if (!isTime(label->text())) seen_.push_back(label->text());
    } else if (auto* picture = dynamic_cast<Sprite*>(node); picture && !picture->empty()) {
        const std::string& path = picture->frame().texture->name();
        seen_.push_back(path.substr(path.rfind('/') + 1));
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
    std::string over = fresh.missing(*this), isNew = missing(fresh);
    EXPECT_TRUE(over.empty()) << where << " still shows what is over: " << over;
    EXPECT_TRUE(isNew.empty()) << where << " doesn't show what is new: " << isNew;
}
