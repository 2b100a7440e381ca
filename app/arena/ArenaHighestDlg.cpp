#include "arena/ArenaHighestDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/ItemView.h"
#include "kit/text/RichLabel.h"
#include "player/arena/ArenaBO.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <cstdlib>

namespace {

constexpr Size Board = {560, 380};

std::string number(int64_t value) {
    return std::to_string(value);
}

} // namespace

ArenaHighestDlg::ArenaHighestDlg()
    : TriumphDlg(Board, "image/title/dlg/title_highest.png") {
    const Arena& arena = session<Arena>();
    auto addLine = [this](int words, double height) {
        auto* line = place(bg()->add<RichLabel>(), {110, height});
        line->print(text("ArenaText", words), FONTS_SIZE_MEDIUM, textColor("ArenaText", words));
        return line;
    };
    addLine(23, 282)->print(number(arena.oldRank), FONTS_SIZE_MEDIUM, Hue::Cream);
    auto* now = addLine(36, 224);
    now->print(number(arena.rank) + " (", FONTS_SIZE_MEDIUM, Hue::Good);
    now->addIcon(make<Sprite>(commonImage("arrow_3.png")));
    now->print(number(std::abs(arena.rank - arena.oldRank)) + ")", FONTS_SIZE_MEDIUM, Hue::Good);
    auto* award = addLine(37, 166);
    award->addIcon(createItemSprite(BAG_KIND_INGOT));
    award->print(" " + number(static_cast<int64_t>(arena.bestRankIngot)), FONTS_SIZE_MEDIUM, Hue::Gold);
    auto* ok = bg()->add<MenuButton>(
        "btn_2", [this] { startCloseDialog(); }, text("DialogText", 1));
    place(ok, {Board.width / 2, 70});
}
