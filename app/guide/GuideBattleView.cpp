#include "guide/GuideBattleView.h"

#include "battle/fighter/BaseEntity.h"
#include "battle/view/FightBackView.h"
#include "battle/view/FightTitleBar.h"
#include "engine/world/Action.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "engine/world/Touch.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "guide/MaskBtnView.h"
#include "guide/NewerBattleView.h"
#include "kit/Effect.h"
#include "kit/Place.h"
#include "kit/dialogs/Dialog.h"
#include "player/battle/FightDoors.h"
#include "player/battle/FightGameBO.h"
#include "player/guide/GuideSteps.h"
#include "player/guide/NewerDM.h"
#include "player/heroes/HeroRecord.h"
#include "protocol/requests/CampaignRequests.h"
#include "protocol/requests/LordRequests.h"
#include "shell/Doors.h"
#include "shell/ManagerScenes.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"

namespace {

constexpr int FirstBattle = 100;
/// Seconds after which an enemy speaks up even without his skill, and one's own hero is no longer waited for.
constexpr double EnemysMoment = 8, OwnMoment = 16;

/// Heroes as they are at first, without anything that the player has made of his own.
std::vector<Fighter> fightersOf(const std::vector<GuidePlan::Post>& posts) {
    std::vector<Fighter> fighters;
    for (const GuidePlan::Post& post : posts) {
        HeroTable hero = HeroRecord::defaultHeroTable(post.heroId);
        hero.heroStar = hero.kind->defaltStar;
        hero.skillLv[1] = post.secondSkill;
        int index = static_cast<int>(fighters.size()) + 1;
        fighters.push_back({.hero = hero, .index = index, .pt = post.lane, .first = post.front});
    }
    return fighters;
}

std::vector<Fighter> equipped(std::vector<Fighter> fighters) {
    for (Fighter& fighter : fighters) fighter.bonuses = HeroValueDM::getHeroBonuses(fighter.hero);
    return fighters;
}

Fight prepare(const GuidedBattle& guided) {
    Fight game =
        guided.game ? guided.game : std::make_shared<FightGame>(FightGame{.viewFor = VIEW_FOR_CHAPTER});
    game->seed = static_cast<int64_t>(GuidePlan::of(guided.kind).seed);
    return game;
}

} // namespace

GuideBattleView::GuideBattleView(const GuidedBattle& guided, std::function<void()> over)
    : WaveBattleView(prepare(guided), GuidePlan::of(guided.kind).place)
    , kind_(guided.kind)
    , plan_(GuidePlan::of(kind_))
    , over_(std::move(over))
    , advice_(add<NewerBattleView>()) {
    // It may be fought again, and uses its words up.
    session<GuideScript>().battles = GuideScript().battles;
    titleBar()->disablePause();
    advice_->setZ(1);
    advice_->whenSkipped([this] { skipGuide(); });
    battle().onHeroDie = [this](BaseEntity& entity) { fallen_.insert(entity.kind().heroId); };
    battle().manager().info.setMpCallback([this](BaseEntity& entity) { ready_.insert(entity.kind().heroId); });
    battle().enterComplete = [this] { course_ = Course::Awaiting; };
    setCombats(equipped(fightersOf(plan_.mine)), {fightersOf(plan_.enemies)});
    everyStep([this] { direct(); });
}

BaseEntity* GuideBattleView::find(int64_t heroId) {
    for (BaseEntity* entity : battle().manager().everybody())
        if (entity->kind().heroId == heroId) return entity;
    return nullptr;
}

/// Once a step: is there something to say?
void GuideBattleView::direct() {
    bool fighting = course_ == Course::Awaiting || course_ == Course::Delaying;
    if (!fighting || battle().manager().spotlight.scenePaused()) return;
    if (nextCue_ == 0 && !NewerDM::getPhase(kind_, 1)->empty()) return play(1);
    // What is left is fought out.
    if (nextCue_ == plan_.cues.size()) return;
    const GuidePlan::Cue& cue = plan_.cues[nextCue_];
    ++now_;
    bool ready = isReady(cue);
    // Once the delay has begun, it runs on.
    if (ready) course_ = Course::Delaying;
    if (course_ == Course::Awaiting) delayFrom_ = now_;
    bool missed = isMissed(cue);
    bool due = ready && secondsSince(delayFrom_) >= cue.delay && !(cue.shakesWorld && isOneAside());
    if (!missed && !due) return;
    ++nextCue_;
    course_ = Course::Awaiting;
    lastCue_ = delayFrom_ = now_;
    if (missed) return;
    inspire(cue);
    if (cue.shakesWorld) return shakeWorld();
    play(cue.phase, find(cue.heroId));
}

double GuideBattleView::secondsSince(int moment) const {
    return (now_ - moment) * Loop::Step;
}

/// The hero who is to cast has fallen, or couldn't in all that time.
bool GuideBattleView::isMissed(const GuidePlan::Cue& cue) {
    if (cue.heroId == 0 || cue.whenFallen) return false;
    const BaseEntity* hero = find(cue.heroId);
    return secondsSince(lastCue_) > OwnMoment || !hero || !hero->hero.alive();
}

bool GuideBattleView::isReady(const GuidePlan::Cue& cue) {
    double waited = secondsSince(lastCue_);
    if (cue.whenFallen) return fallen_.contains(cue.heroId) || waited > OwnMoment;
    const BaseEntity* hero = find(cue.heroId);
    if (!hero) return true;
    // The enemy's don't wait with their skills.
    if (hero->direction() < 0) return ready_.contains(cue.heroId) || waited > EnemysMoment;
    return battle().manager().info.isReady(*hero);
}

/// Somebody would come back to the field when all on it have fallen.
bool GuideBattleView::isOneAside() const {
    return std::ranges::any_of(battle().manager().everybody(), [](const BaseEntity* entity) {
        return entity->hero.state() == Figure::State::Change;
    });
}

void GuideBattleView::inspire(const GuidePlan::Cue& cue) {
    if (BaseEntity* hero = find(cue.inspired)) battle().manager().info.addMp(*hero, cue.energy);
}

void GuideBattleView::play(int phase, BaseEntity* caster) {
    course_ = phase == plan_.lastPhase ? Course::Ending : Course::Speaking;
    battle().pause();
    Vec2 head = caster ? headPlace(*caster).value_or(Vec2{}) : Vec2{};
    advice_->showStep(NewerDM::getPhase(kind_, phase), head,
                      [this, caster](const std::string& act) { carryOut(act, caster); });
}

void GuideBattleView::carryOut(const std::string& act, BaseEntity* caster) {
    if (act == "goPlayEffect") return strikeAllDown();
    if (act == "endFight") return endFight();
    if (act == "finish" || course_ == Course::Ending) return leave();
    course_ = Course::Awaiting;
    battle().resume();
    if (act == "skill" && caster) caster->doMainskill();
}

void GuideBattleView::showResult(int stars) {
    if (course_ == Course::Ending || isDoomed()) return;
    if (course_ == Course::Speaking) return void(after(0.2, [this, stars] { showResult(stars); }));
    // Without what it has not come to.
    play(plan_.lastPhase);
}

/// Nobody is to win the first battle.
bool GuideBattleView::isDoomed() const {
    return plan_.cues.back().shakesWorld;
}

void GuideBattleView::shakeWorld() {
    constexpr double lull = 0.6;
    auto stop = [this] {
        course_ = Course::Speaking;
        battle().pause();
        // They wait for what comes, and don't freeze in the middle of a blow.
        for (const BaseEntity* entity : battle().manager().everybody()) {
            if (!entity->hero.isActive()) continue;
            FigureView& figure = entity->hero.view();
            figure.resume();
            figure.endSkill();
            figure.play("wait", true, 1);
        }
    };
    auto jolts = [this](int times) {
        auto rumble = [] { ManagerSound::playSound("skill_earth"); };
        return sequence(
            {call(rumble), repeat(times, sequence({call([this] { field()->shake(); }), delay(0.2)}))});
    };
    run(sequence(
        {call(stop), jolts(7), delay(lull), jolts(6), call([this] { play(plan_.cues.back().phase); })}));
}

void GuideBattleView::strikeAllDown() {
    course_ = Course::Ending;
    std::vector<Vec2> places;
    Node* marks = add<Node>();
    std::vector<BaseEntity*> struck;
    for (BaseEntity* entity : battle().manager().everybody()) {
        if (!entity->hero.isActive()) continue;
        struck.push_back(entity);
        places.push_back(field()->onScreen(*entity));
        addLoop(marks, places.back(), {"miaosha_xg", "miaosha_xg"});
    }
    ManagerSound::playSound("skill_dark");
    playEffect(this, middleOf(advice_), {"boss_miaosha", "boss_miaosha"}, [this, struck, places, marks] {
        constexpr double deadly = 9999, falling = 1.2;
        battle().onContinue = [](BaseEntity&) {};
        battle().resume();
        marks->remove();
        for (BaseEntity* entity : struck) entity->hurt(std::max(deadly, entity->getMaxHp()), true);
        ManagerSound::playSound("hit_thunder");
        field()->skillShake();
        after(falling, [this, places] { showSouls(places); });
    });
}

void GuideBattleView::showSouls(const std::vector<Vec2>& fallen) {
    for (Vec2 at : fallen) playEffect(this, at, {"hunshi", "hunshi"});
    after(1.5, [this] { play(plan_.lastPhase); });
}

/// The stage is won, however the battle went.
void GuideBattleView::endFight() {
    constexpr int stars = 3;
    Listener<> won = {this, [this] {
                          // Beneath the advice, for its own buttons lead back into a town that isn't there.
                          addChild(FightDoors::make("FightBalanceDlg", game(), stars));
                          advice_->setZ(Dialog::Z + 1);
                          waitForResult();
                      }};
    Listener<int64_t> refused = {this, [this] {
                                     leave();
                                     ManagerUI::addCombatErrorDialog();
                                 }};
    ManagerRequest::requestEndCombat(about(game(), won), refused, plan_.combatId, stars);
}

/// The result takes its time, and a level may be gained on the way. Then the way on is shown.
void GuideBattleView::waitForResult() {
    advice_->setVisible(false);
    std::optional<Vec2> button = SceneQuery::find("btn_continue_normal.png");
    advice_->setVisible(true);
    if (SceneQuery::find("title_team_upgrade.png")) return pointBeside();
    if (button)
        advice_->showStep(NewerDM::getPhase(kind_, plan_.lastPhase + 1), *button,
                          [this](const std::string&) { leave(); });
    else
        after(0.2, [this] { waitForResult(); });
}

/// The lord's new level has no button that closes it.
void GuideBattleView::pointBeside() {
    constexpr double closing = 0.5;
    Handle<MaskBtnView> hand = Scene::running()->add<MaskBtnView>(MaskBtnView::beside());
    hand->setZ(Dialog::Z + 1);
    hand->whenPressed([view = Handle<GuideBattleView>(this), hand](TouchPhase phase) {
        if (phase != TouchPhase::Ended) return;
        hand->remove();
        Touches::began(MaskBtnView::beside(), MaskBtnView::Finger);
        Touches::ended(MaskBtnView::beside(), MaskBtnView::Finger);
        if (view) view->after(closing, [view] { view->waitForResult(); });
    });
}

void GuideBattleView::leave() {
    if (kind_ == 1) ManagerRequest::requestNewState(FirstBattle);
    if (over_) std::exchange(over_, {})();
}

void GuideBattleView::skipGuide() {
    GuideSteps::skip({this, [] { ManagerScenes::switchScene("main"); }});
}
