#include "engine/pictures/Label.h"
#include "engine/pictures/Window.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "kit/MultiPageView.h"
#include "kit/buttons/Button.h"
#include "kit/dialogs/Dialog.h"
#include "kit/lists/ListView.h"
#include "shell/UIDirector.h"
#include "tests/monkey/Eyes.h"
#include "tests/screens/Explorer.h"
#include "tests/shapes/Clashes.h"

#include <algorithm>
#include <cstdlib>

namespace {

bool standsOn(const Node* node, const Node* ground) {
    while (node && node != ground) node = node->parent();
    return node != nullptr;
}

/// Whether two things stand on one part of the screen, such as a map or a panel, where they keep their distance
/// in every window.
bool keepDistance(const Node* a, const Node* b) {
    const Node* ground = a;
    while (!standsOn(b, ground)) ground = ground->parent();
    return ground->size().width < Screen::size().width || ground->size().height < Screen::size().height;
}

/// Beyond the left or the right edge.
bool runsOut(const Node* node) {
    // Pictures of buttons have an empty rim.
    double rim = dynamic_cast<const Button*>(node) ? 16 : 2;
    double left = node->toScreen({0, 0}).x, right = node->toScreen({node->size().width, 0}).x;
    return std::min(left, right) < -rim || std::max(left, right) > Screen::size().width + rim;
}

/// Another button that takes a tap on this one.
Node* coverOf(const Button* button) {
    for (double x : {0.2, 0.5, 0.8})
        for (double y : {0.2, 0.5, 0.8}) {
            Size size = button->size();
            auto touched = Scene::running()->touchedAt(button->toScreen({x * size.width, y * size.height}));
            bool isSeen = std::ranges::count(touched, button, &Ref<Node>::get) > 0;
            Node* top = isSeen ? touched.front().get() : nullptr;
            if (dynamic_cast<Button*>(top) && !keepDistance(top, button)) return top;
        }
    return nullptr;
}

/// What a player misses on a screen.
void findFlaws(Node* node, std::vector<std::string>& flaws) {
    if (!node->visible() || node->opacity() == 0) return;
    auto* label = dynamic_cast<Label*>(node);
    auto* button = dynamic_cast<Button*>(node);
    bool isList = dynamic_cast<ListView*>(node) != nullptr;
    bool counts = label ? !label->text().empty() : button ? button->touchEnabled() : isList;
    if (counts && runsOut(node)) flaws.push_back(Eyes::words(node) + " runs out");
    if (Node* over = counts && button ? coverOf(button) : nullptr)
        flaws.push_back(Eyes::words(node) + " lies under " + Eyes::words(over));
    // What stands on a list can be moved into sight.
    if (isList) return;
    for (const Ref<Node>& child : node->children()) findFlaws(child.get(), flaws);
}

void takePicture(std::string name) {
    std::ranges::replace(name, '/', '_');
    if (const char* folder = getenv("PICTURES"))
        Window::renderToFile(std::string(folder) + "/" + name + ".png");
}

/// In windows of several widths, all 640 high.
class ShapesTest : public Tour, public testing::WithParamInterface<int> {
protected:
    ShapesTest() { Screen::setPixels(GetParam(), 640); }
    ~ShapesTest() override { Screen::setPixels(1136, 640); }

    void lookAround(const std::string& door) {
        look(door);
        // Some shops ask at once whether to sell.
        closeDialogs();
        if (screen() == door) look(door);
        for (const Ref<MultiPageView>& pages : all<MultiPageView>(Scene::running()))
            for (size_t page = 0; page < pages->count(); ++page) {
                if (page == pages->getPageIndex() || !pages->getTab(page)) continue;
                pages->setPageIndex(page);
                wait(0.5);
                look(door + " page " + std::to_string(page));
            }
    }

    void look(const std::string& where) {
        std::vector<Ref<Dialog>> dialogs = all<Dialog>(Scene::running());
        Node* top = dialogs.empty() ? UIDirector::getTopUI() : dialogs.back().get();
        std::vector<std::string> flaws;
        findFlaws(top, flaws);
        for (const std::string& flaw : flaws) ADD_FAILURE() << where << ": " << flaw;
        takePicture(where + " " + std::to_string(GetParam()));
    }
};

/// Whatever opens, and what opens from there: as ours fills it, and a server that gives more of everything.
class WordsTest : public Explorer, public testing::WithParamInterface<bool> {
protected:
    WordsTest() { server.isGenerous = GetParam(); }

    void onFound(const Place& place) override {
        // What an answer has brought may still be coming in.
        wait(0.3);
        std::vector<Ref<Dialog>> dialogs = all<Dialog>(Scene::running());
        Node* top = dialogs.empty() ? UIDirector::getTopUI() : dialogs.back().get();
        for (const std::string& clash : findClashes(top)) ADD_FAILURE() << place.path() << ": " << clash;
        takePicture(place.path() + (GetParam() ? " generous" : " ours"));
    }
};

} // namespace

TEST_P(ShapesTest, NothingRunsOutOrLiesUnderAButton) {
    enterTown();
    look("town");
    for (const std::string& door : doors()) {
        if (!open(door)) continue;
        lookAround(door);
        if (!goHome()) enterTown();
    }
    ASSERT_TRUE(open("HeroUpgradeView", Value::record({{"heroId", 1}})));
    look("a hero");
}

INSTANTIATE_TEST_SUITE_P(Widths, ShapesTest, testing::Values(960, 1136, 1386),
                         testing::PrintToStringParamName());

TEST_P(WordsTest, StandClearOfEachOtherAndOnTheirPlates) {
    enterTown();
    explore({"HomeView"});
    explore();
}

INSTANTIATE_TEST_SUITE_P(Servers, WordsTest, testing::Bool(),
                         [](const auto& server) { return server.param ? "Generous" : "Ours"; });
