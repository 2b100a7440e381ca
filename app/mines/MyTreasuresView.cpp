#include "mines/MyTreasuresView.h"

#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/Whirl.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/PageArrow.h"
#include "kit/dialogs/AlertDialog.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ScrollPage.h"
#include "lineup/HeroFightAdjustView.h"
#include "mines/MineCompletedDlg.h"
#include "mines/MineLimitDlg.h"
#include "mines/MinePage.h"
#include "mines/TreasureDefendDlg.h"
#include "mines/TreasureDefendRecordsDlg.h"
#include "mines/TreasureInviteDlg.h"
#include "player/mines/TreasureBO.h"
#include "protocol/requests/ManagerRequest.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double FootHeight = 76;

const std::string& buttonText(const char* name) {
    return textEntry("TreasureText", "btnText")[name].text();
}

/// Its time is over, and the player has yet to read so.
bool isEnding(const Mine& mine) {
    if (mine.over || (mine.fightEnd > 0 && TreasureBO::getFightTime(mine) == 0)) return true;
    return mine.state == Mine::Held && !mine.isNonDefendTreasure() && TreasureBO::getRemainTime(mine) == 0;
}

} // namespace

MyTreasuresView::MyTreasuresView(int64_t treasureId)
    : UIView("MyTreasuresView", "image/scene/bj_dx.jpg") {
    hasPanel(false);
    mirror_ = place(add<Node>(), middleOf(this) + Vec2{0, 40});
    mirror_->setScale(0.86);
    addLoop(mirror_, {}, {"jingzi_mc", "ui_ore_mirror"});
    mirror_->add<Sprite>("image/title/ui/title_kuang_0.png")->setScale(1.3);
    pages_ = add<ScrollPage>(Rect{0, 0, size().width, size().height});
    pages_->whenShown([this](size_t index) { showPage(index); });
    double edge = GAME_ORIGIANL_X + 46, middle = size().height / 2;
    previous_ = addPageArrow(this, {edge, middle}, -1, [this] { turn(-1); });
    next_ = addPageArrow(this, {size().width - edge, middle}, 1, [this] { turn(1); });
    addFoot();
    addTitleView(1);
    getReturnButton()->setZ(1);
    // What it tells of a mine that is over belongs to this screen.
    whenEnter([this, treasureId] { updateView(treasureId); });
    addEventListener("onUIFront", [this](Event&) { updateView(shown_); });
    NotificationData::bindUpdate(this, MyTreasuresEvent, [this] { updateView(shown_); });
    NotificationData::bindUpdate(this, TreasureOverEvent,
                                 [this](const Value& over) { onTreasureOver(over["treasureId"].toInt()); });
    ManagerTimer::addNapListener(this, [] {
        // The server has forgotten those.
        if (std::ranges::none_of(TreasureBO::getTreasures(), isEnding))
            ManagerRequest::ask({}, {{"getMyTreasures"}}, false);
    });
}

void MyTreasuresView::addFoot() {
    double middle = GAME_ORIGIANL_Y + FootHeight / 2;
    double left = GAME_ORIGIANL_X, right = GAME_ORIGIANL_X + GAME_SIZE_WIDTH;
    // Down to the edge of the screen, which may be higher than the game; its soft ends lie beside it.
    Size band = {size().width + 40, GAME_ORIGIANL_Y + FootHeight + 10};
    place(add<NinePatch>(commonImage("info_bg_95.png"), band), {size().width / 2, GAME_ORIGIANL_Y + FootHeight},
          Top);
    recordsButton_ = add<MenuButton>(
        "btn_1", [this] { showRecords(); }, buttonText("defendRecord"));
    place(recordsButton_, {left + 102, middle});
    auto showRules = [] { make<RuleDescDlg>(text("TreasureText", "ruleDesp"))->open(); };
    place(add<MenuButton>("btn_1", showRules, buttonText("rule")), {left + 278, middle});
    strip_ = place(add<Node>(), {size().width / 2, middle});
    cost_ = place(add<Node>(), {right - 330, middle});
    findButton_ = add<MenuButton>(
        "btn_2", [this] { onFindClick(); }, buttonText("findTreasure1"));
    place(findButton_, {right - 118, middle});
    place(findButton_->add<Sprite>(TreasureDM::getSearchMark(true)), {14, findButton_->size().height - 8})
        ->setScale(1.5);
}

void MyTreasuresView::updateView(int64_t treasureId) {
    mines_ = TreasureBO::getTreasures();
    setRedDot(recordsButton_, TreasureBO::hasNewDefend());
    cost_->removeAllChildren();
    cost_->addChild(createAwardLine({{BAG_KIND_COIN, 0, TreasureBO::getCost()}}));
    findButton_->setLabel(buttonText(TreasureBO::getFindCount() == 0 ? "findTreasure1" : "findTreasure2"));
    mirror_->setVisible(mines_.empty());
    previous_->setVisible(false);
    next_->setVisible(false);
    strip_->removeAllChildren();
    pages_->fill(mines_, [this](Cell* page, const Mine& mine) {
        page->add<MinePage>(mine, mine.getMyTopup(),
                            [this, id = mine.treasureId](size_t post) { onPostClick(id, post); });
    });
    auto shown = std::ranges::find(mines_, treasureId, &Mine::treasureId);
    pages_->scrollToCell(static_cast<size_t>(shown - mines_.begin()));
}

void MyTreasuresView::showPage(size_t index) {
    const Mine& mine = mines_[index];
    shown_ = mine.treasureId;
    previous_->setVisible(index > 0);
    next_->setVisible(index + 1 < mines_.size());
    showStrip(index);
    if (const Mine* now = TreasureBO::getTreasureById(shown_); now && now->over) return showOver(*now);
    if (mine.state == Mine::Held && mine.isNonDefendTreasure())
        Toast::show(textItem("TreasureText", "dispatchDesp", 1));
}

void MyTreasuresView::showStrip(size_t chosen) {
    // In a narrow window the rules' button comes nearer.
    constexpr double Gap = 25, Room = 290, Buttons = 362;
    strip_->removeAllChildren();
    double end = 0;
    for (size_t i = 0; i < mines_.size(); ++i) {
        auto* icon = strip_->add<Sprite>(TreasureDM::getFileName(mines_[i].ore, i == chosen));
        place(icon, {end, 0}, Left);
        if (mines_[i].state != Mine::Held)
            place(icon->add<Sprite>(TreasureDM::getSearchMark(i == chosen)), {icon->size().width, 4});
        end += icon->size().width + Gap;
    }
    for (const Ref<Node>& icon : strip_->children()) icon->setPosition(icon->position().x - (end - Gap) / 2, 0);
    double room = std::min(Room, GAME_SIZE_WIDTH - 2 * Buttons);
    strip_->setScale(std::min(1.0, room / std::max(end - Gap, 1.0)));
}

void MyTreasuresView::turn(int direction) {
    pages_->scrollToCell(pages_->getCurrentIndex() + static_cast<size_t>(direction), true);
}

void MyTreasuresView::onFindClick() {
    if (TreasureBO::getFindCount() >= TreasureDM::FIND_MAX_COUNT)
        return Toast::show(text("TreasureText", "findMax"));
    if (MineLimitDlg::isReached()) return void(make<MineLimitDlg>()->open());
    if (session<Lord>().coin < TreasureBO::getCost()) return ManagerUI::addBuyCoinTipDialog();
    const auto& mines = TreasureBO::getTreasures();
    bool fighting = std::any_of(mines.begin(), mines.end(), [](const Mine& mine) { return mine.fightEnd > 0; });
    if (!fighting) return find();
    auto question = make<ConfirmDialog>("", Listener<>{this, [this] { find(); }});
    follow(question.get(), TreasureBO::getCost, [question = question.get()](double cost) {
        question->setDesc(fill(textEntry("TreasureText", "findDesp")["reFind"].text(), {cost}));
    });
    question->open();
}

void MyTreasuresView::find() {
    search_ = add<Whirl>(size(), [this] {
        search_ = {};
        showFound();
    });
    TreasureBO::findTreasure({this, [this](const Mine& mine) {
                                  found_ = mine.treasureId;
                                  showFound();
                              }});
}

void MyTreasuresView::showFound() {
    const Mine* mine = TreasureBO::getTreasureById(found_);
    if (search_ || !mine) return;
    found_ = 0;
    const char* story = mine->state == Mine::Wild ? "state1" : "state2";
    Toast::show(fill(textEntry("TreasureText", "findDesp")[story].text(), {mine->ore.name}));
    updateView(mine->treasureId);
}

void MyTreasuresView::onPostClick(int64_t treasureId, size_t post) {
    const Mine* mine = TreasureBO::getTreasureById(treasureId);
    if (!mine) return updateView(shown_);
    switch (mine->getDefendPosState(post)) {
    case DEFEND_EMPTY: return;
    case DEFEND_YAOQING: return TreasureInviteDlg::invite(*mine);
    case DEFEND_PAIZHU: return garrison(*mine);
    default: make<TreasureDefendDlg>(*mine, post, [this] { updateView(0); })->open();
    }
}

void MyTreasuresView::garrison(const Mine& mine) {
    if (TreasureBO::getNoDispatchTime(mine) > 0) return HeroFightAdjustView::openGarrison(mine.treasureId);
    TreasureBO::removeTreasure(mine.treasureId);
    updateView(0);
    Toast::show(textItem("TreasureText", "dispatchDesp", 4));
}

void MyTreasuresView::onTreasureOver(int64_t treasureId) {
    const Mine* mine = TreasureBO::getTreasureById(treasureId);
    if (!mine) return;
    // Whoever looks at something else reads it later.
    TreasureBO::keepTreasure(treasureId);
    if (treasureId == shown_ && UIView::top(name()) == this) showOver(*mine);
}

void MyTreasuresView::showOver(const Mine& mine) {
    Listener<> gone{this, [this] { updateView(0); }};
    auto read = [gone, id = mine.treasureId] {
        TreasureBO::removeTreasure(id);
        gone();
    };
    if (mine.state == Mine::Held)
        make<MineCompletedDlg>(read)->open();
    else
        make<AlertDialog>(text("TreasureText", "cdTimeUpDesp"), read)->open();
}

void MyTreasuresView::showRecords() {
    FightRecords::asynMines({this, [this](const std::vector<FightRecord>& records) {
                                 make<TreasureDefendRecordsDlg>(records)->open();
                                 setRedDot(recordsButton_, false);
                             }});
}
