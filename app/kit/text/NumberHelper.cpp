#include "kit/text/NumberHelper.h"

#include "engine/pictures/BitmapLabel.h"
#include "kit/Place.h"

#include <algorithm>

namespace {

constexpr int Green = 9;
constexpr int Red = 10;

} // namespace

std::string NumberHelper::whole(double amount) {
    return std::to_string(static_cast<int64_t>(amount));
}

std::string NumberHelper::grouped(double amount) {
    std::string digits = whole(std::max(amount, 0.0));
    for (size_t at = digits.size(); at > 3;) digits.insert(at -= 3, ",");
    return digits;
}

Ref<Node> NumberHelper::createMergeNumberView(double count, double need) {
    auto view = make<Node>();
    auto* owned =
        place(view->add<BitmapLabel>(numberFont(need <= count ? Green : Red), whole(count)), {0, 0}, LowerLeft);
    owned->setScale(0.9);
    double width = owned->size().width * 0.9;
    auto* needed =
        place(view->add<BitmapLabel>(numberFont(Green), "/" + whole(need)), {width + 3, 2}, LowerLeft);
    needed->setScale(0.7);
    view->setSize({width + needed->size().width * 0.7 + 5, owned->size().height * 0.9});
    return view;
}
