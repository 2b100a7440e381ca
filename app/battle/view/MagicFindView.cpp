#include "battle/view/MagicFindView.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "kit/Chance.h"
#include "kit/Place.h"
#include "kit/icons/ArmatureHelper.h"
#include "kit/icons/ItemView.h"
#include "shell/Global.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace {

enum Layer { Shadows, Boxes, Items };

Action flight(double seconds, Vec2 from, Vec2 to) {
    Vec2 top = (from + to + Vec2{50, 150}) * 0.5 + Vec2{0, 200};
    return bezierTo(seconds, from, top, to);
}

} // namespace

MagicFindView::MagicFindView(std::vector<Award> drops, int enemies, double coins, Vec2 boxPlace)
    : enemies_(enemies)
    , coins_(coins)
    , boxPlace_(boxPlace) {
    setSize(Screen::size());
    for (Award& award : drops) drops_.push_back({std::move(award)});
    deal(enemies);
    // Touches reach the battle beneath, too.
    onTouch([this](const Touch& touch) { return touched(touch); }, false);
}

void MagicFindView::deal(int enemies) {
    int count = static_cast<int>(drops_.size());
    if (count == 0 || enemies == 0) return;
    int dropping = Chance::pick(1, std::min(enemies, count));
    std::vector<int> deaths(static_cast<size_t>(enemies)), chosen;
    std::iota(deaths.begin(), deaths.end(), 1);
    std::sample(deaths.begin(), deaths.end(), std::back_inserter(chosen), dropping, Chance::generator());

    std::vector<Drop*> left;
    for (Drop& drop : drops_) left.push_back(&drop);
    std::shuffle(left.begin(), left.end(), Chance::generator());
    for (int death : chosen) {
        --dropping;
        int most = static_cast<int>(left.size()) - dropping;
        for (int share = dropping > 0 ? Chance::pick(1, most) : most; share > 0; --share) {
            left.back()->order = death;
            left.pop_back();
        }
    }
}

bool MagicFindView::showMF(Vec2 from) {
    ++deaths_;
    double share = std::floor(coins_ / std::max(1, enemies_));
    if (deaths_ == enemies_) share = coins_ - share * (enemies_ - 1);
    if (deaths_ <= enemies_ && coinsCome_) coinsCome_(share);
    bool dropped = false;
    for (size_t i = 0; i < drops_.size(); ++i)
        if (drops_[i].order == deaths_) {
            fall(i, from);
            dropped = true;
        }
    return dropped;
}

void MagicFindView::fall(size_t index, Vec2 from) {
    constexpr double flying = 0.5;
    constexpr Size area = {400, 200};
    Drop& drop = drops_[index];
    drop.state = Drop::Falling;
    Ref<Sprite> box = make<Sprite>(commonImage("icon_box.png"));
    Size size = box->size();
    addChild(box, Boxes);
    place(box.get(), from)->setScale(0.5);
    Ref<Armature> glow = ArmatureHelper::createEffect("baoxiangguang_mc", "fight_box_light_1");
    place(glow.get(), middleOf(box.get()))->setScale(0.7);
    Ref<Armature> sparkle = ArmatureHelper::createEffect("baoxiangguang2_mc", "fight_box_light_2");
    sparkle->setPosition(size.width - 20, size.height - 10);
    glow->play({}, true);
    sparkle->play({}, true);
    box->addChild(glow, -1);
    box->addChild(sparkle);

    auto within = [](double middle, double room) { return middle + Chance::pick(-500, 500) / 1000.0 * room; };
    Vec2 place = {within(GAME_SIZE_WIDTH - 200, area.width - size.width),
                  within(GAME_ORIGIANL_Y + 200, area.height - size.height)};
    drop.box = box.get();
    box->run(sequence({together({scaleTo(flying, 1), flight(flying, from, place)}),
                       call([this, &drop, place] { land(drop, place); })}));
}

void MagicFindView::land(Drop& drop, Vec2 point) {
    constexpr double squash = 0.2;
    drop.state = Drop::Lying;
    Ref<Sprite> shadow = make<Sprite>(commonImage("fight/mf_box_shadow.png"));
    drop.shadow = place(shadow.get(), point - Vec2{0, 15});
    addChild(shadow, Shadows);
    Size size = drop.box->size();
    drop.box->run(sequence(
        {scaleTo(squash, (size.width + 3) / size.width, (size.height - 4) / size.height), scaleTo(squash, 1)}));
}

bool MagicFindView::touched(const Touch& touch) {
    if (touch.phase == TouchPhase::Began) return (pressed_ = boxAt(touch.point));
    if (touch.phase == TouchPhase::Ended && pressed_ == boxAt(touch.point)) collectByTap(*pressed_);
    return true;
}

MagicFindView::Drop* MagicFindView::boxAt(Vec2 point) {
    Drop* top = nullptr;
    for (Drop& drop : drops_)
        if (drop.state == Drop::Lying && drop.box->covers(point) && (!top || drop.order >= top->order))
            top = &drop;
    return top;
}

void MagicFindView::collectByTap(Drop& drop) {
    Ref<ItemView> item = make<ItemView>(drop.award.kind, drop.award.id);
    place(item.get(), drop.box->position())->setScale(0);
    addChild(item, Items);
    item->run(sequence({scaleTo(0.3, 0.9), delay(0.5), call([this, item = item.get()] { flyHome(item); })}));
    std::exchange(drop.box, nullptr)->remove();
    takeAway(drop);
}

void MagicFindView::collect(Drop& drop) {
    flyHome(drop.box);
    takeAway(drop);
}

void MagicFindView::flyHome(Node* thing) {
    thing->run(sequence({together({flight(0.5, thing->position(), boxPlace_), scaleTo(0.8, 0)}), call([this] {
                             if (boxComes_) boxComes_();
                         }),
                         removeSelf()}));
}

void MagicFindView::takeAway(Drop& drop) {
    drop.state = Drop::Collected;
    drop.shadow->run(sequence({scaleTo(0.2, 0), removeSelf()}));
}

void MagicFindView::pickupAllRemainGoods() {
    constexpr double pitch = 0.1;
    double when = 0;
    for (Drop& drop : drops_)
        if (drop.state == Drop::Lying || drop.state == Drop::Falling)
            after(when += pitch, [this, &drop] {
                if (drop.state == Drop::Lying) collect(drop);
            });
}
