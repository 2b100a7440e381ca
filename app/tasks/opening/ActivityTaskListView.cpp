#include "tasks/opening/ActivityTaskListView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr double RowHeight = 137, Gap = 5;
constexpr double TextX = 126, ActionRoom = 168;

std::string namesOf(const std::vector<Award>& awards) {
    std::string names;
    for (const Award& award : awards)
        names += BagBO::getItemInfo(award.kind, award.id).name + "*" + NumberHelper::whole(award.count) + "  ";
    return names;
}

void goThere(int type) {
    if (ActivityBO::getAwardTime() <= 0) return Toast::show(text("Activity7DaysText", 3));
    ActivityBO::goToTask(type);
}

void claim(int64_t id) {
    if (ActivityBO::getAwardTime() <= 0) return Toast::show(text("Activity7DaysText", 3));
    ActivityBO::getRewards(id, {});
}

std::vector<SevenDayTask> tasksOf(int day, int type) {
    for (const SevenDayGroup& group : ActivityBO::getGroups(day))
        if (group.type == type) return group.list;
    return {};
}

} // namespace

ActivityTaskListView::ActivityTaskListView(Rect place, int day, int type)
    : CardList(place, 1, RowHeight, [this](Node* card, const SevenDayTask& task) { draw(card, task); }) {
    follow(
        this, [day, type] { return tasksOf(day, type); },
        [this](const std::vector<SevenDayTask>& tasks) { refill(tasks); });
}

void ActivityTaskListView::draw(Node* card, const SevenDayTask& task) {
    Size size = {card->size().width - 8, RowHeight - Gap};
    auto* strip = place(card->add<NinePatch>(commonImage("info_bg_75.png"), size), middleOf(card), Center);
    if (task.awards.empty()) return;
    auto* icon = strip->add<ItemView>(task.awards[0].kind, task.awards[0].id);
    place(icon, {64, size.height / 2})->setScale(0.8);
    icon->extendItemViewToShowTipInfo();

    double room = size.width - TextX - ActionRoom;
    auto addLine = [strip, room](const std::string& words, double fontSize, Color color, double y) {
        auto* line = place(strip->add<Label>(words, fontSize, color), {TextX, y}, Left);
        line->setBox({room, 0});
    };
    addLine(task.row()["desc"].toText(), FONTS_SIZE_SMALL, Hue::Gold, 106);
    addLine(textItem("Activity7DaysText", 4, 1) + NumberHelper::whole(task.schedule) + "/" +
                NumberHelper::whole(task.finishValue()),
            FONTS_SIZE_TINY, task.isFinished() ? Hue::Good : Hue::Muted, 70);
    addLine(textItem("Activity7DaysText", 4, 2) + namesOf(task.awards), FONTS_SIZE_TINY, Hue::Cream, 34);

    Vec2 action = {size.width - ActionRoom / 2, size.height / 2};
    if (task.taken) {
        const std::string& taken = textItem("Activity7DaysText", 6, 2);
        place(strip->add<Label>(taken, FONTS_SIZE_BIG, Hue::Good), action, Center);
    } else if (task.isFinished() || task.type == SevenDayTask::Login) {
        auto* button = place(strip->add<MenuButton>(
                                 "btn_2", [id = task.id] { claim(id); }, text("Activity7DaysText", 5)),
                             action);
        button->setScale(0.88);
        button->setEnabled(task.isFinished());
    } else {
        auto leave = [type = task.type] { goThere(type); };
        place(strip->add<MenuButton>("btn_1", leave, text("Activity7DaysText", 18)), action);
    }
}
