#include "engine/world/Clock.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/trials/ManorDM.h"
#include "gamedata/trials/TrialDM.h"
#include "player/BagBO.h"
#include "player/battle/FightGameBO.h"
#include "player/campaign/CombatBO.h"
#include "player/campaign/CombatProgress.h"
#include "player/trials/ManorBO.h"
#include "player/trials/TowerBO.h"
#include "player/trials/TrialBO.h"
#include "shell/Session.h"
#include "tests/player/RandomDay.h"

namespace {

constexpr BattleMode Campaigns[] = {VIEW_FOR_CHAPTER, VIEW_FOR_ELITE, VIEW_FOR_PURGATORY};

/// A lord for whom everything is open, with as many heroes as a lineup takes, who fights all day.
class FightsTest : public RandomDay {
protected:
    FightsTest()
        : RandomDay(20260706) {
        server.world.give(ITEM_TYPE_INGOT, 0, 5000);
        server.world.give(ITEM_TYPE_PROP, 13, 40);
        loadVeteran(90);
        lineUp(HERO_FIGHT_FOR_COMBAT, HERO_FIGHT_FOR_PARTY_BOSS);
        // He asks only for what is open to him.
        server.setMood([](const Value& item, const std::function<Value()>& honest) {
            Value answer = honest();
            EXPECT_FALSE(answer.isNumber()) << item.json() << " is refused: " << answer.toText();
            return answer;
        });
    }

    void fightStage(BattleMode mode, int64_t combatId, int star) {
        Fight game = FightGameBO::startManager(mode, combatId);
        ASSERT_FALSE(game->groups.empty());
        CombatBO::asynBeginCombat(game, {});
        finish();
        CombatBO::asynEndCombat(game, star, {});
    }
    void fightAnyStage(BattleMode mode) {
        int64_t frontier = CombatProgress::getProgressCombatId(mode);
        std::vector<const Combat*> open;
        for (const Combat& combat : CombatDM::getAll())
            if (CombatProgress::canFight(mode, combat.combatId)) open.push_back(&combat);
        int64_t chosen = any(0, 1) ? frontier : anyOf(open)->combatId;
        CombatProgress::checkCombat(mode);
        const CombatRecord* record = CombatProgress::openNewFight(mode, chosen);
        if (record && record->count <= 0 && mode != VIEW_FOR_CHAPTER) {
            CombatBO::asynResetCombat(mode, chosen, {});
            finish();
        }
        fightStage(mode, chosen, any(0, 3));
    }
    void fightTrial() {
        auto mode = static_cast<BattleMode>(any(VIEW_FOR_YANWU_MUREN, VIEW_FOR_BAGUA_EARTH));
        if (TrialBO::getCount(mode) == 0) return;
        int64_t id = TrialDM::getData(mode)[static_cast<size_t>(any(0, 3))].id;
        Fight game = FightGameBO::startManager(mode, id);
        TrialBO::asynBegin(game, {});
        finish();
        TrialBO::asynEnd(game, TrialDM::isDrill(mode) ? any(0, 30) * 10 : any(0, 3), {});
    }
    void conquerOrPatrol() {
        int64_t next = ManorBO::getNextFightIndex(), manor = any(1, 5);
        if (next != 0 && any(0, 1)) {
            Fight game = FightGameBO::startManager(VIEW_FOR_MANOR, next);
            ManorBO::asynBeginManor(game, {});
            return ManorBO::asynEndManor(game, any(0, 3), {});
        }
        switch (ManorBO::getManorStatus(manor)) {
        case ManorBO::Status::NotPassed:
        case ManorBO::Status::Patrol: return;
        case ManorBO::Status::Idle: return ManorBO::asynManorPatrol(manor, manor + 1, any(1, 3), {});
        case ManorBO::Status::AwardWaits: return ManorBO::asynPatrolAward(manor, {});
        }
    }

    /// All that the player has reached, in words.
    static std::string progress() {
        std::string all;
        auto tell = [&all](int64_t number) { all += std::to_string(number) + " "; };
        for (BattleMode mode : Campaigns) {
            tell(CombatProgress::getProgressCombatId(mode));
            for (const Combat& combat : CombatDM::getAll()) {
                const CombatRecord* record = CombatProgress::getFightCombat(mode, combat.combatId);
                if (!record || !combat.isElite() || record->star == 0) continue;
                for (int64_t part :
                     {combat.combatId, int64_t(record->star), int64_t(record->reset), int64_t(record->pass)})
                    tell(part);
                if (mode != VIEW_FOR_CHAPTER) tell(record->count);
            }
            all += "\n";
        }
        for (int mode = VIEW_FOR_YANWU_MUREN; mode <= VIEW_FOR_BAGUA_EARTH; ++mode)
            tell(TrialBO::getCount(static_cast<BattleMode>(mode)));
        for (const Manor& manor : ManorDM::getAllManors()) {
            tell(static_cast<int64_t>(ManorBO::getManorStatus(manor.manorId)));
            if (const ManorPatrol* patrol = ManorBO::getManorPatrol(manor.manorId))
                tell(patrol->begin + static_cast<int64_t>(patrol->history.size()));
        }
        tell(TowerBO::hasFight());
        return all;
    }

    /// `act` gets one of the first elite stages, if it was won with all stars.
    void returnToElite(const std::function<void(BattleMode mode, int64_t combatId)>& act) {
        BattleMode mode = anyOf(Campaigns);
        int64_t won = CombatDM::getElites()[static_cast<size_t>(any(0, 9))]->combatId;
        const CombatRecord* record = CombatProgress::getFightCombat(mode, won);
        if (record && record->star == 3) act(mode, won);
    }

    const Deed stage = {"stage", [this] { fightAnyStage(anyOf(Campaigns)); }};
    const std::vector<Deed> others = {
        {"sweep",
         [this] {
             returnToElite([this](BattleMode mode, int64_t id) {
                 int left = mode == VIEW_FOR_CHAPTER ? 4 : CombatProgress::getFightCombat(mode, id)->count;
                 if (left > 0) CombatBO::asynWipe(mode, id, any(1, left), {});
             });
         }},
        {"chest",
         [this] {
             returnToElite([](BattleMode mode, int64_t id) {
                 if (!CombatProgress::getFightCombat(mode, id)->pass)
                     CombatBO::asynGetCombatAward(mode, id, {});
             });
         }},
        {"trial", [this] { fightTrial(); }},
        {"manor", [this] { conquerOrPatrol(); }},
        {"rest", [] { Clock::pass(3600); }},
    };
};

} // namespace

TEST_F(FightsTest, ADayOfThemLeavesTheServersPicture) {
    while (goesOn(200)) live(any(0, 1) ? stage : anyOf(others));
    for (BattleMode mode : Campaigns) CombatProgress::checkCombat(mode);
    std::string before = progress();
    load();
    EXPECT_EQ(progress(), before) << "A reload must not change what the player has reached";
}
