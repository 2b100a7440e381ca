#include "lineup/result/FightRecordsDlg.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "player/battle/FightDoors.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Area = {60, 36, 770, 410};
constexpr Size Strip = {750, FightRecordsDlg::RowHeight};

void watch(const Fight& game, const FightRecord& record) {
    Value rival = Value::record({{"name", record.nick}, {"head", record.icon}});
    UIDirector::pushUI(FightDoors::make("ReplayBattleView", game, rival));
}

} // namespace

FightRecordsDlg::FightRecordsDlg(const std::vector<FightRecord>& records, BattleMode replayMode, Story story,
                                 std::string_view emptyText)
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_fight_record.png");
    hasCloseButton();
    auto draw = [this, replayMode, story = std::move(story)](Node* card, const FightRecord& record) {
        auto* strip = addStrip(card, Strip);
        double middle = Strip.height / 2;
        place(strip->add<Sprite>(commonImage(record.won ? "icon_success.png" : "icon_fail.png")), {56, middle});
        story(strip, record);
        if (!record.hasReplay) return;
        auto replay = [this, record, replayMode] {
            FightRecords::asynReplay(record, replayMode,
                                     {this, [record](const Fight& game) { watch(game, record); }});
        };
        place(strip->add<MenuButton>("btn_1", replay, text("ArenaText", 21)), {Strip.width - 90, middle});
    };
    auto* list = bg()->add<CardList<FightRecord>>(Area, 1, Strip.height + 9, draw);
    list->createSlider();
    list->addShades();
    list->setEmptyText(emptyText);
    list->fill(records);
}
