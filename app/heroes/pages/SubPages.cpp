#include "heroes/pages/SubPages.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"

namespace {

constexpr Color ChosenColor = {72, 52, 41};
constexpr Color OtherColor = {207, 161, 99};

MultiPageView::MakeTab tabMaker(Size size, const std::vector<std::string>& captions) {
    return [size, captions](size_t index, bool chosen) {
        double width = size.width / static_cast<double>(captions.size());
        std::string picture = chosen ? "btn_page_h_2_selected.png" : "btn_page_h_2_normal.png";
        auto tab = make<MenuButton>(
            ButtonLook(make<NinePatch>(commonImage(picture), Size{width, SubPages::TabHeight})));
        double x = width * (static_cast<double>(index) + 0.5);
        tab->setPosition(x, size.height - SubPages::TabHeight / 2 - (chosen ? 0 : 3));
        tab->setLabel(captions[index], chosen ? ChosenColor : OtherColor);
        tab->label()->setFontSize(chosen ? FONTS_SIZE_SMALL : FONTS_SIZE_TINY);
        return Ref<Button>(tab);
    };
}

} // namespace

SubPages::SubPages(Size size, const std::vector<std::string>& captions, Fill fill)
    : MultiPageView({0, 0, size.width, size.height - TabHeight}, captions.size(), tabMaker(size, captions),
                    std::move(fill)) {
    auto* bed = add<NinePatch>(commonImage("info_bg_8.png"), Size{size.width, size.height - TabHeight + 4});
    place(bed, {0, 0}, LowerLeft)->setZ(-1);
}
