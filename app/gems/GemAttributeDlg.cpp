#include "gems/GemAttributeDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/AttributeDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gems/Advice.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/PageArrow.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ScrollPage.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size FullBoard = {878, 536}, BriefBoard = {878, 400};
constexpr Rect Steps = {124, 22, 630, 170};
constexpr double TitleRow = 210;
constexpr double Column = 300; // of the gem itself, beside its set and its skill
constexpr int Qualities = 4, Stars = 3;

/// Every step of a gem, from the lowest.
std::vector<const Gem*> listSteps(int64_t gemId) {
    std::vector<const Gem*> steps;
    for (int quality = 1; quality <= Qualities; ++quality)
        for (int star = 1; star <= Stars; ++star)
            if (const Gem* gem = GemDM::getGem(gemId, quality, star)) steps.push_back(gem);
    return steps;
}

void drawStep(Node* page, const Gem& gem) {
    constexpr size_t PerColumn = 6;
    constexpr double ValueColumn = 156; // right of the longest name
    size_t i = 0;
    for (const auto& [id, value] : gem.total) {
        double x = page->size().width / 2 + (i < PerColumn ? -240 : 40);
        double y = page->size().height - 20 - 26 * static_cast<double>(i % PerColumn);
        place(page->add<Label>(AttributeDM::getAttribute(id).name + " :", FONTS_SIZE_SMALL, Hue::Cream), {x, y},
              Left);
        place(page->add<Label>(AttributeDM::formatBonus(id, value), FONTS_SIZE_SMALL, Hue::Good),
              {x + ValueColumn, y}, Left);
        ++i;
    }
}

Node* addPanel(Node* board, Rect area, int title) {
    auto* panel = place(board->add<NinePatch>(commonImage("info_bg_8.png"), Size{area.width, area.height}),
                        {area.x, area.y}, LowerLeft);
    place(panel->add<Label>(text("GemText", title), FONTS_SIZE_SMALL, textColor("GemText", 26)),
          {16, area.height - 20}, Left);
    return panel;
}

} // namespace

GemAttributeDlg::GemAttributeDlg(int64_t keyId, Extent extent)
    : BaseDialog("dlg_bg_3.png", {.size = extent == Full ? FullBoard : BriefBoard}) {
    closeOutside();
    const Gem* gem = GemDM::getGemByKeyId(keyId);
    if (!gem) return;
    addGem(*gem, extent);
    if (extent == Full) {
        addSet(heroKind(gem->heroId));
        addSkill(heroKind(gem->heroId));
    }
    addSteps(*gem);
}

void GemAttributeDlg::addGem(const Gem& gem, Extent extent) {
    double top = bg()->size().height;
    Ref<Node> plate = createHeroPlate(findOwner(gem.heroId));
    bg()->addChild(place(plate.get(), {36, top - 52}, Left));
    place(bg()->add<ItemView>(BAG_KIND_GEM, gem.keyId), {extent == Brief ? 100 : Column / 2 + 36, top - 142});
    std::string about = BagBO::getItemInfo(BAG_KIND_GEM, gem.keyId).desc;
    auto* name = bg()->add<Label>(gem.gemName, FONTS_SIZE_MEDIUM, Hue::quality(gem.quality));
    auto* words = bg()->add<Label>(about, extent == Brief ? FONTS_SIZE_MEDIUM : FONTS_SIZE_SMALL, Hue::Cream);
    if (extent == Brief) {
        place(name, {176, top - 100}, Left);
        words->setBox({580, 70});
        place(words, {176, top - 120}, UpperLeft);
        return;
    }
    place(name, {Column / 2 + 36, top - 220}, Center);
    words->setBox({Column, 0});
    words->setAlign(Align::Center);
    place(words, {Column / 2 + 36, top - 238}, Top);
}

void GemAttributeDlg::addSet(const HeroKind& hero) {
    Node* panel = addPanel(bg(), {356, 350, 478, 150}, 26);
    for (int pos = 1; pos <= 3; ++pos) {
        const Gem* gem = GemDM::getHeroGem(hero.heroId, pos);
        if (!gem) continue;
        auto* view = place(panel->add<ItemView>(BAG_KIND_GEM, gem->keyId), {174 + 114.0 * (pos - 1), 75});
        view->deleteGemStar();
        view->extendItemViewToShowTipInfo();
        view->setScale(0.9);
    }
}

void GemAttributeDlg::addSkill(const HeroKind& hero) {
    Node* panel = addPanel(bg(), {356, 224, 478, 118}, 27);
    const Skill* skill = SkillDM::getData(hero.skills[4]);
    if (!skill) return;
    auto* icon = place(panel->add<Sprite>(SkillDM::getSkillAsset(*skill)), {54, 46});
    icon->setScale(70 / std::max(icon->size().height, 1.0));
    place(panel->add<Label>(skill->skillName, FONTS_SIZE_SMALL, Hue::Gold), {104, 98}, Left);
    auto* about = panel->add<Label>(skill->descs, FONTS_SIZE_TINY, Hue::Cream);
    about->setBox({360, 0});
    place(about, {104, 82}, UpperLeft);
}

void GemAttributeDlg::addSteps(const Gem& gem) {
    steps_ = listSteps(gem.gemId);
    double middle = bg()->size().width / 2;
    place(bg()->add<NinePatch>(commonImage("info_bg_8.png"), Size{Steps.width + 20, Steps.height + 8}),
          {middle, Steps.y + Steps.height / 2});
    pages_ = bg()->add<ScrollPage>(Steps);
    pages_->fill(steps_, [](Cell* page, const Gem* step) { drawStep(page, *step); });
    pages_->whenShown([this](size_t step) { showTitle(step); });
    auto opened = std::find(steps_.begin(), steps_.end(), &gem);
    pages_->scrollToCell(opened == steps_.end() ? 0 : static_cast<size_t>(opened - steps_.begin()));
    for (int direction : {-1, 1})
        addPageArrow(
            bg(), {middle + direction * 372, Steps.y + Steps.height / 2}, direction,
            [this, direction] { turn(direction); }, "map_change_chapter");
}

void GemAttributeDlg::turn(int direction) {
    size_t step = pages_->getCurrentIndex() + static_cast<size_t>(direction);
    if (step < steps_.size()) pages_->scrollToCell(step, true);
}

void GemAttributeDlg::showTitle(size_t step) {
    if (step >= steps_.size()) return;
    const Gem& gem = *steps_[step];
    Ref<Node> next = make<Label>(coloredText("GemText", 82, {textItem("GemText", 47, gem.quality), gem.star}),
                                 FONTS_SIZE_SMALL);
    place(next.get(), {bg()->size().width / 2, TitleRow}, Center);
    // The old one fades before its place is taken.
    double wait = 0;
    if (title_) title_->run(sequence({fadeOut(wait = 0.15), removeSelf()}));
    next->setVisible(wait == 0);
    if (wait > 0) next->run(sequence({delay(wait), show()}));
    title_ = next.get();
    bg()->addChild(next);
}
