#include "arena/ring/RingBalanceDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/services/Nth.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/Awards.h"
#include "kit/icons/HeroHead.h"
#include "kit/lists/CardList.h"
#include "player/arena/RingInfo.h"
#include "player/battle/FightGameBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size Panel = {700, 300};
constexpr double RowHeight = 116, HeadScale = 0.8;
constexpr double Fading = 0.5;
constexpr double Narrowest = 900; // of all windows, without its edges

/// How many opponents have come to fight so far.
int getEnemyHeroNum() {
    return static_cast<int>(std::ranges::count_if(
        session<Ring>().enemyHero, [](const HeroTable& enemy) { return enemy.heroHp.has_value(); }));
}

void addHead(Node* row, const HeroTable* hero, double x) {
    if (hero) place(row->add<HeroHead>(*hero), {x, RowHeight / 2})->setScale(HeadScale);
}

/// By its number, from 1.
void drawDuel(Node* row, int number, const Ring& ring) {
    const Ring::Duel& duel = nth(ring.history, number);
    std::string words = fill(text("RingText", 10), {number});
    place(row->add<Label>(words, FONTS_SIZE_SMALL, Hue::Cream), {64, RowHeight / 2}, Center);
    FightList own = getFightList(HERO_FIGHT_FOR_RING);
    auto mine = std::ranges::find_if(
        own, [&duel](const HeroTable* hero) { return hero && hero->heroId == duel.heroId; });
    auto enemy = std::ranges::find(ring.enemyHero, duel.enemyHeroId, &HeroTable::heroId);
    addHead(row, mine == own.end() ? nullptr : *mine, 220);
    addHead(row, enemy == ring.enemyHero.end() ? nullptr : &*enemy, 520);
    place(row->add<Sprite>(commonImage(duel.won ? "icon_success.png" : "icon_fail.png")), {370, RowHeight / 2});
}

} // namespace

RingBalanceDlg::RingBalanceDlg(const Fight& game, bool won)
    : BalanceDlg(game, won, "", {.position = Vec2{Screen::size().width / 2, Screen::size().height / 2}})
    , over_(session<Ring>().over) {}

void RingBalanceDlg::onShowEnd() {
    constexpr double growing = 0.25;
    auto* badge = bg()->add<Sprite>(
        commonImage(success() ? "balance/icon_fight_success.png" : "balance/icon_fight_fail.png"));
    place(badge, {0, over_ ? 262.0 : 150.0})->setScale(0.5);
    badge->run(sequence({scaleTo(growing, 1, Ease::BackOut), call([this] {
                             addWords();
                             addButton();
                             after(Fading, [this] {
                                 if (prizes_) prizes_->setVisible(true);
                                 if (over_) addHistory();
                             });
                         })}));
}

void RingBalanceDlg::addWords() {
    constexpr double Width = 700;
    double line = over_ ? 186 : 50;
    int words = success() ? 4 : 3;
    auto* label = bg()->add<Label>(coloredText("BalanceText", words, {getEnemyHeroNum()}), FONTS_SIZE_SMALL);
    label->setBox({Width, 0});
    label->setAlign(Align::Center);
    place(label, {0, line}, Center)->run(fadeIn(Fading));
    if (!success()) return;

    auto* caption = bg()->add<Label>(coloredText("BalanceText", 5), FONTS_SIZE_SMALL);
    Ref<Node> prizes = createAwardLine(game()->result.drops);
    prizes_ = prizes.get();
    fit(prizes_, Narrowest - caption->size().width);
    double left = -(caption->size().width + prizes->size().width * prizes->scale()) / 2;
    place(caption, {left, line - 42}, Left)->run(fadeIn(Fading));
    bg()->addChild(place(prizes_, {left + caption->size().width, line - 42}, Left));
    prizes_->setVisible(false);
}

void RingBalanceDlg::addHistory() {
    auto* panel = place(bg()->add<NinePatch>(commonImage("info_bg_75.png"), Panel), {0, -40});
    place(panel->add<Sprite>(commonImage("balance/my_heros.png")), {220, Panel.height - 26});
    place(panel->add<Sprite>(commonImage("balance/enemy_heros.png")), {520, Panel.height - 26});
    auto* list =
        panel->add<CardList<int>>(Rect{10, 10, Panel.width - 20, Panel.height - 56}, 1, RowHeight,
                                  [ring = session<Ring>()](Node* row, int duel) { drawDuel(row, duel, ring); });
    list->createSlider();
    list->addShades();
    list->fill(numbers(1, static_cast<int>(session<Ring>().history.size())));
    panel->setScale(0.5);
    panel->run(scaleTo(0.2, 1));
}

void RingBalanceDlg::addButton() {
    auto* ok = bg()->add<MenuButton>(
        "btn_2", [this] { leave(); }, text("DialogText", 1));
    place(ok, {0, over_ ? -244.0 : -110.0})->run(fadeIn(Fading));
    BagBO::show(game()->result.news);
}

void RingBalanceDlg::leave() {
    Value next = Value::record({{"viewFor", VIEW_FOR_RING_FIGHT}, {"combatId", session<Ring>().ringId}});
    Ref<Node> screen = over_ ? Doors::make("RingView") : Doors::make("StartGameView", next);
    UIDirector::pushUI(screen, {}, true);
    ManagerUI::clearImageCache();
    ManagerSound::setMusicVolume(ManagerSound::UI_MUSIC_VOLUME);
    if (over_) ManagerSound::playMusic("main", true);
}
