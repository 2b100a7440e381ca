#include "heroes/FedHero.h"

#include "engine/pictures/Armature.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/items/PropDM.h"
#include "heroes/ShownHero.h"
#include "kit/Effect.h"
#include "kit/Place.h"
#include "player/UserData.h"
#include "shell/ManagerSound.h"
#include "shell/Session.h"
#include "tables/Texts.h"

FedHero::FedHero(int64_t heroId)
    : hero_(ShownHero(heroId).get()) {}

const std::string& FedHero::refusal() const {
    static const std::string none;
    if (hero_.heroLv > LordDM::getHeroMaxLevel(session<Lord>().level)) return text("HeroText", 47);
    return UserData::isHeroExpFull(hero_.heroLv, hero_.heroExp) ? text("HeroText", 49) : none;
}

int FedHero::feed(int64_t itemId) {
    int before = hero_.heroLv;
    int64_t gain = PropDM::getPropData(itemId)["effect"].toInt();
    HeroDM::Growth grown = HeroDM::addExp(hero_.heroLv, hero_.heroExp, gain);
    hero_.heroLv = grown.level;
    hero_.heroExp = grown.exp;
    return hero_.heroLv - before;
}

void celebrateFeeding(Node* on, Vec2 head, bool newLevel) {
    playEffect(on, head, {"skill_wujiang_mc", "ui_use_exp_effect"})->setScale(1.2);
    if (!newLevel) return;
    ManagerSound::playSound("ui_hero_upgrade");
    playEffect(on, head, {"shengli_shengji_mc", "hero_upgrade"});
}
