#include "arena/ArenaPrizeDlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "gamedata/arena/ArenaDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/Awards.h"
#include "player/arena/ArenaBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr Size Plate = {740, 70}, Box = {740, 180};
constexpr int Digits = 1;

} // namespace

ArenaPrizeDlg::ArenaPrizeDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_prize_explain.png");
    hasCloseButton();
    double middle = bg()->size().width / 2;
    auto* plate = place(bg()->add<NinePatch>(commonImage("info_bg_75.png"), Plate), {middle, 380});
    auto addRank = [plate](int words, int64_t rank, double x) {
        auto* label = plate->add<Label>(coloredText("ArenaText", words), FONTS_SIZE_SMALL);
        place(label, {x, Plate.height / 2}, Left);
        auto* number = plate->add<BitmapLabel>(numberFont(Digits), std::to_string(rank));
        place(number, {x + label->size().width + 8, Plate.height / 2}, Left);
    };
    const Arena& arena = session<Arena>();
    addRank(22, arena.rank, 40);
    addRank(23, arena.bestRank, 390);

    auto* title = bg()->add<Label>(coloredText("ArenaText", 24), FONTS_SIZE_MEDIUM);
    place(title, {middle - Plate.width / 2 + 40, 306}, Left);
    if (auto award = ArenaDM::getAwardByRank(arena.rank))
        bg()->addChild(place(createAwardLine(award->awards).get(),
                             title->position() + Vec2{title->size().width + 12, 0}, Left));
    place(bg()->add<NinePatch>(commonImage("info_bg_8.png"), Box), {middle, 186});
}
