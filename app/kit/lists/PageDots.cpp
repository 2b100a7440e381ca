#include "kit/lists/PageDots.h"

#include "engine/Sprite.h"
#include "kit/Place.h"

#include <algorithm>

PageDots::PageDots(size_t pages)
    : pages_(std::max<size_t>(pages, 1)) {
    setAnchor(Center);
    setCascadeOpacity(true);
    for (size_t i = 0; i < pages_; ++i) {
        auto* dot = add<Sprite>(commonImage("scroll_page_bg.png"));
        // As far apart as they are wide.
        if (i == 0) setSize({dot->size().width * static_cast<double>(2 * pages_ - 1), dot->size().height});
        dot->setPosition(dotAt(i));
    }
    marker_ = add<Sprite>(commonImage("scroll_page_bar.png"));
    marker_->setPosition(dotAt(0));
}

Vec2 PageDots::dotAt(size_t page) const {
    double dot = size().width / static_cast<double>(2 * pages_ - 1);
    return {dot * (2 * static_cast<double>(page) + 0.5), size().height / 2};
}

void PageDots::slide(size_t page) {
    marker_->setPosition(dotAt(std::min(page, pages_ - 1)));
    marker_->setOpacity(0);
    marker_->run(fadeIn(0.3));
}
