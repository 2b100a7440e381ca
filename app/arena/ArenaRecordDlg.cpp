#include "arena/ArenaRecordDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/LordPortrait.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

/// "2小时5分钟前"; at least a minute.
std::string ageOf(int64_t seconds) {
    int64_t minutes = std::max<int64_t>(seconds / 60, 1), hours = minutes / 60;
    std::string age;
    if (hours > 0) age += std::to_string(hours) + text("ArenaText", 33);
    if (minutes % 60 > 0) age += std::to_string(minutes % 60) + text("ArenaText", 34);
    return age + text("ArenaText", 35);
}

void writeStory(Node* strip, const FightRecord& record) {
    double middle = FightRecordsDlg::RowHeight / 2;
    Color color = record.won ? Hue::Good : Color{251, 75, 28};
    place(strip->add<Label>(text("ArenaText", 20), FONTS_SIZE_SMALL, Hue::Muted), {140, middle + 30}, Center);
    auto* arrow = strip->add<Sprite>(commonImage(record.won ? "arrow_12.png" : "arrow_11.png"));
    place(arrow, {140, middle})->setColor(color);
    place(strip->add<Label>(std::to_string(record.rank), FONTS_SIZE_SMALL, color), {140, middle - 30}, Center);

    place(strip->add<LordPortrait>(record.icon, record.level), {242, middle})->setScale(0.8);
    place(strip->add<Label>(record.nick, FONTS_SIZE_MEDIUM, Hue::Gold), {308, middle + 18}, Left);
    place(strip->add<Label>(ageOf(record.time), FONTS_SIZE_SMALL, Hue::Muted), {308, middle - 20}, Left);
}

} // namespace

ArenaRecordDlg::ArenaRecordDlg(const std::vector<FightRecord>& records)
    : FightRecordsDlg(records, VIEW_FOR_ARENA_REPLAY, writeStory, text("ArenaText", "noRecords")) {}
