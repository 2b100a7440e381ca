#include "lineup/EmployListView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/battle/ModeRow.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "kit/icons/HeroHead.h"
#include "lineup/HpShare.h"
#include "player/UserData.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/LineupRelay.h"
#include "player/heroes/HeroBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>
#include <tuple>

namespace {

constexpr size_t PerRow = 5;
constexpr double RowHeight = 190;
constexpr double HeadScale = 0.85;

bool isTooStrong(const HeroDM::HireOffer& offer) {
    return offer.hero.heroLv > session<Lord>().level;
}

/// First those whom the player may lead, the strongest of them at the head.
std::vector<HeroDM::HireOffer> offersForBattle(BattleMode mode) {
    int least = ModuleOpen(modeRow(mode).module).heroLv;
    std::vector<HeroDM::HireOffer> offers = HeroDM::getAllCanEmployHero();
    std::erase_if(offers, [least](const HeroDM::HireOffer& offer) { return offer.hero.heroLv < least; });
    auto rank = [](const HeroDM::HireOffer& offer) {
        return std::tuple(isTooStrong(offer), -offer.hero.heroLv);
    };
    std::stable_sort(offers.begin(), offers.end(),
                     [&](const auto& a, const auto& b) { return rank(a) < rank(b); });
    return offers;
}

/// Whoever is refused may ask again, as long as the hero is for hire.
class HireQuestion : public ConfirmDialog {
public:
    HireQuestion(const HeroDM::HireOffer& offer, EmployType type)
        : ConfirmDialog(fill(text("StartGameText", 19), {offer.price, offer.hero.kind->heroName}))
        , offer_(offer)
        , type_(type) {
        // After a lost answer only the list tells that he has come.
        closeWhen([offer, type] {
            return HeroDM::getEmployHero(type) || std::ranges::count(HeroDM::getAllCanEmployHero(), offer) == 0;
        });
    }

private:
    void onOk() override {
        HeroBO::asynEmployHero(offer_, type_, {this, [this] { startCloseDialog(); }});
    }

    HeroDM::HireOffer offer_;
    EmployType type_;
};

HeroHead* addCard(Node* card, const HeroTable& hero) {
    auto* plate = place(card->add<Sprite>(commonImage("info_bg_83.png")), middleOf(card));
    place(plate->add<Label>(hero.lordName, FONTS_SIZE_TINY, Hue::Gold),
          {plate->size().width / 2, plate->size().height - 18}, Center);
    auto* head = place(plate->add<HeroHead>(hero), middleOf(plate));
    head->setScale(HeadScale);
    return head;
}

} // namespace

EmployListView::EmployListView(Fight game, Rect place)
    : CardList(place, PerRow, RowHeight,
               [this](Node* card, const HeroDM::HireOffer& offer) {
                   hiredHero() ? drawHired(card, offer.hero) : drawOffer(card, offer);
               })
    , game_(std::move(game)) {
    whenTapped([this](const HeroDM::HireOffer& offer) { onTapHeroIcon(offer); });
    setEmptyText(text("StartGameText", "nobodyForHire"));
    auto offered = [this] {
        const HeroTable* hired = hiredHero();
        return hired ? std::vector<HeroDM::HireOffer>{{.hero = *hired}} : offersForBattle(game_->viewFor);
    };
    follow(this, offered, [this](const std::vector<HeroDM::HireOffer>& heroes) {
        hired_ = nullptr;
        refill(heroes);
    });
    auto lineup = [purpose = FightGameBO::getHeroFightFor(*game_)] {
        return session<Formations>()[purpose].slots;
    };
    follow(this, lineup, [this](const auto&) { refresh(); });
}

const HeroTable* EmployListView::hiredHero() const {
    return FightGameBO::getEmployHeroTable(*game_);
}

void EmployListView::drawOffer(Node* card, const HeroDM::HireOffer& offer) {
    HeroHead* head = addCard(card, offer.hero);
    if (isTooStrong(offer)) {
        head->setCover(HeroHead::Dark);
        auto* refusal = head->add<Label>(text("StartGameText", 37), FONTS_SIZE_MEDIUM, Color{255, 207, 9});
        place(refusal, {head->size().width / 2, head->size().height - 32}, Center)->setOutline({40, 8, 4}, 2);
        return;
    }
    Ref<Node> price = createAwardLine({{BAG_KIND_COIN, 0, offer.price}});
    card->addChild(place(price.get(), {card->size().width / 2, 22}, Center));
}

void EmployListView::drawHired(Node* card, const HeroTable& hero) {
    hired_ = addCard(card, hero);
    auto* bar =
        place(card->add<ProgressBar>("bar_6.png", "bar_bg_5.png"), {card->size().width / 2, 20}, Center);
    bar->setPercent(hpShare(hero));
    refresh();
}

void EmployListView::refresh() {
    const HeroTable* hero = hiredHero();
    if (!hired_ || !hero) return;
    bool stands = UserData::getFightIndex(FightGameBO::getHeroFightFor(*game_), hero->heroId) > 0;
    hired_->setCover(hero->heroHp.value_or(1) <= 0 ? HeroHead::Fallen
                     : stands                      ? HeroHead::Chosen
                                                   : HeroHead::None);
}

void EmployListView::onTapHeroIcon(const HeroDM::HireOffer& offer) {
    const HeroTable* hero = hiredHero();
    if (!hero) return hire(offer);
    if (hired_->cover() == HeroHead::Fallen) return;
    LineupRelay::tell({.kind = hired_->cover() == HeroHead::Chosen ? FightEventOnHeroOffInEmployListView
                                                                   : FightEventOnHeroForFightInEmployListView,
                       .heroId = hero->heroId,
                       .hired = true});
}

void EmployListView::hire(const HeroDM::HireOffer& offer) {
    if (isTooStrong(offer)) return Toast::show(text("StartGameText", 38));
    Ref<ConfirmDialog> question = make<HireQuestion>(offer, modeRow(game_->viewFor).employ);
    question_ = question;
    question->open();
}

void EmployListView::onExit() {
    if (question_) question_->close();
}
