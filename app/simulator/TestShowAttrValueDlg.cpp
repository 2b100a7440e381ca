#include "simulator/TestShowAttrValueDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/SolderDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/text/AttributeRows.h"
#include "shell/Global.h"

namespace {

constexpr double Pitch = 44;

AttributeValues valuesOf(const HeroTable& hero, TestData::Side side) {
    AttributeValues values = HeroValueDM::getHeroValueWithAddition(hero);
    bool hasBonds = TestData::FIGHT_WITH_COOPERATE && side == TestData::PLAYER_HERO &&
                    TestData::findHeroInList(side, hero.heroId) > 0;
    if (!hasBonds) return values;
    AttributeValues percent = SolderDM::getHeroJiPanAttr(TestData::getFightList(side), hero);
    for (size_t i = 0; i < values.all.size(); ++i) {
        auto attribute = static_cast<Attribute>(i);
        bool isShare = attribute == Attribute::suck || attribute == Attribute::thorns;
        values.all[i] += (isShare ? 1 : values.all[i]) * percent.all[i] / 100;
    }
    return values;
}

} // namespace

TestShowAttrValueDlg::TestShowAttrValueDlg(const HeroTable& hero, TestData::Side side)
    : BaseDialog("dlg_bg_1.png", {.size = {560, 490}}) {
    Vec2 corner = {46, bg()->size().height - 100};
    for (const auto& row : attributeRows(hero, valuesOf(hero, side))) {
        for (size_t i = 0; i < row.size(); ++i) {
            auto* caption = bg()->add<Label>(row[i].caption.text, FONTS_SIZE_SMALL, Hue::Brown);
            place(caption, corner + Vec2{static_cast<double>(i) * 244, 0}, Left);
            place(bg()->add<Label>(row[i].value, FONTS_SIZE_SMALL, Hue::Ink),
                  caption->position() + Vec2{caption->size().width + 6, 0}, Left);
        }
        corner.y -= Pitch;
    }
    hasCloseButton();
    closeOutside();
}
