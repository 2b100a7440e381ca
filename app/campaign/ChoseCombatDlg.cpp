#include "campaign/ChoseCombatDlg.h"

#include "campaign/CombatMultiDlg.h"
#include "campaign/IngotQuestion.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Screen.h"
#include "gamedata/VipDM.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/items/MetaDM.h"
#include "gamedata/items/PropDM.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/campaign/CombatBO.h"
#include "player/campaign/CombatProgress.h"
#include "player/guide/NewerDM.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr int StarsToSweep = 3;
constexpr int SweepsAtOnce = 10;
constexpr size_t MostDrops = 5; // of an elite stage

constexpr double Margin = 34;
constexpr double SweepMiddle = 690;
constexpr double SweepY = 222;
constexpr double DropsY = 138;
constexpr double CostsY = 52;

/// What each mode says, by number.
struct Words {
    int once, many; ///< buttons that sweep
    int fewStars;
    int noFight = 0, noSweep = 0, noSweeps = 0; ///< no tries are left
    int reset = 0;
};
Words wordsOf(BattleMode mode) {
    if (mode == VIEW_FOR_CHAPTER) return {8, 9, 18};
    if (mode == VIEW_FOR_ELITE) return {1, 2, 3, 7, 7, 17, 15};
    return {1, 2, 3, 30, 37, 38, 36};
}

void toast(int number) {
    Toast::show(text("ChoseLevelText", number));
}

/// What a stage may drop; elite stages show first what they are known for.
std::vector<Award> dropsOf(BattleMode mode, int64_t combatId) {
    std::vector<Award> drops = CombatDM::getCombatShowDrop(mode, combatId);
    for (int64_t meta : CombatDM::getMetaDrops(combatId))
        drops.push_back({MetaDM::convertMetaTypeToLocalByMetaId(meta), meta});
    if (mode != VIEW_FOR_CHAPTER && drops.size() > MostDrops) drops.resize(MostDrops);
    return drops;
}

} // namespace

ChoseCombatDlg::ChoseCombatDlg(BattleMode mode, int64_t combatId, const Value& indicateData)
    : BaseDialog("dlg_bg_4.png", {.alpha = 0})
    , mode_(mode)
    , combatId_(combatId)
    , indicateData_(indicateData) {
    auto* shade = add<NinePatch>(commonImage("dlg_bg_shade.png"), Size{size().width, GAME_ORIGIANL_Y + 360});
    place(shade, {size().width / 2, 0}, Bottom)->setZ(-1);
    closeOutsideWith("ui_combat_close");

    const Combat* combat = CombatDM::getById(combatId);
    if (!combat) return;
    const CombatRecord* record = CombatProgress::openNewFight(mode, combatId);
    addHead(*combat, record);
    showDrop();
    addCosts(record);
    if (record) addSweeps(record->star);
    place(bg()->add<MenuButton>("btn_continue", [this] { fightCallback(); }), {bg()->size().width - 108, 98});
    // The new day brings new tries, so that none must be bought.
    NotificationData::bindUpdate(this, NewDayEvent, [this] { question_.goodsChanged(); });
}

void ChoseCombatDlg::addHead(const Combat& combat, const CombatRecord* record) {
    double middle = bg()->size().width / 2;
    auto* plate = place(bg()->add<Sprite>(commonImage("info_bg_26.png")), {middle, 292});
    Ref<Label> name = ManagerUI::createShadowLabel(combat.combatName, FONTS_SIZE_BIG, Hue::Gold);
    plate->addChild(place(name.get(), middleOf(plate), Center));
    for (int i = 0; i < StarsToSweep; ++i) {
        bool won = record && i < record->star;
        auto* star =
            bg()->add<Sprite>(commonImage(won ? "balance/prize_star.png" : "balance/prize_star_bg.png"));
        place(star, {middle + 170 + i * 42, 293})->setScale(0.3);
    }

    double width = record ? 410 : 880;
    auto* box = bg()->add<NinePatch>(commonImage("info_bg_5.png"), Size{width, 76});
    place(box, {Margin, SweepY}, Left);
    auto* words = place(box->add<Label>(combat.descs, FONTS_SIZE_TINY, Hue::Cream), middleOf(box), Center);
    words->setBox({width - 28, 0});
}

void ChoseCombatDlg::showDrop() {
    constexpr double Pitch = 88, Scale = 0.68;
    auto* label = place(bg()->add<Sprite>(commonImage("label_get.png")), {Margin + 4, DropsY}, Left);
    double x = Margin + label->size().width + 56;
    for (const Award& drop : dropsOf(mode_, combatId_)) {
        auto* view = place(bg()->add<ItemView>(drop.kind, drop.id), {x, DropsY});
        view->setScale(Scale);
        view->extendItemViewToShowTipInfo();
        x += Pitch;
    }
}

void ChoseCombatDlg::addCosts(const CombatRecord* record) {
    double x = Margin + 4;
    auto put = [this, &x](Ref<Node> piece, double gap, double scale = 1) {
        place(piece.get(), {x, CostsY}, Left)->setScale(scale);
        x += piece->size().width * scale + gap;
        bg()->addChild(piece);
    };
    put(make<Sprite>(commonImage("label_take_action.png")), 6);
    put(make<Sprite>(commonImage("icon_action.png")), 4, 0.8);
    put(make<Label>(std::to_string(CombatBO::combatTakeAction(mode_, combatId_)), FONTS_SIZE_SMALL, Hue::Cream),
        34);
    put(make<Label>(BagBO::getItemInfo(BAG_KIND_XIAOHAOPIN, PROP_ID_TAX).name, FONTS_SIZE_SMALL, Hue::Gold), 6);
    put(createItemSprite(BAG_KIND_XIAOHAOPIN, PROP_ID_TAX), 4, 0.34);
    auto orders = make<Label>("", FONTS_SIZE_SMALL, Hue::Cream);
    put(orders, 70);
    follow(
        orders.get(), [] { return BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_TAX); },
        [label = orders.get()](double owned) { label->setText(NumberHelper::whole(owned)); });

    if (mode_ == VIEW_FOR_CHAPTER || !record) return;
    auto label = make<Label>("", FONTS_SIZE_SMALL, textColor("ChoseLevelText", 6));
    put(label, 0);
    auto* buy = bg()->add<MenuButton>(
        "btn_1", [this] { buyEliteFightCallback(); }, text("ChoseLevelText", 10));
    follow(
        buy, [this] { return tries(); },
        [label = label.get(), buy](int left) {
            label->setText(text("ChoseLevelText", 6) +
                           fill("%d/%d", {left, CombatProgress::COMBAT_RESET_TOTLE_NUM}));
            buy->setVisible(left == 0);
        });
    place(buy, {x + label->size().width + 12, CostsY}, Left)->setScale(0.85);
}

void ChoseCombatDlg::addSweeps(int stars) {
    if (mode_ == VIEW_FOR_CHAPTER &&
        (CombatProgress::combatIsNewOpen(mode_, combatId_) || !NewerDM::combatTaxOpen()))
        return;
    if (stars < StarsToSweep) {
        place(bg()->add<Label>(coloredText("ChoseLevelText", wordsOf(mode_).fewStars), FONTS_SIZE_SMALL),
              {SweepMiddle, SweepY});
        return;
    }
    auto* row = place(bg()->add<Node>(), {SweepMiddle, SweepY});
    auto allowed = [] {
        return std::pair(VipDM::privilege("unlockWipe") > 0, VipDM::privilege("unlockWipeTen") > 0);
    };
    follow(row, allowed, [this, row](std::pair<bool, bool> now) {
        row->removeAllChildren();
        if (now.first) addSweepButtons(row, now.second);
    });
}

void ChoseCombatDlg::addSweepButtons(Node* row, bool several) {
    Words words = wordsOf(mode_);
    auto* once = row->add<MenuButton>(
        "btn_2", [this, words] { tries() == 0 ? toast(words.noSweep) : onTax(1); },
        text("ChoseLevelText", words.once));
    if (!several) return;
    place(once, {-94, 0});
    auto* many = row->add<MenuButton>("btn_2", Button::Tapped(), text("ChoseLevelText", words.many));
    place(many, {94, 0});
    if (mode_ == VIEW_FOR_CHAPTER) return many->whenTapped([this] { onTax(SweepsAtOnce); });
    many->whenTapped([this, words] { tries() == 0 ? toast(words.noSweeps) : onTax(tries()); });
    follow(
        many, [this] { return tries(); },
        [many, words](int left) {
            many->setLabel(left == 0 ? text("ChoseLevelText", 23)
                                     : fill(text("ChoseLevelText", words.many), {left}));
        });
}

int ChoseCombatDlg::tries() const {
    const CombatRecord* record = CombatProgress::getFightCombat(mode_, combatId_);
    bool limited = mode_ != VIEW_FOR_CHAPTER && record;
    return limited ? std::max(record->count, 0) : CombatProgress::COMBAT_RESET_TOTLE_NUM;
}

void ChoseCombatDlg::fightCallback() {
    if (tries() == 0) return toast(wordsOf(mode_).noFight);
    if (UserInfo::getPower() < CombatBO::combatTakeAction(mode_, combatId_))
        return ManagerUI::addBuyActionTipDialog();
    Value stage = Value::record({{"viewFor", mode_}, {"combatId", combatId_}, {"indicateData", indicateData_}});
    if (UIDirector::pushUI(Doors::make("StartGameView", stage))) close();
}

void ChoseCombatDlg::onTax(int count, bool agreed) {
    if (VipDM::privilege("unlockWipe") <= 0) return toast(11);
    if (UserInfo::getPower() < CombatBO::combatTakeAction(mode_, combatId_) * count)
        return ManagerUI::addBuyActionTipDialog();
    // An ingot pays for a sweep as well as an order does.
    if (!agreed && BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_TAX) < count) {
        std::string question = fill(text("ChoseLevelText", 21), {count, count});
        return ask(question, count, [this, count] { onTax(count, true); });
    }
    CombatBO::asynWipe(mode_, combatId_, count,
                       {this, [](const CombatBO::Wipe& wipe) { make<CombatMultiDlg>(wipe)->open(); }});
}

void ChoseCombatDlg::buyEliteFightCallback() {
    int most = VipDM::privilege("resetEliteLimit");
    const CombatRecord* record = CombatProgress::getFightCombat(mode_, combatId_);
    int bought = record ? record->reset : 0;
    if (most <= 0) return toast(13);
    if (bought >= most) return toast(14);
    double price = CombatBO::getResetCost(mode_, combatId_);
    std::string question = fill(text("ChoseLevelText", wordsOf(mode_).reset), {price}) + "\n" +
                           fill(text("ChoseLevelText", 16), {bought, most});
    auto reset = [this] { CombatBO::asynResetCombat(mode_, combatId_, {}); };
    ask(question, price, reset);
}

/// The question may outlive this dialog.
void ChoseCombatDlg::ask(const std::string& question, double price, std::function<void()> agreed) {
    question_.open(make<IngotQuestion>(question, price, Listener<>(this, std::move(agreed))));
}
