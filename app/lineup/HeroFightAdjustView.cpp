#include "lineup/HeroFightAdjustView.h"

#include "kit/dialogs/Toast.h"
#include "lineup/ground/FightShowView.h"
#include "player/UserData.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/mines/TreasureBO.h"
#include "protocol/requests/ArenaRequests.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

/// A companion's post may be taken by others meanwhile, the player's own mine is taken back by the realm.
const std::string& garrisonWords(TreasureBO::Garrison garrison, bool joins) {
    enum Words : int { Done = 2, Occupied = 3, TakenBack = 4 };
    switch (garrison) {
    case TreasureBO::Garrison::Done: return textItem("TreasureText", "dispatchDesp", Done);
    case TreasureBO::Garrison::TooLate:
        return textItem("TreasureText", "dispatchDesp", joins ? Occupied : TakenBack);
    default: return text("TreasureText", "gone");
    }
}

} // namespace

HeroFightAdjustView::HeroFightAdjustView(Use use, int64_t oreId, int orePosition)
    : LineupView("HeroFightAdjustView",
                 FightGameBO::startManager(
                     use == VIEW_FOR_ARENA_DEF ? BattleMode::VIEW_FOR_ARENA_DEF : VIEW_FOR_ORE_DEF, oreId))
    , use_(use)
    , oreId_(oreId)
    , orePosition_(orePosition)
    , before_(session<Formations>()[HERO_FIGHT_FOR_ARENA_DEF]) {
    if (isForMine()) UserData::clearMember(HERO_FIGHT_FOR_ORE_DEF);
    if (use_ == VIEW_FOR_ORE_ADJUST) takeOverPost();
    needsHero_ = use_ == VIEW_FOR_ORE_ADJUST || UserData::hasMember(purpose());
    whenExit(Listener<>{Owner::login(), [this] {
                            if (!sent_ && lineup()->hasMember()) send();
                        }});
    addLineup(make<FightShowView>(purpose()));
    addTactics();
    // Nobody stands opposite.
    lineup()->setPosition(lineup()->position() + Vec2{200, 0});
    if (isForMine()) lineup()->showHeroHp();
}

void HeroFightAdjustView::openGarrison(int64_t oreId) {
    UIDirector::pushUI(make<HeroFightAdjustView>(VIEW_FOR_ORE_GARRISON, oreId));
}

void HeroFightAdjustView::takeOverPost() {
    const Mine* mine = TreasureBO::getTreasureById(oreId_);
    auto index = static_cast<size_t>(orePosition_ - 1);
    if (!mine || index >= mine->defenders.size()) return;
    const MinePost& post = mine->defenders[index];
    for (size_t slot = 0; slot < post.heros.size(); ++slot)
        if (post.heros[slot] && UserData::hasHero(post.heros[slot]->heroId))
            UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_ORE_DEF, static_cast<int>(slot) + 1,
                                          post.heros[slot]->heroId);
    if (post.tactic != SkillOrder()) {
        session<Formations>()[HERO_FIGHT_FOR_ORE_DEF].skillOrder = post.tactic;
        return;
    }
    for (int lane = 1; lane <= LANES; ++lane) UserData::updateDefaultSkillOrder(HERO_FIGHT_FOR_ORE_DEF, lane);
}

void HeroFightAdjustView::onReturnCallback() {
    bool hasHero = lineup()->hasMember();
    if (needsHero_ && !hasHero && !FightGameBO::hasFreeHero(*game())) return leave();
    if (needsHero_ && !hasHero)
        return Toast::show(isForMine() ? text("TreasureText", "needHero") : text("ArenaText", 18));
    if (use_ == VIEW_FOR_ORE_GARRISON && !hasHero) return leave();
    send();
}

void HeroFightAdjustView::send() {
    sent_ = true;
    switch (use_) {
    case VIEW_FOR_ARENA_DEF: return sendDefence();
    case VIEW_FOR_ORE_GARRISON: return sendGarrison();
    case VIEW_FOR_ORE_ADJUST:
        return TreasureBO::asynChangeLineup(oreId_, orePosition_, {this, [this] { leave(); }}, refused());
    }
}

void HeroFightAdjustView::sendDefence() {
    auto& lineups = session<Formations>();
    const Formation& defence = lineups[HERO_FIGHT_FOR_ARENA_DEF];
    // Who has never attacked begins with the same heroes.
    if (!UserData::hasMember(HERO_FIGHT_FOR_ARENA_ATK)) lineups[HERO_FIGHT_FOR_ARENA_ATK] = defence;
    ManagerRequest::requestJJCHero({this, [this] { leave(); }}, refused(),
                                   UserFightData::lineupIds(HERO_FIGHT_FOR_ARENA_DEF), defence.skillOrder);
}

void HeroFightAdjustView::sendGarrison() {
    bool joins = !TreasureBO::getTreasureById(oreId_);
    Listener<TreasureBO::Garrison> done = {this, [this, joins](TreasureBO::Garrison garrison) {
                                               Toast::show(garrisonWords(garrison, joins));
                                               leave();
                                           }};
    TreasureBO::asynGarrison(oreId_, done, refused());
}

Listener<int64_t> HeroFightAdjustView::refused() {
    // He may have been led away.
    return {Owner::login(),
            [view = Handle<HeroFightAdjustView>(this), forMine = isForMine(), before = before_](int64_t code) {
                Toast::show(errorText(code));
                if (!forMine) session<Formations>()[HERO_FIGHT_FOR_ARENA_DEF] = before;
                if (view) view->leave();
            }};
}

void HeroFightAdjustView::leave() {
    bool toMine = isForMine();
    int64_t oreId = oreId_;
    LineupView::onReturnCallback();
    if (!toMine || UIView::top("TreasureView") || UIView::top("MyTreasuresView")) return;
    UIDirector::pushUI(Doors::make("MyTreasuresView", oreId), UIDirector::UI_LEVEL_SECOND, true);
}
