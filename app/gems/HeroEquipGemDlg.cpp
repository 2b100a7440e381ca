#include "gems/HeroEquipGemDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/heroes/Hero.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/GemDM.h"
#include "gems/Advice.h"
#include "gems/EmptySlot.h"
#include "gems/GemResultDlg.h"
#include "gems/StockList.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemView.h"
#include "player/BagBO.h"
#include "player/heroes/GemBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// Gems of the bag for a hero's slot, the lowest first.
std::vector<Award> findGems(int64_t heroId, int pos) {
    std::vector<Award> gems = BagBO::getBagsByKind(BAG_KIND_GEM);
    std::erase_if(gems, [heroId, pos](const Award& stack) {
        const Gem* gem = GemDM::getGemByKeyId(stack.id);
        return !gem || gem->heroId != heroId || gem->pos != pos;
    });
    std::sort(gems.begin(), gems.end(), [](const Award& a, const Award& b) { return a.id < b.id; });
    return gems;
}

} // namespace

HeroEquipGemDlg::HeroEquipGemDlg(int64_t heroId, int pos)
    : heroId_(heroId)
    , pos_(pos) {
    std::vector<Award> gems = findGems(heroId, pos);
    addSlot(!gems.empty());
    if (gems.empty())
        tellWhatIsMissing();
    else
        stock_ = addStock(left(), std::move(gems), [this](const Award& gem) { choose(gem.id); });
    // When an answer was lost, only a reload tells that the slot is taken.
    closeWhen([heroId, worn = findOwner(heroId).gemKey] { return findOwner(heroId).gemKey != worn; });
}

void HeroEquipGemDlg::tellWhatIsMissing() {
    const Gem* gem = GemDM::getHeroGem(heroId_, pos_);
    std::string name = gem ? gem->gemName : "";
    HeroTable hero = findOwner(heroId_);
    addAdvice(left(), hero, false, fill(text("GemText", 74), {hero.kind->heroName, name}),
              text("GemText", 73) + name);
    addWayToStars(left(), this);
}

void HeroEquipGemDlg::addSlot(bool possible) {
    HeroTable hero = findOwner(heroId_);
    double middle = Sheet.width / 2;
    place(right()->add<HeroHead>(hero), {92, Sheet.height - 92})->setScale(0.8);
    Ref<Node> plate = createHeroPlate(hero);
    plate->setScale(0.86);
    right()->addChild(place(plate.get(), {156, Sheet.height - 70}, Left));

    Size box = {Sheet.width - 48, 210};
    auto* paper = place(right()->add<NinePatch>(commonImage("info_bg_76.png"), box), {middle, 314});
    place(paper->add<Label>(coloredText("GemText", 69), FONTS_SIZE_SMALL), {box.width / 2, box.height - 26},
          Center);
    Ref<Sprite> slot = createEmptySlot("gem_q_1.png", 32);
    paper->addChild(slot);
    slot_ = place(slot.get(), {box.width / 2, 90});

    auto* tip = right()->add<Label>(coloredText("GemText", 70), FONTS_SIZE_TINY);
    tip->setBox({Sheet.width - 72, 0});
    place(tip, {middle, 194}, Top);
    auto* button = right()->add<MenuButton>(
        "btn_2", [this] { equip(); }, text("GemText", 71));
    place(button, {middle, 66});
    button->setEnabled(possible);
}

void HeroEquipGemDlg::choose(int64_t keyId) {
    if (chosen_ == keyId) return;
    if (chosen_ > 0) stock_->add(chosen_, 1);
    stock_->add(keyId, -1);
    chosen_ = keyId;
    if (shown_) shown_->remove();
    shown_ = place(slot_->add<ItemView>(BAG_KIND_GEM, keyId), middleOf(slot_));
    shown_->run(sequence({scaleTo(0.12, 1.1), scaleTo(0.25, 1)}));
}

void HeroEquipGemDlg::equip() {
    if (chosen_ == 0) return Toast::show(text("GemText", 72));
    GemBO::asynEquip(chosen_, {this, [this] {
                                   startCloseDialog([gem = GemDM::getGemByKeyId(chosen_)] {
                                       if (gem) GemResultDlg::equiped(*gem)->open();
                                   });
                               }});
}
