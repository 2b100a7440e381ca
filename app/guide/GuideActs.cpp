#include "guide/GuideActs.h"

#include "engine/services/Nth.h"
#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/Roster.h"
#include "guide/GuidePlan.h"
#include "guide/StartNewerScene.h"
#include "kit/UIView.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/LineupRelay.h"
#include "player/campaign/CombatBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "player/guide/NewerDM.h"
#include "player/social/ChatDM.h"
#include "shell/Doors.h"
#include "shell/ManagerScenes.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <map>
#include <tuple>

namespace {

using Act = void (*)(const Value& param, int lesson);

void enterBattle(int kind, const Fight& game = {}) {
    session<GuidedBattle>() = {kind, game};
    ManagerScenes::switchScene("newerBattle");
}

/// With a stage behind it, which counts as won then.
void enterStage(const Value& stage, int) {
    int64_t combatId = stage[0].toInt();
    int kind = stage[1].toInt32();
    Fight game = FightGameBO::startManager(VIEW_FOR_CHAPTER, combatId);
    CombatBO::asynBeginCombat(game, {Scene::running(), [kind, game] { enterBattle(kind, game); }});
}

/// In place of all that is open on that level or above it.
void push(const char* door, const Value& data, int level) {
    for (int above = UIDirector::UI_LEVEL_MIN; above > level; --above) UIDirector::clearLevelUI(above);
    if (Ref<Node> screen = Doors::make(door, data)) UIDirector::pushUI(screen, level, true);
}

/// Back to the town, if need be to a place of it.
void goHome(const Value& place, int) {
    bool away = UIDirector::getCurUILevel() > UIDirector::UI_LEVEL_TOP;
    UIDirector::clearLevelUI(UIDirector::UI_LEVEL_MIN);
    UIDirector::clearLevelUI(UIDirector::UI_LEVEL_SECOND);
    Node* home = UIDirector::getTopUI();
    if (!home) return;
    // Built anew before the player's eyes, the town would lose its buttons until they have grown again.
    if (away) home->dispatchEvent({.name = "renewTown"});
    if (place) home->dispatchEvent({.name = "showHouse", .data = place});
}

/// Nobody stays behind another while a front is empty.
void spreadLineup(const Value&, int) {
    constexpr FormationPurpose purpose = HERO_FIGHT_FOR_COMBAT;
    auto heroAt = [](int slot) { return UserData::getFightHeroAtIndex(purpose, slot); };
    for (int front = 1; front <= LANES; ++front)
        for (int lane = 1; lane <= LANES && !heroAt(front) && NewerDM::isPositionOpen(front); ++lane) {
            const HeroTable* hero = heroAt(lane + LANES);
            if (!hero || !heroAt(lane)) continue;
            UserData::setFightHeroAtIndex(purpose, front, hero->heroId);
            UserData::setFightHeroAtIndex(purpose, lane + LANES, 0);
            for (int changed : {front, lane}) UserData::updateDefaultSkillOrder(purpose, changed);
        }
    UserData::writeFightList();
}

void askForHelp(const Value&, int) {
    auto call = [] {
        int64_t captureId = session<Lord>().captureId;
        PartyCaptureBO::getPartyCapture(
            captureId, {Scene::running(), [captureId] {
                            Doors::open("PartyCaptureDlg");
                            ChatDM::sendCaptureChat(
                                captureId, {Scene::running(), [] { Toast::show(text("GangText", 230)); }});
                        }});
    };
    make<ConfirmDialog>(text("GangText", 229), call)->open();
}

const std::map<std::string, Act> acts = {
    {"PlayChuanyue",
     [](const Value&, int) {
         if (auto* scene = dynamic_cast<StartNewerScene*>(Scene::running())) scene->addEffect();
     }},
    {"PlayDemoBattle", [](const Value&, int) { enterBattle(1); }},
    {"GoGuideBattle", [](const Value&, int) { enterBattle(2); }},
    {"GoGuideBattle1", [](const Value&, int) { enterBattle(4); }},
    {"GoGuideBattle2", enterStage},
    {"RecruitAward", [](const Value& hero, int) { Doors::open("RecruitAwardDlg", hero); }},
    {"RemoveAll", goHome},
    {"Recruit",
     [](const Value&, int) {
         if (!UIView::top("RecruitView")) push("RecruitView", {}, UIDirector::UI_LEVEL_SECOND);
     }},
    {"GoToNewershop", [](const Value&, int) { push("NewerShopView", {}, UIDirector::UI_LEVEL_SECOND); }},
    // It costs nothing, and the server gives the same when it hears of the lesson.
    {"BuyInNewershop", [](const Value& id, int) { BagBO::addBag(BAG_KIND_CAILIAO, id.toInt(), 1); }},
    {"GoToFIght",
     [](const Value&, int) { push("ChoseLevelView", VIEW_FOR_CHAPTER, UIDirector::UI_LEVEL_SECOND); }},
    {"SpreadLineup", spreadLineup},
    {"SaveStateLocal", [](const Value& prefix, int lesson) { NewerDM::writefile(prefix.text(), lesson); }},
    {"goCaptureConfirm", askForHelp},
};

std::string portraitOf(const HeroTable& hero) {
    return "r_" + hero.kind->asset + ".png";
}

} // namespace

void GuideActs::run(const std::string& name, const Value& param, int lesson) {
    auto act = acts.find(name);
    if (act != acts.end()) act->second(param, lesson);
}

void GuideActs::bringForward(const std::string& portraitOrName) {
    if (!UIView::top("HeroView")) return;
    for (const HeroTable& hero : session<Roster>().heroes)
        if (portraitOf(hero) == portraitOrName || hero.kind->heroName == portraitOrName)
            return push("HeroView", Value::record({{"heroId", hero.heroId}}), UIDirector::UI_LEVEL_MIN);
}

std::string GuideActs::freeHero() {
    FormationPurpose purpose = LineupRelay::purpose();
    bool hasPlace = false;
    for (int slot = 1; slot <= SLOTS; ++slot)
        if (NewerDM::isPositionOpen(slot) && nth(session<Formations>()[purpose].slots, slot).heroId == 0)
            hasPlace = true;
    if (!hasPlace) return {};
    // Whoever stands further down in the list couldn't be pointed at.
    std::pair<bool, double> most;
    std::string best;
    for (const HeroTable& hero : session<Roster>().heroes) {
        if (UserData::getFightIndex(purpose, hero.heroId) > 0) continue;
        std::string portrait = portraitOf(hero);
        std::pair<bool, double> worth{SceneQuery::find(portrait), HeroValueDM::getHeroFightValue(hero)};
        if (best.empty() || worth > most) std::tie(most, best) = std::tie(worth, portrait);
    }
    return best;
}
