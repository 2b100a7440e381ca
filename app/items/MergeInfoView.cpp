#include "items/MergeInfoView.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/Lord.h"
#include "gamedata/items/MetaDM.h"
#include "kit/Effect.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "player/BagBO.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <functional>

MergeInfoView::MergeInfoView(Size size, const ColoredText& title, int64_t metaId, Opened opened)
    : RecipeSheet(size, title, std::move(opened))
    , metaId_(metaId) {
    addCost(text("HeroText", 105), MetaDM::getMetaMergeCost(metaId));
    auto target = make<ItemView>(BAG_KIND_CAILIAO, metaId);
    target->extendItemViewToShowTipInfo();
    target_ = target.get();
    const std::vector<Award>& recipe = MetaDM::getMergeTable(metaId);
    if (recipe.size() == 1) {
        addSingle(target, recipe[0]);
        return;
    }
    std::vector<Vec2> places = addTarget(target, recipe.size());
    for (size_t i = 0; i < recipe.size(); ++i) addPart(recipe[i], places[i]);
}

void MergeInfoView::addSingle(Ref<Node> target, const Award& part) {
    constexpr double Scale = 0.8, Apart = 96;
    Vec2 middle = middleOf(this) + Vec2{0, 12};
    addChild(place(target.get(), middle - Vec2{Apart, 0}));
    target->setScale(Scale);
    place(add<Sprite>(commonImage("arrow_4.png")), middle)->setMirrored(true);
    addPart(part, middle + Vec2{Apart, 0}, Scale);
}

void MergeInfoView::merge(std::string_view shortage, std::function<void()> merged,
                          std::function<void()> ended) {
    if (!complete()) return Toast::show(shortage);
    if (MetaDM::getMetaMergeCost(metaId_) > session<Lord>().coin) return ManagerUI::addBuyCoinTipDialog();
    BagBO::asynMergeMeta(metaId_, {this, [this, merged = std::move(merged), ended = std::move(ended)] {
                                       if (merged) merged();
                                       mergeSuccCallback(ended);
                                   }});
}

void MergeInfoView::mergeSuccCallback(std::function<void()> ended) {
    constexpr double Flight = 0.3;
    for (const Part& part : parts()) {
        auto* copy = add<ItemView>(part.need.kind, part.need.id);
        copy->setScale(0.6);
        copy->setPosition(fromScreen(part.view->toScreen(middleOf(part.view))));
        copy->run(sequence({moveTo(Flight, target_->position(), Ease::SineIn), removeSelf()}));
    }
    after(Flight, [this, ended = std::move(ended)] {
        playEffect(this, target_->position(), {"cailiao_mc", "ui_material_merge"}, ended)->setScale(1.7);
    });
}
