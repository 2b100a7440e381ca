#include "lineup/result/FightBalanceDlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "gamedata/battle/ModeRow.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/trials/TrialDM.h"
#include "kit/Effect.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "lineup/BattleFlow.h"
#include "lineup/result/PrizeListView.h"
#include "player/battle/FightGameBO.h"
#include "player/campaign/TriggerBo.h"
#include "player/guide/NewerDM.h"
#include "player/trials/TrialBO.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double BelowMiddle = 40;
constexpr double ButtonScale = 0.8;

bool isWon(const FightGame& game, int star) {
    return TrialDM::isDrill(game.viewFor) ? star >= TrialBO::MF_SUCCESS_SCORE : star > 0;
}

bool canTryAgain(const FightGame& game) {
    const ModeRow& mode = modeRow(game.viewFor);
    if (!mode.again || mode.purpose != HERO_FIGHT_FOR_COMBAT) return mode.again;
    const Combat* combat = CombatDM::getById(game.combatId);
    bool once = game.viewFor == VIEW_FOR_CHAPTER && combat && !combat->isElite();
    return !once && NewerDM::showReturnBtn(game.combatId);
}

} // namespace

FightBalanceDlg::FightBalanceDlg(const Fight& game, int star)
    : BalanceDlg(game, isWon(*game, star), "dlg_bg_5.png",
                 {.position = Vec2{Screen::size().width / 2, Screen::size().height / 2 - BelowMiddle}})
    , star_(star) {
    onShowLight();
    success() ? onSuccess() : onFail();
}

void FightBalanceDlg::onSuccess() {
    TrialDM::isDrill(game()->viewFor) ? createScore() : createStar();
    const FightGame::Result& result = game()->result;
    place(bg()->add<Sprite>(commonImage("balance/balance_prize.png")), {130, 346});
    prizes_ = onShowPrize({50, 223, 350, 102}, 3, result.drops);
    place(bg()->add<Sprite>(commonImage("balance/balance_prize_extra.png")), {530, 346});
    extraPrizes_ = onShowPrize({455, 223, 230, 102}, 1, result.extraDrops);
    place(bg()->add<Sprite>(commonImage("style_14.png")), {panelMiddle(), 214});
    onShowHeroExp({panelMiddle() + 2, 118});
}

void FightBalanceDlg::onFail() {
    Vec2 head = {panelMiddle(), bg()->size().height};
    place(bg()->add<Sprite>(commonImage("balance/fight_fail.png")), head);
    place(bg()->add<Sprite>(commonImage("balance/fail_view_1.png")), head - Vec2{172, 210});
    place(bg()->add<Sprite>(commonImage("balance/fail_view_2.png")), head + Vec2{172, -210});
    if (!TrialDM::isDrill(game()->viewFor)) return;
    std::string words = fill(text("BalanceText", 11), {TrialBO::MF_SUCCESS_SCORE});
    place(bg()->add<Label>(words, FONTS_SIZE_BIG, Hue::Gold), {head.x, 60}, Center);
}

void FightBalanceDlg::createScore() {
    constexpr int Digits = 12;
    auto* plate = place(bg()->add<Sprite>(commonImage("balance/mf_score_bg.png")),
                        {panelMiddle(), bg()->size().height + 20});
    Vec2 middle = middleOf(plate);
    place(plate->add<Sprite>(commonImage("balance/label_score.png")), middle - Vec2{10, 0}, Right);
    place(plate->add<BitmapLabel>(numberFont(Digits), std::to_string(star_)), middle + Vec2{6, 0}, Left);
}

void FightBalanceDlg::createStar() {
    struct Holder {
        double x, y, turn, scale;
    };
    for (Holder holder : {Holder{-140, 20, -10, 0.87}, Holder{0, 35, 0, 1}, Holder{140, 20, 10, 0.87}}) {
        auto* view = place(bg()->add<Sprite>(commonImage("balance/prize_star_bg.png")),
                           {panelMiddle() + holder.x, bg()->size().height + holder.y});
        view->setRotation(holder.turn);
        view->setScale(holder.scale);
        starHolders_.push_back(view);
    }
}

void FightBalanceDlg::onShowEnd() {
    if (!success()) return createDlgButton();
    Node* row = onShowTeamData({bg()->size().width / 2 - 80, bg()->size().height - 60});
    if (modeRow(game()->viewFor).reports) addReportButton(row);
    starHolders_.empty() ? showPrizes() : startShowStar(0);
}

void FightBalanceDlg::startShowStar(int index) {
    if (index >= std::min<int>(star_, static_cast<int>(starHolders_.size()))) return showPrizes();
    Node* holder = starHolders_[static_cast<size_t>(index)];
    auto* star = holder->add<Sprite>(commonImage("balance/prize_star.png"));
    place(star, {holder->size().width / 2, holder->size().height + 10})->setScale(1.8);
    auto land = [holder] {
        ManagerSound::playSound("ui_combat_star");
        playEffect(holder, middleOf(holder), {"shengli_xxshan_mc", "star_particle"});
    };
    star->run(sequence({delay(0.1), together({scaleTo(0.13, 1), moveTo(0.13, middleOf(holder))}), call(land),
                        rotateBy(0.05, -2), rotateBy(0.05, 4), rotateBy(0.05, -2),
                        call([this, index] { startShowStar(index + 1); })}));
}

void FightBalanceDlg::showPrizes() {
    prizes_->startShow([this] {
        extraPrizes_->startShow([this] {
            onStartHeroExp([this] {
                createDlgButton();
                BagBO::show(game()->result.news);
            });
        });
    });
}

void FightBalanceDlg::createDlgButton() {
    auto* next = bg()->add<MenuButton>("btn_continue", [this] { goOn(); });
    next->setScale(ButtonScale);
    double height = next->size().height * ButtonScale;
    place(next, {bg()->size().width - 73, height / 2});
    if (!canTryAgain(*game())) return;
    auto* again = bg()->add<MenuButton>("btn_again", [this] { BattleFlow::again(game()); });
    place(again, next->position() + Vec2{0, height + 40})->setScale(ButtonScale);
}

void FightBalanceDlg::goOn() {
    BattleMode mode = game()->viewFor;
    BattleFlow::leave(game());
    if (!success()) return;
    if (mode == VIEW_FOR_CHAPTER || mode == VIEW_FOR_MANOR)
        NewerDM::dispatchEvent(NewerDM::TRIGGER_TYPE_COMBATEND, game()->combatId);
    if (mode == VIEW_FOR_CHAPTER || mode == VIEW_FOR_ELITE) TriggerBo::triggerEvent(1);
}
