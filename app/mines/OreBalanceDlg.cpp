#include "mines/OreBalanceDlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "gamedata/Lord.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "lineup/BattleFlow.h"
#include "lineup/HeroFightAdjustView.h"
#include "player/battle/FightGameBO.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr double TitleHeight = 258, OutcomeHeight = 196, ReportHeight = -24, ButtonHeight = -268;
constexpr double ReportScale = 0.84;

bool isReplay(const Fight& game) {
    return game->viewFor == VIEW_FOR_ORE_REPLAY;
}

bool isDefence(const Fight& game) {
    return isReplay(game) && game->combatId != session<Lord>().lordId;
}

void goToGarrison(const Fight& game) {
    bool shortcut = game->indicateData["indicate"] == true;
    int64_t treasureId = game->combatId;
    BattleFlow::leave(game);
    if (!shortcut) HeroFightAdjustView::openGarrison(treasureId);
}

} // namespace

OreBalanceDlg::OreBalanceDlg(const Fight& game, int star)
    : BalanceDlg(game, (star > 0) != isDefence(game), "",
                 {.position = Vec2{Screen::size().width / 2, Screen::size().height / 2}}) {
    addReport();
    addButton();
}

bool OreBalanceDlg::wasAttacked() const {
    return isDefence(game());
}

bool OreBalanceDlg::hasTakenMine() const {
    return !isReplay(game()) && !game()->result.drops.empty();
}

void OreBalanceDlg::addReport() {
    FightList attackers =
        isReplay(game()) ? heroesOf(game()->replayed) : getFightList(FightGameBO::getHeroFightFor(*game()));
    FightList defenders = game()->groups.empty() ? FightList() : heroesOf(game()->groups.front());
    BalanceReportView::Side attack{attackers, game()->myDamage}, defence{defenders, game()->enemyDamage};
    auto* report = wasAttacked() ? bg()->add<BalanceReportView>(defence, attack)
                                 : bg()->add<BalanceReportView>(attack, defence);
    place(report, {0, ReportHeight})->setScale(ReportScale);
}

void OreBalanceDlg::addButton() {
    bool taken = hasTakenMine();
    const std::string& words = taken ? text("BalanceText", 10) : text("DialogText", 3);
    auto leave = [this, taken] { taken ? goToGarrison(game()) : BattleFlow::leave(game()); };
    auto* button = bg()->add<MenuButton>("btn_2", leave, words);
    place(button, {0, ButtonHeight})->setSound("");
}

void OreBalanceDlg::onShowEnd() {
    auto* title =
        bg()->add<Sprite>(commonImage(success() ? "balance/title_success.png" : "balance/title_fail.png"));
    place(title, {0, TitleHeight})->setScale(1.8);
    title->run(sequence({delay(0.1), scaleTo(0.25, 1), delay(0.2), call([this] {
                             if (!wasAttacked()) showOutcome();
                         })}));
}

void OreBalanceDlg::showOutcome() {
    auto* line = place(bg()->add<Node>(), {0, OutcomeHeight});
    double end = 0;
    auto add = [line, &end](Ref<Node> piece, double scale = 1) {
        piece->setScale(scale);
        line->addChild(place(piece.get(), {end, 0}, Left));
        end += piece->size().width * scale;
    };
    auto word = [](const char* name) {
        return make<Sprite>(commonImage(std::string("balance/label_ore_") + name + ".png"));
    };
    if (success()) {
        constexpr double Rims = 15;
        add(word("success_1"));
        // One sentence, though each of its pictures has a rim around the letters.
        end -= Rims;
        add(word("success_3"));
    } else {
        add(word("fail"));
    }
    if (hasTakenMine()) {
        constexpr int Digits = 4;
        const Award& yield = game()->result.drops.front();
        end += 20;
        add(word("success_2"));
        Ref<Sprite> icon = createItemSprite(yield.kind, yield.id);
        add(icon, 44 / icon->size().height);
        add(make<BitmapLabel>(numberFont(Digits), NumberHelper::whole(yield.count)), 1.2);
    }
    line->setPosition(-end / 2, OutcomeHeight);
    line->setCascadeOpacity(true);
    line->run(fadeIn(0.15));
}
