#include "heroes/DestinyColumn.h"

#include "engine/pictures/Label.h"
#include "gamedata/heroes/DestinyDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/text/NumberHelper.h"
#include "shell/Global.h"
#include "tables/Texts.h"

DestinyColumn::DestinyColumn(int level, Size size, Color values)
    : NinePatch(commonImage("info_bg_115.png"), size) {
    constexpr Attribute shown[] = {Attribute::maxHp, Attribute::attack, Attribute::magAtk, Attribute::defence,
                                   Attribute::magDef};
    double pitch = size.height / 6.7, y = size.height - pitch * 0.85;
    name_ = add<Label>(fill(text("DestinyText", 2), {level}), FONTS_SIZE_SMALL, Hue::Gold);
    place(name_, {size.width / 2, y});
    const DestinyDM::Level* row = DestinyDM::getDataByLevel(level);
    int number = 0;
    for (Attribute attribute : shown) {
        y -= pitch;
        const std::string& name = textItem("DestinyText", 5, ++number);
        std::string value = row ? NumberHelper::whole(row->percent[attribute]) : "?";
        place(add<Label>(name, FONTS_SIZE_TINY, Hue::Muted), {size.width * 0.24, y}, Left);
        place(add<Label>("+" + value + "%", FONTS_SIZE_TINY, values), {size.width * 0.56, y}, Left);
    }
}

void DestinyColumn::addCondition(const std::string& words, Color color) {
    constexpr double Gap = 4, Edge = 8;
    auto* condition = add<Label>(words, FONTS_SIZE_TINY, color);
    fit(condition, size().width - 2 * Edge - name_->size().width - Gap);
    double width = name_->size().width + Gap + condition->size().width * condition->scale();
    place(name_, {(size().width - width) / 2, name_->position().y}, Left);
    place(condition, {(size().width + width) / 2, name_->position().y}, Right);
}
