#include "heroes/pages/TrainPage.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Scene.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/TrainDM.h"
#include "heroes/HeroStage.h"
#include "heroes/dialogs/TrainHelperDlg.h"
#include "heroes/dialogs/TrainHeroConfirmDlg.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <limits>

namespace {

constexpr Size Area = {940, 440};
constexpr Size Board = {520, 440};
constexpr double ModesAt = 410;
constexpr double FirstRow = 362;
constexpr double RowPitch = 45;
constexpr double PillsAt = 72;
constexpr double PillPitch = 100;

constexpr const char* Bars[] = {"max_hp", "attack", "hurt_dr", "mag_att", "mag_def"};

std::array<double, 5> countPills() {
    std::array<double, 5> pills;
    for (int fosterId = 1; fosterId <= 5; ++fosterId)
        pills[fosterId - 1] = BagBO::count(BAG_KIND_XIAOHAOPIN, HeroBO::getTrainPill(fosterId));
    return pills;
}

/// The player can spare himself a mode's question, which names its price, for as long as the program runs.
std::array<bool, 3> asksFirst = {true, true, true};

} // namespace

TrainPage::TrainPage(const ShownHero& shown)
    : HeroPage(shown, Area)
    , stage_(add<HeroStage>(shown, 1.2))
    , board_(add<NinePatch>(commonImage("info_bg_8.png"), Board)) {
    place(stage_, {HeroStage::Extent.width / 2, Area.height / 2});
    place(board_, {Area.width, 0}, LowerRight);
    for (int fosterId = 1; fosterId <= 5; ++fosterId) {
        addRow(fosterId);
        addPill(fosterId);
    }
    place(board_->add<Sprite>(commonImage("label_train_pell.png")), {62, PillsAt + 56});
    auto* help = board_->add<MenuButton>("btn_15", [] { make<TrainHelperDlg>()->open(); });
    place(help, {130, PillsAt + 56})->setScale(0.62);
    follow(this, TrainHelperDlg::offeredModes, [this](int) { addModes(); });
    if (isOwn()) follow(this, countPills, [this](const auto&) { refresh(); });
}

/// Those that aren't there yet: a payment may have opened one.
void TrainPage::addModes() {
    for (int type = 1; type <= TrainHelperDlg::offeredModes(); ++type)
        if (!modes_[type - 1]) addMode(type);
    choose(type_);
}

void TrainPage::addMode(int type) {
    auto* mode = board_->add<Button>([this, type] { choose(type); });
    mode->setSize({158, 44});
    place(mode, {94 + (type - 1) * 166.0, ModesAt});
    mode->setEnabled(isOwn());
    modes_[type - 1] = place(mode->add<Sprite>(), {20, 22});
    place(mode->add<Label>(text("HeroText", 105 + type), FONTS_SIZE_SMALL, Hue::Cream), {44, 22}, Left);
}

void TrainPage::choose(int type) {
    type_ = type;
    for (int i = 0; i < static_cast<int>(std::size(modes_)); ++i)
        if (modes_[i])
            modes_[i]->setPicture(commonImage(i + 1 == type ? "btn_20_checked.png" : "btn_20_unchecked.png"));
}

void TrainPage::addRow(int fosterId) {
    double y = FirstRow - (fosterId - 1) * RowPitch;
    Row& row = rows_[fosterId - 1];
    row.total = place(board_->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {18, y}, Left);
    row.trained = place(board_->add<Label>("", FONTS_SIZE_TINY, Hue::Good), {140, y}, Left);
    std::string picture = std::string("hero/") + Bars[fosterId - 1] + ".png";
    row.bar = place(board_->add<ProgressBar>(picture, "hero/bag_bg.png"), {312, y});
    if (!isOwn()) return;
    auto* button = board_->add<MenuButton>(
        "btn_1", [this, fosterId] { train(fosterId); }, text("HeroText", 133));
    place(button, {466, y})->setScale(0.68);
}

void TrainPage::addPill(int fosterId) {
    double x = 60 + (fosterId - 1) * PillPitch;
    int64_t pill = HeroBO::getTrainPill(fosterId);
    place(board_->add<ItemView>(BAG_KIND_XIAOHAOPIN, pill), {x, PillsAt})->setScale(0.56);
    rows_[fosterId - 1].pills = place(board_->add<BitmapLabel>(numberFont(8)), {x + 27, PillsAt - 22}, Right);
    auto* name = board_->add<Label>(text("HeroText", 113 + fosterId), 16, Hue::Muted);
    place(name, {x, 20}, Center);
}

void TrainPage::refresh() {
    stage_->refresh();
    const HeroTable& now = hero();
    AttributeValues totals = HeroValueDM::getHeroValueWithAddition(now, HERO_FIGHT_FOR_COMBAT);
    auto pills = isOwn() ? countPills() : std::array<double, 5>();
    for (int fosterId = 1; fosterId <= 5; ++fosterId) {
        Row& row = rows_[fosterId - 1];
        double trained = now.train[fosterId - 1], limit = TrainDM::getHeroTrainLimit(now, fosterId);
        double total = totals[TrainDM::trained[fosterId - 1]];
        row.total->setText(fill(text("HeroText", 108 + fosterId), {NumberHelper::whole(total)}));
        row.trained->setText("(+" + NumberHelper::whole(trained) + ")");
        row.trained->setPosition(row.total->position() + Vec2{row.total->size().width + 6, 0});
        double barStart = row.bar->position().x - row.bar->size().width / 2;
        fit(row.trained, barStart - 4 - row.trained->position().x);
        row.bar->setPercent(limit > 0 ? trained / limit : 0);
        row.pills->setText(NumberHelper::whole(pills[fosterId - 1]));
    }
}

void TrainPage::train(int fosterId) {
    HeroBO::TrainCost cost = HeroBO::getTrainCost(type_);
    const std::string& pill = text("HeroText", 125 + fosterId);
    if (BagBO::count(BAG_KIND_XIAOHAOPIN, HeroBO::getTrainPill(fosterId)) < cost.pills)
        return Toast::show(fill(text("HeroText", 131), {pill, cost.pills}));
    if (session<Lord>().ingot < cost.ingots) return Toast::show(text("HeroText", 132));
    if (!asksFirst[type_ - 1]) return send(fosterId);
    std::string question = fill(text("HeroText", 122 + type_), {pill, hero().kind->heroName});
    // The question may outlive this page.
    Listener<bool> agreed = {this, [this, fosterId](bool askAgain) {
                                 asksFirst[type_ - 1] = askAgain;
                                 send(fosterId);
                             }};
    make<TrainHeroConfirmDlg>(question, agreed)->open();
}

void TrainPage::send(int fosterId) {
    auto done = [this, fosterId](const HeroBO::Trained& result) { tell(fosterId, result); };
    HeroBO::asynHeroTrain(heroId(), fosterId, type_, {this, done});
}

void TrainPage::tell(int fosterId, const HeroBO::Trained& result) {
    constexpr Color Gained = {166, 251, 36}, Lost = {199, 34, 68};
    refresh();
    if (result_) result_->remove();
    bool gained = result.change > 0;
    auto words = make<Label>((gained ? "+" : "") + NumberHelper::whole(result.change), FONTS_SIZE_BIG,
                             gained ? Gained : Lost);
    words->setOutline({30, 12, 6}, 2);
    const Node* bar = rows_[fosterId - 1].bar;
    place(words.get(), bar->toScreen(middleOf(bar)), Center)->setScale(0.4);
    words->run(sequence({scaleTo(0.2, 1, Ease::BackOut), delay(0.8), removeSelf()}));
    // The toast lies over the last row, so they stand on it, and go with the page.
    Scene::running()->addChild(words, std::numeric_limits<int>::max());
    words->everyStep([words = words.get(), page = Handle<Node>(this)] {
        if (!page || !page->shown()) words->remove();
    });
    result_ = words.get();
    Toast::show(text("HeroText", result.success ? 135 : 134));
}
