#include "engine/world/Loop.h"
#include "gamedata/heroes/Roster.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/events/ServerActivityBO.h"
#include "player/guide/NewerDM.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/GemBO.h"
#include "player/tasks/SignInHelper.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"
#include "tests/server/Invariants.h"
#include "tests/server/MangledAnswers.h"

using MangledTest = LoggedIn;

TEST_F(MangledTest, WhateverTheServerSaysThePlayerStaysPossible) {
    Loop::setErrorHandler([](const std::string& message) { ADD_FAILURE() << message; });
    int mode = VIEW_FOR_NONE;
    feedMangledAnswers(20260705, 60, [&mode](const Request& last) {
        ASSERT_EQ(brokenInvariant(), "") << last.name() << " " << last.param.json() << " " << last.data.json();
        for (const HeroTable& hero : session<Roster>().heroes) GemBO::getHeroGemStatus(hero.heroId);
        EquipBO::getMergeCondEnough();
        for (const ServerActivity* event : ServerActivityBO::getMenu(ACTIVITY_TYPE_WONDERFULL))
            ServerActivityBO::getFirstCanGetAward(event->activityId);
        for (const SignInSlot& slot : SignInHelper::getSlots()) EXPECT_GT(slot.award.count, 0);
        NewerDM::choose(NewerDM::TRIGGER_TYPE_GAMESTART);
        mode = mode % VIEW_FOR_PARTY_BOSS + 1;
        Fight game = FightGameBO::startManager(static_cast<BattleMode>(mode), 1);
        UserFightData::getPlayerFighters(*game);
        for (const Wave& wave : game->groups) UserFightData::parseFighters(wave);
    });
    Loop::setErrorHandler({});
}
