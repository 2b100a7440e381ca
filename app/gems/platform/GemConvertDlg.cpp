#include "gems/platform/GemConvertDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/items/GemDM.h"
#include "gamedata/items/MetaDM.h"
#include "gems/EmptySlot.h"
#include "gems/StockList.h"
#include "gems/platform/GemConvertResultDlg.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "player/heroes/GemBO.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "tables/Texts.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <utility>

namespace {

constexpr double Middle = PairDialog::Sheet.width / 2;
constexpr Vec2 Ring = {Middle, 296};
constexpr double RingRadius = 136, SlotScale = 0.76;
constexpr Size WideButton = {176, 64};

int qualityOf(int64_t materialId) {
    return MetaDM::getMetaData(materialId)["quality"].toInt32();
}

/// Materials of a quality, the most plentiful first.
std::vector<Award> listMaterials(int quality) {
    std::vector<Award> materials = BagBO::getBagsByKind(BAG_KIND_CAILIAO);
    std::erase_if(materials, [quality](const Award& each) { return qualityOf(each.id) != quality; });
    std::sort(materials.begin(), materials.end(), [](const Award& a, const Award& b) {
        return a.count != b.count ? a.count > b.count : a.id < b.id;
    });
    return materials;
}

/// So many units, each from what is most plentiful at that moment; none at all when there are too few.
std::vector<Award> pick(std::vector<Award> stocks, double units) {
    std::vector<Award> picked;
    for (; units > 0; --units) {
        auto most = std::max_element(stocks.begin(), stocks.end(),
                                     [](const Award& a, const Award& b) { return a.count < b.count; });
        if (most == stocks.end() || most->count <= 0) return {};
        --most->count;
        picked.push_back({most->kind, most->id, 1});
    }
    return mergeAwards(picked);
}

} // namespace

GemConvertDlg::GemConvertDlg(std::function<void()> seekAgain) {
    Table::Row npc = GemDM::getNpcById(GemBO::getNpc().npcId);
    together_ = std::max(npc["totalNum"].toInt32(), 1);
    success_ = npc["success"].toReal();
    addStocks();
    auto* left = place(right()->add<Label>("", FONTS_SIZE_SMALL, Hue::Brown), {34, Sheet.height - 50}, Left);
    follow(
        left, [] { return GemBO::getNpc().left; },
        [left](int count) { left->setText(text("GemText", 1) + std::to_string(count)); });
    auto* again = right()->add<MenuButton>(
        "btn_1", [this, seekAgain = std::move(seekAgain)] { startCloseDialog(seekAgain); },
        text("GemText", 39));
    place(again, {Sheet.width - 88, Sheet.height - 50})->setScale(0.84);
    showSingle();
    follow(
        this, [] { return BagBO::getBagsByKind(BAG_KIND_CAILIAO); }, [this](const auto&) { countStocks(); });
}

void GemConvertDlg::addStocks() {
    std::vector<std::string> captions;
    for (int quality = 1; quality <= 4; ++quality) captions.push_back(textItem("GemText", 47, quality));
    Rect place = {34, 34, Sheet.width - 68, Sheet.height - 120};
    pages_ =
        left()->add<MultiPageView>(place, captions, MultiPageView::Fill(), MultiPageView::VIEW_STYLE_SMALL);
    for (size_t i = 0; i < stocks_.size(); ++i) {
        pages_->setPageIndex(i);
        Node* page = pages_->getPage(i);
        page->add<NinePatch>(commonImage("info_bg_76.png"), Size{place.width, place.height})
            ->setAnchor(LowerLeft);
        stocks_[i] = page->add<StockList>(Rect{4, 8, place.width - 8, place.height - 16},
                                          listMaterials(static_cast<int>(i) + 1),
                                          [this](const Award& material) { choose(material); });
        stocks_[i]->setMark(make<NinePatch>(commonImage("chose_bg_1.png"), Size{128, 128}));
    }
    pages_->setPageIndex(0);
}

StockList* GemConvertDlg::stockOf(int64_t materialId) {
    return stocks_[std::clamp(qualityOf(materialId), 1, 4) - 1];
}

int GemConvertDlg::quality() const {
    if (!heap_.empty()) return qualityOf(heap_.front().id);
    for (int64_t material : slots_)
        if (material > 0) return qualityOf(material);
    return 0;
}

double GemConvertDlg::gathered() const {
    double units = 0;
    for (int64_t material : slots_) units += material > 0;
    for (const Award& material : heap_) units += material.count;
    return units;
}

void GemConvertDlg::choose(const Award& material) {
    bool full = gathered() >= wanted();
    if (full || (quality() > 0 && qualityOf(material.id) != quality())) {
        pulseSlots();
        return Toast::show(text("GemText", full ? 44 : 45));
    }
    stockOf(material.id)->add(material.id, -1);
    if (several_) {
        heap_.push_back({material.kind, material.id, 1});
        heap_ = mergeAwards(heap_);
        return showSeveral();
    }
    *std::find(slots_.begin(), slots_.end(), 0) = material.id;
    showSlots();
}

void GemConvertDlg::putBack(std::vector<Award> materials) {
    for (const Award& material : materials) stockOf(material.id)->add(material.id, material.count);
}

void GemConvertDlg::countStocks() {
    auto left = [this](int64_t id) {
        double count = BagBO::count(BAG_KIND_CAILIAO, id);
        for (int64_t material : slots_) count -= material == id;
        for (const Award& material : heap_) count -= material.id == id ? material.count : 0;
        return count;
    };
    auto isGone = [&left](int64_t id) { return id > 0 && left(id) < 0; };
    if (std::ranges::any_of(slots_, isGone) || std::ranges::any_of(heap_, isGone, &Award::id)) {
        slots_ = {};
        heap_ = {};
        showSingle();
    }
    for (StockList* stock : stocks_)
        for (const Award& each : std::vector(stock->stacks()))
            if (double change = left(each.id) - each.count; change != 0) stock->add(each.id, change);
}

Node* GemConvertDlg::renewPanel() {
    if (panel_) panel_->remove();
    panel_ = right()->add<Node>();
    panel_->setSize(Sheet);
    std::string chance = text("GemText", 15) + NumberHelper::whole(success_) + "%";
    place(panel_->add<Label>(chance, FONTS_SIZE_SMALL, Hue::Seal), {34, Sheet.height - 84}, Left);
    convert_ = nullptr;
    content_ = panel_->add<Node>();
    return panel_;
}

void GemConvertDlg::showSingle() {
    several_ = false;
    seen_ = {};
    renewPanel();
    auto* light = place(panel_->add<Sprite>(commonImage("light_3.png")), Ring);
    light->setZ(-1);
    light->setScale(0.9);
    light->run(repeatForever(rotateBy(3, 360)));
    convert_ = panel_->add<MenuButton>(
        "btn_2", [this] { convertOne(); }, text("GemText", 48));
    place(convert_, Ring)->setScale(0.8);
    place(panel_->add<MenuButton>(
              ButtonLook("btn_14", WideButton), [this] { fillSlots(); }, text("GemText", 49)),
          {Middle - 94, 66});
    place(panel_->add<MenuButton>(
              ButtonLook("btn_14", WideButton), [this] { startSeveral(); },
              fill(text("GemText", 50), {together_})),
          {Middle + 94, 66});
    showSlots();
}

void GemConvertDlg::showSlots() {
    constexpr double FullTurn = 2 * 3.14159265358979;
    content_->removeAllChildren();
    for (size_t i = 0; i < slots_.size(); ++i) {
        double angle = FullTurn * static_cast<double>(i) / PerConversion;
        Vec2 at = Ring + Vec2{RingRadius * std::sin(angle), RingRadius * std::cos(angle)};
        Ref<Node> view;
        if (slots_[i] > 0)
            view = make<ItemView>(BAG_KIND_CAILIAO, slots_[i]);
        else
            view = createEmptySlot("info_bg_12.png", 20);
        place(content_->add<ScaleButton>(view, [this, i] { emptySlot(i); }), at)->setScale(SlotScale);
        if (slots_[i] == 0 || slots_[i] == seen_[i]) continue;
        view->setScale(0.5);
        view->run(sequence({scaleTo(0.12, 1.1), scaleTo(0.25, 1)}));
    }
    seen_ = slots_;
    convert_->setEnabled(gathered() >= PerConversion);
}

void GemConvertDlg::pulseSlots() {
    if (several_) return;
    for (size_t i = 0; i < slots_.size(); ++i)
        if (slots_[i] > 0)
            content_->children()[i]->run(sequence(
                {scaleTo(0.1, 0.95 * SlotScale), scaleTo(0.12, 1.2 * SlotScale), scaleTo(0.12, SlotScale)}));
}

void GemConvertDlg::emptySlot(size_t slot) {
    int64_t material = std::exchange(slots_[slot], 0);
    if (material == 0) return;
    putBack({{BAG_KIND_CAILIAO, material, 1}});
    showSlots();
    const Ref<Node>& empty = content_->children()[slot];
    auto* leaving = place(empty->add<ItemView>(BAG_KIND_CAILIAO, material), middleOf(empty.get()));
    leaving->run(sequence({scaleTo(0.1, 0.95), scaleTo(0.15, 1.3), removeSelf()}));
}

void GemConvertDlg::fillSlots() {
    double missing = PerConversion - gathered();
    if (missing <= 0) return;
    int wantedQuality = quality() > 0 ? quality() : static_cast<int>(pages_->getPageIndex()) + 1;
    StockList* stock = stocks_[wantedQuality - 1];
    std::vector<Award> picked = pick(stock->stacks(), missing);
    if (picked.empty()) return Toast::show(textItem("GemText", 47, wantedQuality) + text("GemText", 46));
    for (const Award& material : picked) {
        stock->add(material.id, -material.count);
        for (double unit = 0; unit < material.count; ++unit)
            *std::find(slots_.begin(), slots_.end(), 0) = material.id;
    }
    showSlots();
}

void GemConvertDlg::convertOne() {
    std::vector<Award> materials;
    for (int64_t material : slots_) materials.push_back({BAG_KIND_CAILIAO, material, 1});
    GemBO::asynConvert(mergeAwards(materials), {this, [this](const GemBO::Conversions& conversions) {
                                                    slots_ = {};
                                                    Listener<> seen = {this, [this] { clearSlots(); }};
                                                    make<GemConvertResultDlg>(conversions, seen)->open();
                                                }});
}

void GemConvertDlg::clearSlots() {
    constexpr double Growing = 0.12;
    if (GemBO::getNpc().left <= 0) return startCloseDialog();
    for (const Ref<Node>& slot : content_->children()) slot->run(scaleTo(Growing, 1.15 * SlotScale));
    content_->after(Growing, [this] { showSlots(); });
}

void GemConvertDlg::startSeveral() {
    if (GemBO::getNpc().left < together_) return Toast::show(fill(text("GemText", "tooFewTimes"), {together_}));
    int wantedQuality = quality() > 0 ? quality() : static_cast<int>(pages_->getPageIndex()) + 1;
    StockList* stock = stocks_[wantedQuality - 1];
    // What lies in the slots counts as well.
    std::vector<Award> all = stock->stacks();
    for (Award& material : all)
        material.count += static_cast<double>(std::count(slots_.begin(), slots_.end(), material.id));
    std::vector<Award> picked = pick(all, together_ * PerConversion);
    if (picked.empty()) return Toast::show(textItem("GemText", 47, wantedQuality) + text("GemText", 46));
    for (size_t i = 0; i < slots_.size(); ++i)
        if (slots_[i] > 0) putBack({{BAG_KIND_CAILIAO, std::exchange(slots_[i], 0), 1}});
    for (const Award& material : picked) stock->add(material.id, -material.count);
    heap_ = picked;
    several_ = true;
    showSeveral();
    // The button that uses them all up lies where this was asked for.
    ManagerUI::outlastDoubleTap(panel_);
}

void GemConvertDlg::showSeveral() {
    renewPanel();
    std::string total =
        text("GemText", 37) + NumberHelper::whole(gathered()) + "/" + std::to_string(together_ * PerConversion);
    place(panel_->add<Label>(total, FONTS_SIZE_SMALL, Hue::Ink), {34, Sheet.height - 116}, Left);
    Rect area = {30, 112, Sheet.width - 60, 336};
    auto* bed = panel_->add<NinePatch>(commonImage("info_bg_76.png"), Size{area.width, area.height});
    place(bed, {area.x, area.y}, LowerLeft);
    auto* list = bed->add<CardList<Award>>(
        Rect{6, 8, area.width - 12, area.height - 16}, 4, 92, [](Node* card, const Award& material) {
            place(card->add<ItemView>(material), middleOf(card))->setScale(0.7);
        });
    list->whenTapped([this](const Award& material) { takeFromSeveral(material); });
    list->fill(heap_);
    place(panel_->add<MenuButton>(
              "btn_1",
              [this] {
                  putBack(std::exchange(heap_, {}));
                  showSingle();
              },
              text("GemText", 51)),
          {Middle - 94, 66});
    place(panel_->add<MenuButton>(
              "btn_2", [this] { convertSeveral(); }, text("GemText", 40)),
          {Middle + 90, 66});
}

void GemConvertDlg::takeFromSeveral(const Award& material) {
    putBack({{material.kind, material.id, 1}});
    for (Award& each : heap_)
        if (each.id == material.id) --each.count;
    std::erase_if(heap_, [](const Award& each) { return each.count <= 0; });
    showSeveral();
}

void GemConvertDlg::convertSeveral() {
    if (gathered() < wanted()) return Toast::show(fill(text("GemText", 52), {together_}));
    GemBO::asynConvert(heap_, {this, [this](const GemBO::Conversions& conversions) {
                                   heap_ = {};
                                   Listener<> seen = {this, [this] { startCloseDialog(); }};
                                   make<GemConvertResultDlg>(conversions, seen)->open();
                               }});
}
