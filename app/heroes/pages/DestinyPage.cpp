#include "heroes/pages/DestinyPage.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/items/PropDM.h"
#include "heroes/DestinyColumn.h"
#include "heroes/HeroStage.h"
#include "heroes/dialogs/DestinyUpgrateDlg.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/TouchButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "player/heroes/DestinyBo.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

namespace {

constexpr Size Area = {940, 440};
constexpr Size Board = {520, 440};
constexpr Size Column = {214, 176};
constexpr double ColumnRow = 284;
constexpr Vec2 StonePlace = {260, 122};
constexpr Size StoneTouch = {170, 150};
constexpr double BarRow = 28;

constexpr double Tick = 0.1;
/// Whoever lets go before has tapped; from the next tick on each brings a use.
constexpr int HeldTicks = 5;

double countStones() {
    return BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_DESTINY_STONE);
}

} // namespace

DestinyPage::DestinyPage(const ShownHero& shown)
    : HeroPage(shown, Area)
    , stage_(add<HeroStage>(shown, 1.2, "hero/hero_npc_bg_2.png"))
    , board_(add<NinePatch>(commonImage("info_bg_8.png"), Board)) {
    place(stage_, {HeroStage::Extent.width / 2, Area.height / 2});
    place(board_, {Area.width, 0}, LowerRight);
    auto* hint = board_->add<Label>(text("DestinyText", 3), FONTS_SIZE_TINY, Hue::Muted);
    place(hint, {Board.width / 2, Board.height - 56});
    place(board_->add<Sprite>(commonImage("arrow_1.png")), {Board.width / 2, ColumnRow});
    bar_ = place(board_->add<ProgressBar>("bar_14.png", "bar_bg_14.png"), {Board.width / 2, BarRow});
    energy_ = place(board_->add<BitmapLabel>(numberFont(8)), bar_->position(), Center);
    addStone();
}

void DestinyPage::addStone() {
    auto stand = make<Node>();
    stand->setSize(StoneTouch);
    addLoop(stand.get(), middleOf(stand.get()), {"tianming_shitoupiao_mc", "ui_tianming_stone"})->setScale(0.8);
    stone_ = place(board_->add<TouchButton>(stand), StonePlace);
    stone_->setSound("");
    stones_ = place(board_->add<BitmapLabel>(numberFont(8)), StonePlace + Vec2{0, -52}, Center);
    if (!isOwn()) return;
    stone_->whenPressed([this](Vec2) { hold(); });
    stone_->whenReleased([this](Vec2) { letGo(); });
    whenExit(Listener<>{Owner::login(), [this] { save(); }});
    follow(this, countStones, [this](double) { refresh(); });
}

void DestinyPage::refresh() {
    if (!saved_) return;
    stage_->refresh();
    used_ = hero();
    show();
    stones_->setText(NumberHelper::whole(countStones()));
}

void DestinyPage::show() {
    if (levels_) levels_->remove();
    levels_ = board_->add<Node>();
    int level = used_.destinyLevel;
    const DestinyDM::Level* now = DestinyDM::getDataByLevel(level);
    const DestinyDM::Level* next = DestinyDM::getDataByLevel(level + 1);
    auto* title = levels_->add<Label>(fill(text("DestinyText", 2), {level}), FONTS_SIZE_BIG, Hue::Gold);
    place(title, {Board.width / 2, Board.height - 28});

    auto* left = levels_->add<DestinyColumn>(level, Column, Hue::Cream);
    place(left, {20 + Column.width / 2, ColumnRow});
    auto* right = levels_->add<DestinyColumn>(level + 1, Column, Hue::Good);
    place(right, {Board.width - 20 - Column.width / 2, ColumnRow});
    bool open = next && next->openStar <= used_.heroStar;
    right->addCondition(next ? fill(text("DestinyText", 13), {DestinyBo::getStarName(next->openStar)})
                             : text("DestinyText", 15),
                        open ? Hue::Good : Hue::Bad);
    if (!now) return;

    auto* cost =
        place(levels_->add<Label>(text("DestinyText", 7), FONTS_SIZE_SMALL, Hue::Muted), {40, 130}, Left);
    auto* stone = levels_->add<Sprite>("image/items/prop/p_tianming_stone.png");
    place(stone, {cost->position().x + cost->size().width + 24, 130})->setScale(0.4);
    place(levels_->add<BitmapLabel>(numberFont(8), std::to_string(now->source)),
          stone->position() + Vec2{24, 0}, Left);
    bar_->setPercent(static_cast<double>(used_.destinyEnergy) / now->energy);
    energy_->setText(fill(text("DestinyText", 8), {used_.destinyEnergy, now->energy}));
}

void DestinyPage::hold() {
    used_ = hero();
    DestinyBo::begin();
    ticks_ = 0;
    saved_ = false;
    ManagerSound::playSound("ui_tianming_btn");
    tick();
    holding_ = every(Tick, [this] { tick(); });
}

void DestinyPage::tick() {
    ManagerSound::playSound("ui_tianming_btn");
    if (ticks_++ > HeldTicks && DestinyBo::isOpen()) use();
}

void DestinyPage::letGo() {
    stopTimer(holding_);
    if (ticks_ <= HeldTicks) Toast::show(text("DestinyText", 12));
    if (DestinyBo::isOpen()) use();
    save();
}

void DestinyPage::save() {
    if (std::exchange(saved_, true)) return;
    // The player may have left in the meantime.
    auto refused = [page = Handle<DestinyPage>(this)](int64_t code) {
        Toast::show(errorText(code));
        if (page) page->takeBack();
    };
    DestinyBo::doDestinySave(heroId(), {this, [this] { refresh(); }}, refused);
}

void DestinyPage::takeBack() {
    if (newLevel_) newLevel_->remove();
    refresh();
}

void DestinyPage::use() {
    DestinyBo::Use use = DestinyBo::doDestinyAllWays(used_);
    if (!use.refusal.empty()) {
        Toast::unshow();
        return Toast::show(use.refusal);
    }
    show();
    stones_->setText(NumberHelper::whole(DestinyBo::getPropNum()));
    celebrate(use.levelUp, use.multiplier);
}

void DestinyPage::celebrate(bool levelUp, int multiplier) {
    playEffect(stone_, middleOf(stone_), {"tianming_dianjiguang_mc", "ui_tianming_icon_light"});
    playEffect(stone_, middleOf(stone_), {"tianming_didi_mc", "ui_tianming_bubble"});
    auto tell = [this, raised = used_] {
        auto news = make<DestinyUpgrateDlg>(raised);
        newLevel_ = news.get();
        news->open();
        NotificationData::notify(DestinyNewerEvent);
    };
    if (levelUp)
        newLevel_ =
            playEffect(board_, bar_->position(), {"tianming_hengguang_mc", "ui_tianming_bar_light"}, tell);
    if (multiplier <= 1) return;
    // The next one may come before it has gone.
    if (critical_) critical_->remove();
    auto* critical = board_->add<Sprite>(commonImage("exchange/bj_" + std::to_string(multiplier) + ".png"));
    place(critical, bar_->position() + Vec2{0, 20})->setScale(2.3);
    critical->setZ(60);
    critical->run(sequence({scaleTo(0.15, 1), delay(0.3), fadeOut(0.5), removeSelf()}));
    critical_ = critical;
}
