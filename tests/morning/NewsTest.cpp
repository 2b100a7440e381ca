#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/UIView.h"
#include "kit/dialogs/Dialog.h"
#include "player/BagBO.h"
#include "player/UserBO.h"
#include "tests/play/Tour.h"
#include "tests/storm/Eyes.h"

#include <algorithm>

namespace {

/// A letter, a dialog above it or the clock may bring anything while a screen is open.
class NewsTest : public Tour, public testing::WithParamInterface<BagKind> {
protected:
    NewsTest() {
        // So much that nothing grows back in between.
        server.world.lord().set("power", 9000).set("skillPt", 900).set("vigor", 90);
    }

    /// What stands on a screen, from words to red dots, without times and what lies over it.
    static void look(Node* node, std::vector<std::string>& seen) {
        if (!node->visible() || node->opacity() == 0 || dynamic_cast<Dialog*>(node)) return;
        if (auto* number = dynamic_cast<BitmapLabel*>(node)) {
            seen.push_back(number->text());
        } else if (dynamic_cast<Label*>(node) || dynamic_cast<Sprite*>(node)) {
            std::string words = Eyes::words(node);
            bool isTime = words.find(':') != words.npos || words.find("秒") != words.npos;
            if (!isTime) seen.push_back(words);
        }
        for (const Ref<Node>& child : node->children()) look(child.get(), seen);
    }
    static std::vector<std::string> look(Node* screen) {
        std::vector<std::string> seen;
        look(screen, seen);
        std::ranges::sort(seen);
        return seen;
    }
    static std::string missing(const std::vector<std::string>& here, const std::vector<std::string>& there) {
        std::vector<std::string> missing;
        std::ranges::set_difference(there, here, std::back_inserter(missing));
        std::string all;
        for (const std::string& each : missing) all += each + "; ";
        return all;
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
        std::vector<std::string> followed =
            screen && screen->running() ? look(screen.get()) : std::vector<std::string>();
        if (!goHome()) enterTown();
        screen = followed.empty() ? nullptr : open(door);
        wait(3);
        if (screen && screen->running()) {
            std::vector<std::string> fresh = look(screen.get());
            EXPECT_EQ(missing(fresh, followed), "") << door << " still shows what is over";
            EXPECT_EQ(missing(followed, fresh), "") << door << " doesn't show what is new";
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
