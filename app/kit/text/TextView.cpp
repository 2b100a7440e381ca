#include "kit/text/TextView.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"
#include "kit/lists/Cell.h"

namespace {

constexpr double Margin = 15;

} // namespace

TextView::TextView(Rect place, std::string_view text, double fontSize, Color color)
    : ListView(place) {
    Ref<Label> words = make<Label>(text, fontSize, color);
    words->setBox({place.width - 2 * Margin, 0});
    auto page = make<Cell>(Size{place.width, words->size().height + 20});
    page->addChild(words);
    ::place(words.get(), {Margin, page->size().height / 2}, Left);
    addCell(page);
}
