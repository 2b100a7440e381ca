#include "items/equip/FuMoView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "gamedata/heroes/AttributeDM.h"
#include "gamedata/heroes/Hero.h"
#include "gamedata/items/EquipDM.h"
#include "gamedata/items/PropDM.h"
#include "items/equip/EquipPiece.h"
#include "items/equip/ImbuedLine.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/CheckBox.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "kit/icons/EquipView.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>
#include <functional>
#include <tuple>

namespace {

constexpr Size Box = {376, 346};
constexpr double BoxRow = 274, ButtonRow = 56;
constexpr double FirstLine = 288, LinePitch = 44; // from the box's foot
constexpr Size ProposalBox = {336, 138};

const std::string& words(int number) {
    return text("EquipMergeText", number);
}

/// Its position is its left end.
Ref<Node> createLine(const EquipDM::Imbued& line) {
    auto row = make<Node>();
    row->setCascadeOpacity(true);
    Color color = imbuedColor(line);
    std::string name = AttributeDM::getAttribute(line.attributeId).name + ":";
    auto* caption = place(row->add<Label>(name, FONTS_SIZE_SMALL, color), {0, 0}, Left);
    place(row->add<Label>(describeImbued(line), FONTS_SIZE_SMALL, color), {caption->size().width + 10, 0},
          Left);
    return row;
}

} // namespace

FuMoView::FuMoView(Node* sheet, const EquipPiece& piece)
    : EquipPanel(sheet, piece) {
    Vec2 head = {size().width / 2, 510};
    place(add<Sprite>(commonImage("info_bg_d_2.png")), head);
    place(add<EquipView>(piece.hero(), piece.slot()), head)->setScale(0.65);
    showLines();
}

void FuMoView::showLines() {
    proposed_.reset();
    revealing_ = false;
    addCurrentLines(false);
    auto* caption = box_->add<Label>(words(16), FONTS_SIZE_SMALL, Hue::Brown);
    place(caption, {24, 40}, Left);
    cost_ = place(box_->add<Node>(), {40 + caption->size().width, 40});
    // A payment may allow ingots for missing stones.
    auto terms = [this] {
        return std::tuple(locked(), BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_FUMO_STONE),
                          VipDM::privilege("unlockImbue"));
    };
    follow(cost_, terms, [this](const auto&) { showCost(); });
    auto* start = box_->add<MenuButton>(
        "btn_2", [this] { roll(); }, words(33));
    place(start, {Box.width / 2, ButtonRow - BoxRow + Box.height / 2});
}

void FuMoView::addCurrentLines(bool proposing) {
    // Other buttons come into the row before the new lines can be read.
    if (running()) ManagerUI::outlastTaps(this);
    if (box_) box_->remove();
    locks_.clear();
    box_ = place(add<NinePatch>(commonImage("info_bg_76.png"), Box), {size().width / 2, BoxRow});
    place(box_->add<Label>(piece().name(), FONTS_SIZE_SMALL, Hue::Ink), {Box.width / 2, Box.height - 24},
          Center);
    std::vector<EquipDM::Imbued> lines = EquipDM::getEquipFuMoAttriInfo(piece().hero(), piece().slot());
    double y = FirstLine;
    for (const EquipDM::Imbued& line : lines) {
        auto* lock = place(box_->add<CheckBox>([this, at = line.line](bool) { keepOneOpen(at); }), {36, y});
        lock->setChecked(isKept(line) && lines.size() > 1);
        lock->setEnabled(lines.size() > 1 && !proposing);
        locks_[line.line] = lock;
        box_->addChild(place(createLine(line).get(), {66, y}));
        y -= LinePitch;
    }
    if (lines.empty())
        place(box_->add<Label>(text("EquipMergeText", "notImbued"), FONTS_SIZE_SMALL, Hue::Brown),
              {Box.width / 2, FirstLine}, Center);
}

bool FuMoView::isKept(const EquipDM::Imbued& line) const {
    return std::ranges::find(kept_, line.line) != kept_.end();
}

void FuMoView::keepOneOpen(int64_t ticked) {
    if (locked().size() == locks_.size()) locks_[ticked]->setChecked(false);
}

std::vector<int64_t> FuMoView::locked() const {
    std::vector<int64_t> lines;
    for (auto [line, lock] : locks_)
        if (lock->isChecked()) lines.push_back(line);
    return lines;
}

void FuMoView::showCost() {
    cost_->removeAllChildren();
    std::vector<int64_t> locks = locked();
    double held = BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_FUMO_STONE);
    double ingots = EquipBO::getImbueCost(piece().hero(), piece().slot(), locks).ingots;
    double x = 0;
    // Who has none and may pay with ingots reads of these alone.
    if (held > 0 || VipDM::privilege("unlockImbue") <= 0) {
        int need =
            EquipDM::getFumoNeedStoneNum(piece().slot(), piece().quality()) - static_cast<int>(locks.size());
        Ref<Node> stone = createItemSprite(BAG_KIND_XIAOHAOPIN, PROP_ID_FUMO_STONE);
        stone->setScale(36 / std::max(stone->size().height, 1.0));
        cost_->addChild(place(stone.get(), {x, 0}, Left));
        Ref<Node> count = NumberHelper::createMergeNumberView(held, std::max(need, 0));
        cost_->addChild(place(count.get(), {x + 44, 0}, Left));
        x += 62 + count->size().width;
    }
    if (ingots > 0)
        cost_->addChild(place(createAwardLine({{BAG_KIND_INGOT, 0, ingots}}, Hue::Ink).get(), {x, 0}));
}

void FuMoView::roll() {
    std::vector<int64_t> locks = locked();
    auto [stones, ingots] = EquipBO::getImbueCost(piece().hero(), piece().slot(), locks);
    if (stones > BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_FUMO_STONE)) return Toast::show(words(34));
    if (ingots > session<Lord>().ingot) return Toast::show(text("EquipMergeText", "tooFewIngots"));
    kept_ = locks;
    EquipBO::asynFuMo(piece().heroId(), piece().slot(), locks, {this, [this](const EquipBO::Lines& lines) {
                                                                    proposed_ = lines;
                                                                    showProposal();
                                                                }});
}

void FuMoView::showProposal() {
    addCurrentLines(true);
    HeroTable proposed = piece().hero();
    proposed.equipFumo[piece().slot() - 1] = *proposed_;

    auto* paper = place(box_->add<NinePatch>(commonImage("info_bg_76.png"), ProposalBox), {Box.width / 2, 82});
    std::vector<EquipDM::Imbued> lines = EquipDM::getEquipFuMoAttriInfo(proposed, piece().slot());
    double pitch = ProposalBox.height / static_cast<double>(lines.size() + 1);
    std::vector<Node*> rows;
    for (size_t i = 0; i < lines.size(); ++i) {
        Ref<Node> row = createLine(lines[i]);
        row->setVisible(false);
        paper->addChild(place(row.get(), {44, ProposalBox.height - pitch * static_cast<double>(i + 1)}));
        rows.push_back(row.get());
    }
    double row = ButtonRow - BoxRow + Box.height / 2;
    auto* giveUp = box_->add<MenuButton>(
        "btn_1", [this] { discard(); }, words(35));
    place(giveUp, {Box.width / 2 - 92, row});
    auto* keep = box_->add<MenuButton>(
        "btn_2", [this] { save(); }, words(36));
    place(keep, {Box.width / 2 + 92, row});
    reveal(rows);
}

void FuMoView::reveal(std::vector<Node*> lines) {
    constexpr double Fall = 40;
    revealing_ = true;
    playEffect(box_, middleOf(box_), {"fumo_shuguang_mc", "ui_fumo_shuguang"});
    for (auto [line, lock] : locks_)
        playEffect(box_, {Box.width / 2, lock->position().y}, {"fumo_jinguang_mc", "ui_fumo_hengguang"});
    auto* arrow = place(box_->add<Sprite>(commonImage("arrow_4.png")), {Box.width / 2, 182});
    arrow->setRotation(90);
    arrow->setScale(0.7);
    arrow->run(moveBy(0.25, {0, -20}, Ease::SineOut));
    double start = 0.37;
    for (Node* line : lines) {
        Vec2 at = line->position();
        line->setPosition(at + Vec2{0, Fall});
        line->run(sequence({delay(start), show(), together({moveTo(0.4, at, Ease::BackOut), fadeIn(0.35)})}));
        start += 0.58;
    }
    box_->after(start, [this] { revealing_ = false; });
}

void FuMoView::save() {
    if (revealing_) return;
    EquipBO::asynSaveFuMo(piece().heroId(), piece().slot(), *proposed_, {this, [this] { showLines(); }});
}

bool FuMoView::isStrong(const HeroTable& proposed) const {
    return std::ranges::any_of(
        EquipDM::getEquipFuMoAttriInfo(proposed, piece().slot()),
        [this](const EquipDM::Imbued& line) { return !isKept(line) && line.colour >= FUMO_PUPPLE_LEVEL; });
}

void FuMoView::discard() {
    if (revealing_) return;
    HeroTable proposed = piece().hero();
    proposed.equipFumo[piece().slot() - 1] = *proposed_;
    if (isStrong(proposed))
        askToGiveUp(words(38), {});
    else
        showLines();
}

void FuMoView::refresh() {
    // It may have been kept, though the answer was lost.
    if (!proposed_ || *proposed_ == piece().hero().equipFumo[piece().slot() - 1]) showLines();
}

void FuMoView::leave(std::function<void()> left) {
    if (revealing_) return;
    if (proposed_)
        askToGiveUp(words(37), std::move(left));
    else
        left();
}

void FuMoView::askToGiveUp(const std::string& question, std::function<void()> agreed) {
    Listener<> giveUp = {this, [this, agreed = std::move(agreed)] {
                             showLines();
                             if (agreed) agreed();
                         }};
    make<ConfirmDialog>(question, [giveUp] { giveUp(); })->open();
}
