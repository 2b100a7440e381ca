#include "tests/bench/Kit.h"

#include "engine/pictures/Label.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/TaskActivityReceiveDlg.h"
#include "kit/icons/HeroHead.h"
#include "kit/lists/CardList.h"
#include "shell/Global.h"
#include "tests/bench/Display.h"

#include <algorithm>
#include <vector>

namespace {

constexpr int Heroes = 500, PerRow = 2;
constexpr double RowHeight = 140;
constexpr double Throw = 50; // units a frame: as fast as a finger throws it

void drawHero(Node* card, int number) {
    const HeroKind& hero = heroKind(number % 40 + 1);
    place(card->add<HeroHead>(hero), {70, RowHeight / 2})->setScale(0.85);
    place(card->add<Label>(hero.heroName + std::to_string(number), FONTS_SIZE_SMALL), {150, 90}, Left);
    place(card->add<MenuButton>("btn_1", Button::Tapped(), "升级"), {230, 44});
}

} // namespace

KitFigures measureKit(Display& display) {
    Scene::show(make<Scene>());
    auto* list = Scene::running()->add<CardList<int>>(Rect{100, 40, 900, 560}, PerRow, RowHeight, drawHero);
    list->fill(numbers(0, Heroes - 1));
    std::vector<double> frames;
    for (double way = 0; way < Heroes / PerRow * RowHeight - list->size().height; way += Throw) {
        double start = processorTime();
        list->scrollTo(way);
        frames.push_back((processorTime() - start + display.frame()) * 1000);
    }
    std::sort(frames.begin(), frames.end());

    std::vector<Award> prizes;
    for (int64_t id = 1; id <= 12; ++id) prizes.push_back({BAG_KIND_CAILIAO, id, 5});
    double start = processorTime();
    make<TaskActivityReceiveDlg>(prizes)->open();
    double dialog = processorTime() - start + display.frame();

    Scene::clear();
    Loop::step();
    return {frames[frames.size() / 2], frames[frames.size() * 99 / 100], dialog * 1000};
}
