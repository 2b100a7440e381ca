#include "kit/lists/PageSlider.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"
#include "shell/Global.h"

#include <algorithm>

PageSlider::PageSlider(bool vertical, size_t pages)
    : mark_(make<Sprite>(commonImage("scroll_page_bar.png"))) {
    setAnchor(Center);
    setCascadeOpacity(true);
    size_t shown = std::max<size_t>(pages, 1);
    for (size_t i = 0; i < shown; ++i) dots_.push_back(add<Sprite>(commonImage("scroll_page_bg.png")));
    Size dot = dots_[0]->size();
    // Between two dots there is room for another.
    auto places = static_cast<double>(2 * shown - 1);
    setSize(vertical ? Size{dot.width, places * dot.height} : Size{places * dot.width, dot.height});
    for (size_t i = 0; i < shown; ++i) {
        double way = 2 * static_cast<double>(i) + 0.5;
        place(dots_[i], vertical ? Vec2{dot.width / 2, size().height - way * dot.height}
                                 : Vec2{way * dot.width, dot.height / 2});
    }
    if (pages == 0)
        dots_.clear();
    else
        dots_[0]->addChild(place(mark_.get(), middleOf(dots_[0])));
}

void PageSlider::slide(size_t page) {
    if (dots_.empty()) return;
    Sprite* dot = dots_[std::min(page, dots_.size() - 1)];
    mark_->detach();
    dot->addChild(place(mark_.get(), middleOf(dot)));
    mark_->setOpacity(0);
    mark_->run(fadeIn(0.3));
}
