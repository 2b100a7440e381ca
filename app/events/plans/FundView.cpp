#include "events/plans/FundView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

/// Of those that the server knows, this one is sold.
constexpr int Offered = 1;
constexpr double NpcWidth = 190;
constexpr Size Ticket = {213, 311};
constexpr double HeadHeight = 44;

const std::string& words(int key) {
    return text("FundText", key);
}

void write(Node* on, const std::string& words, Vec2 at, Color color) {
    place(on->add<Label>(words, FONTS_SIZE_SMALL, color), at, Center);
}

void addReward(Node* on, const ServerActivityPrize& prize, Vec2 at) {
    if (prize.awards.empty()) return;
    Ref<Node> award = createAwardLine({prize.awards[0]});
    on->addChild(place(award.get(), at));
}

/// What one level pays back.
void drawReward(Node* card, const ServerActivityPrize& prize) {
    constexpr double Gap = 4;
    Size size = {card->size().width - 10, card->size().height - Gap};
    auto* strip = place(card->add<NinePatch>(commonImage("info_bg_75.png"), size), middleOf(card), Center);
    double middle = size.height / 2;
    auto* level = strip->add<Label>(fill(words(10), {prize.need}) + " ", FONTS_SIZE_SMALL, Hue::Gold);
    place(level, {24, middle}, Left);
    double share = 24 + level->size().width, reward = size.width / 2 - 50;
    place(strip->add<Label>(prize.desc, FONTS_SIZE_SMALL, Hue::Good), {share, middle}, Left);
    addReward(strip, prize, {reward, middle});
}

} // namespace

FundView::FundView()
    : PlanPage(ACTIVITY_ID_FUND) {
    followEvent();
}

void FundView::showNoFundView() {
    if (event().plans.empty()) return;
    const ServerActivityPlan& plan = event().plans[Offered - 1];
    auto* ticket =
        place(content_->add<Sprite>(commonImage("activity/cell_bg_2.png")), {4, Inside.height / 2}, Left);
    double middle = Ticket.width / 2;
    place(ticket->add<Label>(textItem("FundText", 13, Offered), FONTS_SIZE_SMALL, Hue::Gold),
          {middle, Ticket.height - 32}, Center);
    place(ticket->add<Sprite>(commonImage("icon_ingot_6.png")), {middle, 178});
    std::string badge = fill("achievement/v%s.png", {plan.vip});
    if (plan.vip > 0) place(ticket->add<Sprite>(commonImage(badge)), {Ticket.width - 36, 236});
    Ref<Node> price = createAwardLine({{BAG_KIND_INGOT, 0, plan.price}}, Hue::Seal);
    ticket->addChild(place(price.get(), {middle, 104}, Center));
    place(ticket->add<MenuButton>(
              "btn_2", [this] { invest(); }, words(2)),
          {middle, 48});

    addPreview({Ticket.width + 14, 4, Inside.width - Ticket.width - 18, Inside.height - 8});
}

void FundView::addPreview(Rect area) {
    constexpr double RowHeight = 48;
    auto* board = content_->add<NinePatch>(commonImage("info_bg_75.png"), Size{area.width, area.height});
    place(board, {area.x, area.y}, LowerLeft);
    double level = 70, share = 190, reward = area.width - 200;
    double head = area.height - HeadHeight / 2;
    write(board, textItem("FundText", 15, 1), {level, head}, Hue::Gold);
    write(board, words(39), {share, head}, Hue::Gold);
    write(board, words(2), {reward + 4, head}, Hue::Gold);
    Ref<Node> price = createAwardLine({{BAG_KIND_INGOT, 0, event().plans[Offered - 1].price}});
    board->addChild(place(price.get(), {reward + 40, head}));

    ServerActivity offer = event();
    offer.fundType = Offered;
    auto draw = [=](Node* card, const Prize& prize) {
        double middle = RowHeight / 2;
        write(card, fill(words(10), {prize.need}), {level, middle}, Hue::Cream);
        write(card, prize.desc, {share, middle}, Hue::Good);
        write(card, words(40), {reward, middle}, Hue::Muted);
        addReward(card, prize, {reward + 36, middle});
    };
    auto* list = board->add<CardList<Prize>>(Rect{6, 8, area.width - 12, area.height - HeadHeight - 8}, 1,
                                             RowHeight, draw);
    list->addShades();
    list->createSlider();
    list->fill(offer.getPrizes());
}

void FundView::showOwnFundView() {
    constexpr double RowHeight = 70;
    place(content_->add<Sprite>(commonImage("activity/npc_3.png")), {NpcWidth / 2, 0}, Bottom)->setScale(0.9);
    place(content_->add<Sprite>(commonImage("activity/label_wlqz_desc.png")),
          {NpcWidth / 2, Inside.height - 22});
    double width = Inside.width - NpcWidth, head = Inside.height - HeadHeight / 2;
    const double columns[] = {90, width / 2 - 10, width - 90};
    for (int i = 0; i < 3; ++i)
        write(content_, textItem("FundText", 15, i + 1), {NpcWidth + columns[i], head}, Hue::Gold);
    addPrizes({NpcWidth, 0, width, Inside.height - HeadHeight}, RowHeight, drawReward);
}

void FundView::invest() {
    const ServerActivityPlan& plan = event().plans[Offered - 1];
    if (session<Lord>().vip < plan.vip) return Toast::show(words(21));
    if (session<Lord>().ingot < plan.price) return Toast::show(words(14));
    buy(fill(words(11), {plan.price}), Offered);
}
