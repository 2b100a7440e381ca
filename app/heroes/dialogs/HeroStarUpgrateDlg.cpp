#include "heroes/dialogs/HeroStarUpgrateDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr double RowPitch = 35;
constexpr Color Green = {60, 255, 0};

struct Entry {
    int caption;
    Attribute attribute;
};
constexpr Entry Entries[][2] = {
    {{60, Attribute::maxHp}, {67, Attribute::magDef}},    {{61, Attribute::dodge}, {68, Attribute::crit}},
    {{62, Attribute::hurtAmp}, {69, Attribute::magCrit}}, {{63, Attribute::hurtDr}, {70, Attribute::energy}},
    {{64, Attribute::attack}, {71, Attribute::heal}},     {{65, Attribute::defence}, {72, Attribute::suck}},
    {{66, Attribute::magAtk}, {0, Attribute::maxHp}},
};

/// Numbers at the right are whole.
std::string written(Attribute attribute, double value, bool right) {
    return attribute == Attribute::suck ? fill("%d%%", {value * 100}) : fill(right ? "%d" : "%s", {value});
}

} // namespace

HeroStarUpgrateDlg::HeroStarUpgrateDlg(const HeroTable& before, const HeroTable& now)
    : RisenHeroDlg("image/title/dlg/title_hero_upgrade.png", now) {
    AttributeValues old = HeroValueDM::getHeroValueWithAddition(before);
    AttributeValues present = HeroValueDM::getHeroValueWithAddition(now);
    double y = box()->size().height - 28;
    for (const auto& row : Entries) {
        double left = 60;
        for (const auto& [caption, attribute] : row) {
            if (caption == 0) continue;
            double middle = y;
            bool right = attribute == row[1].attribute;
            auto* name = place(box()->add<Label>(coloredText("HeroText", caption), FONTS_SIZE_SMALL),
                               {left, middle}, Left);
            auto* value = place(
                box()->add<Label>(written(attribute, old[attribute], right), FONTS_SIZE_SMALL, Hue::Cream),
                {left + name->size().width + 8, middle}, Left);
            double gain = present[attribute] - old[attribute];
            place(box()->add<Label>("+ " + written(attribute, gain, right), FONTS_SIZE_SMALL,
                                    gain > 0 ? Green : Hue::Muted),
                  {value->position().x + value->size().width + 14, middle}, Left);
            left += box()->size().width / 2;
        }
        y -= RowPitch;
    }
}
