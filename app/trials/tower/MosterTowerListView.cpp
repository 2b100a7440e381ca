#include "trials/tower/MosterTowerListView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/services/Nth.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "gamedata/trials/TowerDM.h"
#include "kit/Effect.h"
#include "kit/Interlude.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/Cell.h"
#include "player/trials/TowerBO.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

#include <algorithm>

using namespace TowerBO;

namespace {

struct Guard {
    const char* picture;
    Vec2 place; ///< of the floor, from the middle of the tower's foot
    bool left;  ///< where he stands beside the chest
};
constexpr Guard guards[TowerDM::Floors] = {
    {"mouse", {-400, 85}, false},      {"cow", {-10, 220}, true},      {"tiger", {370, 240}, true},
    {"rabbit", {-10, 405}, false},     {"dragon", {-360, 490}, false}, {"snake", {40, 620}, true},
    {"horse", {-235, 750}, false},     {"sheep", {0, 870}, true},      {"monkey", {370, 885}, true},
    {"chicken", {-10, 1050}, false},   {"dog", {-335, 1130}, false},   {"pig", {30, 1260}, true},
    {"stage_13", {-235, 1390}, false}, {"stage_14", {20, 1520}, true}, {"stage_15", {360, 1530}, true}};

struct Box {
    const char* shut;
    EffectName waiting, opening, open;
};
constexpr Box woodenBox = {"box_common",
                           {"sltmbaoxiang_tiao_mc", "ui_tower_box_mu_1", "ui_box"},
                           {"sltmbaoxiang_kai_mc", "ui_tower_box_mu_2", "ui_box"},
                           {"stlmbaoxiang_kai22_mc", "ui_tower_box_mu_3", "ui_box"}};
constexpr Box silverBox = {"box_coin",
                           {"sltybaoxiang_tiao_mc", "ui_tower_box_yin_1", "ui_box"},
                           {"sltybaoxiang_kai_mc", "ui_tower_box_yin_2", "ui_box"},
                           {"sltybaoxiang_kai22_mc", "ui_tower_box_yin_3", "ui_box"}};
constexpr Box goldenBox = {"box_15",
                           {"sltjbaoxiang_tiao_mc", "ui_tower_box_gold_1", "ui_box"},
                           {"sltjbaoxiang_kai_mc", "ui_tower_box_gold_2", "ui_box"},
                           {"sltjbaoxiang_kai22_mc", "ui_tower_box_gold_3", "ui_box"}};

const Box& boxOf(int floor) {
    return floor == TowerDM::Floors ? goldenBox : floor % 3 == 0 ? silverBox : woodenBox;
}

std::string picture(const std::string& name) {
    return commonImage("tower/" + name + ".png");
}

int statusOf(int floor) {
    Tower tower = getTowerInfo();
    return floor == tower.towerId ? tower.status : floor < tower.towerId ? TOWER_CLEARED : TOWER_FIGHT;
}

/// Opened chests let the player look further up than the way to the tower does.
constexpr int AheadAtFirst = 5, AheadAfterBox = 7;

std::pair<int, int> standing() {
    Tower tower = getTowerInfo();
    return {tower.towerId, tower.status};
}

double revealedHeight(int ahead) {
    int highest = getTowerInfo().towerId + ahead;
    if (highest >= TowerDM::Floors) return guards[TowerDM::Floors - 1].place.y + 160;
    return guards[std::max(highest, 1) - 1].place.y + (ahead == AheadAtFirst ? 120 : 0);
}

} // namespace

MosterTowerListView::MosterTowerListView(Rect area, std::function<void(int floor)> chosen)
    : ListView(area)
    , chosen_(std::move(chosen)) {
    setBounceable(false);
    build(AheadAtFirst);
    showFloor(getTowerInfo().towerId, false);
}

bool MosterTowerListView::isOutdated() const {
    return drawn_ != standing();
}

void MosterTowerListView::build(int ahead) {
    drawn_ = standing();
    removeAllCell();
    auto tower = make<Cell>(Size{size().width, std::max(revealedHeight(ahead), size().height)});
    tower_ = tower.get();
    tower->whenTapped([this](Vec2) { chosen_(0); });
    constexpr double Overlap = 2;
    double foot = 0;
    for (const char* part : {"bg_1", "bg_2", "bg_2"}) {
        auto* storeys = place(tower->add<Sprite>(picture(part)), {size().width / 2, foot}, Bottom);
        foot += storeys->size().height - Overlap;
    }
    for (int floor = 1; floor <= TowerDM::Floors; ++floor)
        place(tower->add<Sprite>(picture("cloud")), pointOf(floor) - Vec2{0, 29})->setMirrored(floor % 2 == 0);
    mark_ = tower->add<Node>();
    boxes_.clear();
    for (int floor = 1; floor <= TowerDM::Floors; ++floor) addFloor(floor, statusOf(floor));
    if (Tower now = getTowerInfo(); now.status == TOWER_FIGHT && now.towerId <= TowerDM::Floors)
        addMark(std::max(now.towerId, 1));
    addCell(tower);
}

Vec2 MosterTowerListView::pointOf(int floor) const {
    return guards[std::clamp(floor, 1, TowerDM::Floors) - 1].place + Vec2{size().width / 2, 0};
}

void MosterTowerListView::addFloor(int floor, int status) {
    const Guard& guard = guards[floor - 1];
    Vec2 at = pointOf(floor);
    auto tapped = [this, floor] { tap(floor); };
    if (status == TOWER_FIGHT)
        place(tower_->add<ScaleButton>(make<Sprite>(picture(guard.picture)), tapped),
              at + Vec2{guard.left ? -90.0 : 90.0, 24});

    const Box& box = boxOf(floor);
    Ref<Node> look = make<Sprite>(picture(box.shut));
    if (status != TOWER_FIGHT) {
        Size extent = look->size();
        look = make<Node>();
        look->setSize(extent);
        look->setAnchor(Center);
        addLoop(look.get(), middleOf(look.get()), status == TOWER_BOX ? box.waiting : box.open);
    }
    boxes_.push_back(place(tower_->add<ScaleButton>(look, tapped), at));

    TextKey name = 4 + floor;
    auto* plate = place(tower_->add<Sprite>(commonImage("info_bg_81.png")), at - Vec2{0, 54});
    place(plate->add<Label>(text("MosterTowerText", name), FONTS_SIZE_TINY, textColor("MosterTowerText", name)),
          middleOf(plate), Center);
}

/// Chest and guard share it.
void MosterTowerListView::addMark(int floor) {
    constexpr double Bob = 0.7, Way = 10;
    Vec2 at = pointOf(floor) + Vec2{guards[floor - 1].left ? -20.0 : 40.0, 0};
    addLoop(mark_, at - Vec2{0, 35}, {"shilianxg_mc", "ui_tower_curr_stage"});
    auto* arrow = place(tower_->add<Sprite>(commonImage("arrow_8.png")), at + Vec2{0, 80});
    arrow->setScale(0.8);
    arrow->run(repeatForever(
        sequence({moveBy(Bob, {0, Way}, Ease::SineInOut), moveBy(Bob, {0, -Way}, Ease::SineInOut)})));
}

void MosterTowerListView::tap(int floor) {
    Tower now = getTowerInfo();
    if (floor == now.towerId && now.status == TOWER_BOX)
        return asynTowerBox({this, [this, floor](const Granted& content) { openBox(floor, content); }});
    if (now.status == TOWER_CLEARED) return Toast::show(text("MosterTowerText", 28));
    chosen_(floor);
}

void MosterTowerListView::openBox(int floor, const Granted& content) {
    ManagerSound::playSound("ui_get_box");
    nth(boxes_, floor)->setVisible(false);
    // Whoever left meanwhile would never see what was in it.
    auto* sheet = parent()->add<Interlude>();
    sheet->setZ(9999);
    Listener<> climb = {this, [this] {
                            double seen = getContentOffset();
                            build(AheadAfterBox);
                            setContentOffset(seen);
                            // The others are in sight already.
                            int next = getTowerInfo().towerId;
                            if ((next >= 4 && next <= 8) || next == 10) showFloor(next, true);
                        }};
    playEffect(sheet, sheet->fromScreen(tower_->toScreen(pointOf(floor))), boxOf(floor).opening,
               [sheet, content, climb] {
                   sheet->remove();
                   // The screen tells of the lord's new level.
                   BagBO::show({.items = content.items, .heroes = content.heroes});
                   climb();
               });
}

void MosterTowerListView::showFloor(int floor, bool animated) {
    constexpr int Lowest = 3, Highest = 12;
    constexpr double TopMargin = 93, Foot = 46;
    double height = Screen::size().height, storeyHeight = (height - TopMargin) / 4, up = 0;
    // 8 and 9 stand side by side.
    int storey = floor == 9 || floor == 10 ? floor - 1 : std::min(floor, Highest);
    if (storey > Lowest) up = (storey - 1) * storeyHeight + Foot - height / 2;
    scrollTo(tower_->size().height - std::max(up, 0.0) - height, animated);
}
