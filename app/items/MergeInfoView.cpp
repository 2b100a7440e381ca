#include "items/MergeInfoView.h"

#include "engine/Armature.h"
#include "engine/Sprite.h"
#include "gamedata/MetaDM.h"
#include "kit/Effect.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "tables/Texts.h"

#include <algorithm>
#include <functional>

namespace {

constexpr double TargetScale = 0.8, PartScale = 0.6;
constexpr double Branches = 320; // width of the lines that join the parts

} // namespace

MergeInfoView::MergeInfoView(Size size, std::string_view title, int64_t metaId, Opened opened)
    : RecipeSheet(size, title, text("HeroText", 105), MetaDM::getMetaMergeCost(metaId), std::move(opened))
    , metaId_(metaId) {
    addRecipe(MetaDM::getMergeTable(metaId));
    target_->setScale(TargetScale);
    target_->showTip();
}

void MergeInfoView::addRecipe(const std::vector<Award>& recipe) {
    double middle = size().width / 2, height = size().height;
    if (recipe.size() == 1) {
        double row = height / 2 + 12;
        target_ = place(add<ItemView>(BAG_KIND_CAILIAO, metaId_), {middle - 96, row});
        place(add<Sprite>(commonImage("arrow_4.png")), {middle + 2, row})->setMirrored(true);
        addPart(recipe[0], {middle + 96, row}, TargetScale);
        return;
    }
    target_ = place(add<ItemView>(BAG_KIND_CAILIAO, metaId_), {middle, height - 88});
    std::string lines = "merge_" + std::to_string(std::clamp<size_t>(recipe.size(), 2, 4)) + ".png";
    auto* branches = place(add<Sprite>(commonImage(lines)), {middle, height - 160});
    branches->setScale(Branches / std::max(branches->size().width, 1.0), 0.9);
    double pitch = Branches / static_cast<double>(recipe.size());
    for (size_t i = 0; i < recipe.size(); ++i) {
        double x = middle - Branches / 2 + pitch * (static_cast<double>(i) + 0.5);
        addPart(recipe[i], {x, height - 222}, PartScale);
    }
}

void MergeInfoView::mergeSuccCallback(std::function<void()> ended) {
    constexpr double Flight = 0.3;
    for (const Part& part : parts()) {
        auto* copy = add<ItemView>(part.need.kind, part.need.id);
        copy->setScale(PartScale);
        copy->setPosition(fromScreen(part.view->toScreen(middleOf(part.view))));
        copy->run(sequence({moveTo(Flight, target_->position(), Ease::SineIn), removeSelf()}));
    }
    after(Flight, [this, ended = std::move(ended)] {
        playEffect(this, target_->position(), {"cailiao_mc", "ui_material_merge"}, ended)->setScale(1.7);
    });
}
