#include "home/encyclopedia/HeroExlpainDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Board = {878, 496};

/// The number of a class is that in the file of its mark.
struct HeroClass {
    int number;
    int name, description; ///< in `HeroText`
    Color color;
};
constexpr HeroClass classes[] = {
    {1, 76, 73, {26, 182, 243}}, {2, 77, 74, {59, 232, 80}}, {3, 78, 75, {255, 10, 83}}};

} // namespace

HeroExlpainDlg::HeroExlpainDlg()
    : BaseDialog("dlg_bg_3.png", {.size = Board}) {
    closeOutside();
    auto* plate = place(bg()->add<Sprite>(commonImage("style_16.png")), {Board.width / 2, Board.height - 12});
    place(plate->add<Sprite>("image/title/ui/title_hero_ill.png"), middleOf(plate));
    double line = Board.height - 120;
    for (const HeroClass& each : classes) {
        std::string mark = "hero_vocation_" + std::to_string(each.number) + ".png";
        place(bg()->add<Sprite>(commonImage(mark)), {76, line})->setScale(1.4);
        place(bg()->add<Label>(text("HeroText", each.name), FONTS_SIZE_HUGE, each.color), {118, line}, Left);
        auto* words = bg()->add<Label>(text("HeroText", each.description), FONTS_SIZE_BIG);
        words->setBox({700, 80});
        words->setAlign(Align::Left, VerticalAlign::Middle);
        place(words, {118, line - 50}, Left);
        line -= 130;
    }
}
