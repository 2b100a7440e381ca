#include "heroes/pages/HeroCard.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "heroes/ExperienceBar.h"
#include "heroes/HeroStage.h"
#include "heroes/dialogs/HeroUseExpItemDlg.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/text/RichLabel.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>
#include <tuple>

namespace {

constexpr double ExperienceRow = 356;
constexpr double FightRow = 320;

bool hasExpItems() {
    return std::ranges::any_of(HeroUseExpItemDlg::Items,
                               [](int64_t item) { return BagBO::count(BAG_KIND_XIAOHAOPIN, item) > 0; });
}

} // namespace

HeroCard::HeroCard(const ShownHero& shown)
    : HeroPage(shown, HeroStage::Extent)
    , stage_(place(add<HeroStage>(shown), middleOf(this))) {
    setAnchor(Center);
    addExperience();
    auto* caption = add<Label>(coloredText("HeroText", 40), FONTS_SIZE_SMALL);
    place(caption, {28, FightRow}, Left);
    fightValue_ = place(add<BitmapLabel>(numberFont(4)), {36 + caption->size().width, FightRow}, Left);
    fightValue_->setScale(0.85);
    if (!isOwn()) {
        addOwner();
        return;
    }
    addLevelUp();
    if (UserData::getFightIndex(HERO_FIGHT_FOR_COMBAT, heroId(), false) > 0)
        place(add<Sprite>(commonImage("signet_battled.png")), {346, 292});
    auto worn = [this] {
        const HeroTable& now = hero();
        return std::tuple(now.quality, now.equipLv, now.equipFumo, now.equipPurify, now.gemKey);
    };
    follow(this, worn, [this](const auto&) { refresh(); });
}

void HeroCard::addExperience() {
    place(add<Sprite>(commonImage("label_exp.png")), {44, ExperienceRow})->setScale(0.9);
    place(add<ExperienceBar>(210), {172, ExperienceRow})->show(hero().heroLv, hero().heroExp);
}

void HeroCard::addLevelUp() {
    int cap = LordDM::getHeroMaxLevel(session<Lord>().level);
    // The lord may have reached a level meanwhile that lets the hero grow on.
    auto raise = [this] {
        if (UserData::isHeroExpFull(hero().heroLv, hero().heroExp)) return Toast::show(text("HeroText", 49));
        make<HeroUseExpItemDlg>(heroId())->open();
    };
    auto* button = place(add<MenuButton>("btn_1", raise, text("HeroText", 28)), {338, ExperienceRow + 2});
    button->setScale(0.84);
    if (hero().heroLv < cap && hasExpItems()) addLoop(button, middleOf(button), ButtonGlow);
}

void HeroCard::addOwner() {
    auto* line = place(add<RichLabel>(), {96, 34});
    line->print(text("GangText", 93) + " ", FONTS_SIZE_TINY, Hue::Muted);
    auto portrait = make<Sprite>(LordDM::headPicture(shownHero().owner().portrait));
    portrait->setScale(0.22);
    line->addIcon(portrait);
    line->print(" Lv:" + std::to_string(shownHero().owner().level) + " ", FONTS_SIZE_TINY, Hue::Muted);
    line->print(shownHero().owner().name, FONTS_SIZE_TINY, Hue::Cream);
}

void HeroCard::refresh() {
    stage_->refresh();
    FightList lineup = getFightList(HERO_FIGHT_FOR_COMBAT);
    int64_t value = isOwn() ? HeroValueDM::getHeroFightValueWidhJiPan(hero(), lineup)
                            : HeroValueDM::getHeroFightValue(hero());
    fightValue_->setText(std::to_string(value));
}
