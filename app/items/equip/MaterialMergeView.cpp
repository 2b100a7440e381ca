#include "items/equip/MaterialMergeView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/Lord.h"
#include "gamedata/items/EquipDM.h"
#include "items/MergeInfoView.h"
#include "items/equip/EquipPiece.h"
#include "items/equip/EquipRecipeView.h"
#include "items/equip/ShenBingUpgradeDlg.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/EquipView.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/ItemWayView.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

using EquipBO::Readiness;

constexpr Size Content = {372, 344};
constexpr double ContentRow = 282, TrailRow = 510, StateRow = 100, ButtonRow = 56;
constexpr double Step = 98; // from one picture of the trail to the next

const std::string& words(int number) {
    return text("EquipMergeText", number);
}

/// Why the piece can't have its next level; empty when it can.
std::string describe(Readiness readiness, const EquipPiece& piece) {
    switch (readiness) {
    case Readiness::Ready: return {};
    case Readiness::QualityCap: return words(13);
    case Readiness::HeroLevel:
        return fill(words(10), {EquipBO::getUpgradeHeroLevel(piece.hero(), piece.slot())});
    case Readiness::Full: return words(17);
    default: return words(11);
    }
}

} // namespace

MaterialMergeView::MaterialMergeView(Node* sheet, const EquipPiece& piece)
    : EquipPanel(sheet, piece)
    , state_(place(add<Label>("", FONTS_SIZE_TINY, Hue::Seal), {size().width / 2, StateRow}, Center))
    , button_(add<MenuButton>("btn_2", [this] { mergeCallback(); })) {
    place(button_, {size().width / 2, ButtonRow});
    show();
    auto whyNot = [this, piece] {
        return needs_ ? describe(EquipBO::isHeroEquipCanMerge(piece.heroId(), piece.slot()), piece)
                      : std::string();
    };
    follow(state_, whyNot, [this](const std::string& words) { state_->setText(words); });
}

void MaterialMergeView::refresh() {
    goBack(0);
}

void MaterialMergeView::open(const Award& material) {
    path_.push_back(material);
    show();
}

void MaterialMergeView::goBack(size_t depth) {
    path_.resize(std::min(depth, path_.size()));
    show();
}

void MaterialMergeView::show() {
    if (hint_) hint_->remove();
    if (content_) content_->remove();
    content_ = place(add<Node>(), {size().width / 2, ContentRow});
    needs_ = nullptr;
    recipe_ = nullptr;
    button_->setEnabled(true);
    showPath();
    if (path_.empty())
        showUpgrade();
    else
        showMaterial(path_.back());
}

void MaterialMergeView::showPath() {
    if (trail_) trail_->remove();
    trail_ = add<Node>();
    double count = static_cast<double>(path_.size()) + 1;
    double pitch = std::min(Step, (size().width - 40) / count);
    double x = size().width / 2 - pitch * (count - 1) / 2;
    for (size_t i = 0; i <= path_.size(); ++i, x += pitch) {
        bool last = i == path_.size();
        if (last) place(trail_->add<Sprite>(commonImage("info_bg_d_2.png")), {x, TrailRow});
        Ref<Node> picture;
        if (i == 0)
            picture = make<EquipView>(piece().hero(), piece().slot());
        else
            picture = make<ItemView>(path_[i - 1].kind, path_[i - 1].id);
        auto* button = trail_->add<ScaleButton>(picture, [this, i, last] {
            if (!last) goBack(i);
        });
        place(button, {x, TrailRow})->setScale(0.65);
        if (!last)
            place(trail_->add<Sprite>(commonImage("arrow_1.png")), {x + pitch / 2, TrailRow})->setScale(0.6);
    }
}

void MaterialMergeView::showUpgrade() {
    needs_ = content_->add<EquipRecipeView>(Content, piece(), [this](const Award& part) { open(part); });
    button_->setLabel(words(!piece().isWeapon() ? 18 : piece().level() > 0 ? 40 : 5));
}

void MaterialMergeView::showMaterial(const Award& material) {
    std::string name = BagBO::getItemInfo(material.kind, material.id).name;
    ItemWay way = BagBO::getItemWay(material.kind, material.id);
    if (!way.recipe.empty()) {
        recipe_ = content_->add<MergeInfoView>(Content, ColoredText{name, Hue::Ink}, material.id,
                                               [this](const Award& part) { open(part); });
        button_->setLabel(words(5));
    } else if (!way.stages.empty()) {
        content_->add<ItemWayView>(material.kind, material.id, way.stages, name, true);
        button_->setLabel(words(9));
    } else {
        place(content_->add<Label>(text("HeroText", 102), FONTS_SIZE_BIG, Hue::Seal), {}, Center);
        button_->setEnabled(false);
    }
}

void MaterialMergeView::mergeCallback() {
    if (needs_) return upgrade();
    if (recipe_) return recipe_->merge(words(14), {}, [this] { goBack(path_.size() - 1); });
    if (path_.empty()) return;
    goBack(path_.size() - 1);
    // The same button makes something now.
    ManagerUI::outlastDoubleTap(this);
}

void MaterialMergeView::upgrade() {
    switch (EquipBO::isHeroEquipCanMerge(piece().heroId(), piece().slot())) {
    case Readiness::Ready: break;
    case Readiness::QualityCap: return Toast::show(words(13));
    case Readiness::HeroLevel: return Toast::show(words(15));
    case Readiness::Full: return Toast::show(words(17));
    default: return pointOutShortage();
    }
    if (EquipDM::getHeroEquipUpgradeCost(piece().hero(), piece().slot()) > session<Lord>().coin)
        return ManagerUI::addBuyCoinTipDialog();
    EquipBO::asynUpgradeEquip(piece().heroId(), piece().slot(),
                              {this, [this] {
                                   ManagerSound::playSound("ui_equip_upgrade");
                                   if (piece().isWeapon())
                                       make<ShenBingUpgradeDlg>(piece().hero())->open();
                                   else
                                       Toast::show(text("EquipMergeText", "upgraded"));
                               }});
}

void MaterialMergeView::pointOutShortage() {
    Node* missing = needs_->lastShort();
    if (!missing) return;
    if (hint_) hint_->remove();
    Vec2 head = {missing->size().width / 2, missing->size().height};
    auto* hint =
        place(add<Sprite>(commonImage("info_bg_d_5.png")), fromScreen(missing->toScreen(head)), Bottom);
    place(hint->add<Label>(text("HeroText", 104), FONTS_SIZE_TINY, Hue::Ink), middleOf(hint) + Vec2{0, 6},
          Center);
    hint->run(sequence({delay(1), removeSelf()}));
    hint_ = hint;
}
