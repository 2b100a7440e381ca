#include "heroes/HeroUpgradeView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/battle/Formation.h"
#include "heroes/HeroStage.h"
#include "heroes/pages/AttributePage.h"
#include "heroes/pages/DestinyPage.h"
#include "heroes/pages/EquipPage.h"
#include "heroes/pages/GemPage.h"
#include "heroes/pages/HeroCard.h"
#include "heroes/pages/SkillPage.h"
#include "heroes/pages/StarPage.h"
#include "heroes/pages/TrainPage.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/PageArrow.h"
#include "kit/dialogs/Toast.h"
#include "player/heroes/DestinyBo.h"
#include "player/heroes/HeroBO.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>
#include <tuple>

namespace {

constexpr double Foot = 70; // of all areas, above the tabs
constexpr double Middle = Foot + HeroStage::Extent.height / 2;
constexpr Vec2 CardAmongEquipment = {555, Middle};
constexpr Vec2 CardAtLeft = {235, Middle};
constexpr double RightEdge = 970; // where the areas beside the card end

constexpr double TabRow = 38;
constexpr double TabPitch = 184;
constexpr int Captions[] = {1, 2, 3, 80, 4, 144}; // by page

constexpr double Fade = 0.2;
constexpr double FadeWait = 0.3;

void fade(Node* area, bool in) {
    area->stopAllActions();
    fadeTogether(area);
    area->run(in ? fadeIn(Fade) : fadeOut(Fade));
}

/// A place on the panel for what slides in from behind its frame.
Node* addWithinFrame(Node* panel) {
    constexpr double Frame = 16;
    Node* inner = panel->add<Node>();
    inner->setClip({Frame, 0, panel->size().width - 2 * Frame, panel->size().height});
    return inner;
}

} // namespace

/// What a page consists of, and where the hero's card stands on it.
struct HeroUpgradeView::Parts {
    std::vector<Area> areas;
    Vec2 card = {};
    bool shows(int area) const { return std::ranges::find(areas, area) != areas.end(); }
};

const HeroUpgradeView::Parts& HeroUpgradeView::partsOf(Page page) {
    // In the order of the pages.
    static const std::array<Parts, PageCount> parts = {{
        {{Attribute, Card}, CardAtLeft},
        {{Equip, Gem, Card}, CardAmongEquipment},
        {{Skill}},
        {{Train}},
        {{Star, Card}, CardAtLeft},
        {{Destiny}},
    }};
    return parts[page];
}

HeroUpgradeView::HeroUpgradeView(int64_t heroId, std::vector<int64_t> allHerosId)
    : UIView("HeroUpgradeView")
    , shown_(heroId)
    , allHerosId_(std::move(allHerosId)) {
    addTitleView();
    keepInside(getPanel());
    addArrow(-1);
    addArrow(1);
    // The way to its souls and materials leads through battles, in which it grows, and the lord.
    auto seen = [this] {
        const HeroTable& hero = shown_.get();
        return std::tuple(hero.heroId, hero.heroLv, hero.heroExp, session<Lord>().level,
                          session<Formations>()[HERO_FIGHT_FOR_COMBAT].slots);
    };
    follow(this, seen, [this](const auto&) { build(); });
    NotificationData::bindUpdate(this, HeroesLoadedEvent, [this] {
        for (HeroPage* area : areas_)
            if (area && area->visible()) area->refresh();
    });
}

HeroUpgradeView::HeroUpgradeView(const ShownHero& hero)
    : UIView("HeroUpgradeView")
    , shown_(hero) {
    addTitleView();
    build();
}

void HeroUpgradeView::build() {
    stopAction(changing_);
    locked_ = false;
    shown_.action() = 0;
    if (content_) content_->remove();
    content_ = getPanel()->add<Node>();
    content_->setSize(getPanel()->size());
    areas_ = {};
    addTabs();
    settle();
}

void HeroUpgradeView::addTabs() {
    constexpr double Usual = 0.6, Sliding = 1;
    addTab(SHOW_ATTRIBUTE, 0, Usual);
    addTab(SHOW_EQUIP, 0, Usual);
    addTab(SHOW_STAR, 1, 0);
    addTab(SHOW_SKILL, 2, Sliding);
    addTab(SHOW_TRAIN, 3, Usual);
    addTab(SHOW_TIANMING, 4, Usual);
    auto canRise = [this] { return shown_.isOwn() && HeroBO::canUpStar(shown_.get()); };
    setRedDotWhile(tabs_[SHOW_STAR], canRise);
}

void HeroUpgradeView::addTab(Page page, int slot, double lockSeconds) {
    auto picture = [](const char* state) {
        return make<Sprite>(commonImage(std::string("btn_14_") + state + ".png"));
    };
    ButtonLook look(picture("normal"), picture("selected"), picture("selected"));
    auto* tab = content_->add<MenuButton>(
        look, [this, page, lockSeconds] { choose(page, lockSeconds); }, text("HeroText", Captions[page]));
    tab->label()->setFontSize(FONTS_SIZE_MEDIUM);
    place(tab, {content_->size().width / 2 + (slot - 2) * TabPitch, TabRow})->setZ(10);
    tabs_[page] = tab;
}

void HeroUpgradeView::choose(Page page, double lockSeconds) {
    int module = page == SHOW_TRAIN ? MODULE_TRAIN : page == SHOW_TIANMING ? MODULE_DESTINY : 0;
    if (module > 0 && !LordDM::isOpen(module)) return Toast::show(LordDM::lockText(module));
    auto enter = [this, page, lockSeconds] {
        if (page == page_ || locked_) return;
        if (lockSeconds > 0) {
            locked_ = true;
            stopTimer(lock_);
            lock_ = after(lockSeconds, [this] { locked_ = false; });
        }
        show(page);
    };
    // Its uses are drawn from a seed that the server gives.
    page == SHOW_TIANMING ? DestinyBo::prepare({this, enter}) : enter();
}

void HeroUpgradeView::showTabs() {
    for (int page = 0; page < PageCount; ++page) {
        tabs_[page]->setEnabled(page != page_);
        Label* caption = tabs_[page]->label();
        caption->setOpacity(255);
        caption->setColor(page == page_ ? Hue::Ink : textColor("HeroText", Captions[page]));
        caption->setOutline({70, 22, 10}, page == page_ ? 0 : 1);
    }
    // They share a place: one leads to the other.
    tabs_[SHOW_ATTRIBUTE]->setVisible(page_ == SHOW_EQUIP);
    tabs_[SHOW_EQUIP]->setVisible(page_ != SHOW_EQUIP);
}

void HeroUpgradeView::addArrow(int way) {
    constexpr double Inset = 34;
    addPageArrow(this, {way < 0 ? Inset : size().width - Inset, size().height / 2}, way,
                 [this, way] { turn(way); });
}

void HeroUpgradeView::turn(int way) {
    int count = static_cast<int>(allHerosId_.size());
    if (count <= 1 || locked_) return;
    auto found = std::ranges::find(allHerosId_, heroId());
    int now = found == allHerosId_.end() ? 0 : static_cast<int>(found - allHerosId_.begin());
    shown_ = ShownHero(allHerosId_[(now + way + count) % count]);
}

HeroPage* HeroUpgradeView::open(Area area) {
    if (areas_[area]) return areas_[area];
    auto celebrate = [this](std::function<void()> ended) {
        Node* feet = card()->stage()->feet();
        playEffect(feet, {0, 30}, {"SX_renguang_mc", "ui_suit_upgrade_hero", "ui_suit_upgrade"},
                   std::move(ended));
    };
    Ref<HeroPage> page;
    switch (area) {
    case Card: page = make<HeroCard>(shown_); break;
    case Equip: page = make<EquipPage>(shown_, celebrate); break;
    case Gem: page = make<GemPage>(shown_); break;
    case Attribute: page = make<AttributePage>(shown_); break;
    case Skill: page = make<SkillPage>(shown_); break;
    case Star: page = make<StarPage>(shown_, card()); break;
    case Train: page = make<TrainPage>(shown_); break;
    case Destiny: page = make<DestinyPage>(shown_); break;
    case AreaCount: return nullptr;
    }
    Node* on = area == Skill ? addWithinFrame(content_) : content_;
    // Effects on the hero reach over what stands beside it.
    on->addChild(page, area == Card ? 1 : 0);
    page->setVisible(false);
    return areas_[area] = page.get();
}

HeroCard* HeroUpgradeView::card() {
    return static_cast<HeroCard*>(open(Card));
}

Vec2 HeroUpgradeView::placeOf(int area) const {
    if (area == Card) return partsOf(page_).card;
    double width = areas_[area]->size().width;
    return {area == Equip ? content_->size().width - RightEdge : RightEdge - width, Foot};
}

void HeroUpgradeView::hide(int area) {
    if (!areas_[area]) return;
    if (area != Star) return areas_[area]->setVisible(false);
    // New stars that still fly would tell their result over another page.
    areas_[Star]->remove();
    areas_[Star] = nullptr;
    areas_[Card]->refresh();
}

void HeroUpgradeView::settle() {
    const Parts& parts = partsOf(page_);
    for (int i = 0; i < AreaCount; ++i) {
        if (!parts.shows(i)) {
            hide(i);
            continue;
        }
        HeroPage* area = open(static_cast<Area>(i));
        area->stopAllActions();
        area->setOpacity(255);
        area->setPosition(placeOf(i));
        if (!area->visible()) area->refresh();
        area->setVisible(true);
    }
    showTabs();
}

void HeroUpgradeView::show(Page page) {
    if (page == page_) return;
    const Parts& parts = partsOf(page);
    bool cardStays = partsOf(page_).shows(Card) && parts.shows(Card);
    stopAction(changing_);
    page_ = page;
    showTabs();
    if (!cardStays) {
        settle();
        if (page == SHOW_STAR) fade(areas_[Star], true);
        if (page != SHOW_SKILL) return;
        areas_[Skill]->setPosition(placeOf(Skill) + Vec2{200, 0});
        areas_[Skill]->run(moveTo(Fade, placeOf(Skill), Ease::CubicOut));
        return;
    }
    // The last change may still be under way: what has come of it goes from where it is.
    for (HeroPage* area : areas_)
        if (area && area != areas_[Card] && area->visible()) fade(area, false);
    auto moveCard = [this, &parts] {
        for (int i = 0; i < AreaCount; ++i)
            if (i != Card) hide(i);
        areas_[Card]->run(moveTo(Fade, parts.card, Ease::CubicOut));
    };
    auto arrive = [this, &parts] {
        settle();
        for (Area area : parts.areas)
            if (area != Card) fade(areas_[area], true);
    };
    bool cardMoves = !(areas_[Card]->position() == parts.card);
    changing_ = run(sequence({delay(FadeWait), call(moveCard), delay(cardMoves ? FadeWait : 0), call(arrive)}));
}
