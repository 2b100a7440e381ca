#include "heroes/pages/AttributePage.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/services/Nth.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/SolderDM.h"
#include "heroes/pages/SubPages.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/CardList.h"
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

/// Every other row lies on a band.
void addBand(Node* row, int number) {
    if (number % 2 == 0) return;
    Size size = {row->size().width - 8, row->size().height - 2};
    place(row->add<NinePatch>(commonImage("info_bg_85.png"), size), middleOf(row))->setOpacity(170);
}

Rect inner(const Node* page) {
    return {4, 6, page->size().width - 8, page->size().height - 12};
}

void addValue(Node* row, double left, const AttributeEntry& entry) {
    auto* name = row->add<Label>(entry.caption, FONTS_SIZE_TINY);
    place(name, {left, row->size().height / 2}, Left);
    auto* number = row->add<Label>(entry.value, FONTS_SIZE_SMALL, Hue::Cream);
    place(number, {left + name->size().width + 6, row->size().height / 2}, Left);
}

AttributeEntry growth(const Entry& entry, const AttributeValues& values) {
    char number[32];
    std::snprintf(number, sizeof number, "%.2f", values[entry.attribute]);
    return {coloredText("HeroText", entry.caption), number};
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
    for (CardList<int>* list : lists_) list->renew();
}

void AttributePage::fillPage(Node* page, size_t index) {
    index == 0 ? addAttributes(page) : index == 1 ? addGrowth(page) : addBonds(page);
}

void AttributePage::addAttributes(Node* page) {
    Size size = page->size();
    auto draw = [this](Node* row, int number) {
        FormationPurpose purpose = isOwn() ? HERO_FIGHT_FOR_COMBAT : HERO_FIGHT_FOR_NONE;
        auto values = HeroValueDM::getHeroValueWithAddition(hero(), purpose);
        auto entries = nth(attributeRows(hero(), values), number);
        addValue(row, 18, entries[0]);
        addValue(row, 262, entries[1]);
    };
    addRows(page, {4, 104, size.width - 8, size.height - 110}, RowHeight, attributeRows(hero(), {}).size(),
            draw);

    auto* about = page->add<Label>(hero().kind->descs1, FONTS_SIZE_TINY, Hue::Cream);
    place(about, {size.width / 2, 68})->setBox({470, 62});
    about->setAlign(Align::Left, VerticalAlign::Middle);
    auto* advice = place(page->add<Label>(hero().kind->descs2, FONTS_SIZE_TINY, Hue::Bad), {18, 20}, Left);
    fit(advice, 470);
}

void AttributePage::addGrowth(Node* page) {
    auto draw = [this](Node* row, int number) {
        AttributeValues values = HeroDM::getAttrStar(heroId(), hero().heroStar, hero().heroStarStep);
        const auto& [left, right] = Growths[number - 1];
        addValue(row, 18, growth(left, values));
        addValue(row, 262, growth(right, values));
    };
    addRows(page, inner(page), RowHeight, std::size(Growths), draw);
}

void AttributePage::addBonds(Node* page) {
    auto draw = [this](Node* row, int number) {
        constexpr Color Active = {114, 243, 5}, Open = {255, 233, 209}, Locked = {121, 117, 118};
        const Solder& bond = *nth(SolderDM::getHeroSolder(heroId()), number);
        auto state = SolderDM::getHeroSolderState(HERO_FIGHT_FOR_COMBAT, hero(), bond);
        bool locked = state == SolderDM::State::LevelTooLow;
        bool active = state == SolderDM::State::Active && isOwn();
        Color color = locked ? Locked : active ? Active : Open;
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
    };
    addRows(page, inner(page), BondHeight, SolderDM::getHeroSolder(heroId()).size(), draw);
}

void AttributePage::addRows(Node* page, Rect place, double height, size_t count,
                            std::function<void(Node*, int)> draw) {
    auto* list = page->add<CardList<int>>(place, 1, height, [draw = std::move(draw)](Node* row, int number) {
        addBand(row, number);
        draw(row, number);
    });
    list->fill(numbers(1, static_cast<int>(count)));
    lists_.push_back(list);
}
