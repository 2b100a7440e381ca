#include "kit/dialogs/Dialog.h"
#include "Hand.h"
#include "engine/pictures/ColorLayer.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "shell/Loading.h"
#include "shell/ManagerUI.h"

#include <gtest/gtest.h>

namespace {

Ref<Node> board() {
    auto node = make<Node>();
    node->setSize({400, 200});
    node->setAnchor(Center);
    return node;
}

/// A board of 400 x 200 around (500, 300) with a button in its middle.
class Sample : public Dialog {
public:
    Sample(Enter enter, Story& story)
        : Dialog(0, board(), {500, 300}, enter)
        , story_(story) {
        auto picture = make<Node>();
        picture->setSize({100, 50});
        place(bg()->add<ScaleButton>(picture, [this] { startCloseDialog([this] { story_.tell("closed"); }); }),
              {200, 100});
        // Closing it again from here, as a cancel handler may, changes nothing.
        closeOutside([this] {
            startCloseDialog();
            story_.tell("cancelled");
        });
    }

protected:
    void onShowEnd() override { story_.tell("shown"); }

private:
    Story& story_;
};

} // namespace

// What it was closed for is done before it has left: whoever is led away by then has decided all the same.
TEST(Dialog, ClosesOnceWhateverIsPressed) {
    struct {
        const char* what;
        Dialog::Enter enter;
        const char* gesture;
        const char* story;
    } cases[] = {
        {"the button", Dialog::ENTER_ACTION_SCALE, "w30 d500,300 u500,300", "shown closed"},
        {"the button, twice", Dialog::ENTER_ACTION_SCALE, "w30 d500,300 u500,300 d500,300 u500,300",
         "shown closed"},
        {"the button, slowly twice", Dialog::ENTER_ACTION_SCALE, "w30 d500,300 u500,300 w20 d500,300 u500,300",
         "shown closed"},
        {"beside the board", Dialog::ENTER_ACTION_SCALE, "w30 d100,100 u100,100", "shown cancelled"},
        {"from the board to beside it", Dialog::ENTER_ACTION_SCALE, "w30 d350,300 u100,300", "shown cancelled"},
        {"on the board", Dialog::ENTER_ACTION_SCALE, "w30 d350,300 u350,300", "shown"},
        {"a sheet", Dialog::ENTER_ACTION_UP, "w30 d100,600 u100,600", "shown cancelled"},
        {"without a movement", Dialog::ENTER_ACTION_NONE, "w30 d500,300 u500,300", "shown closed"},
        {"before it has arrived", Dialog::ENTER_ACTION_SCALE, "w2 d100,100 u100,100", "cancelled"},
    };
    for (const auto& [what, enter, gesture, expected] : cases) {
        Story story;
        Scene* scene = newScene();
        int beneath = 0;
        scene->setSize({1136, 640});
        scene->onTouch([&](const Touch&) { return ++beneath, true; });
        Handle<Sample> dialog = make<Sample>(enter, story);
        scene->addChild(dialog.get());
        play(gesture);
        std::string told = story.take();
        EXPECT_EQ(told, expected) << what;
        play("d500,300 u500,300 w30");
        EXPECT_EQ(story.take(), told == "shown" ? "closed" : "") << what;
        EXPECT_FALSE(dialog) << what;
        EXPECT_EQ(beneath, 0) << what;
    }
}

TEST(Dialog, LeavesTheScreenDarkForTheAnswerThatItAskedForAndForWhatThatBrings) {
    constexpr int Dark = 150;
    struct {
        const char* what;
        int wait;
        int pause;
    } cases[] = {
        {"an answer at once", 1, 0},
        {"a slow one", 120, 0},
        {"what comes a moment later", 20, 2},
    };
    for (const auto& [what, wait, pause] : cases)
        for (auto enter : {Dialog::ENTER_ACTION_NONE, Dialog::ENTER_ACTION_SCALE, Dialog::ENTER_ACTION_UP}) {
            Scene* scene = newScene();
            double least = 255, most = 0;
            auto watch = [&](int steps) {
                for (; steps > 0; --steps) {
                    Loop::step();
                    double light = 1;
                    for (const Ref<Node>& child : scene->children()) {
                        if (auto* cover = dynamic_cast<Loading*>(child.get())) light *= 1 - cover->dimming();
                        if (auto* dialog = dynamic_cast<Dialog*>(child.get()))
                            light *= dialog->children()[0]->visible()
                                         ? 1 - dialog->children()[0]->opacity() / 255.0
                                         : 1;
                    }
                    least = std::min(least, 255 * (1 - light));
                    most = std::max(most, 255 * (1 - light));
                }
            };
            Handle<Dialog> question = make<Dialog>(Dark, board(), Vec2{500, 300}, enter);
            scene->addChild(question.get());
            watch(30);
            question->startCloseDialog(ManagerUI::showShadow);
            while (question) watch(1);
            watch(wait);
            ManagerUI::clearShadow();
            watch(pause);
            scene->addChild(make<Dialog>(Dark, board(), Vec2{500, 300}, enter));
            watch(30);
            EXPECT_GT(least, Dark - 50) << what << ", way " << enter;
            EXPECT_LT(most, Dark + 31) << what << ", way " << enter;
        }
}

TEST(Dialog, LetsTheSecondTapOfTwoPass) {
    struct {
        const char* what;
        const char* gesture;
        const char* story;
    } cases[] = {
        {"on what opened it", "w6 d110,95 u110,95 w30", "shown"},
        {"on what opened it, slowly", "w20 d110,95 u110,95 w30", "shown"},
        {"elsewhere, by who knows the way", "w6 d300,100 u300,100", "cancelled"},
        {"by who has seen it", "w32 d110,95 u110,95", "shown cancelled"},
    };
    for (const auto& [what, gesture, expected] : cases) {
        Story story;
        Scene* scene = newScene();
        play("d100,100 u100,100");
        scene->addChild(make<Sample>(Dialog::ENTER_ACTION_SCALE, story));
        play(gesture);
        EXPECT_EQ(story.take(), expected) << what;
    }
}

// Who claims one prize after another answers each on the same spot.
TEST(Dialog, TakesThePressOfWhoWasElsewhereMeanwhile) {
    Story story;
    Scene* scene = newScene();
    scene->add<Sample>(Dialog::ENTER_ACTION_SCALE, story);
    play("w30 d500,300 u500,300 w16 d100,100 u100,100");
    scene->add<Sample>(Dialog::ENTER_ACTION_SCALE, story);
    play("w10 d500,300 u500,300 w30");
    EXPECT_EQ(story.take(), "shown closed closed");
}

TEST(Dialog, DarkensTheScreenNoFurtherWhenOneMakesWayForAnother) {
    auto shades = [] {
        int dark = 0;
        for (const Ref<Node>& dialog : Scene::running()->children())
            for (const Ref<Node>& part : dialog->children())
                dark += dynamic_cast<ColorLayer*>(part.get()) && part->visible();
        return dark;
    };
    Story story;
    Scene* scene = newScene();
    auto open = [&] { return scene->add<Sample>(Dialog::ENTER_ACTION_SCALE, story); };
    Sample* first = open();
    first->startCloseDialog([&] { open(); });
    EXPECT_EQ(shades(), 1) << "The next comes as the first leaves";
    Loop::steps(30);
    Sample *question = open(), *answer = open();
    EXPECT_EQ(shades(), 3) << "Each dims what stays beneath";
    question->startCloseDialog();
    EXPECT_EQ(shades(), 2) << "The next was there before the first left";
    answer->startCloseDialog();
    EXPECT_EQ(shades(), 2) << "What leaves last takes its darkness along";
}
