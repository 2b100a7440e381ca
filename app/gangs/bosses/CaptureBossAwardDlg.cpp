#include "gangs/bosses/CaptureBossAwardDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Scene.h"
#include "kit/CoverEffect.h"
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
#include "shell/NotificationData.h"
#include "tables/Texts.h"

namespace {

constexpr Rect Inside = {56, 34, 778, 392};
constexpr double BoxesWidth = 470;
constexpr double RowHeight = 95, ItemScale = 0.72;
constexpr int64_t ClosedBox = 302;

std::vector<Award> promisedAwards() {
    const PartyBoss* boss = PartyBossBO::getFightBoss();
    const auto& all = PartyBossBO::getBosses();
    if (!boss && !all.empty()) boss = &all.front();
    const GangDM::Monster* kind = boss ? GangDM::getCaptureById(boss->bossId) : nullptr;
    return kind ? kind->bossAward : std::vector<Award>();
}

void addItem(Node* card, const Award& award) {
    auto* item = place(card->add<ItemView>(award), middleOf(card));
    item->setScale(ItemScale);
    item->extendItemViewToShowTipInfo();
}

/// Those that somebody has opened.
std::vector<BossPrize> takenPrizes() {
    std::vector<BossPrize> taken;
    for (const BossPrize& prize : PartyBossBO::getPrizes())
        if (prize.lordId > 0) taken.push_back(prize);
    return taken;
}

void drawTaken(Node* card, const BossPrize& prize) {
    const Award& award = prize.award;
    std::string count = NumberHelper::whole(award.count);
    std::string item = BagBO::getItemInfo(award.kind, award.id).name + "*" + count;
    std::string words = fill(text("GangText", 224), {prize.nick, item});
    auto* line = place(card->add<Label>(words, FONTS_SIZE_TINY, Hue::Cream), middleOf(card), Center);
    line->setBox({card->size().width, 0});
}

} // namespace

CaptureBossAwardDlg::CaptureBossAwardDlg(Mode mode)
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_partyBoss_award.png");
    hasCloseButton();
    auto explain = [] { make<RuleDescDlg>(text("GangText", "bossAwardRuleContent"))->open(); };
    place(bg()->add<MenuButton>("btn_15", explain), {84, 460});
    mode == Promised ? addPromised() : addBoxes();
}

void CaptureBossAwardDlg::addPromised() {
    constexpr size_t PerRow = 8;
    auto* list = bg()->add<CardList<Award>>(Inside, PerRow, RowHeight, addItem);
    list->createSlider();
    list->addShades();
    list->fill(promisedAwards());
}

void CaptureBossAwardDlg::addBoxes() {
    constexpr size_t PerRow = 5;
    auto draw = [](Node* card, const BossPrize& box) {
        if (box.lordId > 0) return addItem(card, box.award);
        place(card->add<ItemView>(BAG_KIND_XIAOHAOPIN, ClosedBox), middleOf(card))->setScale(ItemScale);
    };
    boxes_ = bg()->add<CardList<BossPrize>>(Rect{Inside.x, Inside.y, BoxesWidth, Inside.height}, PerRow,
                                            RowHeight, draw);
    boxes_->createSlider();
    boxes_->addShades();
    boxes_->whenTapped([](const BossPrize& box) { openBox(box); });
    boxes_->fill(PartyBossBO::getPrizes());
    addHistory();
    NotificationData::bindUpdate(this, PartyBossAwardEvent, [this] { updateAwards(); });
    if (!PartyBossBO::hasGetBossAward()) shuffle();
}

void CaptureBossAwardDlg::addHistory() {
    Size sheet = {Inside.width - BoxesWidth - 16, Inside.height};
    auto* panel = bg()->add<NinePatch>(commonImage("info_bg_75.png"), sheet);
    place(panel, {Inside.x + Inside.width, Inside.y}, LowerRight);
    place(panel->add<Sprite>(commonImage("gang/tit_award_rank.png")), {sheet.width / 2, sheet.height - 28});
    history_ =
        panel->add<CardList<BossPrize>>(Rect{12, 10, sheet.width - 24, sheet.height - 64}, 1, 60, drawTaken);
    history_->addShades();
    history_->setEmptyText(text("GangText", "noAwardTaken"));
    history_->fill(takenPrizes());
}

void CaptureBossAwardDlg::shuffle() {
    boxes_->setVisible(false);
    ManagerSound::playSound("ui_qiyu_show");
    auto reveal = [boxes = Handle<Node>(boxes_)] {
        if (boxes) boxes->setVisible(true);
    };
    auto effect = make<CoverEffect>("juntuan_choujiang_mc", "ui_gang_get_prize", reveal);
    if (Scene* scene = Scene::running()) scene->addChild(effect, Z + 1);
}

void CaptureBossAwardDlg::openBox(const BossPrize& box) {
    if (box.lordId > 0) return;
    if (PartyBossBO::hasGetBossAward()) return Toast::show(text("GangText", 225));
    PartyBossBO::getCaptureBossAward(box.index, {});
}

void CaptureBossAwardDlg::updateAwards() {
    PartyBossBO::renewPrizes({this, [this] {
                                  boxes_->refill(PartyBossBO::getPrizes());
                                  history_->refill(takenPrizes());
                              }});
}
