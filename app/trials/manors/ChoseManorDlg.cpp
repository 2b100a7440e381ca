#include "trials/manors/ChoseManorDlg.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/CheckBox.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/TaskActivityReceiveDlg.h"
#include "kit/icons/ArmatureHelper.h"
#include "kit/icons/ItemView.h"
#include "player/campaign/TriggerBo.h"
#include "player/heroes/HeroBO.h"
#include "player/trials/ManorBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"
#include "trials/manors/ChosePatrolHeroDlg.h"
#include "trials/manors/PatrolReport.h"

namespace {

constexpr Size Extent = {910, 480};
constexpr Size Picture = {480, 270};
constexpr Vec2 PictureMiddle = {274, 236};
constexpr double AwardsMiddle = 706;
constexpr int HoursEach = 4;

std::string words(int number) {
    return text("ManorText", number);
}

/// The heading over what stands at the right.
int headingOf(ManorBO::Status status) {
    return status == ManorBO::Status::NotPassed ? 1 : status == ManorBO::Status::Idle ? 3 : 8;
}

bool isOnPatrol(int64_t manorId) {
    return ManorBO::getManorPatrol(manorId) != nullptr;
}

Ref<Armature> bossFigure(const Manor& manor) {
    std::string asset = heroKind(manor.bossId).asset;
    // He has two looks.
    if (asset == "zhouyu") asset += manor.equipQuality > 2 ? "2" : "1";
    Ref<Armature> figure = ArmatureHelper::createArmature(asset, "image/animation/hero/");
    figure->play({}, true);
    return figure;
}

} // namespace

ChoseManorDlg::ChoseManorDlg(const Manor& manor, Vec2 triggerButton)
    : BaseDialog("dlg_bg_3.png", {.size = Extent})
    , manor_(manor)
    , triggerButton_(triggerButton) {
    closeOutsideWith("ui_combat_close");
    addHead();
    switch (ManorBO::getManorStatus(manor.manorId)) {
    case ManorBO::Status::NotPassed: showConquest(); break;
    case ManorBO::Status::Idle: showSetup(); break;
    case ManorBO::Status::Patrol:
    case ManorBO::Status::AwardWaits: showProgress(); break;
    }
    // When an answer was lost, only a reload tells that a patrol has left or was paid.
    NotificationData::bindUpdate(this, ReloadedEvent, [this, patrols = isOnPatrol(manor.manorId)] {
        if (isOnPatrol(manor_.manorId) != patrols) startCloseDialog();
    });
}

void ChoseManorDlg::addHead() {
    double y = Extent.height - 62;
    place(bg()->add<Sprite>(IMAGE_LEVEL + manor_.asset + "_open.png"), {94, y + 4})->setScale(0.5);
    auto* plate = place(bg()->add<Sprite>(commonImage("info_bg_26.png")), {290, y});
    place(plate->add<Label>(manor_.manorName, FONTS_SIZE_BIG, Hue::Gold), middleOf(plate), Center);
    std::string heading = words(headingOf(ManorBO::getManorStatus(manor_.manorId)));
    place(bg()->add<Label>(heading, FONTS_SIZE_MEDIUM, Color{240, 196, 76}), {AwardsMiddle, y}, Center);
}

Node* ChoseManorDlg::addPlace() {
    auto* picture = place(bg()->add<Sprite>("image/scene/bj_mrz1.jpg"), PictureMiddle);
    double scale = Picture.height / picture->size().height, width = Picture.width / scale;
    picture->setScale(scale);
    picture->setClip({middleOf(picture).x - width / 2, 0, width, picture->size().height});
    return place(bg()->add<Sprite>(commonImage("manor_frame.png")), PictureMiddle);
}

void ChoseManorDlg::showConquest() {
    Node* frame = addPlace();
    Ref<Armature> boss = bossFigure(manor_);
    frame->addChild(place(boss.get(), {frame->size().width / 2, 56}));
    boss->setScale(1.3);
    auto* story = bg()->add<Label>(manor_.descs, FONTS_SIZE_TINY, Hue::Cream);
    story->setBox({Picture.width, 0});
    place(story, {PictureMiddle.x, 64}, Center);
    addAwardViews(manor_.passAward, true);
    place(bg()->add<MenuButton>(
              "btn_2", [this] { challenge(); }, words(2)),
          {AwardsMiddle, 68});
}

void ChoseManorDlg::showSetup() {
    addPlace();
    place(bg()->add<MenuButton>(
              "btn_2", [this] { choseHero(); }, words(6)),
          PictureMiddle);
    addAwardViews(manor_.patrolAward, false);
    // The words belong to the box: a tap on them counts.
    constexpr double Pitch = 164;
    for (size_t i = 0; i < periods_.size(); ++i) {
        CheckBox* box = periods_[i] = bg()->add<CheckBox>([this, i](bool) { checkPeriod(i); });
        Size tick = box->size();
        int hours = static_cast<int>(i + 1) * HoursEach;
        place(box->add<Label>(fill(words(4), {hours}), FONTS_SIZE_TINY, Hue::Cream),
              {tick.width + 8, tick.height / 2}, Left);
        box->setSize({Pitch - 6, tick.height});
        place(box, {40 + Pitch * static_cast<double>(i), 64}, Left);
    }
    checkPeriod(0);
}

void ChoseManorDlg::showProgress() {
    bg()->add<PatrolReport>(manor_.manorId, [this] { collect(); });
}

void ChoseManorDlg::addAwardViews(const std::vector<Award>& awards, bool counted) {
    constexpr size_t PerRow = 3;
    constexpr double Pitch = 112, Scale = 0.8;
    for (size_t i = 0; i < awards.size(); ++i) {
        size_t inRow = std::min(PerRow, awards.size() - i / PerRow * PerRow);
        double fromMiddle = static_cast<double>(i % PerRow) - static_cast<double>(inRow - 1) / 2;
        auto* item = bg()->add<ItemView>(awards[i].kind, awards[i].id);
        place(item, {AwardsMiddle + fromMiddle * Pitch, 306 - static_cast<double>(i / PerRow) * Pitch});
        item->setScale(Scale);
        if (counted) item->setCount(awards[i].count);
        item->extendItemViewToShowTipInfo();
    }
}

void ChoseManorDlg::challenge() {
    HeroBO::asynGetEmployHero(
        MANOR_EMPLOY,
        {this, [this] {
             Value fight = Value::record({{"viewFor", VIEW_FOR_MANOR}, {"combatId", manor_.manorId}});
             startCloseDialog([fight] { UIDirector::pushUI(Doors::make("StartGameView", fight)); });
         }});
}

void ChoseManorDlg::checkPeriod(size_t period) {
    period_ = period;
    for (size_t i = 0; i < periods_.size(); ++i) periods_[i]->setChecked(i == period);
}

void ChoseManorDlg::choseHero() {
    Listener<> sent = {this, [this] { startCloseDialog(); }};
    make<ChosePatrolHeroDlg>(manor_.manorId, static_cast<int>(period_) + 1, sent)->open();
}

void ChoseManorDlg::collect() {
    ManorBO::asynPatrolAward(
        manor_.manorId,
        {this, [this](const ManorBO::PatrolAward& patrol) {
             auto meet = [id = patrol.triggerId, button = triggerButton_] {
                 if (id > 0) TriggerBo::showNewTrigger(id, button);
             };
             Listener<> leave = {this, [this, meet] { startCloseDialog(meet); }};
             // The box comes first, also when nothing was found.
             Granted news = patrol.granted;
             std::vector<Award> items = mergeAwards(std::exchange(news.items, {}));
             make<TaskActivityReceiveDlg>(items, [news, leave] { BagBO::show(news, leave); })->open();
         }});
}
