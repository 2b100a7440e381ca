#include "heroes/pages/AttributePage.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/SolderDM.h"
#include "heroes/pages/SubPages.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/GridList.h"
#include "kit/text/AttributeRows.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <cstdio>

namespace {

constexpr Size Area = {510, 440};
constexpr double RowHeight = 40;
constexpr double BondHeight = 92;

/// One value with its caption's number in the texts.
struct Entry {
    int caption;
    Attribute attribute;
};
struct Row {
    Entry left, right;
};

constexpr Row Growths[] = {
    {{64, Attribute::attack}, {60, Attribute::maxHp}},   {{65, Attribute::defence}, {62, Attribute::hurtAmp}},
    {{63, Attribute::hurtDr}, {68, Attribute::crit}},    {{61, Attribute::dodge}, {66, Attribute::magAtk}},
    {{69, Attribute::magCrit}, {67, Attribute::magDef}},
};

void addBand(Node* row, size_t index) {
    if (index % 2 > 0) return;
    Size size = {row->size().width - 8, row->size().height - 2};
    place(row->add<NinePatch>(commonImage("info_bg_85.png"), size), middleOf(row))->setOpacity(170);
}

void addValue(Node* row, double left, const AttributeEntry& entry) {
    auto* name = row->add<Label>(entry.caption, FONTS_SIZE_TINY, Hue::Muted);
    place(name, {left, row->size().height / 2}, Left);
    auto* number = row->add<Label>(entry.value, FONTS_SIZE_SMALL, Hue::Cream);
    place(number, {left + name->size().width + 6, row->size().height / 2}, Left);
}

AttributeEntry growth(const Entry& entry, const AttributeValues& values) {
    char number[32];
    std::snprintf(number, sizeof number, "%.2f", values[entry.attribute]);
    return {text("HeroText", entry.caption), number};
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
    auto* list = page->add<GridList>(
        Rect{4, 104, size.width - 8, size.height - 110}, 1, RowHeight, [this](Node* row, size_t i) {
            FormationPurpose purpose = isOwn() ? HERO_FIGHT_FOR_COMBAT : HERO_FIGHT_FOR_NONE;
            auto values = HeroValueDM::getHeroValueWithAddition(hero(), purpose);
            auto entries = attributeRows(hero(), values)[i];
            addBand(row, i);
            addValue(row, 18, entries[0]);
            addValue(row, 262, entries[1]);
        });
    list->fill(attributeRows(hero(), {}).size());
    lists_.push_back(list);

    auto* about = page->add<Label>(hero().kind->descs1, FONTS_SIZE_TINY, Hue::Cream);
    place(about, {size.width / 2, 68})->setBox({470, 62});
    about->setAlign(Align::Left, VerticalAlign::Middle);
    auto* advice = place(page->add<Label>(hero().kind->descs2, FONTS_SIZE_TINY, Hue::Bad), {18, 20}, Left);
    fit(advice, 470);
}

void AttributePage::addGrowth(Node* page) {
    Size size = page->size();
    auto* list = page->add<GridList>(
        Rect{4, 6, size.width - 8, size.height - 12}, 1, RowHeight, [this](Node* row, size_t i) {
            AttributeValues values = HeroDM::getAttrStar(heroId(), hero().heroStar, hero().heroStarStep);
            const auto& [left, right] = Growths[i];
            addBand(row, i);
            addValue(row, 18, growth(left, values));
            addValue(row, 262, growth(right, values));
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
            constexpr double NameX = 16, EffectX = 134;
            auto* name = row->add<Label>(bond.name + ": ", FONTS_SIZE_SMALL, color);
            fit(place(name, {NameX, middle + (locked ? 14 : 0)}, Left), EffectX - NameX);
            auto* effect = place(row->add<Label>(bond.desc, FONTS_SIZE_TINY, color), {EffectX, middle}, Left);
            effect->setBox({356, 84});
            effect->setAlign(Align::Left, VerticalAlign::Middle);
            if (!locked) return;
            std::string level = fill(text("HeroText", 88), {bond.level});
            place(row->add<Label>(level, FONTS_SIZE_TINY, Hue::Gold), {14, middle - 16}, Left);
        });
    list->fill(SolderDM::getHeroSolder(heroId()).size());
    lists_.push_back(list);
}
