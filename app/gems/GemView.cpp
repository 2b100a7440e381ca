#include "gems/GemView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/LordDM.h"
#include "gamedata/heroes/Hero.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/GemDM.h"
#include "gems/GemAttributeDlg.h"
#include "gems/GemMadeDlg.h"
#include "gems/GemUpgradeDlg.h"
#include "gems/HeroEquipGemDlg.h"
#include "gems/RulesButton.h"
#include "gems/platform/ZhanXingTaiView.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "player/BagBO.h"
#include "player/Impossible.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>
#include <functional>

namespace {

enum Page : size_t { Models, Creams, Worn, Loose };

std::vector<Award> listWorn() {
    std::vector<Award> gems;
    for (const HeroTable& hero : session<Roster>().heroes)
        for (int64_t key : hero.gemKey)
            if (key > 0) gems.push_back({BAG_KIND_GEM, key, 1});
    return gems;
}

std::vector<std::vector<Award>> readGems() {
    std::vector<Award> loose = BagBO::getBagsByKind(BAG_KIND_GEM);
    std::sort(loose.begin(), loose.end(), [](const Award& a, const Award& b) { return a.id < b.id; });
    return {BagBO::getBagsByKind(BAG_KIND_GEM_HANDBOOK), BagBO::getBagsByKind(BAG_KIND_GEM_CREAM), listWorn(),
            std::move(loose)};
}

/// Whether its hero wears this gem already, at whatever star.
bool isWorn(const Gem& gem) {
    const HeroTable* hero = session<Roster>().find(gem.heroId);
    const Gem* worn = hero ? GemDM::getGemByKeyId(hero->gemKey[gem.pos - 1]) : nullptr;
    return worn && worn->gemId == gem.gemId;
}

void equip(const Gem& gem) {
    const HeroTable* hero = session<Roster>().find(gem.heroId);
    int level = ModuleOpen(MODULE_GEM).heroLv;
    if (isWorn(gem)) return Toast::show(text("GemText", 53));
    if (!hero) return Toast::show(fill(text("GemText", 54), {heroKind(gem.heroId).heroName}));
    if (hero->heroLv < level) return Toast::show(fill(text("GemText", 35), {level}));
    make<HeroEquipGemDlg>(gem.heroId, gem.pos)->open();
}

void drawEmpty(Node* middle) {
    auto words = [](int number) { return textItem("GemText", "empty", number); };
    place(middle->add<Sprite>(commonImage("icon_jiong.png")), {0, 100});
    place(middle->add<Label>(words(1), FONTS_SIZE_MEDIUM, Hue::Gold), {0, 26}, Center);
    place(middle->add<Label>(words(2), FONTS_SIZE_MEDIUM, Hue::Gold), {0, -12}, Center);
    auto leave = [] { UIDirector::pushUI(make<ZhanXingTaiView>()); };
    place(middle->add<MenuButton>("btn_2", leave, words(3)), {0, -84});
}

} // namespace

GemView::GemView()
    : ItemPagesView("GemView",
                    {text("GemText", 4), text("GemText", 5), text("GemText", 3), text("GemText", 12)},
                    ItemPages::VIEW_STYLE_NORMAL) {
    addRulesButton(this, 77);
    pages_->whenEmpty([](Node* middle, size_t page) {
        if (page == Models || page == Creams) drawEmpty(middle);
    });
    showItems(readGems);
}

void GemView::tellAbout(const Award& item) {
    if (BagBO::getItemInfo(item.kind, item.id).name.empty())
        reportImpossible(fill("[宝物] GemView:createItemDetailView prop is NULL!!! kind is %d, id is %d",
                              {item.kind, item.id}));
    addSummary(item, pages_->getPageIndex() == Worn ? std::optional<double>(1) : std::nullopt);
    std::optional<GemDM::Model> model;
    if (item.kind == BAG_KIND_GEM_HANDBOOK) model = GemDM::getGemModelByModelId(item.id);
    const Gem* gem = model ? model->gem : item.kind == BAG_KIND_GEM ? GemDM::getGemByKeyId(item.id) : nullptr;
    if (gem) tellOwner(*gem, model.has_value());
    addActions(item.id);
}

void GemView::tellOwner(const Gem& gem, bool isModel) {
    const std::string& caption = isModel ? text("GemText", "ownerOfModel") : text("GemText", 6);
    auto* label = place(sheet_->add<Label>(caption, FONTS_SIZE_SMALL, Hue::Brown), {20, 142}, Left);
    place(sheet_->add<Label>(heroKind(gem.heroId).heroName, FONTS_SIZE_SMALL, Hue::Leaf),
          {22 + label->size().width, 142}, Left);
    // Only a gem that still waits for its hero calls for notice.
    ColoredText state = isWorn(gem) ? ColoredText{text("GemText", 29), Hue::Brown} : coloredText("GemText", 7);
    place(sheet_->add<Label>(state, FONTS_SIZE_TINY), {14, 110}, Left);
}

void GemView::addActions(int64_t id) {
    struct Action {
        int caption;
        std::function<void()> act;
    };
    std::vector<Action> actions;
    size_t page = pages_->getPageIndex();
    if (page == Models) actions = {{11, [id] { make<GemMadeDlg>(id)->open(); }}};
    if (page == Worn || page == Loose)
        actions = {{8, [id] { make<GemAttributeDlg>(id)->open(); }},
                   {9, [id, worn = page == Worn] { make<GemUpgradeDlg>(id, worn)->open(); }}};
    if (page == Loose)
        actions.push_back({10, [id] {
                               if (const Gem* gem = GemDM::getGemByKeyId(id)) equip(*gem);
                           }});
    double pitch = (Sheet.width - 16) / static_cast<double>(actions.size());
    for (size_t i = 0; i < actions.size(); ++i) {
        // The last one is what the page is for.
        ButtonLook look(i + 1 == actions.size() ? "btn_2" : "btn_1", ButtonSize);
        auto* button = sheet_->add<MenuButton>(look, actions[i].act, text("GemText", actions[i].caption));
        place(button, {8 + pitch * (static_cast<double>(i) + 0.5), 50});
        button->setScale(std::min(1.0, (pitch - 4) / ButtonSize.width));
    }
}
