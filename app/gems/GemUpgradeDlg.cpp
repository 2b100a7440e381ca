#include "gems/GemUpgradeDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gems/Advice.h"
#include "gems/EmptySlot.h"
#include "gems/GemAttributeDlg.h"
#include "gems/GemRecipeView.h"
#include "gems/StockList.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "player/BagBO.h"
#include "player/heroes/GemBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>
#include <functional>
#include <utility>

namespace {

constexpr double Middle = PairDialog::Sheet.width / 2;

Node* renew(Node* sheet, Node* page) {
    if (page) page->remove();
    page = sheet->add<Node>();
    page->setSize(sheet->size());
    return page;
}

} // namespace

GemUpgradeDlg::GemUpgradeDlg(int64_t keyId, bool equiped)
    : keyId_(keyId)
    , equiped_(equiped) {
    // When an answer was lost, only a reload tells what has become of this gem and the others.
    follow(
        this, [] { return BagBO::getBagsByKind(BAG_KIND_GEM); }, [this](const auto&) { show(); });
    closeWhen([this] { return !isThere(); });
}

bool GemUpgradeDlg::isThere() const {
    if (!equiped_) return BagBO::count(BAG_KIND_GEM, keyId_) > 0;
    const Gem* gem = GemDM::getGemByKeyId(keyId_);
    return gem && std::ranges::count(findOwner(gem->heroId).gemKey, keyId_) > 0;
}

void GemUpgradeDlg::show() {
    leftPage_ = renew(left(), leftPage_);
    rightPage_ = renew(right(), rightPage_);
    stock_ = nullptr;
    feed_ = {};
    const Gem* gem = GemDM::getGemByKeyId(keyId_);
    if (!gem) return;
    const Gem* next = GemDM::getUpgradeGemData(*gem);
    std::optional<GemDM::Cost> cost = next ? GemDM::getUpgradeCost(*next) : std::nullopt;
    if (!cost) return showFull(*gem);
    if (next->quality == gem->quality)
        showStar(*gem, *cost);
    else
        showQuality(*gem, *cost);
}

GemRecipeView* GemUpgradeDlg::addRecipe(const Gem& gem, const GemDM::Cost& cost, size_t choices) {
    // A worn gem is not counted: there is only the one.
    std::vector<Award> parts = {{BAG_KIND_GEM, gem.keyId, equiped_ ? 0.0 : 1.0}, cost.cream};
    auto* recipe = rightPage_->add<GemRecipeView>(*GemDM::getUpgradeGemData(gem), parts, choices);
    return place(recipe, {Middle, 328});
}

void GemUpgradeDlg::addButtons(const std::string& caption, std::function<void()> upgrade) {
    auto tell = [this] { make<GemAttributeDlg>(keyId_, GemAttributeDlg::Brief)->open(); };
    auto* about = rightPage_->add<MenuButton>("btn_1", tell, text("GemText", 81));
    place(about, {upgrade ? Middle - 96 : Middle, 66});
    if (upgrade) place(rightPage_->add<MenuButton>("btn_2", std::move(upgrade), caption), {Middle + 88, 66});
}

void GemUpgradeDlg::showStar(const Gem& gem, const GemDM::Cost& cost) {
    std::string cream = BagBO::getItemInfo(cost.cream.kind, cost.cream.id).name;
    addRecipe(gem, cost, 0)
        ->addNote(fill(text("GemText", 78), {static_cast<int64_t>(cost.cream.count), cream}));
    addButtons(text("GemText", 59), [this, cost] { upgradeStar(cost); });
    bool enough = GemBO::canPay(cost.cream);
    addAdvice(leftPage_, findOwner(gem.heroId), enough, text("GemText", enough ? 66 : 67));
    if (!enough) addWayToStars(leftPage_, this);
}

void GemUpgradeDlg::showQuality(const Gem& gem, const GemDM::Cost& cost) {
    auto* recipe = addRecipe(gem, cost, feed_.size());
    std::string cream = BagBO::getItemInfo(cost.cream.kind, cost.cream.id).name;
    recipe->addNote(fill(text("GemText", 63), {cost.gems, static_cast<int64_t>(cost.cream.count), cream}));
    for (size_t slot = 0; slot < feed_.size(); ++slot) addFeedSlot(recipe, slot);
    addButtons(text("GemText", 64), [this, cost] { upgradeQuality(cost); });
    stock_ = addStock(leftPage_, findFeed(gem), [this](const Award& other) { feed(other); });
}

void GemUpgradeDlg::showFull(const Gem& gem) {
    Size box = GemRecipeView::Extent;
    auto* paper = place(rightPage_->add<NinePatch>(commonImage("info_bg_76.png"), box), {Middle, 328});
    place(paper->add<Label>(gem.gemName, FONTS_SIZE_MEDIUM, Hue::Ink), {box.width / 2, box.height - 36},
          Center);
    place(paper->add<ItemView>(BAG_KIND_GEM, gem.keyId), {box.width / 2, 250});
    place(paper->add<Label>(coloredText("GemText", 60), FONTS_SIZE_SMALL), {box.width / 2, 140}, Center);
    addButtons("", {});
    addAdvice(leftPage_, findOwner(gem.heroId), true, text("GemText", 31));
}

std::vector<Award> GemUpgradeDlg::findFeed(const Gem& gem) const {
    std::vector<Award> gems = BagBO::getBagsByKind(BAG_KIND_GEM);
    for (Award& stack : gems)
        if (stack.id == gem.keyId && !equiped_) stack.count -= 1;
    std::erase_if(gems, [&gem](const Award& stack) {
        const Gem* other = GemDM::getGemByKeyId(stack.id);
        return stack.count <= 0 || !other || other->quality != gem.quality;
    });
    std::sort(gems.begin(), gems.end(), [](const Award& a, const Award& b) { return a.id < b.id; });
    return gems;
}

void GemUpgradeDlg::addFeedSlot(GemRecipeView* recipe, size_t slot) {
    Ref<Sprite> bed = createEmptySlot("gem_q_1.png", 32);
    auto* button = recipe->add<ScaleButton>(bed, [this, slot] { takeBack(slot); });
    place(button, recipe->choicePlace(slot))->setScale(0.6);
    feed_[slot].bed = bed.get();
}

void GemUpgradeDlg::feed(const Award& gem) {
    for (FeedSlot& slot : feed_) {
        if (slot.keyId > 0) continue;
        slot.keyId = gem.id;
        slot.view = place(slot.bed->add<ItemView>(BAG_KIND_GEM, gem.id), middleOf(slot.bed));
        slot.view->run(sequence({scaleTo(0.12, 1.1), scaleTo(0.25, 1)}));
        return stock_->add(gem.id, -1);
    }
}

void GemUpgradeDlg::takeBack(size_t index) {
    FeedSlot& slot = feed_[index];
    if (slot.keyId == 0) return;
    slot.view->run(sequence({scaleTo(0.1, 0.95), scaleTo(0.15, 1.3), removeSelf()}));
    stock_->add(std::exchange(slot.keyId, 0), 1);
}

void GemUpgradeDlg::upgradeStar(const GemDM::Cost& cost) {
    if (!GemBO::canPay(cost.cream)) return Toast::show(text("GemText", 23));
    GemBO::asynUpgradeStar(keyId_, equiped_, {this, [this](int64_t keyId) { goOn(keyId, 57); }});
}

void GemUpgradeDlg::upgradeQuality(const GemDM::Cost& cost) {
    if (!GemBO::canPay(cost.cream)) return Toast::show(text("GemText", 34));
    if (feed_[0].keyId == 0 || feed_[1].keyId == 0) return Toast::show(text("GemText", 33));
    GemBO::asynUpgradeQuality(keyId_, equiped_, {feed_[0].keyId, feed_[1].keyId},
                              {this, [this](int64_t keyId) { goOn(keyId, 58); }});
}

void GemUpgradeDlg::goOn(int64_t keyId, int toast) {
    Toast::show(text("GemText", toast));
    keyId_ = keyId;
    show();
}
