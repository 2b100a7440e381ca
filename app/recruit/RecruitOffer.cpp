#include "recruit/RecruitOffer.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/LotteryDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/Awards.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemView.h"
#include "player/shops/RecruitInfo.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "tables/Texts.h"

#include <algorithm>

using LotteryBO::Kind;

namespace {

constexpr Size Scroll = {437, 506};
constexpr double Middle = Scroll.width / 2;
constexpr double PaperWidth = 310;
enum DrawType : int { Single = 1, Ten = 2 };

std::string recruitImage(const std::string& name) {
    return commonImage("recruit/" + name + ".png");
}

const char* nameOf(Kind kind) {
    return kind == Kind::Coin ? "common_name" : kind == Kind::Ingot ? "high_name" : "mystery_name";
}

/// "首抽必得 [二星武将]", side by side.
void addPromise(Node* on, const std::string& words, const std::string& picture, double y) {
    constexpr double Gap = 8;
    auto* label = on->add<Label>(words, FONTS_SIZE_SMALL, textColor("RecruitText", 26));
    auto* badge = on->add<Sprite>(recruitImage(picture));
    double start = Middle - (label->size().width + Gap + badge->size().width) / 2;
    place(label, {start, y}, Left);
    place(badge, {start + label->size().width + Gap, y}, Left);
}

} // namespace

RecruitOffer::RecruitOffer(Kind kind, Draw draw)
    : kind_(kind)
    , draw_(std::move(draw)) {
    setSize(Scroll);
    setAnchor(Center);
    auto* scroll = place(add<Sprite>(recruitImage("juanzhou")), middleOf(this));
    scroll->setScale(Scroll.width / scroll->size().width);
    place(add<Sprite>(recruitImage(nameOf(kind))), {Middle, Scroll.height - 14});
    writing_ = add<Node>();
    follow(
        this, [this] { return readTerms(); },
        [this](const Terms& terms) {
            writing_->removeAllChildren();
            kind_ == Kind::HotHero ? writeHotHeroes(terms) : write(terms);
        });
    if (kind != Kind::HotHero) everyStep([this] { showWait(); });
}

void RecruitOffer::appear(double wait) {
    constexpr double Rise = 0.15, Settle = 0.08;
    setScale(0.01);
    run(sequence({delay(wait), scaleTo(Rise, 1.1), scaleTo(Settle, 0.95), scaleTo(Settle, 1)}));
    fadeTogether(writing_);
    writing_->setOpacity(0);
    writing_->run(sequence({delay(wait + Rise + 2 * Settle), fadeIn(0.2)}));
}

void RecruitOffer::vanish(double wait, std::function<void()> gone) {
    constexpr double Seconds = 0.15;
    // It may still be on its way in.
    stopAllActions();
    writing_->stopAllActions();
    run(sequence({delay(wait), scaleTo(Seconds, 0.01), call(std::move(gone))}));
    writing_->run(sequence({delay(wait), fadeOut(Seconds)}));
}

RecruitOffer::Terms RecruitOffer::readTerms() const {
    if (kind_ == Kind::HotHero)
        return {.cost = LotteryBO::getCost(kind_, 1),
                .weekHero = LotteryDM::getWeekHot(),
                .todayHeroes = LotteryDM::getTodayHots()};
    int kind = static_cast<int>(kind_);
    return {.cost = LotteryBO::getCost(kind_, 1),
            .waits = RecruitInfo::getCdTimes(kind, Single) > 0,
            .first = kind_ == Kind::Ingot && RecruitInfo::isFirstTimes(kind, Single),
            .firstTen = RecruitInfo::isFirstTimes(kind, Ten),
            .kept = kept_};
}

void RecruitOffer::keepPromise() {
    kept_ = kind_ == Kind::Coin;
}

void RecruitOffer::showWait() {
    int kind = static_cast<int>(kind_);
    int64_t seconds = RecruitInfo::getCdTimes(kind, Single);
    wait_->setText(seconds > 0 ? ManagerTimer::format(seconds) + text("RecruitText", 1)
                               : text("RecruitText", 24) + ": " +
                                     fill(text("RecruitText", 25), {RecruitInfo::getFreeTimes(kind, Single)}));
}

void RecruitOffer::write(const Terms& terms) {
    wait_ =
        place(writing_->add<Label>("", FONTS_SIZE_SMALL, textColor("RecruitText", 1)), {Middle, 440}, Center);
    // Until then the free draws count for less than what the first one brings.
    wait_->setVisible(terms.waits || !terms.first);
    showWait();
    double lower = terms.first ? 40 : 0;
    if (terms.first) addPromise(writing_, text("RecruitText", 26), "a_star_hero", terms.waits ? 400 : 420);
    addPrice(terms.cost, 394 - lower);
    addButton(1, coloredText("RecruitText", 8), 346 - lower);

    place(writing_->add<Sprite>(commonImage("style_14.png")), {Middle, 262})->setScale(PaperWidth / 700, 1);
    bool coins = kind_ == Kind::Coin, first = terms.firstTen && !terms.kept;
    int promise = terms.kept ? 19 : first ? 26 : coins ? 27 : 28;
    const char* prize = !coins ? "3_star_hero" : first ? "2_star_hero" : "hero_yuanshen";
    addPromise(writing_, text("RecruitText", promise), prize, 222);
    addPrice(LotteryBO::getCost(kind_, 10), 174);
    addButton(10, coloredText("RecruitText", 9), 126);
}

void RecruitOffer::writeHotHeroes(const Terms& terms) {
    auto addCaption = [this](int words, double y) {
        place(writing_->add<Label>(coloredText("RecruitText", words), FONTS_SIZE_SMALL), {Middle, y}, Center);
    };
    addCaption(22, 446);
    if (terms.weekHero > 0) {
        auto* head = place(writing_->add<HeroHead>(heroKind(terms.weekHero)), {Middle, 370}, Center);
        head->setScale(0.8);
        head->extendItemViewToShowTipInfo();
    }
    addCaption(21, 290);
    auto* today = place(writing_->add<Node>(), {(Scroll.width - PaperWidth) / 2, 190});
    today->setSize({PaperWidth, 84});
    if (!terms.todayHeroes.empty()) {
        // One row, however many there are.
        size_t perRow = std::max<size_t>(terms.todayHeroes.size(), 4);
        addAwards(today, terms.todayHeroes, perRow, 0.58 * 4 / static_cast<double>(perRow));
    }
    addPrice(terms.cost, 166);
    addButton(1, coloredText("RecruitText", 10), 120);
}

void RecruitOffer::addPrice(double cost, double y) {
    Ref<Node> price = cost > 0 ? createAwardLine({{LotteryBO::getCurrency(kind_), 0, cost}}, Hue::Ink)
                               : Ref<Node>(make<Label>(coloredText("RecruitText", 2), FONTS_SIZE_SMALL));
    writing_->addChild(place(price.get(), {Middle, y}, Center));
}

void RecruitOffer::addButton(int times, const ColoredText& words, double y) {
    auto draw = [this, times] { draw_(times); };
    place(writing_->add<MenuButton>("btn_2", draw, words), {Middle, y});
}
