#include "heroes/dialogs/HeroStarUpgrateDlg.h"

#include "engine/Label.h"
#include "engine/NinePatch.h"
#include "engine/Sprite.h"
#include "gamedata/HeroValueDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/HeroHead.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <cstdio>

namespace {

constexpr Size Board = {878, 496};
constexpr Size Box = {740, 265};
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

std::string written(Attribute attribute, double value) {
    bool share = attribute == Attribute::suck;
    char digits[32];
    std::snprintf(digits, sizeof digits, "%.4g", share ? value * 100 : value);
    if (value >= 1000) return std::to_string(static_cast<int64_t>(value));
    return digits + std::string(share ? "%" : "");
}

} // namespace

void addTriumph(Node* board, const std::string& title, const HeroTable& hero) {
    double middle = board->size().width / 2, top = board->size().height;
    auto* light = place(board->add<Sprite>(commonImage("light_3.png")), {middle, top - 100});
    light->run(repeatForever(rotateBy(3, 360)));
    place(board->add<HeroHead>(hero), {middle, top - 104})->setScale(0.9);
    auto* plate = place(board->add<Sprite>(commonImage("style_16.png")), {middle, top - 8});
    place(plate->add<Sprite>(title), middleOf(plate));
}

HeroStarUpgrateDlg::HeroStarUpgrateDlg(const HeroTable& before, const HeroTable& now)
    : BaseDialog("dlg_bg_3.png", {.size = Board}) {
    addTriumph(bg(), "image/title/dlg/title_hero_upgrade.png", now);
    auto* box = place(bg()->add<NinePatch>(commonImage("info_bg_8.png"), Box), {Board.width / 2, 168});
    AttributeValues old = HeroValueDM::getHeroValueWithAddition(before);
    AttributeValues present = HeroValueDM::getHeroValueWithAddition(now);
    double y = Box.height - 28;
    for (const auto& row : Entries) {
        double left = 60;
        for (const auto& [caption, attribute] : row) {
            if (caption == 0) continue;
            double middle = y;
            auto* name = place(box->add<Label>(text("HeroText", caption), FONTS_SIZE_SMALL, Hue::Muted),
                               {left, middle}, Left);
            auto* value =
                place(box->add<Label>(written(attribute, old[attribute]), FONTS_SIZE_SMALL, Hue::Cream),
                      {left + name->size().width + 8, middle}, Left);
            double gain = present[attribute] - old[attribute];
            place(box->add<Label>("+ " + written(attribute, gain), FONTS_SIZE_SMALL,
                                  gain > 0 ? Green : Hue::Muted),
                  {value->position().x + value->size().width + 14, middle}, Left);
            left += Box.width / 2;
        }
        y -= RowPitch;
    }
}

void HeroStarUpgrateDlg::onShowEnd() {
    closeByAnyTap(this);
}

void closeByAnyTap(Dialog* dialog) {
    dialog->onTouch([dialog](const Touch& touch) {
        if (touch.phase == TouchPhase::Ended) dialog->startCloseDialog();
        return true;
    });
}
