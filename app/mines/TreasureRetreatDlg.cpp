#include "mines/TreasureRetreatDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/text/RichLabel.h"
#include "player/mines/TreasureBO.h"
#include "tables/Texts.h"

TreasureRetreatDlg::TreasureRetreatDlg(const Mine& mine, Answered retreat)
    : MineQuestion(mine, std::move(retreat)) {
    double topup = mine.getMyTopup();
    const Value& words = textEntry("TreasureText", "retreatDesp")[topup > 0 ? "hasAward" : "nonAward"];
    if (topup <= 0) {
        setDesc(words["line1"].text() + "\n" + words["line2"].text());
        return;
    }
    double height = 290;
    auto addLine = [&](const Value& line, double amount) {
        auto* label = place(bg()->add<RichLabel>(), {140, height});
        label->print(line["desp1"].text(), FONTS_SIZE_SMALL, Hue::Cream);
        TreasureDM::Icon icon = TreasureDM::getYieldIcon(mine.ore);
        auto picture = make<Sprite>(icon.path);
        picture->setScale(icon.scale * 0.8);
        label->addIcon(picture);
        label->print(fill(line["desp2"].text(), {amount}), FONTS_SIZE_SMALL, Hue::Good);
        height -= 46;
    };
    addLine(words["line1"], topup);
    addLine(words["line2"], TreasureDM::getMyRetreatTopup(topup));
    place(bg()->add<Label>(words["line3"].text(), FONTS_SIZE_SMALL, Hue::Gold), {140, height}, Left);
}
