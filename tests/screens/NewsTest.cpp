#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/UIView.h"
#include "player/BagBO.h"
#include "player/UserBO.h"
#include "tests/play/Tour.h"
#include "tests/screens/ScreenSnapshot.h"

namespace {

/// A mail, a dialog above it or the clock may bring anything while a screen is open.
class NewsTest : public Tour, public testing::WithParamInterface<BagKind> {
protected:
    NewsTest() {
        // So much that nothing grows back in between.
        server.world.lord().set("power", 9000).set("skillPt", 900).set("vigor", 90);
    }

    /// One kind at a time, for what follows another may draw all anew. Both sides know of it.
    void gain(BagKind kind) {
        auto give = [this, kind](int64_t id, double count) {
            server.world.give(kind, id, count);
            BagBO::addBag(kind, id, count);
        };
        if (kind == BAG_KIND_VIGOR) return void(UserBO::reduceVigor(2));
        if (kind == BAG_KIND_YUANSHEN)
            for (const HeroKind* hero : HeroDM::getAllHero()) give(hero->heroId, 15);
        else if (std::vector<Award> stacks = BagBO::getBagsByKind(kind); !stacks.empty())
            for (const Award& stack : stacks) give(stack.id, 3);
        else
            give(0, 123456789);
    }
};

using RosterNewsTest = Tour;

} // namespace

TEST_P(NewsTest, AnOpenScreenShowsWhatANewOneWould) {
    enterTown();
    int compared = 0;
    for (const std::string& door : doors()) {
        // There one lord after another speaks, by lot.
        if (door == "FameRankTopView" || !dynamic_cast<UIView*>(open(door))) {
            if (!goHome()) enterTown();
            continue;
        }
        Handle<Node> screen = UIView::top(door);
        if (screen) gain(GetParam());
        wait(3);
        // Some have nothing to show and leave.
        ScreenSnapshot followed = screen && screen->running() ? ScreenSnapshot(screen.get()) : ScreenSnapshot();
        if (!goHome()) enterTown();
        screen = followed.empty() ? nullptr : open(door);
        wait(3);
        if (screen && screen->running()) {
            followed.expectSame(ScreenSnapshot(screen.get()), door);
            ++compared;
        }
        if (!goHome()) enterTown();
    }
    EXPECT_GT(compared, 30);
}

INSTANTIATE_TEST_SUITE_P(Of, NewsTest,
                         testing::Values(BAG_KIND_COIN, BAG_KIND_INGOT, BAG_KIND_ACTION, BAG_KIND_VIGOR,
                                         BAG_KIND_PARTY_COIN, BAG_KIND_ARENA_COIN, BAG_KIND_TOWER_COIN,
                                         BAG_KIND_CAILIAO, BAG_KIND_XIAOHAOPIN, BAG_KIND_PIECE,
                                         BAG_KIND_YUANSHEN));

/// The cream is spent on others' gems as well, and the hero comes out of a chest.
TEST_F(RosterNewsTest, ItFollowsWhatWasWonElsewhere) {
    constexpr int64_t ZhangFei = 8, ZhugeLiang = 4, Model = 6080101, Cream = 3001;
    server.world.hero(ZhangFei).set("level", 50);
    server.world.give(ITEM_TYPE_GEM_HANDBOOK, Model, 1);
    enterTown();
    open("HeroView");
    wait(2);
    const Award changes[] = {
        {BAG_KIND_GEM_CREAM, Cream, 5}, {BAG_KIND_GEM_CREAM, Cream, -1}, {BAG_KIND_HERO, ZhugeLiang, 1}};
    for (const auto& [kind, id, count] : changes) {
        server.world.give(kind, id, count);
        BagBO::addBag(kind, id, count);
        wait(2);
        ScreenSnapshot followed(UIView::top("HeroView"));
        goHome();
        open("HeroView");
        wait(2);
        followed.expectSame(ScreenSnapshot(UIView::top("HeroView")), "HeroView");
    }
}
