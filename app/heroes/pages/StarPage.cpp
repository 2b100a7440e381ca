#include "heroes/pages/StarPage.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "heroes/HeroStage.h"
#include "heroes/dialogs/HeroStarUpgrateDlg.h"
#include "heroes/dialogs/HeroUpStarConfirmDlg.h"
#include "heroes/dialogs/YuanShenDropWayDlg.h"
#include "heroes/pages/HeroCard.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "player/BagBO.h"
#include "player/heroes/HeroBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size Area = {510, 440};
constexpr double SoulRow = 92;
/// The sockets on the arch, in the order in which they fill.
constexpr Vec2 STAR_STEP_POS[] = {{60, 228},  {70, 194},  {83, 154},  {106, 126}, {132, 102},
                                  {280, 102}, {308, 126}, {330, 154}, {344, 192}, {353, 228}};
constexpr Vec2 Leader = {206, 236}; // where new stars come from
constexpr double StepScale = 0.6;

} // namespace

StarPage::StarPage(const ShownHero& shown, HeroCard* card)
    : HeroPage(shown, Area)
    , card_(card) {
    place(add<NinePatch>(commonImage("info_bg_8.png"), Area), middleOf(this));
    arch_ = place(add<Sprite>(commonImage("hero/hero_npc_bg_3.png")), {Area.width / 2, 276});
    steps_ = arch_->add<Node>();
    place(add<Sprite>(commonImage("hero/desc_star.png")), {Area.width / 2, Area.height - 34})->setScale(0.9);
    if (hero().heroStar < HeroDM::heroMaxStar) {
        auto* one = arch_->add<ScaleButton>("btn_upgrade_star_normal.png", [this] { promote(false); });
        place(one, {206, 158});
        auto* all = add<MenuButton>(
            "btn_2", [this] { promote(true); }, text("HeroText", 152));
        place(all, {Area.width / 2, 36});
        buttons_ = {one, all};
        for (Button* button : buttons_) button->setEnabled(isOwn());
    }
    if (!isOwn()) return;
    addSouls();
    follow(
        this, [this] { return BagBO::count(BAG_KIND_YUANSHEN, heroId()); }, [this](double) { showSouls(); });
}

void StarPage::refresh() {
    star_ = hero().heroStar;
    showSteps();
    showSouls();
}

void StarPage::showSteps() {
    steps_->removeAllChildren();
    for (int i = 0; i < hero().heroStarStep; ++i)
        place(steps_->add<Sprite>(commonImage("star_1.png")), STAR_STEP_POS[i])->setScale(StepScale);
}

void StarPage::addSouls() {
    Ref<Sprite> soul = createItemSprite(BAG_KIND_YUANSHEN, heroId());
    soul->setScale(44 / std::max(soul->size().height, 1.0));
    addChild(place(soul.get(), {70, SoulRow}));
    soulBar_ = place(add<ProgressBar>("bar_14.png", "bar_bg_14.png"), {Area.width / 2, SoulRow});
    soulCount_ = place(add<BitmapLabel>(numberFont(8)), soulBar_->position(), Center);
    full_ = place(add<Label>(coloredText("HeroText", 29), FONTS_SIZE_TINY), soulBar_->position());
    full_->setAnchor(Center);
    auto showSources = [id = heroId()] { make<YuanShenDropWayDlg>(id)->open(); };
    addSouls_ = place(add<ScaleButton>("btn_add_3_normal.png", showSources), {440, SoulRow});
}

void StarPage::showSouls() {
    if (!soulBar_) return;
    bool full = star_ >= HeroDM::heroMaxStar;
    double need = HeroDM::getStarStepCost(star_).souls;
    double count = BagBO::count(BAG_KIND_YUANSHEN, heroId());
    soulBar_->setPercent(full ? 0 : count / need);
    soulCount_->setText(fill("%d/%d", {count, need}));
    soulCount_->setVisible(!full);
    full_->setVisible(full);
    addSouls_->setVisible(!full);
    for (Button* button : buttons_) button->setVisible(!full);
}

void StarPage::promote(bool allAtOnce) {
    if (!LordDM::isOpen(MODULE_HERO_PROMOTE)) return Toast::show(LordDM::lockText(MODULE_HERO_PROMOTE));
    auto [souls, coins] = HeroDM::getStarStepCost(hero().heroStar);
    double affordable = BagBO::count(BAG_KIND_YUANSHEN, heroId()) / souls;
    // Never beyond the star that is being filled.
    int steps = static_cast<int>(
        std::min<double>(affordable, allAtOnce ? HeroDM::heroStarStep - hero().heroStarStep : 1));
    if (steps < 1) return Toast::show(text("HeroText", 99));
    double cost = coins * steps;
    // The question may outlive this page.
    Listener<> agreed = {this, [this, steps, cost] { pay(steps, cost); }};
    make<HeroUpStarConfirmDlg>(hero().kind->heroName, cost, agreed, HeroUpStarConfirmDlg::RaiseStar)->open();
}

void StarPage::pay(int steps, double coins) {
    if (coins > session<Lord>().coin) return void(Doors::open("ExchangeCoinDlg"));
    HeroBO::asynPromoteHero(heroId(), steps,
                            {this, [this, before = hero(), steps] { celebrate(before, steps); }});
}

void StarPage::celebrate(const HeroTable& before, int steps) {
    for (Button* button : buttons_) button->setEnabled(false);
    playEffect(this, arch_->position(),
               {"shengxing_shuguangshanguang_mc", "ui_upgrade_star_flash", "ui_upgrade_star"},
               [this, before, steps] {
                   card_->stage()->refresh();
                   star_ = hero().heroStar;
                   showSouls();
                   letStarsFly(before, steps);
               });
}

void StarPage::letStarsFly(const HeroTable& before, int steps) {
    constexpr double Dip = 0.3, Pitch = 0.25, Flight = 0.4;
    flying_ = arch_->add<Node>();
    auto* leader = place(flying_->add<Sprite>(commonImage("star_1.png")), Leader);
    leader->run(sequence({moveBy(Dip, {0, -6}, Ease::SineInOut), moveBy(Dip, {0, 6}, Ease::SineInOut),
                          delay(Pitch * steps), hide()}));
    for (int i = 1; i <= steps; ++i) {
        auto* star = place(flying_->add<Sprite>(commonImage("star_1.png")), Leader);
        star->setVisible(false);
        auto land = [this, star, before, last = i == steps] {
            playEffect(star, middleOf(star), {"shengxing_xxshan_mc", "ui_upgrade_star_ani", "ui_upgrade_star"},
                       [this, before, last] {
                           if (last) finish(before);
                       });
        };
        Vec2 socket = STAR_STEP_POS[std::min(before.heroStarStep + i, HeroDM::heroStarStep) - 1];
        star->run(sequence(
            {delay(2 * Dip + Pitch * i), show(),
             together({moveTo(Flight, socket, Ease::QuadInOut), scaleTo(0.3, StepScale), rotateBy(0.3, 360)}),
             call(land)}));
    }
}

void StarPage::finish(const HeroTable& before) {
    for (Button* button : buttons_) button->setEnabled(true);
    card_->refresh();
    if (hero().heroStar == before.heroStar) return tellResult(before);
    for (Vec2 socket : STAR_STEP_POS) {
        bool first = socket == STAR_STEP_POS[0];
        playEffect(arch_, socket, {"shengxing_xiaoxx_fanbai_mc", "ui_upgrade_star_light", "ui_upgrade_star"},
                   [this, before, first] {
                       if (first) tellResult(before);
                   });
    }
}

void StarPage::tellResult(const HeroTable& before) {
    if (flying_) flying_->remove();
    showSteps();
    make<HeroStarUpgrateDlg>(before, hero())->open();
}
