#include "gangs/bosses/CaptureBossAwardDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Scene.h"
#include "kit/CoverEffect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "player/gangs/PartyBossBO.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

#include <array>

namespace {

constexpr Rect Boxes = {56, 40, 440, 366};
constexpr Size Sheet = {300, 396};
constexpr double ItemScale = 0.72;
constexpr int64_t ClosedBox = 302;

/// What a boss holds for whoever beats it.
std::vector<BossPrize> promisedBy(const PartyBoss* boss) {
    std::vector<BossPrize> prizes;
    const GangDM::Monster* kind = boss ? GangDM::getCaptureById(boss->bossId) : nullptr;
    if (!kind) return prizes;
    for (const Award& award : kind->bossAward) prizes.push_back({.award = award, .lordId = {}});
    return prizes;
}

std::vector<BossPrize> prizesFor(PartyBossBO::AwardType type) {
    if (type == PartyBossBO::BOSS_AWARD_TYPE_GET) return PartyBossBO::getPrizes();
    if (type == PartyBossBO::BOSS_AWARD_TYPE_SHOW) return promisedBy(PartyBossBO::getFightBoss());
    const auto& bosses = PartyBossBO::getBosses();
    return promisedBy(bosses.empty() ? nullptr : &bosses.front());
}

/// Those that somebody has opened.
std::vector<BossPrize> takenPrizes() {
    std::vector<BossPrize> taken;
    for (const BossPrize& prize : PartyBossBO::getPrizes())
        if (prize.lordId > 0) taken.push_back(prize);
    return taken;
}

void drawPrize(Node* card, const BossPrize& prize) {
    bool hidden = prize.lordId == 0;
    auto view = hidden ? make<ItemView>(BAG_KIND_XIAOHAOPIN, ClosedBox) : make<ItemView>(prize.award);
    card->addChild(place(view.get(), middleOf(card)));
    view->setScale(ItemScale);
    if (!hidden) view->extendItemViewToShowTipInfo();
}

void drawTaken(Node* card, const BossPrize& prize) {
    const Award& award = prize.award;
    std::string count = NumberHelper::whole(award.count);
    std::string item = BagBO::getItemInfo(award.kind, award.id).name + "*" + count;
    std::string words = fill(text("GangText", 224), {prize.nick, item});
    auto* line = card->add<Label>(words, FONTS_SIZE_SMALL, Hue::Cream);
    line->setBox({card->size().width, 0});
    place(line, {0, card->size().height / 2}, Left);
}

void openBox(const BossPrize& box) {
    if (box.lordId != 0) return;
    if (PartyBossBO::hasGetBossAward()) return Toast::show(text("GangText", 225));
    PartyBossBO::getCaptureBossAward(box.index, {});
}

} // namespace

CaptureBossAwardDlg::CaptureBossAwardDlg(PartyBossBO::AwardType type)
    : BaseDialog("dlg_bg_11.png") {
    constexpr size_t PerRow = 5;
    constexpr double RowHeight = 95;
    setTitle("image/title/ui/title_partyBoss_award.png");
    hasCloseButton();
    auto explain = [] { make<RuleDescDlg>(text("GangText", "bossAwardRuleContent"))->open(); };
    place(bg()->add<MenuButton>("btn_15", explain), {84, 460});
    boxes_ = bg()->add<CardList<BossPrize>>(Boxes, PerRow, RowHeight, drawPrize);
    boxes_->createSlider();
    boxes_->addShades();
    boxes_->fill(prizesFor(type));
    addHistory();
    history_->setVisible(type == PartyBossBO::BOSS_AWARD_TYPE_GET);
    if (type != PartyBossBO::BOSS_AWARD_TYPE_GET) return;
    boxes_->whenTapped(openBox);
    follow(this, PartyBossBO::getPrizes, [this](const std::vector<BossPrize>& prizes) {
        boxes_->refill(prizes);
        history_->refill(takenPrizes());
    });
    if (!PartyBossBO::hasGetBossAward()) shuffle();
}

void CaptureBossAwardDlg::addHistory() {
    constexpr double RowHeight = 60;
    auto* sheet = bg()->add<NinePatch>(commonImage("info_bg_75.png"), Sheet);
    place(sheet, {bg()->size().width - 56, Boxes.y - 10}, LowerRight);
    place(sheet->add<Sprite>(commonImage("gang/tit_award_rank.png")), {Sheet.width / 2, Sheet.height - 28});
    history_ = sheet->add<CardList<BossPrize>>(Rect{14, 10, 273, 330}, 1, RowHeight, drawTaken);
    history_->addShades();
    history_->setEmptyText(text("GangText", "noAwardTaken"));
    history_->fill(takenPrizes());
}

void CaptureBossAwardDlg::shuffle() {
    // The chests need the whole board.
    auto show = [sheets = std::array{Handle<Node>(boxes_), Handle<Node>(history_->parent())}](bool shown) {
        for (const Handle<Node>& sheet : sheets)
            if (sheet) sheet->setVisible(shown);
    };
    show(false);
    ManagerSound::playSound("ui_qiyu_show");
    auto effect = make<CoverEffect>("juntuan_choujiang_mc", "ui_gang_get_prize", [show] { show(true); });
    if (Scene* scene = Scene::running()) scene->addChild(effect, Z + 1);
}
