#include "simulator/TestFightListView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/services/Nth.h"
#include "gamedata/heroes/SolderDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/HeroHead.h"
#include "lineup/ground/StandingHero.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"

#include <algorithm>

namespace {

constexpr int BondsZ = 100;
constexpr Color Active = {152, 255, 0}, Inactive = {183, 185, 184};

} // namespace

TestFightListView::TestFightListView(TestData::Side side, Chosen chosen)
    : FormatView(side == TestData::PLAYER_HERO ? FORMAT_DIRECTION_RIGHT : FORMAT_DIRECTION_LEFT)
    , side_(side)
    , chosen_(std::move(chosen)) {
    FightList heroes = TestData::getFightList(side);
    for (int slot = 1; slot <= slotCount(); ++slot) {
        const HeroTable* hero = nth(heroes, slot);
        if (!hero) {
            Node* plate = getPositionBgAtIndex(slot);
            place(plate->add<Label>("+", FONTS_SIZE_HUGE, Hue::Gold), middleOf(plate), Center);
            continue;
        }
        putHero(slot, *hero);
        addBadge(slot, *hero);
    }
    onTouch([this](const Touch& touch) { return take(touch); });
}

bool TestFightListView::take(const Touch& touch) {
    if (touch.phase == TouchPhase::Moved) return true;
    hideBonds();
    int slot = slotAt(touch.point);
    if (touch.phase == TouchPhase::Began) {
        pressed_ = slot;
        if (slot > 0) showBonds(slot);
        return slot > 0;
    }
    if (touch.phase != TouchPhase::Ended || slot != pressed_) return true;
    ManagerSound::playNormalButtonSound();
    chosen_(slot);
    return true;
}

void TestFightListView::addBadge(int slot, const HeroTable& hero) {
    constexpr double StarScale = 0.4, StarPitch = 34;
    Spot spot = spotOf(slot);
    auto* badge = place(add<Node>(), spot.foot - Vec2{0, 25} * spot.scale);
    badge->setScale(spot.scale);
    badge->setZ(spot.order);
    std::string words = "Lv." + std::to_string(hero.heroLv);
    auto* level = badge->add<Label>(words, FONTS_SIZE_TINY, Hue::Cream);
    level->setOutline(Hue::Edge, 2);
    Node* stars = showBigStar(badge, hero.heroStar, {}, StarPitch);
    stars->setScale(StarScale);

    // Towards the other side, where nearer heroes don't hide it.
    double way = side_ == TestData::PLAYER_HERO ? 14 : -14;
    double width = level->size().width + StarPitch * StarScale * static_cast<double>(stars->children().size());
    place(level, {way - width / 2, 0}, Left);
    place(stars, {level->position().x + level->size().width + 3, 0});
}

void TestFightListView::showBonds(int slot) {
    hideBonds();
    FightList heroes = TestData::getFightList(side_);
    const HeroTable* hero = nth(heroes, slot);
    bool hasBonds = side_ == TestData::PLAYER_HERO && hero && hero->heroId < TestData::FirstEnemy;
    if (!hasBonds || !TestData::FIGHT_WITH_COOPERATE) return;

    constexpr Size Panel = {300, 90};
    constexpr double LeftMost = 100; // or it leaves the screen
    Spot spot = spotOf(slot);
    Vec2 above = {std::max(spot.foot.x, LeftMost), spot.foot.y + 190 * spot.scale};
    bonds_ = place(add<NinePatch>(commonImage("info_bg_75.png"), Panel), above, Center);
    bonds_->setZ(BondsZ);
    const auto& bonds = SolderDM::getHeroSolder(hero->heroId);
    for (size_t i = 0; i < bonds.size() && i < 4; ++i) {
        Color color = SolderDM::isHeroSolderActive(heroes, *bonds[i]) ? Active : Inactive;
        place(bonds_->add<Label>(bonds[i]->name, FONTS_SIZE_MEDIUM, color),
              {i % 2 == 0 ? 80.0 : 220.0, i < 2 ? 64.0 : 28.0}, Center);
    }
}

void TestFightListView::hideBonds() {
    if (bonds_) bonds_->remove();
    bonds_ = nullptr;
}
