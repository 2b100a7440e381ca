#include "arena/ArenaView.h"

#include "arena/ArenaRankDlg.h"
#include "arena/ArenaRecordDlg.h"
#include "arena/ArenaRuleDescDlg.h"
#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/arena/ArenaDM.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/TouchButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ArenaRivalFormatView.h"
#include "kit/icons/LordPortrait.h"
#include "lineup/HeroFightAdjustView.h"
#include "player/UserBO.h"
#include "player/arena/ArenaBO.h"
#include "player/arena/FightRecords.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr size_t SHOW_RIVAL_NUM = 3;
constexpr int RankDigits = 1;

constexpr Rect Defence = {46, 44, 300, 436};
constexpr Rect Rivals = {360, 120, 596, 296};
constexpr Size Card = {190, 292};
constexpr double ButtonRow = 452, Foot = 78;

} // namespace

ArenaView::ArenaView()
    : UIView("ArenaView") {
    setTitle("image/title/ui/title_ui_arena.png");
    addTitleView();
    addDefence();
    addButtons();
    addVigor();
    follow(
        this, [] { return copyFightList(HERO_FIGHT_FOR_ARENA_DEF); },
        [this](const auto&) { onShowFightList(); });
    follow(
        this, [] { return session<Arena>().draws; }, [this](int) { onShowRivalDetail(); });
    // Somebody may have taken the player's rank.
    NotificationData::bindUpdate(this, ArenaRecordEvent, ArenaBO::renewStanding);
}

void ArenaView::addDefence() {
    defence_ = getPanel()->add<NinePatch>(commonImage("info_bg_75.png"), Size{Defence.width, Defence.height});
    place(defence_, {Defence.x, Defence.y}, LowerLeft);
    double middle = Defence.width / 2;
    auto* label = place(defence_->add<Sprite>(commonImage("label_my_rank.png")), {middle - 8, 408}, Right);
    auto* rank = defence_->add<BitmapLabel>(numberFont(RankDigits), "");
    place(rank, label->position() + Vec2{12, 0}, Left);
    follow(
        rank, [] { return session<Arena>().rank; },
        [rank](int64_t now) { rank->setText(std::to_string(now)); });
    auto* title = defence_->add<Label>(coloredText("ArenaText", 38), FONTS_SIZE_SMALL);
    place(title, {middle, 368}, Center);
    auto adjust = [] {
        UIDirector::pushUI(make<HeroFightAdjustView>(HeroFightAdjustView::VIEW_FOR_ARENA_DEF));
    };
    place(defence_->add<MenuButton>("btn_1", adjust, text("ArenaText", 7)), {middle, 42});
}

void ArenaView::onShowFightList() {
    constexpr double HeadScale = 0.82;
    if (lineup_) lineup_->remove();
    lineup_ = defence_->add<Node>();
    FightList heroes = getFightList(HERO_FIGHT_FOR_ARENA_DEF);
    double middle = Defence.width / 2;
    place(lineup_->add<ArenaRivalFormatView>(heroes), {middle, 232})->setScale(HeadScale);
    std::string power = text("ArenaText", 1) + std::to_string(HeroValueDM::getFightValue(heroes));
    place(lineup_->add<Label>(power, FONTS_SIZE_SMALL, textColor("ArenaText", 1)), {middle, 92}, Center);
}

void ArenaView::addButtons() {
    constexpr double Pitch = Rivals.width / 4;
    double x = Rivals.x + Pitch / 2;
    auto addButton = [this, &x](int words, std::function<void()> tapped) {
        auto* button = getPanel()->add<MenuButton>("btn_1", std::move(tapped), text("ArenaText", words));
        place(button, {x, ButtonRow});
        x += Pitch;
        return button;
    };
    addButton(11, [] { make<ArenaRuleDescDlg>()->open(); });
    addButton(12, [this] { gotoRank(); });
    addButton(13, [] { UIDirector::pushUI(Doors::make("ArenaShopView")); });
    auto* records = addButton(14, [this] { gotoRecord(); });
    setRedDotWhile(records, FightRecords::hasNews);

    auto* others = getPanel()->add<MenuButton>(
        "btn_2", [this] { resetAndBuyBtnCallback(); }, text("ArenaText", 8));
    place(others, {Rivals.x + Rivals.width / 2, Foot});
}

void ArenaView::addVigor() {
    auto* plate = getPanel()->add<TouchButton>("info_bg_17.png");
    place(plate, {Rivals.x + 4, Foot}, Left);
    plate->setSound("");
    plate->whenPressed([](Vec2) {
        ManagerSound::playNormalButtonSound();
        ManagerUI::addVigorDetailView();
    });
    plate->whenReleased([](Vec2) { ManagerUI::deleteVigorDetailView(); });
    double middle = plate->size().height / 2;
    place(plate->add<Sprite>(commonImage("icon_vigor.png")), {26, middle});
    auto* vigor = place(plate->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream),
                        {plate->size().width / 2 + 12, middle}, Center);
    follow(vigor, UserBO::getVigor, [vigor](int64_t points) {
        vigor->setText(std::to_string(points) + "/" + std::to_string(UserBO::MAX_VIGOR));
    });
}

void ArenaView::onShowRivalDetail() {
    constexpr double Pitch = Rivals.width / SHOW_RIVAL_NUM;
    if (rivals_) rivals_->remove();
    rivals_ = place(getPanel()->add<Node>(), {Rivals.x, Rivals.y});
    const std::vector<ArenaRival>& rivals = session<Arena>().rivals;
    for (size_t i = 0; i < SHOW_RIVAL_NUM; ++i) {
        Ref<Node> card = createCard(i < rivals.size() ? &rivals[i] : nullptr);
        rivals_->addChild(
            place(card.get(), {Pitch * (static_cast<double>(i) + 0.5), Rivals.height / 2}, Center));
        card->setScale(0.9);
        card->run(sequence({delay(0.06 * static_cast<double>(i)), scaleTo(0.25, 1, Ease::BackOut)}));
    }
}

Ref<Node> ArenaView::createCard(const ArenaRival* rival) {
    Ref<Node> card = make<NinePatch>(commonImage("info_bg_76.png"), Card);
    double middle = Card.width / 2;
    auto* challenge = place(card->add<MenuButton>("btn_2", nullptr, text("ArenaText", 15)), {middle, 43});
    challenge->setScale(0.9);
    challenge->setEnabled(rival);
    if (!rival) {
        place(card->add<Sprite>(commonImage("info_bg_42.png")), {middle, 228})->setOpacity(110);
        return card;
    }
    challenge->whenTapped([this, rival = *rival] { gotoFight(rival); });
    place(card->add<LordPortrait>(rival->icon, rival->level), {middle, 228});
    auto* plate = place(card->add<Sprite>(commonImage("info_bg_28.png")), {middle, 152});
    Ref<Label> nick = ManagerUI::createShadowLabel(rival->nick, FONTS_SIZE_SMALL);
    fit(nick.get(), plate->size().width - 24);
    plate->addChild(place(nick.get(), middleOf(plate), Center));
    auto addLine = [&card, middle](int words, int64_t number, double height) {
        std::string line = text("ArenaText", words) + std::to_string(number);
        auto* label = card->add<Label>(line, FONTS_SIZE_SMALL, textColor("ArenaText", words));
        fit(place(label, {middle, height}, Center), Card.width - 16);
    };
    addLine(2, rival->rank, 119);
    addLine(3, rival->fighting, 93);
    return card;
}

void ArenaView::gotoFight(const ArenaRival& rival) {
    if (UserBO::getVigor() < ArenaDM::ARENA_FIGHT_TAKE_VIGOR) return Toast::show(text("ArenaText", 39));
    ArenaBO::asynRivalHeros(rival.lordId, rival.mold,
                            {this, [rival] {
                                 Value battle = Value::record({{"viewFor", VIEW_FOR_ARENA_ATK},
                                                               {"combatId", rival.lordId},
                                                               {"arenaMold", rival.mold},
                                                               {"arenaRank", rival.rank}});
                                 UIDirector::pushUI(Doors::make("StartGameView", battle));
                             }});
}

void ArenaView::gotoRank() {
    ArenaBO::asynGetAreanRival(ArenaBO::ARENA_RIVAL_TYPE_RANK, {this, [] { make<ArenaRankDlg>()->open(); }});
}

void ArenaView::gotoRecord() {
    FightRecords::asynArena(
        {this, [](const std::vector<FightRecord>& records) { make<ArenaRecordDlg>(records)->open(); }});
}

void ArenaView::resetAndBuyBtnCallback() {
    ArenaBO::asynGetAreanRival(ArenaBO::ARENA_RIVAL_TYPE_RANDOM, {});
}
