#include "items/equip/PurifyView.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/heroes/Attribute.h"
#include "gamedata/heroes/AttributeDM.h"
#include "gamedata/items/EquipDM.h"
#include "gamedata/items/PropDM.h"
#include "items/equip/EquipPiece.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/TouchButton.h"
#include "kit/dialogs/AlertDialog.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/EquipView.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "player/heroes/EquipBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>
#include <functional>

namespace {

constexpr Vec2 IconPlace = {76, 500};
constexpr double Column = 132; // where the words begin
constexpr Rect Sheet = {24, 206, 392, 230};
constexpr double StonesRow = 138, StonePitch = 98;

struct StoneKind {
    int64_t id;
    Color color;
    const char* sparks;
};
constexpr StoneKind Kinds[] = {{PROP_ID_PURIFY_STONE_GREEN, {48, 122, 0}, "jinglina_lvdiandian_mc"},
                               {PROP_ID_PURIFY_STONE_BLUE, {1, 79, 143}, "jinglina_landiandian_mc"},
                               {PROP_ID_PURIFY_STONE_PURPLE, {168, 51, 223}, "jinglina_zidiandian_mc"},
                               {PROP_ID_PURIFY_STONE_GOLD, Hue::Amber, "jinglina_chengdiandian_mc"}};

const std::string& words(int number) {
    return text("EquipMergeText", number);
}

double experienceOf(int64_t stone) {
    return PropDM::getPropData(stone)["effect"].toReal();
}

} // namespace

PurifyView::PurifyView(Node* sheet, const EquipPiece& piece, std::function<void()> refused)
    : EquipPanel(sheet, piece)
    , refused_(std::move(refused))
    , icon_(place(add<EquipView>(piece.hero(), piece.slot()), IconPlace))
    , levelLabel_(add<BitmapLabel>(numberFont(8)))
    , bar_(place(add<ProgressBar>("bar_20.png", "bar_bg_20.png"), {Column + 140, 466})) {
    icon_->setScale(0.72);
    place(add<Label>(piece.name(), FONTS_SIZE_MEDIUM, Hue::Ink), {Column, 530}, Left);
    auto* caption = place(add<Label>(words(49) + ":", FONTS_SIZE_SMALL, Hue::Brown), {Column, 497}, Left);
    place(levelLabel_, {Column + caption->size().width + 8, 497}, Left);
    bar_->setScale(0.92);
    bar_->setAniScale(2);
    for (size_t i = 0; i < stones_.size(); ++i) addStone(i);
    refresh();
    whenExit(Listener<>{Owner::login(), [this] { send(); }});
}

void PurifyView::refresh() {
    shown_ = piece().hero();
    showLevel();
    bar_->setPercent(progress());
    showAttributes();
}

void PurifyView::addStone(size_t index) {
    Stone& stone = stones_[index];
    stone.id = Kinds[index].id;
    double x = size().width / 2 + StonePitch * (static_cast<double>(index) - 1.5);
    auto view = make<ItemView>(BAG_KIND_XIAOHAOPIN, stone.id);
    stone.view = view.get();
    follow(
        stone.view, [id = stone.id] { return BagBO::count(BAG_KIND_XIAOHAOPIN, id); },
        [&stone](double held) { stone.view->setCount(held - stone.used); });
    stone.button = place(add<TouchButton>(view), {x, StonesRow});
    stone.button->setScale(0.75);
    stone.button->whenPressed([this, index](Vec2) { grasp(index); });
    stone.button->whenHeld([this, index] {
        if (grasped_ != index) return;
        held_ = true;
        use(index);
    });
    stone.button->whenReleased([this, index](Vec2) { letGo(index); });
    std::string gain = words(48) + "+" + NumberHelper::whole(experienceOf(stone.id));
    place(add<Label>(gain, FONTS_SIZE_TINY, Kinds[index].color), {x, StonesRow - 62}, Center);
}

std::string PurifyView::refusal(const Stone& stone) const {
    if (stone.used >= BagBO::count(BAG_KIND_XIAOHAOPIN, stone.id)) return words(50);
    if (level() >= EquipDM::EQUIP_PURIFY_MAX_LEVEL) return words(17);
    if (!EquipDM::canPurifyUpgrade(shown_, piece().slot())) return text("EquipMergeText", "poor");
    return {};
}

void PurifyView::grasp(size_t index) {
    if (grasped_) return;
    grasped_ = index;
    held_ = false;
    for (Stone& stone : stones_) stone.used = 0;
    Stone& stone = stones_[index];
    if (!refusal(stone).empty()) return;
    if (stone.glow) stone.glow->remove();
    stone.glow = stone.button->add<Node>();
    place(stone.glow, middleOf(stone.button));
    addLoop(stone.glow, {}, {"jinglian_fkk_mc", "ui_purify_upgrade"});
    auto* sparks = addLoop(stone.glow, {}, {Kinds[index].sparks, "ui_purify_upgrade"});
    sparks->onMovement([this, index](MovementEvent event, const std::string&, Armature*) {
        if (event != MovementEvent::LoopComplete) return;
        playEffect(bar_, middleOf(bar_), {"jinglian_jingdutiao_mc", "ui_purify_upgrade"});
        // After a short tap, too, they fly to their end.
        if (grasped_ != index) std::exchange(stones_[index].glow, nullptr)->remove();
    });
}

void PurifyView::letGo(size_t index) {
    if (grasped_ != index) return;
    grasped_.reset();
    if (!held_ && use(index)) Toast::show(text("DestinyText", 12));
    send();
}

bool PurifyView::use(size_t index) {
    Stone& stone = stones_[index];
    std::string why = refusal(stone);
    if (!why.empty()) {
        Toast::show(why);
        return false;
    }
    ++stone.used;
    stone.view->setCount(BagBO::count(BAG_KIND_XIAOHAOPIN, stone.id) - stone.used);
    int gained = EquipDM::addPurify(shown_, piece().slot(), experienceOf(stone.id));
    showLevel();
    bar_->animatePercent(bar_->getPercent(), progress(), gained);
    if (gained > 0) {
        showAttributes();
        playEffect(this, IconPlace, {"shengji_xiachuguang_mc", "ui_purify_upgrade"});
    }
    return true;
}

void PurifyView::send() {
    std::vector<Award> used;
    for (Stone& stone : stones_)
        if (int count = std::exchange(stone.used, 0))
            used.push_back({BAG_KIND_XIAOHAOPIN, stone.id, static_cast<double>(count)});
    if (used.empty()) return;
    for (Stone& stone : stones_) stone.button->setEnabled(false);
    after(0.2, [this] {
        for (Stone& stone : stones_) stone.button->setEnabled(true);
    });
    // The player may have been led away in the meantime.
    auto failed = [panel = Handle<PurifyView>(this)](int64_t code) {
        if (!panel) return Toast::show(errorText(code));
        make<AlertDialog>(text("DialogText", 4), panel->refused_)->open();
    };
    EquipBO::asynEquipPurify(piece().heroId(), piece().slot(), used, {}, failed);
}

double PurifyView::levelSpan() const {
    const EquipDM::PurifyLevel* row = EquipDM::getEquipPurify(piece().equipId(), level());
    const EquipDM::PurifyLevel* next = EquipDM::getEquipPurify(piece().equipId(), level() + 1);
    return row && next ? next->exp - row->exp : 0;
}

double PurifyView::progress() const {
    return levelSpan() > 0 ? gathered() / levelSpan() : 0;
}

void PurifyView::showLevel() {
    levelLabel_->setText(std::to_string(level()) + words(24));
    bar_->setText(levelSpan() > 0 ? fill("%d/%d", {gathered(), levelSpan()}) : words(17));
}

void PurifyView::showAttributes() {
    if (table_) table_->remove();
    table_ = place(add<NinePatch>(commonImage("info_bg_76.png"), Size{Sheet.width, Sheet.height}),
                   {Sheet.x, Sheet.y}, LowerLeft);
    const EquipDM::PurifyLevel* row = EquipDM::getEquipPurify(piece().equipId(), level());
    const EquipDM::PurifyLevel* next = EquipDM::getEquipPurify(piece().equipId(), level() + 1);
    AttributeSums now = row ? row->total : AttributeSums();
    AttributeSums later = next ? next->total : now;

    double pitch = std::min(35.0, (Sheet.height - 16) / static_cast<double>(later.size() + 1));
    double y = Sheet.height - 8 - pitch / 2;
    auto addRow = [&](const std::string& name, const std::string& present, const std::string& future) {
        if (!name.empty())
            place(table_->add<Sprite>(commonImage("style_14.png")), {Sheet.width / 2, y + pitch / 2})
                ->setScale(0.52, 1);
        place(table_->add<Label>(name, FONTS_SIZE_TINY + 2, Hue::Ink), {18, y}, Left);
        place(table_->add<Label>(present, FONTS_SIZE_TINY + 2, Hue::Ink), {170, y}, Left);
        place(table_->add<Label>(future, FONTS_SIZE_TINY + 2, Hue::Leaf), {288, y}, Left);
        y -= pitch;
    };
    addRow("", words(30), next ? words(23) : "");
    for (const auto& [attribute, value] : later)
        addRow(AttributeDM::getAttribute(attribute).name + " :",
               AttributeDM::formatBonus(attribute, now[attribute]),
               next ? AttributeDM::formatBonus(attribute, value) : "");
}
