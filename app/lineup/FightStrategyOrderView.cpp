#include "lineup/FightStrategyOrderView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/TouchButton.h"
#include "kit/icons/HeroHead.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size Plate = {770, 116};
constexpr double Middle = Plate.height / 2;
constexpr double Normal = 0.7, Small = 0.5; // sizes of heads
constexpr double FirstPlace = 416, Pitch = 97;
constexpr double SlideTime = 0.12;

std::string badge(int number) {
    return commonImage("icon_" + std::to_string(number) + ".png");
}

} // namespace

FightStrategyOrderView::FightStrategyOrderView(FormationPurpose purpose, int lane)
    : purpose_(purpose) {
    setAnchor(Center);
    setSize(Plate);
    setCascadeOpacity(true);
    place(add<NinePatch>(commonImage("info_bg_73.png"), Plate), middleOf(this));
    place(add<Label>(std::to_string(lane) + text("StartGameText", 25), FONTS_SIZE_SMALL, Hue::Gold),
          {14, Middle}, Left);
    auto* caption = add<Label>(text("StartGameText", 26), FONTS_SIZE_TINY, Hue::Cream);
    caption->setAlign(Align::Center);
    place(caption, {310, Middle}, Center);

    const auto& slots = session<Formations>()[purpose].slots;
    auto index = static_cast<size_t>(lane - 1);
    front_ = slots[index].heroId;
    rear_ = slots[index + LANES].heroId;
    locked_ = (front_ == 0) != (rear_ == 0);
    addHero(rear_, {112, Middle}, Small, 2);
    addHero(front_, {202, Middle}, Normal, 1);

    const LaneOrder& stored = session<Formations>()[purpose].skillOrder[index];
    for (size_t i = 0; i < order_.size(); ++i) {
        addPlace(i);
        bool stands = stored[i] != 0 && (stored[i] == front_ || stored[i] == rear_);
        if (!stands || (locked_ && i > 0)) continue;
        order_[i] = stored[i];
        heads_[i] = addHead(i);
        if (locked_ && heads_[i]) heads_[i]->setCover(HeroHead::Dark);
    }
}

void FightStrategyOrderView::addHero(int64_t heroId, Vec2 point, double scale, int number) {
    auto* button = add<TouchButton>("head_q_0.png", [this, heroId] { append(heroId); });
    place(button, point)->setScale(scale);
    place(button->add<Sprite>(badge(number)), middleOf(button));
    const HeroTable* hero = find(heroId);
    if (!hero) return;
    auto* head = place(button->add<HeroHead>(*hero), middleOf(button));
    if (locked_) head->setCover(HeroHead::Dark);
}

const HeroTable* FightStrategyOrderView::find(int64_t heroId) const {
    for (const HeroTable* hero : getFightList(purpose_))
        if (hero && hero->heroId == heroId) return hero;
    return nullptr;
}

Vec2 FightStrategyOrderView::placeAt(size_t index) const {
    return {FirstPlace + Pitch * static_cast<double>(index), Middle};
}

void FightStrategyOrderView::addPlace(size_t index) {
    auto* button = add<TouchButton>("head_q_0.png", [this, index] { takeOut(index); });
    button->setSound("");
    place(button, placeAt(index))->setScale(Normal);
    place(button->add<Sprite>(badge(static_cast<int>(index) + 1)), middleOf(button));
}

HeroHead* FightStrategyOrderView::addHead(size_t index) {
    const HeroTable* hero = find(order_[index]);
    if (!hero) return nullptr;
    auto* head = place(add<HeroHead>(*hero), placeAt(index));
    head->setScale(Normal);
    return head;
}

size_t FightStrategyOrderView::filled() const {
    return order_.size() - static_cast<size_t>(std::count(order_.begin(), order_.end(), 0));
}

void FightStrategyOrderView::append(int64_t heroId) {
    if (heroId == 0 || (locked_ && filled() > 0)) return;
    auto free = static_cast<size_t>(std::find(order_.begin(), order_.end(), 0) - order_.begin());
    if (free == order_.size()) {
        for (size_t i = 0; i < order_.size(); ++i) flash(i);
        return;
    }
    order_[free] = heroId;
    heads_[free] = addHead(free);
    if (!heads_[free]) return;
    heads_[free]->setScale(0.5);
    heads_[free]->run(sequence({scaleTo(0.12, 1.05 * Normal), scaleTo(0.1, Normal)}));
}

void FightStrategyOrderView::takeOut(size_t index) {
    if (order_[index] == 0) return;
    if (filled() == 1) {
        // One of two heroes always casts.
        if (!locked_) flash(index);
        return;
    }
    order_[index] = 0;
    if (HeroHead* head = std::exchange(heads_[index], nullptr))
        head->run(sequence({fadeOut(0.15), removeSelf()}));
    closeGaps();
}

void FightStrategyOrderView::closeGaps() {
    size_t next = 0;
    for (size_t i = 0; i < order_.size(); ++i) {
        if (order_[i] == 0) continue;
        if (i != next) {
            std::swap(order_[i], order_[next]);
            std::swap(heads_[i], heads_[next]);
            if (heads_[next]) heads_[next]->run(moveTo(SlideTime, placeAt(next), Ease::SineOut));
        }
        ++next;
    }
}

void FightStrategyOrderView::flash(size_t index) {
    if (!heads_[index]) return;
    auto* light = place(heads_[index]->add<Sprite>(commonImage("chose_bg_4.png")), middleOf(heads_[index]));
    light->setZ(-1);
    light->setScale(0.9, 1);
    light->setOpacity(0);
    light->run(sequence({fadeIn(0.1), delay(0.2), fadeOut(0.1), removeSelf()}));
}

void FightStrategyOrderView::setDefaultHeroHead() {
    if (locked_) return;
    order_ = defaultLaneOrder(front_, rear_);
    for (size_t i = 0; i < order_.size(); ++i) {
        if (heads_[i]) heads_[i]->remove();
        heads_[i] = order_[i] != 0 ? addHead(i) : nullptr;
    }
}
