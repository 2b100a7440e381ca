#include "mines/TreasureDefendRecordsDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/mines/TreasureDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/LordPortrait.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

/// "2小时5分钟前偷袭了你的摇钱树". The texts have room for one more word at their end, which stays empty.
std::string storyOf(const FightRecord& record) {
    const Ore* ore = TreasureDM::getOreRecordByOreId(record.oreId);
    std::string mine = ore ? ore->name : "";
    int64_t minutes = record.time / 60, hours = minutes / 60, days = hours / 24;
    if (hours == 0) return fill(text("TreasureText", "eventMinuteDesp"), {minutes, mine, ""});
    if (days == 0) return fill(text("TreasureText", "eventHourAndMinuteDesp"), {hours, minutes % 60, mine, ""});
    return fill(text("TreasureText", "eventDesp"), {days, hours % 24, minutes % 60, mine, ""});
}

void writeStory(Node* strip, const FightRecord& record) {
    double middle = FightRecordsDlg::RowHeight / 2;
    place(strip->add<LordPortrait>(record.icon, record.level), {150, middle})->setScale(0.8);
    place(strip->add<Label>(record.nick, FONTS_SIZE_MEDIUM, Hue::Gold), {214, middle + 20}, Left);
    auto* words = strip->add<Label>(storyOf(record), FONTS_SIZE_TINY, Hue::Cream);
    place(words, {214, middle - 20}, Left)->setBox({370, 0});
}

} // namespace

TreasureDefendRecordsDlg::TreasureDefendRecordsDlg(const std::vector<FightRecord>& records)
    : FightRecordsDlg(records, VIEW_FOR_ORE_REPLAY, writeStory, text("TreasureText", "noRecords")) {}
