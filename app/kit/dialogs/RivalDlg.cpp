#include "kit/dialogs/RivalDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/world/Screen.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ArenaRivalFormatView.h"
#include "kit/icons/LordPortrait.h"
#include "player/arena/ArenaBO.h"
#include "shell/Global.h"

namespace {

constexpr Size Card = {395, 580};
constexpr double Column = 152;
constexpr double LinePitch = 32;
constexpr Color CaptionColor = {255, 255, 190}, ValueColor = {248, 230, 0};

} // namespace

RivalDlg::RivalDlg(const Rival& rival)
    : Dialog(0, make<NinePatch>(commonImage("info_bg_35.png"), Card),
             {Screen::size().width / 2, Screen::size().height / 2}) {
    closeOutside();
    place(bg()->add<LordPortrait>(rival.portrait), {84, Card.height - 86});
    double line = Card.height - 44;
    std::string heading = rival.name + "  Lv." + std::to_string(rival.level);
    place(bg()->add<Label>(heading, FONTS_SIZE_MEDIUM, Hue::Gold), {Column, line}, Left);
    for (const auto& [caption, value] : rival.lines) {
        line -= LinePitch;
        auto* words = place(bg()->add<Label>(caption, FONTS_SIZE_SMALL, CaptionColor), {Column, line}, Left);
        place(bg()->add<Label>(value, FONTS_SIZE_SMALL, ValueColor), {Column + words->size().width, line},
              Left);
    }
    auto* panel =
        place(bg()->add<NinePatch>(commonImage("info_bg_75.png"), Size{340, 330}), {Card.width / 2, 226});
    FightList heroes = heroesOf(rival.lineup ? *rival.lineup : ArenaBO::getRivalHeros());
    place(panel->add<ArenaRivalFormatView>(heroes), middleOf(panel));
    place(bg()->add<Label>(rival.footer, FONTS_SIZE_SMALL, Hue::Muted), {Card.width / 2, 34});
}
