#include "gangs/bosses/PartyBossCard.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/battle/BattleMode.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "player/gangs/PartyBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

const char* pictureOf(int status) {
    switch (status) {
    case PartyBoss::Asleep: return "gang/boss_sleep.png";
    case PartyBoss::Called: return "gang/boss_normal.png";
    default: return "gang/boss_lock.png";
    }
}

void refuse(int words, const Value::List& values = {}) {
    Toast::show(fill(text("GangText", words), values));
}

void prepareFight(int64_t bossId) {
    PartyBossBO::getCaptureHeroList(bossId, [bossId] {
        Value battle = Value::record({{"viewFor", VIEW_FOR_PARTY_BOSS}, {"combatId", bossId}});
        UIDirector::pushUI(Doors::make("StartGameView", battle), UIDirector::UI_LEVEL_MIN);
    });
}

void fight(const PartyBoss& boss) {
    if (boss.hp <= 0) return refuse(210);
    if (boss.lordId > 0) {
        refuse(209);
        // That fight may be over.
        return PartyBossBO::getCaptureBoss({});
    }
    if (int64_t seconds = PartyBossBO::getBattleCD()) return refuse(208, {seconds});
    prepareFight(boss.bossId);
}

void call(const PartyBoss& boss) {
    constexpr int Full = 100;
    if (PartyBO::getMyOfficial() <= OFFICIAL_MEMBER) return refuse(207);
    if (PartyBossBO::getFightBoss()) return refuse(214);
    if (PartyBossBO::getCallBoss() < Full) return refuse(213);
    const GangDM::Monster* kind = GangDM::getCaptureById(boss.bossId);
    std::string question = fill(text("GangText", 211), {kind ? kind->name : ""});
    make<ConfirmDialog>(question, [id = boss.bossId] { PartyBossBO::callCaptureBoss(id, {}); })->open();
}

} // namespace

PartyBossCard::PartyBossCard(const PartyBoss& boss) {
    auto* picture = add<Sprite>(commonImage(pictureOf(boss.status)));
    setSize(picture->size());
    setAnchor(Center);
    place(picture, middleOf(this));
    double middle = size().width / 2;
    const GangDM::Monster* kind = GangDM::getCaptureById(boss.bossId);
    if (!kind) return;
    auto* plate = place(add<Sprite>(commonImage("gang/bossNameBg.png")), {middle, size().height - 30});
    plate->setScale(0.6);
    place(add<Label>(kind->name, FONTS_SIZE_TINY, Hue::Gold), plate->position(), Center);
    if (boss.status == PartyBoss::Locked) {
        std::string opens = boss.bossId == PartyBossBO::OpenBoss
                                ? fill(text("GangText", 206), {kind->openLevel})
                                : text("GangText", 228);
        auto* label = place(add<Label>(opens, FONTS_SIZE_SMALL, Hue::Cream), {middle, 34}, Center);
        label->setOutline(Hue::Edge, 2);
    }
    if (boss.status == PartyBoss::Called && boss.lordId > 0)
        place(add<Sprite>(commonImage("gang/fighting.png")), {56, 34});
}

void PartyBossCard::bossBtnClicked(int64_t bossId) {
    const PartyBoss* boss = PartyBossBO::getBossDataById(bossId);
    if (!boss) return;
    if (boss->status == PartyBoss::Called) return fight(*boss);
    if (boss->status == PartyBoss::Asleep) call(*boss);
}
