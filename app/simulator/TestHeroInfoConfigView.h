#pragma once

#include "kit/UIView.h"
#include "simulator/TestData.h"

class Label;
class MenuButton;
class NumberBox;
template<class T>
class CardList;

/// The hero editor of the simulator: sets up any hero of a side, and sends it into the slot that it was opened
/// for.
class TestHeroInfoConfigView : public UIView {
public:
    /// Hero 0: the slot is empty.
    TestHeroInfoConfigView(TestData::Side side, int slot, int64_t heroId);

private:
    void addList();
    void addButtons();
    void chose(int64_t heroId);
    void showHero();
    void showCfg();
    void showAttrValueCallback();
    void okCallback();
    void switchFight();
    void showFightButton();
    void onReturnCallback() override;

    const HeroTable* hero() const { return TestData::getHeroById(side_, currId_); }

    TestData::Side side_;
    int slot_;
    int64_t currId_ = 0;
    CardList<HeroTable>* list_ = nullptr;
    /// What is shown of the chosen hero.
    Node* card_ = nullptr;
    /// By column; the first, for the id, has none.
    std::array<NumberBox*, TestData::Columns> boxes_ = {};
    MenuButton* fightBtn_ = nullptr;
};
