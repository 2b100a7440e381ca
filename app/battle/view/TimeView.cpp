#include "battle/view/TimeView.h"

#include "engine/pictures/Disc.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/text/NumberHelper.h"

#include <cmath>

TimeView::TimeView() {
    constexpr double radius = 65;
    setCascadeOpacity(true);
    add<Disc>(radius, Color{0, 0, 0}, 178);
    portrait_ = add<Sprite>();
    number_ = place(add<Label>("", 56), {}, Center);
    number_->setOutline({40, 16, 8}, 3);
    setVisible(false);
}

void TimeView::setPicture(const std::string& portrait) {
    portrait_->setPicture(portrait);
}

void TimeView::update(double left, double whole) {
    setVisible(left > 0);
    if (left <= 0) return;
    portrait_->setSweep(100 * (1 - left / whole));
    number_->setText(NumberHelper::whole(std::ceil(left - 1e-6)));
}
