#include "gangs/camp/PartyMyHeroDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/heroes/Roster.h"
#include "gangs/Fact.h"
#include "gangs/camp/MyHeroSelectDlg.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "kit/icons/HeroHead.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "player/gangs/Gang.h"
#include "player/gangs/GangCampBO.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/GangRequests.h"
#include "protocol/requests/ManagerRequest.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Rect Pages = {55, 34, 780, 392};
constexpr double SlotHeight = 100;
constexpr Size Slot = {707, 99};
constexpr int64_t LeastMinutes = 30;

void choseHero(int64_t position) {
    make<MyHeroSelectDlg>(position)->open();
}

} // namespace

PartyMyHeroDlg::PartyMyHeroDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_camp.png");
    hasCloseButton();
    std::vector<std::string> captions = {text("GangText", 88), text("GangText", 89)};
    auto fill = [this](Node* page, size_t index) { index == 0 ? addOwn(page) : addAll(page); };
    bg()->add<MultiPageView>(Pages, captions, fill)->setPageIndex(0);
    ManagerTimer::addNapListener(this, [] { ManagerRequest::ask({}, {{"partyLordHero"}}, false); });
}

void PartyMyHeroDlg::addOwn(Node* page) {
    constexpr double Head = 350, Foot = 36;
    auto explain = [] { make<RuleDescDlg>(text("GangText", 92))->open(); };
    place(page->add<MenuButton>("btn_1", explain, text("GangText", 77)), {Pages.width - 96, Head});
    Label* count = addFact(page, 79, {36, Head});
    auto* own =
        page->add<CardList<CampSlot>>(Rect{5, 82, 770, 230}, 1, SlotHeight,
                                      [this](Node* card, const CampSlot& slot) { drawSlot(card, slot); });
    // Only its buttons do something.
    own->whenTapped([](const CampSlot&) {});
    own->createSlider();
    own->addShades();
    follow(own, GangCampBO::getCamp, [own, count](const std::vector<CampSlot>& camp) {
        auto free = std::ranges::count(camp, 0, &CampSlot::heroId);
        count->setText(std::to_string(std::ssize(camp) - free) + "/" + std::to_string(camp.size()));
        own->refill(camp);
    });
    place(page->add<MenuButton>(
              "btn_2", [this] { send(); }, text("GangText", 78)),
          {Pages.width / 2, Foot});
}

void PartyMyHeroDlg::drawSlot(Node* card, const CampSlot& slot) {
    auto* strip = addStrip(card, Slot);
    if (slot.heroId > 0) return drawGuard(strip, slot);
    auto* tent =
        strip->add<ScaleButton>("gang/infoBg1.png", [position = slot.position] { choseHero(position); });
    place(tent, {66, Slot.height / 2});
    auto* words = strip->add<Label>(text("GangText", 82), FONTS_SIZE_SMALL, Hue::Muted);
    words->setBox({Slot.width - 160, 0});
    place(words, {130, Slot.height / 2}, Left);
}

void PartyMyHeroDlg::drawGuard(Node* strip, const CampSlot& slot) {
    constexpr int64_t Hour = 60;
    double middle = strip->size().height / 2;
    if (const HeroTable* hero = session<Roster>().find(slot.heroId))
        place(strip->add<HeroHead>(*hero), {66, middle})->setScale(0.66);
    Vec2 income = addFact(strip, 80, {130, middle + 20})->position();
    strip->addChild(place(createAwardLine({{BAG_KIND_COIN, 0, slot.coin}}).get(), income, Left));
    std::string time = fill(text("GangText", 85), {slot.minutes / Hour, slot.minutes % Hour});
    addFact(strip, 81, {130, middle - 20}, time);
    auto* back = strip->add<MenuButton>(
        "btn_1", [this, slot] { backHero(slot); }, text("GangText", 84));
    place(back, {strip->size().width - 92, middle});
}

void PartyMyHeroDlg::addAll(Node* page) {
    constexpr size_t PerRow = 6;
    constexpr double RowHeight = 135, HeadScale = 0.7;
    auto draw = [](Node* card, const CampHero& lent) {
        Vec2 middle = middleOf(card);
        place(card->add<HeroHead>(lent.hero), middle + Vec2{0, 12})->setScale(HeadScale);
        place(card->add<Label>(lent.hero.lordName, FONTS_SIZE_TINY), {middle.x, 14}, Center);
    };
    auto* all = page->add<CardList<CampHero>>(Rect{37, 40, 705, 305}, PerRow, RowHeight, draw);
    all->whenTapped([this](const CampHero& lent) { openHero(lent); });
    all->createSlider();
    all->addShades();
    all->setEmptyText(text("GangText", "noCampHero"));
    follow(
        all, [] { return session<Gang>().campHeroes; },
        [all](const std::vector<CampHero>& heroes) { all->refill(heroes); });
}

void PartyMyHeroDlg::send() {
    const std::vector<CampSlot>& camp = GangCampBO::getCamp();
    auto free = std::ranges::find(camp, 0, &CampSlot::heroId);
    if (free == camp.end()) return Toast::show(text("GangText", 87));
    choseHero(free->position);
}

void PartyMyHeroDlg::backHero(const CampSlot& slot) {
    constexpr int64_t Home = 0;
    auto callBack = [slot] { ManagerRequest::requestPartyHeroUp({}, Home, slot.heroId, slot.position); };
    if (slot.minutes >= LeastMinutes) return callBack();
    // The page may have been open for longer than that.
    auto renewed = [callBack, slot] {
        const std::vector<CampSlot>& camp = GangCampBO::getCamp();
        auto now = std::ranges::find(camp, slot.heroId, &CampSlot::heroId);
        if (now == camp.end()) return;
        now->minutes < LeastMinutes ? Toast::show(text("GangText", 86)) : callBack();
    };
    ManagerRequest::requestPartyLordHero({this, renewed});
}

void PartyMyHeroDlg::openHero(const CampHero& chosen) {
    auto show = [] {
        const Value& answer = ManagerData::getCacheData("partyHeroSkill").data;
        Value owner = Value::record({{"portrait", answer["partyLordIcon"]},
                                     {"level", answer["partyLordLevel"]},
                                     {"name", answer["partyLordName"]}});
        UIDirector::pushUI(
            Doors::make("HeroUpgradeView", Value::record({{"hero", answer["hero"]}, {"owner", owner}})));
    };
    ManagerRequest::requestPartyHeroSkill({this, show}, chosen.lordId, chosen.hero.heroId);
}
