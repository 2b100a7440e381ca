#include "events/YearEndAwardActiviteView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "events/YearAwardExplainDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/text/RichLabel.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr size_t Packets = 3;
constexpr Size Packet = {190, 290};
constexpr double Foot = 34; // for the scores
constexpr double DefaultGoal = 88888;

const std::string& words(int key) {
    return text("ActivityText", key);
}

Vec2 placeOf(size_t index) {
    return {Packet.width * (static_cast<double>(index) + 0.5) - 2, Foot + Packet.height / 2 - 2};
}

double goalOf(const ServerActivity& event) {
    double goal = event.reserve[2];
    return goal > 0 ? goal : DefaultGoal;
}

} // namespace

YearEndAwardActiviteView::YearEndAwardActiviteView()
    : EventPage(ACTIVITY_ID_SCORE)
    , packets_(add<Node>())
    , scores_(add<Node>()) {
    followEvent();
    addHint();
}

void YearEndAwardActiviteView::show() {
    showPackets();
    showScores();
}

void YearEndAwardActiviteView::showPackets() {
    packets_->removeAllChildren();
    for (size_t i = 0; i < Packets && i < event().prizes.size(); ++i) createCell(i);
}

void YearEndAwardActiviteView::createCell(size_t index) {
    const ServerActivityPrize& prize = event().prizes[index];
    int number = static_cast<int>(index) + 1;
    auto explain = [number] { make<YearAwardExplainDlg>(number)->open(); };
    auto* packet = packets_->add<ScaleButton>(fill("activity/year_end_bg_%s.png", {number}), explain);
    place(packet, placeOf(index));
    double middle = Packet.width / 2;
    auto write = [packet, middle](const std::string& words, double y) {
        // The packet's cloud is as golden as the words would be.
        Size band = {Packet.width - 24, 26};
        auto* strip = place(packet->add<NinePatch>(commonImage("info_bg.png"), band), {middle, y}, Center);
        fit(place(strip->add<Label>(words, FONTS_SIZE_TINY, Hue::Cream), middleOf(strip), Center),
            band.width - 12);
    };
    write(words(51) + fill("%s", {prize.need}) + words(52), 124);
    if (prize.left >= 0) write(words(53) + fill("%s", {prize.left}) + words(54), 98);

    // Whether any are left, the server knows best.
    bool affordable = event().reserve[0] >= prize.need;
    auto* button = packet->add<MenuButton>(
        "btn_2", [this, index] { buy(index); }, words(42));
    place(button, {middle, 46})->setEnabled(affordable);
    setRedDot(button, affordable);
}

void YearEndAwardActiviteView::buy(size_t index) {
    const ServerActivityPrize& packet = event().prizes[index];
    if (event().reserve[0] < packet.need) return Toast::show(words(57));
    ServerActivityBO::asynReceiveActivity(ACTIVITY_ID_SCORE, packet.key, {});
}

void YearEndAwardActiviteView::showScores() {
    scores_->removeAllChildren();
    auto [own, ofServer, goal, spent] = event().reserve;
    auto addLine = [this](double x) {
        auto* line = place(scores_->add<RichLabel>(), {x, Foot / 2});
        auto icon = make<Sprite>("image/items/prop/p_score.png");
        icon->setScale(0.5);
        line->addIcon(icon);
        return line;
    };
    RichLabel* server = addLine(10);
    server->print(words(55), FONTS_SIZE_SMALL, Hue::Cream);
    server->print(fill("%s", {ofServer}), FONTS_SIZE_SMALL, Hue::Good);
    server->print(fill("/%s", {goalOf(event())}), FONTS_SIZE_SMALL, Hue::Cream);
    RichLabel* mine = addLine(Inside.width / 2);
    mine->print(words(56), FONTS_SIZE_SMALL, Hue::Cream);
    mine->print(fill("%s/%s", {own, spent}), FONTS_SIZE_SMALL, Hue::Gold);
}

void YearEndAwardActiviteView::addHint() {
    auto* sheet = place(add<Sprite>(commonImage("activity/yead_end_bg_4.png")), placeOf(Packets));
    double middle = Packet.width / 2;
    place(sheet->add<Label>(words(59), FONTS_SIZE_SMALL, Hue::Gold), {middle, Packet.height - 32}, Center);
    auto* hint = sheet->add<Label>(fill(words(43), {goalOf(event())}), FONTS_SIZE_SMALL, Hue::Ink);
    hint->setBox({150, 0});
    place(hint, {middle, Packet.height - 74}, Top);
}
