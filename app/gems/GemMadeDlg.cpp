#include "gems/GemMadeDlg.h"

#include "gamedata/heroes/Hero.h"
#include "gamedata/heroes/HeroKind.h"
#include "gems/Advice.h"
#include "gems/GemRecipeView.h"
#include "gems/GemResultDlg.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "player/BagBO.h"
#include "player/heroes/GemBO.h"
#include "tables/Texts.h"

GemMadeDlg::GemMadeDlg(int64_t modelId)
    : modelId_(modelId) {
    std::optional<GemDM::Model> model = GemDM::getGemModelByModelId(modelId);
    if (!model) return;
    advise(*model);
    auto* recipe = right()->add<GemRecipeView>(
        *model->gem, std::vector<Award>{{BAG_KIND_GEM_HANDBOOK, modelId, 1}, model->cost.cream});
    place(recipe, {Sheet.width / 2, 328});
    recipe->addNote(BagBO::getItemInfo(BAG_KIND_GEM, model->gem->keyId).desc);
    auto* button = right()->add<MenuButton>(
        "btn_2", [this] { makeGem(); }, text("GemText", 11));
    place(button, {Sheet.width / 2, 66});
    // When an answer was lost, only a reload tells that the model is used up.
    closeWhen([modelId] { return BagBO::count(BAG_KIND_GEM_HANDBOOK, modelId) == 0; });
}

void GemMadeDlg::advise(const GemDM::Model& model) {
    HeroTable owner = findOwner(model.gem->heroId);
    if (GemBO::canPay(model.cost.cream))
        return addAdvice(left(), owner, true,
                         fill(text("GemText", 79), {owner.kind->heroName, model.gem->gemName}));
    addAdvice(left(), owner, false, fill(text("GemText", 80), {model.gem->gemName}));
    addWayToStars(left(), this);
}

void GemMadeDlg::makeGem() {
    std::optional<GemDM::Model> model = GemDM::getGemModelByModelId(modelId_);
    if (!GemBO::canPay(model->cost.cream)) return Toast::show(text("GemText", 23));
    GemBO::asynMade(modelId_, {this, [this, gem = model->gem](bool success) {
                                   startCloseDialog([gem, success] {
                                       (success ? GemResultDlg::made(*gem) : GemResultDlg::failed())->open();
                                   });
                               }});
}
