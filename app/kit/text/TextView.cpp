#include "kit/text/TextView.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"
#include "kit/lists/Cell.h"

namespace {

constexpr double Indent = 20;
constexpr double Margin = 30; // with the indent

} // namespace

TextView::TextView(Rect place, std::string_view text, double fontSize, Color color)
    : ListView(place) {
    Ref<Label> words = make<Label>(text, fontSize, color);
    words->setBox({place.width - Margin, 0});
    auto page = make<Cell>(Size{place.width, words->size().height + 20});
    page->addChild(words);
    ::place(words.get(), {Indent, page->size().height / 2}, Left);
    addCell(page);
}
