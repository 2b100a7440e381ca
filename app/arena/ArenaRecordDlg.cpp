#include "arena/ArenaRecordDlg.h"

#include "engine/Label.h"
#include "engine/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/LordPortrait.h"
#include "kit/lists/GridList.h"
#include "kit/lists/ListSlider.h"
#include "kit/lists/Strip.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Area = {60, 36, 770, 410};
constexpr Size Strip = {750, 112};

/// "2小时5分钟前"; at least a minute.
std::string ageOf(int64_t seconds) {
    int64_t minutes = std::max<int64_t>(seconds / 60, 1), hours = minutes / 60;
    std::string age;
    if (hours > 0) age += std::to_string(hours) + text("ArenaText", 33);
    if (minutes % 60 > 0) age += std::to_string(minutes % 60) + text("ArenaText", 34);
    return age + text("ArenaText", 35);
}

void watch(const FightRecord& record) {
    Value rival = Value::record({{"name", record.nick}, {"head", record.icon}});
    UIDirector::pushUI(Doors::make("ReplayBattleView", rival));
}

void drawRecord(Node* card, const FightRecord& record, Listener<> replay) {
    auto* strip = addStrip(card, Strip);
    double middle = Strip.height / 2;
    place(strip->add<Sprite>(commonImage(record.won ? "icon_success.png" : "icon_fail.png")), {56, middle});

    Color color = record.won ? Hue::Good : Hue::Bad;
    place(strip->add<Label>(text("ArenaText", 20), FONTS_SIZE_SMALL, Hue::Muted), {140, middle + 30}, Center);
    auto* arrow = strip->add<Sprite>(commonImage(record.won ? "arrow_12.png" : "arrow_11.png"));
    place(arrow, {140, middle})->setColor(color);
    place(strip->add<Label>(std::to_string(record.rank), FONTS_SIZE_SMALL, color), {140, middle - 30}, Center);

    place(strip->add<LordPortrait>(record.icon, record.level), {242, middle})->setScale(0.8);
    place(strip->add<Label>(record.nick, FONTS_SIZE_MEDIUM, Hue::Gold), {308, middle + 18}, Left);
    place(strip->add<Label>(ageOf(record.time), FONTS_SIZE_SMALL, Hue::Muted), {308, middle - 20}, Left);
    if (!record.hasReplay) return;
    place(strip->add<MenuButton>("btn_1", replay, text("ArenaText", 21)), {Strip.width - 96, middle});
}

} // namespace

ArenaRecordDlg::ArenaRecordDlg(const std::vector<FightRecord>& records)
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_fight_record.png");
    hasCloseButton();
    auto draw = [this, records](Node* card, size_t i) {
        const FightRecord& record = records[i];
        drawRecord(
            card, record,
            {this, [this, record] {
                 FightRecords::asynReplay(record, VIEW_FOR_ARENA_REPLAY, {this, [record] { watch(record); }});
             }});
    };
    auto* list = bg()->add<GridList>(Area, 1, Strip.height + 9, draw);
    list->addSlider();
    list->addShades();
    list->fill(records.size());
}
