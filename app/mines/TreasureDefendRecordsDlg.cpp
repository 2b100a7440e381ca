#include "mines/TreasureDefendRecordsDlg.h"

#include "engine/Label.h"
#include "engine/Sprite.h"
#include "gamedata/mines/TreasureDM.h"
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

/// "2小时5分钟前偷袭了你的摇钱树"
std::string story(const FightRecord& record) {
    const Ore* ore = TreasureDM::getOreRecordByOreId(record.oreId);
    std::string mine = ore ? ore->name : "";
    int64_t minutes = record.time / 60, hours = minutes / 60, days = hours / 24;
    if (hours == 0) return fill(text("TreasureText", "eventMinuteDesp"), {minutes, mine, ""});
    if (days == 0) return fill(text("TreasureText", "eventHourAndMinuteDesp"), {hours, minutes % 60, mine, ""});
    return fill(text("TreasureText", "eventDesp"), {days, hours % 24, minutes % 60, mine, ""});
}

void watch(const FightRecord& record) {
    Value rival = Value::record({{"name", record.nick}, {"head", record.icon}});
    UIDirector::pushUI(Doors::make("ReplayBattleView", rival));
}

void drawRecord(Node* card, const FightRecord& record, Listener<> replay) {
    auto* strip = addStrip(card, Strip);
    double middle = Strip.height / 2;
    place(strip->add<Sprite>(commonImage(record.won ? "icon_success.png" : "icon_fail.png")), {56, middle});
    place(strip->add<LordPortrait>(record.icon, record.level), {150, middle})->setScale(0.8);
    place(strip->add<Label>(record.nick, FONTS_SIZE_MEDIUM, Hue::Gold), {214, middle + 20}, Left);
    auto* words =
        place(strip->add<Label>(story(record), FONTS_SIZE_TINY, Hue::Cream), {214, middle - 20}, Left);
    words->setBox({370, 0});
    if (!record.hasReplay) return;
    place(strip->add<MenuButton>("btn_1", replay, textEntry("TreasureText", "btnText")["playback"].text()),
          {Strip.width - 90, middle});
}

} // namespace

TreasureDefendRecordsDlg::TreasureDefendRecordsDlg(const std::vector<FightRecord>& records)
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_fight_record.png");
    hasCloseButton();
    auto draw = [this, records](Node* card, size_t i) {
        const FightRecord& record = records[i];
        drawRecord(
            card, record,
            {this, [this, record] {
                 FightRecords::asynReplay(record, VIEW_FOR_ORE_REPLAY, {this, [record] { watch(record); }});
             }});
    };
    auto* list = bg()->add<GridList>(Area, 1, Strip.height + 9, draw);
    list->addSlider();
    list->addShades();
    list->setEmptyText(text("TreasureText", "noRecords"));
    list->fill(records.size());
}
