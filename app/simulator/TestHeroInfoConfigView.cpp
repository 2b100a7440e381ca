#include "simulator/TestHeroInfoConfigView.h"

#include "engine/pictures/Label.h"
#include "gamedata/heroes/DestinyDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/EquipDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/HeroHead.h"
#include "kit/lists/CardList.h"
#include "shell/Global.h"
#include "shell/UIDirector.h"
#include "simulator/NumberBox.h"
#include "simulator/TestShowAttrValueDlg.h"
#include "simulator/TestStartView.h"

namespace {

using TestData::HeroCfg;

constexpr size_t HeroesPerRow = 3;
constexpr double RowHeight = 124;
constexpr Rect ListArea = {46, 46, 336, 432};

/// Where the boxes stand: columns from the left, rows from the top.
constexpr Vec2 FirstBox = {456, 436}, BoxPitch = {111, 84};
Vec2 cell(double column, double row) {
    return {FirstBox.x + column * BoxPitch.x, FirstBox.y - row * BoxPitch.y};
}

struct Field {
    const char* caption;
    size_t column;
    int x, y;
    std::optional<NumberBox::Bounds> bounds;
};

std::vector<Field> fields() {
    using namespace TestData;
    using Bounds = NumberBox::Bounds;
    Bounds equip = {0, EquipDM::getEquipMaxLv(1), 1, 1};
    Bounds shenBing = {0, EquipDM::getEquipMaxLv(EquipDM::EQUIP_TYPE_SHENBING), 1, 1};
    Bounds quality = {0, 4, 1, 1}, star = {0, 3, 1, 1};
    return {
        {"等级", Level, 2, 0, Bounds{1, 80, 80, 1}},
        {"星级", Star, 3, 0, Bounds{1, 5, 5, 5}},
        {"天命等级", Destiny, 4, 0, Bounds{0, DestinyDM::getMaxLevelinDestiny(), 0, 0}},
        {"技能一", Skill, 0, 1, Bounds{1, 80, 1, 1}},
        {"技能二", Skill + 1, 1, 1, Bounds{0, 80, 0, 1}},
        {"技能三", Skill + 2, 2, 1, Bounds{0, 60, 60, 1}},
        {"技能四", Skill + 3, 3, 1, Bounds{0, 40, 40, 1}},
        {"宝物技等级", GemSkill, 4, 1, {}},
        {"装备一", Equip, 0, 2, equip},
        {"装备二", Equip + 1, 1, 2, equip},
        {"装备三", Equip + 2, 2, 2, equip},
        {"装备四", Equip + 3, 3, 2, equip},
        {"神兵", ShenBing, 4, 2, shenBing},
        {"宝物一品质", GemQuality, 0, 3, quality},
        {"宝物二品质", GemQuality + 1, 1, 3, quality},
        {"宝物三品质", GemQuality + 2, 2, 3, quality},
        {"宝物一星级", GemStar, 0, 4, star},
        {"宝物二星级", GemStar + 1, 1, 4, star},
        {"宝物三星级", GemStar + 2, 2, 4, star},
    };
}

} // namespace

TestHeroInfoConfigView::TestHeroInfoConfigView(TestData::Side side, int slot, int64_t heroId)
    : UIView("TestHeroInfoConfigView")
    , side_(side)
    , slot_(slot) {
    setTitleText(side == TestData::PLAYER_HERO ? "我方武将" : "敌方武将");
    addList();
    for (const Field& field : fields())
        boxes_[field.column] =
            place(getPanel()->add<NumberBox>(field.caption, field.bounds), cell(field.x, field.y));
    addButtons();
    const std::vector<HeroTable>& heroes = TestData::getAllHeros(side);
    if (heroId == 0 && !heroes.empty()) heroId = heroes[0].heroId;
    chose(heroId);
    list_->show(list_->placeOf(heroId, &HeroTable::heroId));
}

void TestHeroInfoConfigView::addList() {
    list_ = getPanel()->add<CardList<HeroTable>>(
        ListArea, HeroesPerRow, RowHeight, [this](Node* card, const HeroTable& hero) {
            double middle = card->size().width / 2;
            auto* head = place(card->add<HeroHead>(hero), {middle, 74});
            head->setScale(0.66);
            if (hero.heroId == currId_) head->setCover(HeroHead::Chosen);
            std::string power = "战力:" + std::to_string(hero.heroLv * 100);
            place(card->add<Label>(power, FONTS_SIZE_TINY, Hue::Cream), {middle, 14}, Center);
        });
    list_->whenTapped([this](const HeroTable& hero) { chose(hero.heroId); });
    list_->fill(TestData::getAllHeros(side_));
    list_->createSlider();
}

void TestHeroInfoConfigView::addButtons() {
    auto add = [this](const char* look, Size size, Vec2 point, void (TestHeroInfoConfigView::*tapped)(),
                      const char* words) {
        return place(getPanel()->add<MenuButton>(
                         ButtonLook(look, size), [this, tapped] { (this->*tapped)(); }, words,
                         MenuButton::BUTTON_SMALL_LABEL_COLOR),
                     point);
    };
    add("btn_1", {210, 56}, cell(3.5, 3), &TestHeroInfoConfigView::showAttrValueCallback, "查看属性值");
    fightBtn_ = add("btn_1", {100, 56}, cell(3, 4), &TestHeroInfoConfigView::switchFight, "");
    add("btn_2", {100, 56}, cell(4, 4), &TestHeroInfoConfigView::okCallback, "确定");
}

void TestHeroInfoConfigView::chose(int64_t heroId) {
    currId_ = heroId;
    list_->renew();
    showHero();
    showCfg();
    showFightButton();
}

void TestHeroInfoConfigView::showHero() {
    if (card_) card_->remove();
    card_ = place(getPanel()->add<Node>(), cell(0, 0));
    if (!hero()) return;
    card_->add<HeroHead>(*hero(), false)->setScale(0.64);
    place(card_->add<Label>(hero()->kind->heroName, FONTS_SIZE_MEDIUM, Hue::Gold), {58, 18}, Left);
    place(card_->add<Label>("武将Id: " + std::to_string(currId_), FONTS_SIZE_TINY, Hue::Cream), {58, -18},
          Left);
}

void TestHeroInfoConfigView::showCfg() {
    if (!hero()) return;
    std::vector<HeroCfg> rows = TestData::readAllHeroCfg(side_);
    if (rows.empty()) rows = {TestData::getHeroCfg(*hero())};
    auto row = std::ranges::find(rows, currId_, [](const HeroCfg& each) { return each[TestData::Id]; });
    // Who was never set up begins with what stands there.
    if (row == rows.end()) return;
    for (size_t column = TestData::Id + 1; column < row->size(); ++column)
        boxes_[column]->setValue((*row)[column]);
}

void TestHeroInfoConfigView::okCallback() {
    std::vector<HeroCfg> rows;
    for (const HeroTable& hero : TestData::getAllHeros(side_)) {
        HeroCfg& row = rows.emplace_back(TestData::getHeroCfg(hero));
        if (hero.heroId != currId_) continue;
        for (size_t column = TestData::Id + 1; column < row.size(); ++column)
            row[column] = boxes_[column]->value();
    }
    TestData::writeAllHeroCfg(rows, side_);
    list_->refill(TestData::getAllHeros(side_));
    showHero();
}

void TestHeroInfoConfigView::showAttrValueCallback() {
    if (hero()) make<TestShowAttrValueDlg>(*hero(), side_)->open();
}

void TestHeroInfoConfigView::switchFight() {
    if (int slot = TestData::findHeroInList(side_, currId_))
        TestData::setHeroAtIndex(side_, slot, 0);
    else
        TestData::setHeroAtIndex(side_, slot_, currId_);
    showFightButton();
}

void TestHeroInfoConfigView::showFightButton() {
    fightBtn_->setLabel(TestData::findHeroInList(side_, currId_) ? "下阵" : "上阵");
}

void TestHeroInfoConfigView::onReturnCallback() {
    UIDirector::pushUI(make<TestStartView>(), UIDirector::UI_LEVEL_SECOND, true);
}
