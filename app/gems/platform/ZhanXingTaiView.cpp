#include "gems/platform/ZhanXingTaiView.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/Lord.h"
#include "gems/GemView.h"
#include "gems/RulesButton.h"
#include "gems/platform/GemConvertDlg.h"
#include "gems/platform/GemNpcConfirmDlg.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/Whirl.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "kit/text/RichLabel.h"
#include "player/heroes/GemBO.h"
#include "protocol/Listener.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr Size Page = {1136, 640};
constexpr double ButtonsRow = 76;
constexpr EffectName CoinLight = {"qint_xg_mc", "ui_ring_qint_light", "ui_ring_effect"};
constexpr EffectName IngotLight = {"yin_mc", "ui_ring_baiy_light", "ui_ring_effect"};

/// A figure on its cloud, which drifts up and down.
Node* addImmortal(Node* page, const std::string& picture, Vec2 at) {
    auto* immortal = place(page->add<Sprite>(commonImage("bw/" + picture + ".png")), at);
    immortal->setScale(1.12);
    immortal->run(repeatForever(sequence(
        {moveBy(2.2, {0, 10}, Ease::SineInOut), moveBy(2.2, {0, -20}, Ease::SineInOut),
         moveBy(2.6, {0, 35}, Ease::SineInOut), moveBy(2.6, {0, -30}, Ease::SineInOut), moveBy(0.3, {0, 5})})));
    return immortal;
}

} // namespace

ZhanXingTaiView::ZhanXingTaiView()
    : UIView("ZhanXingTaiView", "image/scene/bg_zxt.jpg") {
    hasPanel(false);
    // A hero's button that leads here lies where a search is paid for.
    whenEnter([this] { ManagerUI::outlastDoubleTap(this, ManagerUI::ToRead); });
    addRulesButton(this, 76);
    auto* gems = add<MenuButton>(
        "btn_1",
        [] {
            UIDirector::pop();
            // Whoever came from there is back.
            if (!UIView::top("GemView")) UIDirector::pushUI(make<GemView>(), UIDirector::UI_LEVEL_MIN);
        },
        text("GemText", 75));
    place(gems, {GAME_ORIGIANL_X + GAME_SIZE_WIDTH - 230, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 38});

    GemBO::Npc npc = GemBO::getNpc();
    if (npc.npcId > 0 && npc.left > 0)
        showImmortal();
    else
        showWays();
    // After a lost answer only a reload tells whom the search has found.
    NotificationData::bindUpdate(this, ReloadedEvent, [this] {
        if (seeking_ && GemBO::getNpc().left > 0) find();
    });
}

Node* ZhanXingTaiView::addPage() {
    if (page_) page_->remove();
    page_ = place(add<Node>(), middleOf(this), Center);
    page_->setSize(Page);
    page_->setCascadeOpacity(true);
    return page_;
}

void ZhanXingTaiView::turn(void (ZhanXingTaiView::*show)()) {
    page_->setTouchEnabled(false);
    auto* cover = page_->add<Node>();
    cover->setSize(Page);
    cover->onTouch([](const Touch&) { return true; });
    page_->run(sequence({fadeOut(0.3), call([this, show] { (this->*show)(); })}));
}

void ZhanXingTaiView::showWays() {
    addPage();
    addWay(-250, GemDM::NPC_COST_TYPE_COIN);
    addWay(250, GemDM::NPC_COST_TYPE_INGOT);
}

void ZhanXingTaiView::addWay(double aside, GemDM::NpcCostType cost) {
    bool coins = cost == GemDM::NPC_COST_TYPE_COIN;
    double x = Page.width / 2 + aside;
    addImmortal(page_, coins ? "gem_npc_5" : "gem_npc_4", {x, 370});
    auto* board =
        place(page_->add<Sprite>(commonImage(coins ? "bw/desc_coin.png" : "bw/desc_ingot.png")), {x, 168});
    board->setScale(0.86);
    addLoop(board, middleOf(board), coins ? CoinLight : IngotLight)->setBlend(Blend::Add);
    Ref<Node> price = createAwardLine({{coins ? BAG_KIND_COIN : BAG_KIND_INGOT, 0,
                                        coins ? GemDM::NPC_COST_COIN_NUM : GemDM::NPC_COST_INGOT_NUM}});
    page_->addChild(place(price.get(), {x - 130, ButtonsRow}));
    auto* button = page_->add<MenuButton>(
        "btn_2", [this, cost] { seek(cost); }, text("GemText", 42));
    place(button, {x + 70, ButtonsRow});
}

void ZhanXingTaiView::seek(GemDM::NpcCostType cost) {
    // Two fingers can tap both ways at once.
    if (search_) return;
    const Lord& lord = session<Lord>();
    if (cost == GemDM::NPC_COST_TYPE_COIN && lord.coin < GemDM::NPC_COST_COIN_NUM)
        return ManagerUI::addBuyCoinTipDialog();
    if (cost == GemDM::NPC_COST_TYPE_INGOT && lord.ingot < GemDM::NPC_COST_INGOT_NUM)
        return Toast::show(text("GemText", 41));
    seeking_ = true;
    search_ = add<Whirl>(size(), [this] {
        search_ = {};
        if (!seeking_) showImmortal();
    });
    GemBO::asynSeek(cost, {this, [this] { find(); }});
}

void ZhanXingTaiView::find() {
    seeking_ = false;
    // It was asked again after the connection was lost.
    if (!search_) turn(&ZhanXingTaiView::showImmortal);
}

void ZhanXingTaiView::showImmortal() {
    addPage();
    Table::Row npc = GemDM::getNpcById(GemBO::getNpc().npcId);
    addImmortal(page_, npc ? npc["asset"].toText() : "gem_npc", {330, 340});
    Size box = {440, 214};
    auto* plate = place(page_->add<NinePatch>(commonImage("info_bg_75.png"), box), {740, 328});
    auto* found = place(plate->add<RichLabel>(), {48, 156});
    found->print(coloredText("GemText", 13), FONTS_SIZE_MEDIUM);
    found->println(npc["name"].toText(), FONTS_SIZE_BIG, Hue::Gold);
    auto* chance = place(plate->add<RichLabel>(), {48, 100});
    chance->print(coloredText("GemText", 15), FONTS_SIZE_MEDIUM);
    chance->println(npc["success"].toText() + "%", FONTS_SIZE_BIG, {255, 132, 60});
    auto* left = place(plate->add<Label>("", FONTS_SIZE_MEDIUM, textColor("GemText", 1)), {48, 44}, Left);
    follow(
        left, [] { return GemBO::getNpc().left; },
        [left](int count) { left->setText(text("GemText", 1) + std::to_string(count)); });

    place(page_->add<MenuButton>(
              "btn_1", [this] { seekAgain(); }, text("GemText", 39)),
          {640, 150});
    place(page_->add<MenuButton>(
              "btn_2", [this] { convert(); }, text("GemText", 40)),
          {840, 150});
}

void ZhanXingTaiView::seekAgain() {
    Listener<> again{this, [this] { turn(&ZhanXingTaiView::showWays); }};
    if (GemBO::getNpc().left > 0 && GemDM::getFindTip())
        make<GemNpcConfirmDlg>(again)->open();
    else
        again();
}

void ZhanXingTaiView::convert() {
    if (GemBO::getNpc().left <= 0) return Toast::show(text("GemText", 43));
    make<GemConvertDlg>(Listener<>{this, [this] { turn(&ZhanXingTaiView::showWays); }})->open();
}
