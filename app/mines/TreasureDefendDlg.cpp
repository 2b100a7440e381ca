#include "mines/TreasureDefendDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/battle/BattleMode.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/ArenaRivalFormatView.h"
#include "kit/icons/LordPortrait.h"
#include "kit/text/RichLabel.h"
#include "lineup/HeroFightAdjustView.h"
#include "mines/MineLimitDlg.h"
#include "mines/TreasureGainResDlg.h"
#include "mines/TreasureRetreatDlg.h"
#include "player/mines/TreasureBO.h"
#include "player/mines/TreasureFightBO.h"
#include "shell/Doors.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr double Middle = 235, Margin = 52, FirstLine = 148, LinePitch = 34, ButtonHeight = 66;

FightList lineupOf(const MinePost& post) {
    FightList heroes = {};
    for (size_t slot = 0; slot < heroes.size(); ++slot)
        if (post.heros[slot]) heroes[slot] = &*post.heros[slot];
    return heroes;
}

const std::string& line(int number) {
    return textItem("TreasureText", "defenderDlgDesp", number);
}

} // namespace

TreasureDefendDlg::TreasureDefendDlg(const Mine& mine, size_t post, std::function<void()> left)
    : BaseDialog("dlg_bg_2.png")
    , treasureId_(mine.treasureId)
    , post_(post)
    , left_(std::move(left)) {
    hasCloseButton();
    closeOutside();
    show(mine);
    for (std::string_view news : {TreasureChangeLineupEvent, MyTreasuresEvent})
        NotificationData::bindUpdate(this, news, [this] { renew(); });
    NotificationData::bindUpdate(this, TreasureOverEvent, [this](const Value& over) {
        if (over["treasureId"] == treasureId_) close();
    });
}

void TreasureDefendDlg::renew() {
    const Mine* mine = TreasureBO::getShownById(treasureId_);
    mine && mine->defenders[post_].heroNum() > 0 ? show(*mine) : close();
}

void TreasureDefendDlg::show(const Mine& mine) {
    if (content_) content_->remove();
    content_ = bg()->add<Node>();
    const MinePost& post = mine.defenders[post_];
    addLord(post);
    auto* ground = content_->add<NinePatch>(commonImage("info_bg_75.png"), Size{374, 294});
    place(ground, {Middle, 322});
    place(ground->add<ArenaRivalFormatView>(lineupOf(post)), middleOf(ground))->setScale(0.96);
    addLines(mine);
    addButtons(mine);
}

void TreasureDefendDlg::addLord(const MinePost& post) {
    const Lord& lord = session<Lord>();
    bool own = post.lordId == lord.lordId;
    auto* head = content_->add<LordPortrait>(own ? lord.portrait : post.icon, own ? lord.level : post.level);
    place(head, {88, 507})->setScale(0.64);
    auto* name = content_->add<Label>(own ? lord.nick : post.nick, FONTS_SIZE_BIG, Hue::Ink);
    fit(place(name, {138, 507}, Left), 260);
}

void TreasureDefendDlg::addLines(const Mine& mine) {
    const MinePost& post = mine.defenders[post_];
    double height = FirstLine;
    auto addLine = [this, &height](const std::string& words) {
        place(content_->add<Label>(words, FONTS_SIZE_SMALL, Hue::Brown), {Margin, height}, Left);
        height -= LinePitch;
    };
    if (mine.state == Mine::Held) {
        bool own = mine.isMineTreasure() == post_;
        auto* yield = place(content_->add<RichLabel>(), {Margin, height});
        yield->print(line(own ? 1 : 2), FONTS_SIZE_SMALL, Hue::Brown);
        TreasureDM::Icon icon = TreasureDM::getYieldIcon(mine.ore);
        auto picture = make<Sprite>(icon.path);
        picture->setScale(icon.scale * 0.8);
        yield->addIcon(picture);
        yield->print(Value(post.topup).toText(), FONTS_SIZE_SMALL, Hue::Ink);
        height -= LinePitch;
        return addLine(fill(line(3), {TreasureDM::getFactSpeed(mine.ore, post.heroNum())}));
    }
    if (mine.state == Mine::Wild) return addLine(fill(line(3), {mine.ore.perHour.count}));
    if (!post.tradeUnionName.empty()) addLine(fill(line(4), {post.tradeUnionName}));
    if (post.zone > 0) addLine(fill(line(5), {post.zone}) + " " + TreasureDM::getZoneName(post.zone));
}

void TreasureDefendDlg::addButtons(const Mine& mine) {
    const Value& words = textEntry("TreasureText", "btnText");
    DefendPosState state = mine.getDefendPosState(post_);
    if (state == DEFEND_ENIMYZHANLING)
        place(content_->add<MenuButton>(
                  "btn_2", [this] { attack(); }, words["goto"].text()),
              {Middle, ButtonHeight});
    if (state != DEFEND_YIZHANLING) return;
    place(content_->add<MenuButton>(
              "btn_1", [this] { retreat(); }, words["retreat"].text()),
          {Middle - 98, ButtonHeight});
    place(content_->add<MenuButton>(
              "btn_2", [this] { changeLineup(); }, words["changeLineup"].text()),
          {Middle + 90, ButtonHeight});
}

void TreasureDefendDlg::retreat() {
    const Mine* mine = TreasureBO::getTreasureById(treasureId_);
    if (!mine) return close();
    Listener<const std::vector<Award>&> gone = {this, [this](const std::vector<Award>& share) {
                                                    if (!share.empty())
                                                        make<TreasureGainResDlg>(share.front())->openOverAll();
                                                    close();
                                                    left_();
                                                }};
    make<TreasureRetreatDlg>(*mine, [id = treasureId_, gone] { TreasureBO::asynRetreat(id, gone); })->open();
}

void TreasureDefendDlg::changeLineup() {
    UIDirector::pushUI(make<HeroFightAdjustView>(HeroFightAdjustView::VIEW_FOR_ORE_ADJUST, treasureId_,
                                                 static_cast<int>(post_) + 1));
}

void TreasureDefendDlg::attack() {
    if (MineLimitDlg::isReached()) return void(make<MineLimitDlg>()->open());
    int post = static_cast<int>(post_) + 1;
    TreasureFightBO::asynAttackRecord(
        treasureId_, post, {this, [id = treasureId_, post] {
                                Value battle = Value::record(
                                    {{"viewFor", VIEW_FOR_ORE_ATK}, {"combatId", id}, {"orePosition", post}});
                                UIDirector::pushUI(Doors::make("StartGameView", battle));
                            }});
}
