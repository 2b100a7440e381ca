#include "tests/balance/HonestLord.h"

#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/battle/ModeRow.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/items/MetaDM.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/Player.h"
#include "player/UserBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/arena/RingInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/ModeRules.h"
#include "player/battle/UserFightData.h"
#include "player/campaign/CombatBO.h"
#include "player/campaign/CombatProgress.h"
#include "player/guide/NewerDM.h"
#include "player/shops/IngotBuy.h"
#include "player/trials/TowerBO.h"
#include "protocol/requests/ArenaRequests.h"
#include "protocol/requests/ShopRequests.h"
#include "protocol/requests/TrialRequests.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "tests/balance/Gifts.h"

#include <algorithm>

namespace {

FightInfo::Energies energies(const std::array<int64_t, 3>& lanes) {
    return {double(lanes[0]), double(lanes[1]), double(lanes[2])};
}

std::array<int64_t, 3> energies(const FightInfo::Energies& lanes) {
    return {int64_t(lanes[0]), int64_t(lanes[1]), int64_t(lanes[2])};
}

/// With what both sides have left from earlier fights. Whoever wins rests before his wounds count.
void prepare(Battle& battle, const FightGame::Energies& left) {
    battle.setInitMp(energies(left.mine), energies(left.enemy));
    battle.onComplete = [&battle](Battle::Result result) {
        if (result == Battle::Won) battle.manager().recoverAttakcer();
    };
}

} // namespace

HonestLord::HonestLord(uint32_t seed)
    : seed_(seed) {
    static bool connected = (Player::connect(), true);
    (void)connected;
    for (const char* dialog :
         {"AlertDialog", "TaskActivityReceiveDlg", "RecruitAwardDlg", "TeamUpgradeDlg", "GetVip1AwardDlg"})
        Doors::set(dialog, [](const Value&, const Doors::Answer& answer) {
            if (answer) answer({});
            return Ref<Node>();
        });
    server.world.newLord("刘玄德", 1);
    for (uint32_t i = 0; i < seed; ++i) server.world.random();
}

int64_t HonestLord::fightValue() const {
    int64_t all = 0;
    for (int64_t heroId : upkeep_.team())
        all += HeroValueDM::getHeroFightValue(*session<Roster>().find(heroId));
    return all;
}

HonestLord::Day HonestLord::liveADay() {
    day_ = {};
    for (int hour : {9, 12, 18, 22}) come(hour);
    if (LordDM::isOpen(MODULE_TOWER)) climb();
    for (int rings = 0; rings < 2 && LordDM::isOpen(MODULE_RING); ++rings) enterRing();
    return day_;
}

void HonestLord::come(int hour) {
    constexpr int Hour = 3600, Rounds = 3;
    do Clock::pass(static_cast<double>(Hour - Clock::now() % Hour));
    while (Clock::date(Clock::now()).hour != hour);
    settle();
    UserBO::asynLordData({});
    settle();
    settle();
    Gifts::takeAll(*this);
    constexpr double Spare = 100;
    if (IngotBuy::getInfo(IngotBuy::INFO_TYPE_ACTION).times > 0 && session<Lord>().ingot >= Spare) {
        ManagerRequest::requestIngotBuy({}, IngotBuy::INFO_TYPE_ACTION);
        settle();
    }
    tooWeak_.clear();
    // What one fight brings helps in the next.
    for (int round = 0; round < Rounds; ++round) {
        upkeep_.grow();
        for (BattleMode mode : {VIEW_FOR_CHAPTER, VIEW_FOR_ELITE, VIEW_FOR_PURGATORY}) goOn(mode);
    }
    gather();
    upkeep_.shop();
    if (LordDM::isOpen(MODULE_AREAN)) challenge();
    Gifts::takeAll(*this);
}

void HonestLord::lineUp(FormationPurpose purpose, const std::vector<int64_t>& heroIds) {
    const auto& slots = session<Formations>()[purpose].slots;
    UserData::clearMember(purpose);
    for (int64_t heroId : heroIds) {
        bool front = heroKind(heroId).pos == HERO_POSITION_FRONT;
        for (int slot : front ? std::array{2, 1, 3, 5, 4, 6} : std::array{5, 4, 6, 2, 1, 3})
            if (NewerDM::isPositionOpen(slot) && slots[static_cast<size_t>(slot - 1)].heroId == 0) {
                UserData::setFightHeroAtIndex(purpose, slot, heroId);
                break;
            }
    }
    for (int lane = 1; lane <= 3; ++lane) UserData::updateDefaultSkillOrder(purpose, lane);
}

Lineups::Outcome HonestLord::play(const Fight& game) {
    ModeRules::begin(game, {}, {});
    settle();
    std::vector<std::vector<Fighter>> waves;
    for (Wave wave : game->groups) {
        if (game->viewFor == VIEW_FOR_ARENA_ATK) UserFightData::addBonds(wave);
        waves.push_back(UserFightData::parseFighters(wave, modeRow(game->viewFor).wounds));
    }
    return Lineups::fight(
        UserFightData::getPlayerFighters(*game), waves, ++seed_, game->viewFor, [&game](Battle& battle) {
            battle.manager().rounds.setSkillPolicy(UserFightData::getMySkillOrder(*game), game->enemyStrategy);
            prepare(battle, game->energies);
        });
}

void HonestLord::goOn(BattleMode mode) {
    if (mode != VIEW_FOR_CHAPTER && !NewerDM::eliteisOpen()) return;
    // Who has lost tries again when he has grown, or at the next visit.
    constexpr int64_t Grown = 102;
    if (100 * fightValue() < Grown * tooWeak_[mode]) return;
    for (bool won = true; won;) {
        CombatProgress::checkCombat(mode);
        int64_t next = CombatProgress::getProgressCombatId(mode);
        const CombatRecord* record = CombatProgress::openNewFight(mode, next);
        if (!CombatProgress::combatIsNewOpen(mode, next) || (record && record->count <= 0) ||
            session<Lord>().level < CombatDM::getChapterLevelLimit(CombatDM::getById(next)->sectionId) ||
            UserInfo::getPower() < CombatBO::combatTakeAction(mode, next))
            return;
        won = winStage(mode, next);
        tooWeak_[mode] = won ? 0 : fightValue();
    }
}

bool HonestLord::winStage(BattleMode mode, int64_t combatId) {
    lineUp(HERO_FIGHT_FOR_COMBAT, upkeep_.team());
    Fight game = FightGameBO::startManager(mode, combatId);
    Lineups::Outcome outcome = play(game);
    size_t fallen = outcome.end.attacker.size() - static_cast<size_t>(outcome.alive);
    int stars = outcome.result != Battle::Won ? 0 : fallen > 2 ? 1 : fallen > 0 ? 2 : 3;
    CombatBO::asynEndCombat(game, stars, {});
    settle();
    ++day_.fights[mode].fought;
    day_.fights[mode].won += stars > 0;
    if (stars == 3 && !CombatDM::getPassAward(mode, combatId).empty()) {
        CombatBO::asynGetCombatAward(mode, combatId, {});
        settle();
    }
    return stars > 0;
}

void HonestLord::gather() {
    for (int64_t heroId : upkeep_.team())
        for (int64_t combatId : MetaDM::getSoulDropWay(heroId)) repeat(VIEW_FOR_ELITE, combatId, 3);
    for (int64_t material : upkeep_.missing()) {
        bool ofWeapon = BagBO::getItemInfo(BAG_KIND_PIECE, material).isShenBing;
        for (int64_t combatId : MetaDM::getDropWay(material))
            repeat(ofWeapon ? VIEW_FOR_PURGATORY : VIEW_FOR_CHAPTER, combatId, 3);
    }
    // What is left brings experience.
    std::vector<const Combat*> elites = CombatDM::getElites();
    for (auto combat = elites.rbegin(); combat != elites.rend(); ++combat)
        repeat(VIEW_FOR_CHAPTER, (*combat)->combatId, 10);
}

void HonestLord::repeat(BattleMode mode, int64_t combatId, int64_t times) {
    const CombatRecord* record = CombatProgress::getFightCombat(mode, combatId);
    int64_t power = CombatBO::combatTakeAction(mode, combatId);
    if (!record || record->star == 0 || UserInfo::getPower() < power) return;
    if (mode != VIEW_FOR_CHAPTER) times = std::min<int64_t>(times, record->count);
    // Only what was won with all stars can be swept.
    if (record->star < 3 && times > 0) return void(winStage(mode, combatId));
    double orders = BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_TAX),
           payable = std::max(orders, session<Lord>().ingot);
    times = std::min({times, UserInfo::getPower() / power, static_cast<int64_t>(payable)});
    if (times <= 0) return;
    CombatBO::asynWipe(mode, combatId, static_cast<int>(times), {});
    settle();
}

void HonestLord::challenge() {
    constexpr int Vigor = 2;
    Day::Fights& fights = day_.fights[VIEW_FOR_ARENA_ATK];
    lineUp(HERO_FIGHT_FOR_ARENA_ATK, upkeep_.team());
    ArenaBO::asynGetJJCInfo({});
    settle();
    while (UserBO::getVigor() >= Vigor) {
        ArenaRival rival = chooseRival();
        ArenaBO::asynRivalHeros(rival.lordId, rival.mold, {});
        settle();
        Fight game =
            FightGameBO::startManager(VIEW_FOR_ARENA_ATK, rival.lordId,
                                      Value::record({{"arenaMold", rival.mold}, {"arenaRank", rival.rank}}));
        bool won = play(game).result == Battle::Won;
        ArenaBO::asynEndJJC(game, won, {});
        settle();
        ++fights.fought;
        fights.won += won;
    }
}

ArenaRival HonestLord::chooseRival() {
    constexpr int64_t Hope = 110;
    constexpr int Looks = 3;
    const Arena& arena = session<Arena>();
    for (int looks = 0; looks < Looks; ++looks) {
        for (const ArenaRival& rival : arena.rivals)
            if (rival.rank < arena.rank && 100 * rival.fighting <= Hope * fightValue()) return rival;
        ArenaBO::asynGetAreanRival(ArenaBO::ARENA_RIVAL_TYPE_RANDOM, {});
        settle();
    }
    return *std::ranges::min_element(arena.rivals, {}, &ArenaRival::fighting);
}

void HonestLord::climb() {
    ManagerRequest::requestGetTowerInfo({});
    settle();
    if (TowerBO::getTowerInfo().times > 0) {
        TowerBO::asynTowerReset({});
        settle();
    }
    for (;;) {
        TowerBO::Tower tower = TowerBO::getTowerInfo();
        if (tower.status == TowerBO::TOWER_BOX) {
            TowerBO::asynTowerBox({});
            settle();
            continue;
        }
        if (tower.status != TowerBO::TOWER_FIGHT) return;
        TowerBO::asynTowerStageInfo(tower.towerId, {});
        settle();
        if (!FightGameBO::hasFreeHero(*FightGameBO::startManager(VIEW_FOR_TOWER, tower.towerId))) return;
        attackFloor(tower.towerId);
    }
}

void HonestLord::attackFloor(int floor) {
    constexpr size_t Fighters = 6;
    std::vector<int64_t> healthy;
    for (const FightGameBO::Candidate& hero :
         FightGameBO::getHeroData(*FightGameBO::startManager(VIEW_FOR_TOWER, floor)))
        if (hero.hp != 0) healthy.push_back(hero.heroId);
    std::ranges::stable_partition(
        healthy, [this](int64_t heroId) { return std::ranges::count(upkeep_.team(), heroId) > 0; });
    healthy.resize(std::min(healthy.size(), Fighters));
    lineUp(HERO_FIGHT_FOR_TOWER, healthy);
    Fight game = FightGameBO::startManager(VIEW_FOR_TOWER, floor);
    Battle::Statistics end = play(game).end;
    bool won = std::ranges::all_of(end.defender, [](const Battle::Life& guard) { return guard.hp <= 0; });
    TowerBO::asynEndTower(game, won, Battle::bySlot(end.attacker), Battle::bySlot(end.defender),
                          {energies(end.mana.attack), energies(end.mana.defence)}, {});
    settle();
    ++day_.fights[VIEW_FOR_TOWER].fought;
    day_.fights[VIEW_FOR_TOWER].won += won;
}

void HonestLord::enterRing() {
    constexpr size_t Slots = 5;
    ManagerRequest::requestRingInfo({});
    settle();
    const Ring& ring = session<Ring>();
    if (ring.count <= 0) return;
    std::array<int64_t, Slots> heroes = {};
    std::copy_n(upkeep_.team().begin(), std::min(Slots, upkeep_.team().size()), heroes.begin());
    for (size_t slot = 0; slot < Slots; ++slot)
        UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_RING, static_cast<int>(slot) + 1, heroes[slot]);
    ManagerRequest::requestRingChoose({}, ring_, heroes, 0);
    settle();
    int beaten = 0;
    while (!ring.over) beaten += winDuel();
    day_.rings.emplace_back(ring_, beaten);
    constexpr int Enough = 3;
    if (beaten == Slots && ring_ < RING_GLODEN) ++ring_;
    if (beaten < Enough && ring_ > RING_BRONZE) --ring_;
}

bool HonestLord::winDuel() {
    constexpr int Lane = 2;
    const Ring& ring = session<Ring>();
    int64_t own = ring.heroBattleId;
    for (const Formation::Slot& slot : session<Formations>()[HERO_FIGHT_FOR_RING].slots)
        if (own == 0 && slot.heroId != 0 && RingInfo::getHeroHp(slot.heroId) != 0) own = slot.heroId;
    auto alone = [](const HeroTable& hero, std::optional<int64_t> hp) {
        Fighter fighter = makeFighter(hero);
        fighter.hero.heroHp = hp;
        fighter.index = fighter.pt = Lane;
        fighter.first = true;
        return std::vector{fighter};
    };
    const HeroTable& enemy = *std::ranges::find(ring.enemyHero, ring.enemyHeroBattleId, &HeroTable::heroId);
    Lineups::Outcome outcome =
        Lineups::fight(alone(*session<Roster>().find(own), RingInfo::getHeroHp(own)),
                       {alone(enemy, enemy.heroHp)}, ++seed_, VIEW_FOR_RING_FIGHT, [&ring](Battle& battle) {
                           prepare(battle, {{0, ring.grid, 0}, {0, ring.enemyGrid, 0}});
                       });
    const Battle::Life &mine = outcome.end.attacker.front(), &theirs = outcome.end.defender.front();
    bool won = outcome.result == Battle::Won;
    ManagerRequest::requestBeginRing({}, own, enemy.heroId);
    RingInfo::asynEndRing(std::make_shared<FightGame>(),
                          {.won = won,
                           .grid = energies(outcome.end.mana.attack)[Lane - 1],
                           .heroId = own,
                           .heroHp = int64_t(mine.hp),
                           .heroMaxHp = int64_t(mine.maxHp),
                           .enemyGrid = energies(outcome.end.mana.defence)[Lane - 1],
                           .enemyHeroId = enemy.heroId,
                           .enemyHp = int64_t(theirs.hp)},
                          {});
    settle();
    return won;
}
