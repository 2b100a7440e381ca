#include "kit/text/NumberHelper.h"

#include "engine/pictures/BitmapLabel.h"
#include "kit/Place.h"

#include <algorithm>

std::string NumberHelper::whole(double amount) {
    return std::to_string(static_cast<int64_t>(amount));
}

std::string NumberHelper::grouped(double amount) {
    std::string digits = whole(std::max(amount, 0.0));
    for (size_t at = digits.size(); at > 3;) digits.insert(at -= 3, ",");
    return digits;
}

Ref<BitmapLabel> NumberHelper::createNumberView(std::string_view number, std::string_view color) {
    constexpr int Green = 9, Red = 10;
    if (color != "green" && color != "red") return {};
    return make<BitmapLabel>(numberFont(color == "green" ? Green : Red), number);
}

Ref<Node> NumberHelper::createMergeNumberView(double count, double need) {
    auto view = make<Node>();
    Ref<BitmapLabel> owned = createNumberView(whole(count), need <= count ? "green" : "red");
    Ref<BitmapLabel> needed = createNumberView("/" + whole(need), "green");
    view->addChild(owned);
    view->addChild(needed);
    place(owned.get(), {0, 0}, LowerLeft)->setScale(0.9);
    double width = owned->size().width * 0.9;
    place(needed.get(), {width + 3, 2}, LowerLeft)->setScale(0.7);
    view->setSize({width + needed->size().width * 0.7 + 5, owned->size().height * 0.9});
    return view;
}
