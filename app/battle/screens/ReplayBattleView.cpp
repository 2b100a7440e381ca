#include "battle/screens/ReplayBattleView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "player/battle/FightDoors.h"
#include "player/battle/FightGameBO.h"
#include "shell/Global.h"
#include "shell/Session.h"

ReplayBattleView::ReplayBattleView(const Fight& game, const Value& rival)
    : ArenaBattleView(game, true) {
    const Lord& lord = session<Lord>();
    Value player = Value::record({{"name", lord.nick}, {"head", lord.portrait}});
    // Who attacked stands on the left.
    bool isMyAttack = game->combatId == lord.lordId;
    isMyAttack ? setRoles(player, rival) : setRoles(rival, player);
}

void ReplayBattleView::setRoles(const Value& left, const Value& right) {
    constexpr double nameSize = 16, nameAt = 142, nameWidth = 130, headAt = 250, headScale = 0.42;
    auto* banner = roles_ = place(add<Node>(), {GAME_SIZE_WIDTH / 2, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 50});
    banner->add<Sprite>(commonImage("fight/fight_vs_2.png"));
    banner->add<Sprite>(commonImage("light_4.png"))->setBlend(Blend::Add);
    for (double side : {-1.0, 1.0}) {
        const Value& lord = side < 0 ? left : right;
        auto* name = banner->add<Label>(lord["name"].toText(), nameSize, Hue::Ink);
        fit(place(name, {side * nameAt, 0}, Center), nameWidth);
        name->setOutline(Hue::Cream, 2);
        auto* frame = place(banner->add<Sprite>(commonImage("fight/fight_b3.png")), {side * headAt, 0});
        auto* head = place(frame->add<Sprite>(LordDM::headPicture(lord["head"].toInt())), middleOf(frame));
        head->setScale(headScale);
        head->setMirrored(side > 0);
    }
}

void ReplayBattleView::showResult(int stars) {
    bool overMine = game()->viewFor == VIEW_FOR_ORE_REPLAY;
    // There the outcome stands in large letters.
    if (overMine) roles_->setVisible(false);
    FightDoors::open(overMine ? "OreBalanceDlg" : "ArenaBalanceDlg", game(), stars);
}
