#include "lineup/result/BalanceDlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/ColorLayer.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/Lord.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/text/NumberHelper.h"
#include "lineup/result/BalanceHeroExpView.h"
#include "lineup/result/PrizeListView.h"
#include "player/battle/FightGameBO.h"
#include "shell/ManagerSound.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr double HeroRow = 695;
constexpr double HeroStep = 1.5; // seconds

std::string gain(double amount) {
    return "+" + NumberHelper::whole(amount);
}

} // namespace

BalanceDlg::BalanceDlg(Fight game, bool success, const std::string& picture, const DialogLook& look)
    : BaseDialog(picture, look)
    , game_(std::move(game))
    , success_(success) {
    ManagerSound::stopMusic();
    ManagerSound::playSound(success ? "ui_battle_win" : "ui_battle_lose");
}

double BalanceDlg::panelMiddle() const {
    return (bg()->size().width - board_) / 2;
}

double BalanceDlg::bandMiddle(const Node* row) {
    return row->size().height / 2 - 11;
}

void BalanceDlg::onShowLight() {
    auto* light =
        bg()->add<Sprite>(commonImage(success_ ? "balance/success_light.png" : "balance/fail_light.png"));
    place(light, {panelMiddle(), bg()->size().height + 20})->setScale(2);
    light->setZ(-1);
    light->run(repeatForever(rotateBy(4, 360)));
}

Node* BalanceDlg::onShowTeamData(Vec2 middle) {
    constexpr int Digits = 4;
    const FightGame::Result& result = game_->result;
    auto* row = place(bg()->add<Sprite>(commonImage("balance/team_bg.png")), middle);
    double height = bandMiddle(row);
    auto addValue = [&](double x, double end, const char* picture, const std::string& value, double scale) {
        auto* label = place(row->add<Sprite>(commonImage(picture)), {x, height}, Left);
        auto* number = row->add<BitmapLabel>(numberFont(Digits), value);
        x += label->size().width + 8;
        fit(place(number, {x, height}, Left), end - x, scale);
    };
    addValue(40, 180, "label_lv.png", std::to_string(session<Lord>().level), 1.4);
    addValue(190, 325, "label_exp.png", gain(static_cast<double>(result.exp)), 1);
    addValue(335, 490, "icon_coin.png", gain(result.coin), 1);
    return row;
}

void BalanceDlg::onShowHeroExp(Vec2 middle) {
    auto* row = place(bg()->add<Node>(), middle);
    const std::vector<HeroUpgrade>& upgrades = game_->result.heroes;
    for (const HeroTable* hero : getFightList(FightGameBO::getHeroFightFor(*game_))) {
        if (!hero) continue;
        size_t i = heroes_.size();
        auto* view = row->add<BalanceHeroExpView>(*hero, i < upgrades.size() ? upgrades[i] : HeroUpgrade());
        view->setPosition(HeroRow * ((static_cast<double>(i) + 0.5) / SLOTS - 0.5), 0);
        heroes_.push_back(view);
    }
}

void BalanceDlg::onStartHeroExp(std::function<void()> done) {
    for (BalanceHeroExpView* hero : heroes_) hero->startShow();
    after(HeroStep, std::move(done));
}

PrizeListView* BalanceDlg::onShowPrize(Rect area, size_t visible, const std::vector<Award>& prizes) {
    return bg()->add<PrizeListView>(area, visible, prizes);
}

void BalanceDlg::onShowReport(const BalanceReportView::Side& mine, const BalanceReportView::Side& enemies) {
    bg()->setVisible(false);
    auto* page = add<Node>();
    page->setSize(size());
    page->add<ColorLayer>(Color{0, 0, 0}, 120);
    place(page->add<BalanceReportView>(mine, enemies), middleOf(page));
    page->onTouch([this, page](const Touch& touch) {
        if (touch.phase != TouchPhase::Ended) return true;
        bg()->setVisible(true);
        page->remove();
        return true;
    });
}

void BalanceDlg::addReportButton(Node* row) {
    auto show = [this] {
        onShowReport(
            {getFightList(FightGameBO::getHeroFightFor(*game_)), game_->myDamage},
            {game_->groups.empty() ? FightList() : heroesOf(game_->groups.back()), game_->enemyDamage});
    };
    auto* button = row->add<MenuButton>("btn_1", show, text("BalanceText", 1), textColor("BalanceText", 1));
    place(button, {row->size().width - 100, bandMiddle(row)});
    button->setScale(0.85);
}
