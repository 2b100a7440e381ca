#include "trials/manors/ManorView.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ListView.h"
#include "kit/text/CountdownLabel.h"
#include "player/HomeBO.h"
#include "player/campaign/TriggerBo.h"
#include "player/trials/ManorBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"
#include "trials/manors/ChoseManorDlg.h"

namespace {

constexpr double AboveMiddle = 21;

bool isPassed(int64_t manorId) {
    return ManorBO::getManorStatus(manorId) != ManorBO::Status::NotPassed;
}

/// What waits there, or how long the patrol lasts.
void drawMark(Node* mark, Size manor, int64_t manorId, ManorBO::Status status, bool next) {
    mark->removeAllChildren();
    Vec2 middle = {manor.width / 2, manor.height / 2}, foot = {middle.x, 14};
    switch (status) {
    case ManorBO::Status::NotPassed:
        if (next)
            addLoop(mark, {middle.x - 75, manor.height - 50},
                    {"lingdi_dabaojian_mc", "ui_manor_fight", "ui_manor"})
                ->setScale(0.68);
        return;
    case ManorBO::Status::Idle:
        addLoop(mark, middle + Vec2{0, 25}, {"lingdi_jiahao_mc", "ui_manor_go_patrol", "ui_manor"})
            ->setScale(0.6);
        return;
    case ManorBO::Status::Patrol: {
        place(mark->add<NinePatch>(commonImage("info_bg.png"), Size{116, 34}), foot);
        auto* left = place(mark->add<CountdownLabel>(FONTS_SIZE_SMALL, Hue::Good), foot, Center);
        return left->start(ManorBO::getManorPatrol(manorId)->getLeftTime());
    }
    case ManorBO::Status::AwardWaits:
        addLoop(mark, {100, manor.height - 40}, {"lingdi_xiangzi_mc", "ui_manor_box", "ui_manor"})
            ->setScale(0.8);
        place(mark->add<Sprite>(commonImage("label_can_receive.png")), foot);
        return;
    }
}

} // namespace

ManorView::ManorView()
    : UIView("ManorView", "image/scene/bj_combat.jpg") {
    hasPanel(false);
    addTitleView(1);
    getReturnButton()->setZ(1);
    addMap();
    auto* encounters = add<MenuButton>("btn_qiyu", [] { TriggerBo::getTriggerList(); });
    Vec2 corner = {GAME_ORIGIANL_X + GAME_SIZE_WIDTH, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT};
    triggerButton_ = corner - Vec2{10 + encounters->size().width / 2, 10 + encounters->size().height / 2};
    encounters->setPosition(triggerButton_);
    encounters->setVisible(HomeBO::isBuildOpen(HOME_TAG_TRIGGER));
}

void ManorView::addMap() {
    auto picture = make<Sprite>("image/scene/manor_bg.jpg");
    Size extent = picture->size();
    double foot = size().height / 2 + AboveMiddle - extent.height / 2;
    auto* list = add<ListView>(Rect{0, foot, size().width, extent.height}, ListView::DIRECTION_HORIZONTAL);
    list->setBounceable(false);
    auto map = make<Cell>(extent);
    map->addChild(place(picture.get(), middleOf(map.get())));
    for (const Manor& manor : ManorDM::getAllManors()) addManor(map.get(), manor);
    list->addCell(map);
    place(add<NinePatch>(commonImage("info_bg_3.png"), Size{size().width, extent.height + 8}),
          {size().width / 2, foot + extent.height / 2});
}

void ManorView::addManor(Cell* map, const Manor& manor) {
    bool passed = isPassed(manor.manorId), open = passed || manor.manorId == ManorBO::getNextFightIndex();
    auto* flag = map->add<Sprite>(commonImage(passed ? "manor_flag_open.png" : "manor_flag_close.png"));
    place(flag, manor.place + manor.flag, Bottom);
    std::string title = "image/title/level/manor_" + std::to_string(manor.manorId) + ".png";
    place(flag->add<Sprite>(title), {flag->size().width / 2 + 4, 125}, Top);
    auto* button =
        map->add<ScaleButton>(make<Sprite>(IMAGE_LEVEL + manor.asset + (open ? "_open.png" : "_close.png")),
                              [this, &manor] { onChosenManor(manor); });
    place(button, manor.place, Bottom);
    auto* mark = button->add<Node>();
    follow(
        mark,
        [id = manor.manorId] {
            return std::pair(ManorBO::getManorStatus(id), ManorBO::getNextFightIndex() == id);
        },
        [mark, button, id = manor.manorId](auto now) {
            drawMark(mark, button->size(), id, now.first, now.second);
        });
}

void ManorView::onChosenManor(const Manor& manor) {
    if (session<Lord>().level < manor.lordLv)
        return Toast::show(fill(text("ManorText", 11), {manor.lordLv, manor.manorName}));
    if (!isPassed(manor.manorId) && manor.manorId != ManorBO::getNextFightIndex()) {
        const Manor* before = ManorDM::getManorById(manor.manorId - 1);
        return Toast::show(fill(text("ManorText", 10), {before ? before->manorName : ""}));
    }
    auto open = [this, &manor] { make<ChoseManorDlg>(manor, toScreen(triggerButton_))->open(); };
    if (!ManorBO::getManorPatrol(manor.manorId)) return open();
    ManorBO::asynGetPatrol(manor.manorId, {this, open});
}
