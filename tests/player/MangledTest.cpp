#include "engine/Loop.h"
#include "gamedata/Bag.h"
#include "gamedata/DestinyDM.h"
#include "gamedata/EquipDM.h"
#include "gamedata/HeroValueDM.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/Roster.h"
#include "player/EquipBO.h"
#include "player/GemBO.h"
#include "player/UserInfo.h"
#include "player/campaign/FightGameBO.h"
#include "player/campaign/UserFightData.h"
#include "player/events/ServerActivityBO.h"
#include "player/events/SignInHelper.h"
#include "player/guide/NewerDM.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"
#include "tests/server/MangledAnswers.h"

using MangledTest = LoggedIn;

TEST_F(MangledTest, WhateverTheServerSaysThePlayerStaysPossible) {
    Loop::setErrorHandler([](const std::string& message) { ADD_FAILURE() << message; });
    int mode = VIEW_FOR_NONE;
    feedMangledAnswers(20260705, 60, [&mode](const Request& last) {
        const Lord& lord = session<Lord>();
        ASSERT_TRUE(lord.level >= 1 && lord.level <= LordDM::getLordMaxLevel() && lord.coin >= 0 &&
                    lord.ingot >= 0 && UserInfo::getPower() >= 0)
            << last.name() << " " << last.param.json() << " " << last.data.json();
        for (const Award& stack : session<Bag>().stacks)
            ASSERT_TRUE(stack.count > 0 && stack.id > 0) << last.name() << " " << last.data.json();
        for (const HeroTable& hero : session<Roster>().heroes) {
            bool possible = hero.kind == &heroKind(hero.heroId) && hero.heroStar >= 1 && hero.heroStar <= 7 &&
                            hero.quality >= 1 && hero.quality <= 4 &&
                            DestinyDM::getDataByLevel(hero.destinyLevel) && hero.destinyEnergy >= 0;
            for (int slot = 1; slot <= 5; ++slot)
                possible = possible && EquipDM::getEquipInfo(hero.kind->equips[static_cast<size_t>(slot - 1)],
                                                             hero.equipLv[static_cast<size_t>(slot - 1)]);
            ASSERT_TRUE(possible) << last.name() << " " << last.param.json() << " " << last.data.json();
            EXPECT_GT(HeroValueDM::getHeroMaxHp(hero), 0);
            EXPECT_GT(HeroValueDM::getHeroFightValue(hero), 0);
            GemBO::getHeroGemStatus(hero.heroId);
        }
        EquipBO::getMergeCondEnough();
        for (const ServerActivity* event : ServerActivityBO::getMenu(ACTIVITY_TYPE_WONDERFULL))
            ServerActivityBO::getFirstCanGetAward(event->activityId);
        for (const SignInSlot& slot : SignInHelper::getSlots()) EXPECT_GT(slot.award.count, 0);
        NewerDM::choose(NewerDM::TRIGGER_TYPE_GAMESTART);
        mode = mode % VIEW_FOR_PARTY_BOSS + 1;
        FightGameBO::startManager(static_cast<BattleMode>(mode), 1);
        UserFightData::getPlayerFighters(FightGameBO::getHeroFightFor());
        for (const Wave& wave : session<FightGame>().groups) UserFightData::parseFighters(wave);
    });
    Loop::setErrorHandler({});
}
