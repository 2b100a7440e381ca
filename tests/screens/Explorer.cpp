#include "tests/screens/Explorer.h"

#include "engine/services/Http.h"
#include "engine/world/Clock.h"
#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "engine/world/Touch.h"
#include "gamedata/gangs/GangDM.h"
#include "kit/Chance.h"
#include "kit/MultiPageView.h"
#include "kit/UIView.h"
#include "kit/buttons/Button.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ListView.h"
#include "kit/lists/TabList.h"
#include "player/HomeBO.h"
#include "server/rules/Rules.h"
#include "shell/MainScene.h"
#include "shell/ManagerUI.h"
#include "shell/UIDirector.h"
#include "tables/DataBase.h"
#include "tests/monkey/Eyes.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int64_t ZhangFei = 8, ZhugeLiang = 4;
constexpr size_t FarthestWay = 3;
/// Of rows, and of things that look alike, the others do the same.
constexpr int EnoughAlike = 2;

/// Whether an honest answer would leave the world other than it was.
bool changes(const World& world, const std::string& request, const Value& param) {
    World trial = world.copy();
    answerAs(trial, request, param);
    const Value before = world.state()["answers"], after = trial.state()["answers"];
    return std::ranges::any_of(before.fields(), [&after](const Value::Field& answer) {
        return !(after[answer.first] == answer.second);
    });
}

/// Levels, prices and counts change, pictures don't.
std::string asName(std::string words) {
    if (!words.ends_with(".png")) std::erase_if(words, [](unsigned char each) { return isdigit(each); });
    return words;
}

/// In one of the first rows of each list that it stands in.
bool standsInFront(const Node* node) {
    for (; node->parent(); node = node->parent()) {
        if (!dynamic_cast<const Cell*>(node)) continue;
        const std::vector<Ref<Node>>& rows = node->parent()->children();
        auto place = std::ranges::find(rows, node, &Ref<Node>::get);
        auto isRow = [](const Ref<Node>& each) { return dynamic_cast<Cell*>(each.get()) != nullptr; };
        if (std::count_if(rows.begin(), place, isRow) >= EnoughAlike) return false;
    }
    return true;
}

/// The same on every screen.
bool standsInTitle(const Node* node) {
    while (node && Eyes::kind(node) != "TitleView") node = node->parent();
    return node;
}

/// "MenuButton Sprite HeroUpgradeView ..."
std::string lineage(const Node* node) {
    std::string kinds;
    for (; node; node = node->parent()) kinds += Eyes::kind(node) + " ";
    return kinds;
}

void addPages(Node* node, std::set<std::string>& pages) {
    if (!node->visible() || node->opacity() == 0) return;
    std::string kind = Eyes::kind(node);
    if (kind.ends_with("View") || kind.ends_with("Page")) pages.insert(kind);
    if (auto* tabs = dynamic_cast<TabList*>(node)) pages.insert("tab " + std::to_string(tabs->chosen()));
    if (auto* views = dynamic_cast<MultiPageView*>(node))
        pages.insert("page " + std::to_string(views->getPageIndex()) + " of " + std::to_string(views->count()));
    for (const Ref<Node>& child : node->children()) addPages(child.get(), pages);
}

} // namespace

Explorer::Explorer()
    // Who speaks by lot says the same each time.
    : lots_(Loop::every(Loop::Step, [] { Chance::generator().seed(1); })) {
    World& world = server.world;
    Value& lord = world.lord();
    lord.set("power", 9000).set("skillPt", 900).set("vigor", 90).set("coin", 9e8).set("ingot", 9e6);
    Value zhangFei = world.hero(ZhangFei);
    zhangFei.set("level", 50).set("star", 2).set("equipQuality", 2);
    for (const char* piece : {"equipLv1", "equipLv2", "equipLv3", "equipLv4"}) zhangFei.set(piece, 5);
    for (const Table::Row& prop : DataBase::table("s_prop").all())
        world.give(ITEM_TYPE_PROP, prop[0].toInt(), 50);
    for (const Table::Row& meta : DataBase::table("s_meta").all())
        world.give(metaItemType(meta[0]), meta[0].toInt(), 50);
    world.give(ITEM_TYPE_GEM_HANDBOOK, 6080101, 1);
    for (int64_t gem : {80111, 80211, 80311}) world.give(ITEM_TYPE_GEM, gem, 5);
    for (int64_t cream = 3001; cream <= 3004; ++cream) world.give(ITEM_TYPE_GEM_CREAM, cream, 100);
    // As many souls as one star takes.
    for (int64_t hero : {ZhangFei, ZhugeLiang})
        world.give(ITEM_TYPE_YUANSHEN, hero, 50 - world.has(ITEM_TYPE_YUANSHEN, hero));
    world.answer("employHeroList") = Value::parse(
        R"({"partyHeroList":[{"lordId":7,"lordName":"孟德","heroId":3,"heroLevel":60,"star":4,"price":9000}]})");
    // Where Zhang Fei's souls are won.
    lord.set("elite", 206);
    for (Value member :
         world.answer("partyApply", Value::record({{"partyId", 1001}}))["partyInfo"]["lordList"].items())
        member.set("official", member["lordId"] == lord["lordId"] ? OFFICIAL_MASTER : OFFICIAL_ELDER);
    // Thieves who are about already keep others away.
    lord.set("captureId", 7);
    // No free draw comes with time.
    world.answer("getLotteryInfo").set("lotteryInfo", Value::list());
}

void Explorer::beginTasks() {
    constexpr int64_t Hour = 3600, Day = 24 * Hour;
    const int64_t now = Clock::now();
    World& world = server.world;
    world.answer("getLotteryInfo") = World().answer("getLotteryInfo").copy();
    Value& bosses = world.answer("getCaptureBoss").set("callBoss", 0).set("remainTime", 0);
    Value(bosses.set("bossDisapper", 9 * Hour)["data"][0]).set("status", 2);
    world.answer("getRecharge").set("monthBegin", now).set("monthEnd", now + 9 * Day);
    // Of four hours each: one is out, one is back.
    Value manors = Value::parse(R"([{"manorId":1},{"manorId":2},{"manorId":3}])");
    world.answer("getManors").set("manors", manors);
    for (int64_t manor : {1, 2}) {
        Value patrol = Value::record({{"manorId", manor}, {"heroId", manor}});
        answerAs(world, "manorPatrol", patrol.set("patrolPeriod", 1).set("patrolType", 1));
        Value(findEntry(manors, "manorId", manor)["patrol"]).set("begin", now - (1 + 2 * manor) * Hour);
    }
}

Explorer::~Explorer() {
    Loop::stop(lots_);
}

std::string Explorer::Place::path() const {
    std::string path = door;
    for (const Thing& thing : way) path += " > " + thing.words;
    return path;
}

void Explorer::settle() {
    constexpr double FadedIn = 0.7; // also the slowest page of a hero
    wait(FadedIn);
    for (int waited = 0; waited < 100 && (Http::pending() > 0 || ManagerUI::hasShadow()); ++waited) wait(0.1);
}

Explorer::Place Explorer::here() {
    Place place;
    if (!dynamic_cast<MainScene*>(Scene::running())) return place;
    place.name = Eyes().place;
    std::vector<Ref<Dialog>> dialogs = all<Dialog>(Scene::running());
    if (Node* front = dialogs.empty() ? UIDirector::getTopUI() : dialogs.back().get())
        addPages(front, place.pages);
    return place;
}

bool Explorer::standsAt(const Place& place) {
    Place now = here();
    return now.name == place.name && std::ranges::includes(now.pages, place.pages);
}

bool Explorer::isNew(Place& place) {
    if (place.name.empty() || place.name == "HomeView") return false;
    // Many a dialog opens from several screens, but each question is another.
    std::string front = place.name.substr(place.name.rfind(' ') + 1);
    if (front == "ConfirmDialog") front += place.path();
    auto [known, isNew] = known_.try_emplace(front);
    std::erase_if(place.pages,
                  [&known](const std::string& page) { return !known->second.insert(page).second; });
    if (!isNew && place.pages.empty()) return false;
    onFound(place);
    return true;
}

Value Explorer::answerCarefully(const Value& item, const std::function<Value()>& honest) {
    return changes(server.world, item["request"].text(), item["param"]) ? Value(Overloaded) : honest();
}

std::vector<Explorer::Place> Explorer::explore(const std::vector<std::string>& from) {
    server.setMood([this](const Value& item, const std::function<Value()>& honest) {
        return careful_ ? answerCarefully(item, honest) : honest();
    });
    std::vector<Place> found;
    for (const std::string& door : from) {
        // The battles' simulator is no part of the game.
        if (door == "TestStartView") continue;
        go({.door = door});
        Place place = here();
        place.door = door;
        if (door == "HomeView" || isNew(place)) found.push_back(place);
    }
    for (size_t i = 0; i < found.size(); ++i) {
        Place place = found[i];
        lookAround(place, found);
        found[i] = place;
    }
    server.setMood({});
    return found;
}

bool Explorer::go(const Place& place) {
    if (!goHome()) enterTown();
    // The town asks for the mines before it shows them.
    place.door == "MyTreasuresView" ? HomeBO::gotoBuild(HOME_TAG_ORE) : void(open(place.door));
    wait(1);
    return std::ranges::all_of(place.way, [this](const Thing& thing) { return press(thing); }) &&
           standsAt(place);
}

/// Buttons and whatever else takes touches, and each card on a map or a list that does.
std::vector<Explorer::Thing> Explorer::findThings(const std::function<bool(const Node*)>& wanted) {
    std::vector<Thing> things;
    auto add = [&things](const Node* node, Vec2 middle) { things.push_back({Eyes::words(node), middle}); };
    Eyes eyes;
    for (const Node* node : eyes.touchable)
        if (wanted(node))
            if (auto middle = SceneQuery::reach(node)) add(node, *middle);
    std::set<Node*> cards;
    for (const Node* node : eyes.painted) {
        if (cards.contains(node->parent()) || !wanted(node)) continue;
        auto middle = SceneQuery::reach(node);
        if (!middle) continue;
        Node* touched = Scene::running()->touchedAt(*middle).front().get();
        if (dynamic_cast<Button*>(touched) || dynamic_cast<Dialog*>(touched) || dynamic_cast<UIView*>(touched))
            continue;
        cards.insert(node->parent());
        add(node, *middle);
    }
    return things;
}

std::optional<Vec2> Explorer::findThing(const Thing& thing) {
    std::vector<Thing> things = findThings(
        [name = asName(thing.words)](const Node* node) { return asName(Eyes::words(node)) == name; });
    if (things.empty()) return {};
    auto distance = [&thing](const Thing& each) {
        return std::hypot(each.middle.x - thing.middle.x, each.middle.y - thing.middle.y);
    };
    return std::ranges::min_element(things, {}, distance)->middle;
}

bool Explorer::press(const Thing& thing) {
    std::optional<Vec2> point = findThing(thing);
    // Others may have come before it.
    for (const Ref<ListView>& list : all<ListView>(Scene::running()))
        for (double way = 0; !point && list->running() && list->scrolled() >= way - 1; way += 200) {
            list->scrollTo(way + 200);
            wait(0.1);
            point = findThing(thing);
        }
    if (!point) return false;
    Touches::began(*point);
    wait(0.05);
    Touches::ended(*point);
    settle();
    return true;
}

/// As far as a player gets by closing what has opened.
bool Explorer::stepBack(const Place& place) {
    for (int steps = 0; steps < 3 && !standsAt(place); ++steps) {
        std::vector<Ref<Dialog>> dialogs = all<Dialog>(Scene::running());
        if (!dialogs.empty())
            dialogs.back()->close();
        else if (here().name == place.name || UIDirector::getCurUILevel() == UIDirector::UI_LEVEL_TOP ||
                 !UIDirector::pop())
            return false;
        wait(0.1);
    }
    return standsAt(place);
}

void Explorer::lookAround(Place& place, std::vector<Place>& found) {
    if (!go(place)) return;
    std::map<std::string, int> alike;
    place.things = findThings([&alike](const Node* node) {
        std::string words = Eyes::words(node);
        return !words.starts_with("btn_return") && !standsInTitle(node) && standsInFront(node) &&
               ++alike[words + lineage(node)] <= EnoughAlike;
    });
    for (Thing& thing : place.things) {
        if (!stepBack(place) && !go(place)) return;
        size_t before = server.asked.size();
        careful_ = true;
        press(thing);
        careful_ = false;
        for (; before < server.asked.size(); ++before)
            thing.requests.push_back(server.asked[before]["request"].text());
        Place next = here();
        next.door = place.door;
        next.way = place.way;
        next.way.push_back(thing);
        // Whoever presses a question itself gets no other.
        if (next.name == place.name && next.name.ends_with("ConfirmDialog")) continue;
        if (next.way.size() <= FarthestWay && isNew(next)) found.push_back(next);
    }
}

std::map<std::string, ScreenSnapshot> Explorer::look() {
    std::map<std::string, ScreenSnapshot> seen;
    if (Node* screen = UIDirector::getTopUI()) seen[Eyes::kind(screen)] = ScreenSnapshot(screen);
    for (const Ref<Dialog>& dialog : all<Dialog>(Scene::running()))
        seen[Eyes::kind(dialog.get())] = ScreenSnapshot(dialog.get());
    return seen;
}
