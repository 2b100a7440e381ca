#include "gangs/bosses/PartyBossRankDlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gangs/GangIcon.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/PageArrow.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/LordPortrait.h"
#include "kit/icons/RankMark.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Strip.h"
#include "kit/lists/TabList.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Area = {60, 50, 770, 310};
constexpr Size Strip = {707, 120};
constexpr double RowHeight = 121;
constexpr double Middle = Strip.height / 2;
constexpr double Upper = Middle + 22, Lower = Middle - 22;
constexpr double Names = 212, Details = 356;

void addName(Node* strip, const std::string& name, double height) {
    auto* plate = place(strip->add<Sprite>(commonImage("section_name_bg.png")), {Names - 14, height}, Left);
    plate->setScale(1.5, 1);
    fit(place(strip->add<Label>(name, FONTS_SIZE_SMALL, Hue::Gold), {Names, height}, Left),
        Details - Names - 26);
}

/// Hours, minutes and seconds in words.
std::string durationOf(int64_t seconds) {
    return fill(text("GangText", 221), {seconds / 3600, seconds / 60 % 60, seconds % 60});
}

void addGang(Node* strip, const PartyBossBO::Rank& gang) {
    auto* icon = place(strip->add<GangIcon>(1), {150, Middle});
    icon->setScale(0.8);
    auto* badge = place(icon->add<Sprite>(commonImage("info_bg_50.png")), {icon->size().width - 22, 20});
    place(badge->add<Label>(std::to_string(gang.level), FONTS_SIZE_SMALL, Hue::Cream), middleOf(badge), Center);
    addName(strip, gang.name, Middle);
    auto addLine = [strip](int caption, const std::string& value, double height) {
        std::string line = textItem("GangText", 220, caption) + value;
        place(strip->add<Label>(line, FONTS_SIZE_SMALL, Hue::Cream), {Details, height}, Left);
    };
    addLine(1, gang.passDate, Upper);
    addLine(2, durationOf(gang.seconds), Lower);
}

void addLord(Node* strip, const PartyBossBO::Rank& lord) {
    constexpr double HeadScale = 0.4, Pitch = 57;
    constexpr int Digits = 17;
    place(strip->add<LordPortrait>(lord.icon, lord.level), {150, Middle})->setScale(0.8);
    addName(strip, lord.name, Upper);
    auto* hurt =
        place(strip->add<Label>(text("GangText", 222), FONTS_SIZE_SMALL, Hue::Cream), {Names, Lower}, Left);
    double digits = Names + hurt->size().width + 4;
    fit(place(strip->add<BitmapLabel>(numberFont(Digits), std::to_string(lord.hurt)), {digits, Lower}, Left),
        Details - digits - 6, 0.7);
    if (lord.heroList.empty()) return;
    place(strip->add<Label>(text("GangText", 223), FONTS_SIZE_TINY, Hue::Muted), {Details, Upper + 12}, Left);
    double x = Details + Pitch / 2;
    for (const HeroTable& hero : lord.heroList) {
        place(strip->add<HeroHead>(hero), {x, Lower + 4})->setScale(HeadScale);
        x += Pitch;
    }
}

void drawRank(Node* card, const PartyBossBO::Rank& rank, bool isGang) {
    auto* strip = addStrip(card, Strip);
    addRankMark(strip, {58, Middle}, static_cast<int>(rank.rank));
    isGang ? addGang(strip, rank) : addLord(strip, rank);
}

} // namespace

PartyBossRankDlg::PartyBossRankDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_partyBoss_damRank.png");
    hasCloseButton();
    std::vector<std::string> names;
    for (int type = PartyBossBO::BOSS_RANK_TYPE_SPEED; type <= PartyBossBO::BOSS_RANK_TYPE_SERVER; ++type)
        names.push_back(textItem("GangText", 219, type));
    tabs_ = bg()->add<TabList>(Rect{Area.x + 8, 384, 460, 74}, names, TabList::DIRECTION_HORIZONTAL);
    tabs_->whenTapped([this](size_t tab) {
        load(static_cast<PartyBossBO::RankType>(tab + PartyBossBO::BOSS_RANK_TYPE_SPEED), boss_);
    });
    auto* plate =
        place(bg()->add<Sprite>(commonImage("gang/bossNameBg.png")), {Area.x + Area.width - 140, 421});
    name_ = place(plate->add<Label>("", FONTS_SIZE_SMALL, Hue::Gold), middleOf(plate), Center);
    auto draw = [this](Node* card, const PartyBossBO::Rank& rank) {
        drawRank(card, rank, type_ == PartyBossBO::BOSS_RANK_TYPE_SPEED);
    };
    list_ = bg()->add<CardList<PartyBossBO::Rank>>(Area, 1, RowHeight, draw);
    list_->whenTapped([](const PartyBossBO::Rank&) {});
    list_->createSlider();
    list_->addShades();
    list_->setEmptyText(text("GangText", 161));
    for (int way : {-1, 1})
        addPageArrow(bg(), {bg()->size().width / 2 + way * 470, 240}, way, [this, way] {
            load(type_, boss_ + static_cast<size_t>(way)); // far beyond the last one before the first
        });
    load(type_, boss_);
}

void PartyBossRankDlg::load(PartyBossBO::RankType type, size_t boss) {
    const auto& bosses = PartyBossBO::getBosses();
    if (boss >= bosses.size()) return;
    int64_t bossId = bosses[boss].bossId;
    PartyBossBO::getRank(bossId, type,
                         {this, [this, type, boss, bossId](const std::vector<PartyBossBO::Rank>& ranking) {
                              type_ = type;
                              boss_ = boss;
                              const GangDM::Monster* kind = GangDM::getCaptureById(bossId);
                              name_->setText(kind ? kind->name : "");
                              tabs_->choose(static_cast<size_t>(type - PartyBossBO::BOSS_RANK_TYPE_SPEED));
                              list_->fill(ranking);
                          }});
}
