#include "player/battle/FightGameBO.h"

#include "gamedata/LordDM.h"
#include "gamedata/battle/Formation.h"
#include "gamedata/battle/ModeRow.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/trials/TrialDM.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/battle/ModeRules.h"
#include "player/mines/TreasureBO.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// Who was hired before, or has fallen, can't stand in the lineup any more.
bool canStay(const FightGame& game, const Formation::Slot& slot) {
    const ModeRow& mode = modeRow(game.viewFor);
    const HeroTable* hired = FightGameBO::getEmployHeroTable(game);
    if (slot.hired && (!hired || hired->heroId != slot.heroId)) return false;
    std::optional<int64_t> hp = slot.hired ? hired->heroHp : ModeRules::getHeroHp(mode.purpose, slot.heroId);
    return !mode.carriesHp || hp.value_or(1) > 0;
}

/// How far a hero is on the way to its next level.
double expPercent(const HeroTable& hero) {
    int64_t need = HeroDM::getExpByLevel(hero.heroLv);
    return need > 0 ? static_cast<double>(hero.heroExp) / static_cast<double>(need) : 0;
}

HeroUpgrade teach(HeroTable& hero, int64_t exp) {
    HeroUpgrade upgrade{.addExp = exp, .oldPercent = expPercent(hero)};
    bool wasFull = UserData::isHeroExpFull(hero.heroLv, hero.heroExp);
    upgrade.level = UserData::heroAddExp(hero.heroId, exp);
    upgrade.newPercent = expPercent(hero);
    if (wasFull) return {exp, upgrade.newPercent, upgrade.newPercent, 0, HeroUpgrade::Before};
    if (UserData::isHeroExpFull(hero.heroLv, hero.heroExp)) upgrade.full = HeroUpgrade::Now;
    return upgrade;
}

/// Equal shares for all who stand in the lineup; a hired hero's share is lost.
std::vector<HeroUpgrade> shareHeroExp(FormationPurpose purpose, int64_t exp) {
    std::vector<HeroUpgrade> upgrades;
    int fighters = UserData::getFightHeroNum(purpose);
    for (const Formation::Slot& slot : session<Formations>()[purpose].slots) {
        if (slot.heroId == 0) continue;
        HeroTable* hero = slot.hired ? nullptr : session<Roster>().find(slot.heroId);
        upgrades.push_back(hero ? teach(*hero, exp / fighters) : HeroUpgrade());
    }
    return upgrades;
}

} // namespace

Fight FightGameBO::startManager(BattleMode viewFor, int64_t combatId, const Value& fightParam) {
    auto game = std::make_shared<FightGame>(
        FightGame{.viewFor = viewFor, .combatId = combatId, .fightParam = fightParam});
    ModeRules::enter(*game);
    if (viewFor == VIEW_FOR_PARTY_BOSS) UserData::clearMember(HERO_FIGHT_FOR_PARTY_BOSS);
    updateEmployHero(*game);
    return game;
}

void FightGameBO::ringFight(FightGame& game) {
    game.viewFor = VIEW_FOR_RING_FIGHT;
    ModeRules::enter(game);
}

void FightGameBO::updateEmployHero(const FightGame& game) {
    for (Formation::Slot& slot : session<Formations>()[getHeroFightFor(game)].slots)
        if (slot.heroId != 0 && !canStay(game, slot)) slot = {};
}

FormationPurpose FightGameBO::getHeroFightFor(const FightGame& game) {
    return modeRow(game.viewFor).purpose;
}

const HeroTable* FightGameBO::getEmployHeroTable(const FightGame& game) {
    EmployType type = modeRow(game.viewFor).employ;
    return type == NO_EMPLOY ? nullptr : HeroDM::getEmployHero(type);
}

std::vector<FightGameBO::Candidate> FightGameBO::getHeroData(const FightGame& game) {
    int least = ModuleOpen(modeRow(game.viewFor).module).heroLv;
    std::vector<Candidate> candidates;
    for (const HeroTable& hero : session<Roster>().heroes)
        if (hero.heroLv >= least)
            candidates.push_back(
                {hero.heroId, ModeRules::getHeroHp(getHeroFightFor(game), hero.heroId),
                 game.viewFor != VIEW_FOR_ORE_DEF || TreasureBO::canDispatchHero(hero.heroId, game.combatId)});
    return candidates;
}

bool FightGameBO::hasFreeHero(const FightGame& game) {
    return std::ranges::any_of(getHeroData(game),
                               [](const Candidate& hero) { return hero.isFree && hero.hp != 0; });
}

void FightGameBO::payPower(BattleMode mode, int64_t combatId, int64_t power) {
    if (power <= 0) return;
    UserInfo::reducePower(power);
    UserInfo::report("usePower", {{"type", text("TKText", 1)}, {"count", power}});
    NotificationData::notify(PowerSpentEvent,
                             Value::record({{"count", power}, {"viewFor", mode}, {"combatId", combatId}}));
}

void FightGameBO::payBeginning(FightGame& game, int64_t power) {
    int64_t share = (power + 2) / 5;
    game.postReducePower = power - share;
    payPower(game.viewFor, game.combatId, share);
}

void FightGameBO::payVictory(FightGame& game) {
    payPower(game.viewFor, game.combatId, std::exchange(game.postReducePower, 0));
}

std::optional<int64_t> FightGameBO::readSeed(const Value& answer) {
    const Value& seed = answer["seed"];
    return seed ? std::optional(seed.toInt()) : std::nullopt;
}

FightGame::Awards FightGameBO::readAwards(const Value& answer) {
    // More than a whole career brings.
    static constexpr int64_t Most = 1'000'000'000;
    auto amount = [&answer](const char* field) { return std::clamp<int64_t>(answer[field].toInt(), 0, Most); };
    return {.coin = static_cast<double>(amount("coinAward")),
            .exp = amount("expAward"),
            .heroExp = amount("heroExpAward")};
}

void FightGameBO::bookDrops(FightGame& game, const std::vector<Award>& drops) {
    game.result = {.drops = drops, .news = BagBO::grant(drops)};
    // They are shown among the drops.
    game.result.news.items.clear();
}

void FightGameBO::bookVictory(FightGame& game, const std::vector<Award>& furtherDrops) {
    FightGame::Awards awards = std::exchange(game.awards, {});
    // In front: of what stands last only a part is seen, and 2900 coins would read 29.
    awards.drop.insert(awards.drop.begin(), furtherDrops.begin(), furtherDrops.end());
    if (awards.yuanshen.count > 0) awards.drop.push_back(awards.yuanshen);
    game.result = {.coin = awards.coin,
                   .exp = awards.exp,
                   .drops = TrialDM::isDrill(game.viewFor) ? awards.drop : mergeAwards(awards.drop),
                   .extraDrops = awards.extraDrop};
    if (awards.heroExp) game.result.heroes = shareHeroExp(getHeroFightFor(game), *awards.heroExp);
    UserInfo::addCoin(awards.coin);
    UserInfo::report("getCoin", {{"type", text("TKText", 1)}, {"count", awards.coin}});
    std::vector<Award> all = game.result.drops;
    all.insert(all.end(), game.result.extraDrops.begin(), game.result.extraDrops.end());
    game.result.news.heroes = BagBO::grant(all).heroes;
    game.result.news.levelUp = UserInfo::addExp(awards.exp) > 0;
}
