#include "entry/AreaScene.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "entry/AccountService.h"
#include "entry/AreaListView.h"
#include "gamedata/ServerDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/NetErrorDlg.h"
#include "kit/dialogs/Toast.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/start/GameConfig.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr int NoServerList = 999;

constexpr Size ServerSize = {520, 74};
constexpr Size ListSize = {980, 480};
constexpr double ColumnWidth = 200;
constexpr Rect SectionPlace = {ColumnWidth + 50, 34, ListSize.width - ColumnWidth - 84, 288};
constexpr double ServerRow = SectionPlace.height / 5;

/// A server can be both new and hot; a list shows one of them.
enum class Prefer { New, Hot };

struct Look {
    std::string mark;
    Color name;
    Color markColor;
};

Look lookOf(const Zone& zone, Prefer prefer) {
    constexpr Color Yellow = {255, 255, 0}, Red = {235, 64, 100}, Green = {176, 251, 2};
    bool hot = zone.hot && !(zone.isNew && prefer == Prefer::New);
    if (hot) return {text("LoginText", 27), Red, Red};
    if (zone.isNew) return {text("LoginText", 28), Red, Green};
    return {"", Yellow, Yellow};
}

void makeTappable(Label* words, std::function<void()> tapped) {
    auto* button = place(words->add<Button>(std::move(tapped)), middleOf(words));
    button->setSize(words->size());
}

/// Flag, name and mark in a row from a point on; a long name gives way. Gives the name.
Label* drawServer(Node* on, Vec2 start, double room, const Zone& zone, double fontSize, Prefer prefer) {
    constexpr double Gap = 10;
    Look look = lookOf(zone, prefer);
    auto* flag = place(on->add<Sprite>(commonImage("login/icon.png")), start, Left);
    auto* name =
        place(on->add<Label>(zone.name, fontSize, look.name), start + Vec2{flag->size().width + Gap, 0}, Left);
    auto* mark = on->add<Label>(look.mark, fontSize, look.markColor);
    double nameRoom = room - flag->size().width - 2 * Gap - mark->size().width;
    name->setFontSize(fontSize * std::min(1.0, nameRoom / name->size().width));
    place(mark, name->position() + Vec2{name->size().width + Gap, 0}, Left);
    return name;
}

void addHeading(Node* panel, Vec2 point, int words) {
    place(panel->add<Label>(text("LoginText", words), FONTS_SIZE_SMALL, Hue::Gold), point, Center);
}

void drawCard(Node* card, const Zone& zone) {
    constexpr double Height = 52;
    auto* plate = card->add<NinePatch>(commonImage("login/bj_area.png"), Size{card->size().width - 12, Height});
    place(plate, middleOf(card));
    drawServer(plate, {16, Height / 2}, plate->size().width - 30, zone, 20, Prefer::Hot);
}

/// The darker floor on which a list lies.
void addGround(Node* panel, Rect list) {
    auto* ground =
        panel->add<NinePatch>(commonImage("info_bg_75.png"), Size{list.width + 12, list.height + 12});
    place(ground, {list.x - 6, list.y - 6}, LowerLeft);
}

} // namespace

AreaScene::AreaScene() {
    const auto& recent = ServerDM::getRecent();
    if (!recent.empty() && ServerDM::getItem(recent.front()))
        showServer(recent.front());
    else
        showAllServers();
    showVersion();
    addWayBack(this, "login");
}

Node* AreaScene::newView(Size size, Vec2 position) {
    if (view_) view_->remove();
    auto view = make<Node>();
    view->setSize(size);
    bringIn(view, position);
    return view_ = view.get();
}

void AreaScene::showServer(int64_t id) {
    const Zone* zone = ServerDM::getItem(id);
    if (!zone) return showAllServers();
    gameConfig().areaId = id;

    // Beside the bridge.
    Node* view = newView({ServerSize.width, 200}, {size().width / 2 + 150, GAME_ORIGIANL_Y + 150});
    auto* bar = place(view->add<NinePatch>(commonImage("login/accountbg.png"), ServerSize),
                      {ServerSize.width / 2, 150});
    double middle = ServerSize.height / 2;
    auto* change = bar->add<Label>(text("LoginText", 35), FONTS_SIZE_SMALL, Color{251, 169, 33});
    place(change, {ServerSize.width - 24, middle}, Right);
    makeTappable(change, [this] { showAllServers(); });
    double room = ServerSize.width - change->size().width - 70;
    drawServer(bar, {22, middle}, room, *zone, FONTS_SIZE_MEDIUM, Prefer::Hot);

    auto* start = view->add<MenuButton>(
        "btn_13", [this] { enterServer(); }, text("LoginText", 34));
    start->setPosition(ServerSize.width / 2, 50);
}

void AreaScene::showAllServers() {
    // The game's name stays in sight.
    Node* panel = newView(ListSize, middleOf(this) - Vec2{0, 52});
    place(panel->add<NinePatch>(commonImage("dlg_bg_13.png"), ListSize), middleOf(panel));
    double top = ListSize.height - 48;

    addHeading(panel, {34 + ColumnWidth / 2, top}, 40);
    addHeading(panel, {SectionPlace.x + SectionPlace.width / 2, top - 74}, 42);
    addGround(panel, SectionPlace);
    auto* servers = panel->add<CardList<Zone>>(SectionPlace, 2, ServerRow, drawCard);
    servers->whenTapped([this](const Zone& zone) { showServer(zone.id); });
    auto choose = [servers, all = ServerDM::getData()](int section) {
        auto first = all.begin() + section * AreaListView::SectionLength;
        servers->fill({first, first + std::min<ptrdiff_t>(AreaListView::SectionLength, all.end() - first)});
    };
    choose(0);

    Rect column = {34, 34, ColumnWidth, top - 60};
    addGround(panel, column);
    panel->add<AreaListView>(column, static_cast<int>(ServerDM::getData().size()), choose)->createSlider();

    double left = SectionPlace.x, middle = left + SectionPlace.width / 2;
    auto* last = panel->add<NinePatch>(commonImage("login/accountbg.png"), Size{SectionPlace.width, 60});
    place(last, {middle, top - 12});
    addHeading(last, {80, 30}, 41);
    const auto& recent = ServerDM::getRecent();
    if (const Zone* zone = recent.empty() ? nullptr : ServerDM::getItem(recent.front())) {
        auto* name =
            drawServer(last, {150, 30}, last->size().width - 170, *zone, FONTS_SIZE_SMALL, Prefer::New);
        makeTappable(name, [this, id = zone->id] { showServer(id); });
    }
}

void AreaScene::enterServer() {
    ManagerUI::showShadow();
    AccountService::getServerList(
        {this, [this] {
             ManagerUI::clearShadow();
             const Zone* zone = ServerDM::getItem(gameConfig().areaId.toInt());
             if (zone) return enterServer(*zone);
             // It was closed for good: there are others.
             make<NetErrorDlg>(NoServerList, "", Listener<>{this, [this] { showAllServers(); }})->open();
         }});
}

void AreaScene::enterServer(const Zone& zone) {
    if (zone.stop && zone.info.empty()) return Toast::show(text("LoginText", 17));
    if (zone.stop) return Toast::show(zone.info, Toast::LONG);
    gameConfig().URL = withProtocol(zone.url);
    AccountService::beginGame();
}
