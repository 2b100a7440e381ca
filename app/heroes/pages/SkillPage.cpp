#include "heroes/pages/SkillPage.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/CostDM.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/VipDM.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "heroes/HeroStage.h"
#include "heroes/SkillTip.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemTip.h"
#include "kit/lists/Strip.h"
#include "kit/text/NumberHelper.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/shops/IngotBuy.h"
#include "protocol/requests/HeroRequests.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr Size Area = {940, 440};
constexpr double BedHeight = 384;
constexpr Rect MainBed = {0, 0, 236, BedHeight};
constexpr Rect PassiveBed = {246, 0, 448, BedHeight};
constexpr Rect GemBed = {704, 0, 236, BedHeight};
constexpr double RowHeight = 112;
/// From this level on the lord has skill points.
constexpr int PointsLevel = 5;
constexpr int GemSkill = 5;

/// Where the parts of a skill stand in its bed.
struct Layout {
    Vec2 icon, name, level, button;
    double iconScale, buttonScale;
    Vec2 anchor; ///< of the words
};
constexpr Layout Alone = {{118, 250}, {118, 172}, {118, 144}, {118, 48}, 1.15, 1, Center};
constexpr Layout InRow = {{64, 56}, {120, 74}, {120, 40}, {360, 38}, 0.88, 0.9, Left};

Node* addBed(Node* page, const Rect& area, const char* title) {
    auto* bed = page->add<NinePatch>(commonImage("info_bg_8.png"), Size{area.width, area.height});
    place(bed, {area.x, area.y}, LowerLeft);
    place(bed->add<Sprite>(commonImage(title)), {area.width / 2, area.height - 24});
    return bed;
}

std::string join(const std::vector<std::string>& lines) {
    std::string text;
    for (const std::string& line : lines) text += (text.empty() ? "" : "\n") + line;
    return text;
}

/// Icon, name and level of a skill, which tells more while its icon is pressed.
Node* addSkill(Node* bed, const Layout& at, const ShownHero& shown, int index, const std::string& picture,
               bool open) {
    const HeroTable& hero = shown.get();
    const std::string& name = SkillDM::getData(hero.kind->skills[index - 1])->skillName;
    auto* icon = place(bed->add<Sprite>(picture), at.icon);
    icon->setScale(at.iconScale);
    bool ofGems = index == GemSkill;
    if (!open && ofGems && LordDM::isOpen(MODULE_GEM)) {
        // Whoever may wear gems sees what they will bring.
        place(icon->add<Sprite>(commonImage("icon_lock.png")), {icon->size().width - 20, 24})->setScale(0.6);
    } else if (!open) {
        place(icon->add<NinePatch>(commonImage("info_bg.png"), icon->size()), middleOf(icon))->setOpacity(190);
        place(icon->add<Sprite>(commonImage("icon_lock.png")), middleOf(icon));
    }
    auto tell = [shown, index, open] {
        const HeroTable& hero = shown.get();
        return ItemTip::Content{.text = SkillDM::getData(hero.kind->skills[index - 1])->descs,
                                .gain = join(SkillTip::getTipText(hero, index, open))};
    };
    ItemTip::show(icon, tell, ofGems ? ItemTip::Side::Left : ItemTip::Side::Right);
    if (open || !ofGems)
        place(bed->add<Label>(name, FONTS_SIZE_SMALL, open ? Hue::Gold : Hue::Muted), at.name, at.anchor);
    std::string level = "Lv." + std::to_string(hero.skillLv[index - 1]);
    if (open) place(bed->add<Label>(level, FONTS_SIZE_SMALL, Hue::Cream), at.level, at.anchor);
    return icon;
}

void addWrapped(Node* on, Vec2 at, Vec2 anchor, double width, const std::string& words) {
    auto* label = place(on->add<Label>(words, FONTS_SIZE_TINY, Hue::Muted), at, anchor);
    label->setBox({width, 0});
    label->setAlign(anchor.x == 0 ? Align::Left : Align::Center, VerticalAlign::Middle);
}

/// As many as can grow back.
void buySkillPoints() {
    if (VipDM::privilege("unlockBuySkillPoint") <= 0) return Toast::show(text("HeroText", 137));
    IngotBuy::Info next = IngotBuy::getInfo(IngotBuy::INFO_TYPE_SKILL_POINT);
    if (next.buyCount > CostDM::priced(COST_TYPE_BUY_SKILL_POINT)) return Toast::show(text("HeroText", 90));
    std::string question = fill(text("HeroText", 91), {next.cost, LordDM::getMaxSkillPoint()});
    make<ConfirmDialog>(question, [] { ManagerRequest::requestBuySkillPt({}); })->open();
}

} // namespace

SkillPage::SkillPage(const ShownHero& shown)
    : HeroPage(shown, Area) {
    Node* main = addBed(this, MainBed, "label_skill_initiative.png");
    Node* passive = addBed(this, PassiveBed, "label_skill_passive.png");
    gemBed_ = addBed(this, GemBed, "label_skill_gem.png")->add<Node>();
    gemBed_->setSize({GemBed.width, GemBed.height});
    for (size_t i = 0; i < slots_.size(); ++i) {
        Node* bed = slots_[i].bed = (i == 0 ? main : passive)->add<Node>();
        bed->setSize(i == 0 ? Size{MainBed.width, MainBed.height - 50} : Size{PassiveBed.width, RowHeight});
        bed->setPosition(0, i == 0 ? 0 : 8 + RowHeight * static_cast<double>(3 - i));
    }
    if (!isOwn()) return;
    if (session<Lord>().level >= PointsLevel) addPoints();
    NotificationData::bindUpdate(this, SkillShenJiEvent, [this](const Value& news) {
        if (news["heroId"] == heroId()) celebrate(news["skillIndex"].toInt32());
    });
    NotificationData::bindUpdate(this, EquipShenJieEvent, [this] { refresh(); });
}

void SkillPage::refresh() {
    if (plate_) plate_->remove();
    Ref<Node> plate = createHeroPlate(hero());
    plate_ = place(plate.get(), {6, Area.height - 26}, Left);
    addChild(plate);
    for (int index = 1; index <= 4; ++index) showSkill(index);
    showGemSkill();
}

void SkillPage::addPoints() {
    points_ = add<Node>();
    points_->setPosition(Area.width - 10, Area.height - 26);
    time_ = place(add<Label>("", FONTS_SIZE_SMALL, Hue::Good), {Area.width - 8, Area.height - 26}, Right);
    everyStep([this] { time_->setText(UserInfo::getSkillPointTime()); });
    auto points = [] { return std::pair(UserInfo::getSkillPoint(), LordDM::getMaxSkillPoint()); };
    follow(this, points, [this](const auto& now) { showPoints(now.first, now.second); });
}

void SkillPage::showPoints(int64_t held, int64_t cap) {
    points_->removeAllChildren();
    // From the right: the time to the next point or that there is none to come, the numbers, what they are.
    double right = 0;
    if (held >= cap) {
        auto* full = points_->add<Label>(coloredText("HeroText", 46), FONTS_SIZE_SMALL);
        place(full, {right, 0}, Right);
        right -= full->size().width + 8;
    } else {
        place(points_->add<Sprite>(commonImage("icon_clock.png")), {right - 112, 0})->setScale(0.75);
        right -= 140;
    }
    if (held <= 0) {
        auto* more = points_->add<ScaleButton>("btn_add_3_normal.png", buySkillPoints);
        place(more, {right - 22, 0});
        right -= 52;
    }
    auto* count =
        place(points_->add<BitmapLabel>(numberFont(8), fill("%d/%d", {held, cap})), {right, 0}, Right);
    auto* caption = points_->add<Label>(coloredText("HeroText", 26), FONTS_SIZE_SMALL);
    place(caption, {right - count->size().width - 8, 0}, Right);
}

void SkillPage::showSkill(int index) {
    Slot& slot = slots_[index - 1];
    Node* bed = slot.bed;
    bed->removeAllChildren();
    slot.icon = nullptr;
    const Skill* skill = SkillDM::getData(hero().kind->skills[index - 1]);
    if (!skill) return;
    const Layout& at = index == 1 ? Alone : InRow;
    if (index > 1) addStrip(bed, {bed->size().width - 16, RowHeight - 6});
    bool open = SkillDM::isSkillOpen(hero(), index);
    slot.icon = addSkill(bed, at, shownHero(), index, SkillDM::getSkillAsset(*skill), open);
    if (!isOwn()) return;
    if (!open) return addWrapped(bed, at.level, Left, 300, text("HeroText", 90 + index));
    if (LordDM::isOpen(MODULE_SKILL_UPGRADE)) return addRaise(index);
    addWrapped(bed, at.button + Vec2{0, 14}, Center, 180, LordDM::lockText(MODULE_SKILL_UPGRADE));
}

void SkillPage::addRaise(int index) {
    Node* bed = slots_[index - 1].bed;
    const Layout& at = index == 1 ? Alone : InRow;
    auto* button = bed->add<MenuButton>(
        "btn_1", [this, index] { raise(index); }, text("HeroText", 28));
    place(button, at.button)->setScale(at.buttonScale);
    double cost = SkillDM::getSkillUpCost(index, hero().skillLv[index - 1]);
    Vec2 above = at.button + Vec2{0, 46 * at.buttonScale};
    place(bed->add<Sprite>(commonImage("icon_coin.png")), above - Vec2{36, 0})->setScale(0.65);
    place(bed->add<BitmapLabel>(numberFont(8), NumberHelper::whole(cost)), above - Vec2{16, 0}, Left);
}

void SkillPage::showGemSkill() {
    gemBed_->removeAllChildren();
    const Skill* skill = SkillDM::getData(hero().kind->skills[GemSkill - 1]);
    if (!skill) return;
    int level = hero().skillLv[GemSkill - 1];
    bool open = LordDM::isOpen(MODULE_GEM) && level > 0;
    addSkill(gemBed_, Alone, shownHero(), GemSkill, SkillDM::getSkillAsset(*skill), open);
    auto explain = [level] {
        if (level <= 0) return Toast::show(fill(text("HeroText", 138), {ModuleOpen(MODULE_GEM).heroLv}));
        make<RuleDescDlg>(text("HeroText", 139))->open();
    };
    place(gemBed_->add<MenuButton>("btn_15", explain), Alone.button + Vec2{0, 10});
}

void SkillPage::raise(int index) {
    const HeroTable& now = hero();
    int level = now.skillLv[index - 1];
    if (UserInfo::getSkillPoint() <= 0) return Toast::show(text("HeroText", 96));
    if (session<Lord>().coin < SkillDM::getSkillUpCost(index, level)) return ManagerUI::addBuyCoinTipDialog();
    if (!UserData::canHeroSkillUpgrade(now.heroId, index)) {
        int needed = SkillDM::getUpgradeMinHeroLevel(index, level);
        bool isLast = needed > HeroDM::getHeroMaxLevel();
        return Toast::show(isLast ? text("HeroText", 30) : fill(text("HeroText", 97), {needed}));
    }
    ManagerRequest::requestUpgradeSkill([] { ManagerSound::playSound("ui_skill_upgrade"); }, now.heroId, index);
}

void SkillPage::celebrate(int index) {
    if (index < 1 || index > 4) return;
    showSkill(index);
    Node* icon = slots_[index - 1].icon;
    if (!icon) return;
    playEffect(icon, middleOf(icon), {"skill_shengji_mc", "ui_skill_upgrade"});

    if (gains_) gains_->remove();
    gains_ = add<Node>();
    constexpr double Turn = 0.2;
    // Beside the icon, and over the rows above.
    Vec2 start = fromScreen(icon->toScreen({icon->size().width, icon->size().height / 2})) + Vec2{14, -10};
    double wait = 0;
    int level = hero().skillLv[index - 1];
    for (const std::string& gain : SkillTip::getGains(hero().kind->skills[index - 1], index, level)) {
        wait += Turn;
        auto* words = place(gains_->add<Label>(gain, FONTS_SIZE_SMALL, Color{114, 243, 5}), start, Left);
        words->setOutline({20, 44, 0}, 2);
        words->setScale(0.5);
        words->setVisible(false);
        words->run(
            sequence({delay(wait), show(), together({moveBy(0.3, {0, 20}), scaleTo(0.3, 1, Ease::BackOut)}),
                      moveBy(0.5, {0, 50}), removeSelf()}));
    }
}
