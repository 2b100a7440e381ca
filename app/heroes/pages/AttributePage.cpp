#include "heroes/pages/AttributePage.h"

#include "engine/Label.h"
#include "engine/NinePatch.h"
#include "gamedata/FormulaDM.h"
#include "gamedata/HeroDM.h"
#include "gamedata/HeroValueDM.h"
#include "gamedata/SolderDM.h"
#include "heroes/pages/SubPages.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/GridList.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <cstdio>

namespace {

constexpr Size Area = {510, 440};
constexpr double RowHeight = 40;
constexpr double BondHeight = 92;

/// One value with its caption's number in the texts, and the number of its unit if it has one.
struct Entry {
    int caption;
    Attribute attribute;
};
struct Row {
    Entry left, right;
};

/// The three that belong to the main skill rather than to the attributes stand before these.
constexpr Row Attributes[] = {
    {{61, Attribute::dodge}, {68, Attribute::crit}},    {{62, Attribute::hurtAmp}, {69, Attribute::magCrit}},
    {{63, Attribute::hurtDr}, {70, Attribute::energy}}, {{64, Attribute::attack}, {71, Attribute::heal}},
    {{65, Attribute::defence}, {72, Attribute::suck}},
};
constexpr Row Growths[] = {
    {{64, Attribute::attack}, {60, Attribute::maxHp}},   {{65, Attribute::defence}, {62, Attribute::hurtAmp}},
    {{63, Attribute::hurtDr}, {68, Attribute::crit}},    {{61, Attribute::dodge}, {66, Attribute::magAtk}},
    {{69, Attribute::magCrit}, {67, Attribute::magDef}},
};

/// Values below 1 are shares.
std::string written(double value) {
    if (value < 1) return std::to_string(static_cast<int64_t>(value * 100 + 1e-9)) + "%";
    return std::to_string(static_cast<int64_t>(value));
}

void addBand(Node* row, size_t index) {
    if (index % 2 > 0) return;
    Size size = {row->size().width - 8, row->size().height - 2};
    place(row->add<NinePatch>(commonImage("info_bg_85.png"), size), middleOf(row))->setOpacity(170);
}

void addValue(Node* row, double left, int caption, const std::string& value) {
    auto* name = row->add<Label>(text("HeroText", caption), FONTS_SIZE_TINY, Hue::Muted);
    place(name, {left, row->size().height / 2}, Left);
    auto* number = row->add<Label>(value, FONTS_SIZE_SMALL, Hue::Cream);
    place(number, {left + name->size().width + 6, row->size().height / 2}, Left);
}

struct Shown {
    int caption;
    std::string value;
};
using ShownRow = std::array<Shown, 2>;

std::vector<ShownRow> attributesOf(const HeroTable& hero, bool own) {
    AttributeValues values =
        HeroValueDM::getHeroValueWithAddition(hero, own ? HERO_FIGHT_FOR_COMBAT : HERO_FIGHT_FOR_NONE);
    const HeroKind& kind = *hero.kind;
    double cells = FormulaDM::needMp(kind.spacial) / (FormulaDM::maxMp / 3);
    std::vector<ShownRow> rows = {
        {{{58, written(cells) + text("HeroText", 86)}, {66, written(values[Attribute::magAtk])}}},
        {{{57, written(kind.actBp)}, {67, written(values[Attribute::magDef])}}},
        {{{59, written(kind.skillCd) + text("HeroText", 87)}, {60, written(values[Attribute::maxHp])}}},
    };
    for (const auto& [left, right] : Attributes)
        rows.push_back({{{left.caption, written(values[left.attribute])},
                         {right.caption, written(values[right.attribute])}}});
    return rows;
}

std::string decimals(double value) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", value);
    return text;
}

} // namespace

AttributePage::AttributePage(const ShownHero& shown)
    : HeroPage(shown, Area)
    , pages_(add<SubPages>(
          Area, std::vector<std::string>{text("HeroText", 149), text("HeroText", 151), text("HeroText", 150)},
          [this](Node* page, size_t index) { fillPage(page, index); })) {
    pages_->setPageIndex(0);
}

void AttributePage::refresh() {
    for (GridList* list : lists_) list->refill(list->count());
}

void AttributePage::fillPage(Node* page, size_t index) {
    index == 0 ? addAttributes(page) : index == 1 ? addGrowth(page) : addBonds(page);
}

void AttributePage::addAttributes(Node* page) {
    Size size = page->size();
    auto* list = page->add<GridList>(Rect{4, 104, size.width - 8, size.height - 110}, 1, RowHeight,
                                     [this](Node* row, size_t i) {
                                         ShownRow values = attributesOf(hero(), isOwn())[i];
                                         addBand(row, i);
                                         addValue(row, 18, values[0].caption, values[0].value);
                                         addValue(row, 262, values[1].caption, values[1].value);
                                     });
    list->fill(3 + std::size(Attributes));
    lists_.push_back(list);

    auto* about = page->add<Label>(hero().kind->descs1, FONTS_SIZE_TINY, Hue::Cream);
    place(about, {size.width / 2, 68})->setBox({470, 62});
    about->setAlign(Align::Left, VerticalAlign::Middle);
    auto* advice = place(page->add<Label>(hero().kind->descs2, FONTS_SIZE_TINY, Hue::Bad), {18, 20}, Left);
    advice->setScale(std::min(1.0, 470 / std::max(advice->size().width, 1.0)));
}

void AttributePage::addGrowth(Node* page) {
    Size size = page->size();
    auto* list = page->add<GridList>(
        Rect{4, 6, size.width - 8, size.height - 12}, 1, RowHeight, [this](Node* row, size_t i) {
            AttributeValues values = HeroDM::getAttrStar(heroId(), hero().heroStar, hero().heroStarStep);
            const auto& [left, right] = Growths[i];
            addBand(row, i);
            addValue(row, 18, left.caption, decimals(values[left.attribute]));
            addValue(row, 262, right.caption, decimals(values[right.attribute]));
        });
    list->fill(std::size(Growths));
    lists_.push_back(list);
}

void AttributePage::addBonds(Node* page) {
    Size size = page->size();
    auto* list = page->add<GridList>(
        Rect{4, 6, size.width - 8, size.height - 12}, 1, BondHeight, [this](Node* row, size_t i) {
            constexpr Color Active = {114, 243, 5}, Open = {255, 233, 209}, Locked = {121, 117, 118};
            const Solder& bond = *SolderDM::getHeroSolder(heroId())[i];
            auto state = SolderDM::getHeroSolderState(HERO_FIGHT_FOR_COMBAT, hero(), bond);
            bool locked = state == SolderDM::State::LevelTooLow;
            bool active = state == SolderDM::State::Active && isOwn();
            Color color = locked ? Locked : active ? Active : Open;
            addBand(row, i);
            double middle = row->size().height / 2;
            place(row->add<Label>(bond.name + ": ", FONTS_SIZE_SMALL, color), {16, middle + (locked ? 14 : 0)},
                  Left);
            auto* effect = place(row->add<Label>(bond.desc, FONTS_SIZE_TINY, color), {134, middle}, Left);
            effect->setBox({356, 84});
            effect->setAlign(Align::Left, VerticalAlign::Middle);
            if (!locked) return;
            std::string level = fill(text("HeroText", 88), {bond.level});
            place(row->add<Label>(level, FONTS_SIZE_TINY, Hue::Gold), {14, middle - 16}, Left);
        });
    list->fill(SolderDM::getHeroSolder(heroId()).size());
    lists_.push_back(list);
}
