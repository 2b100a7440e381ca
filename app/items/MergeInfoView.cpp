#include "items/MergeInfoView.h"

#include "engine/Armature.h"
#include "engine/Label.h"
#include "engine/NinePatch.h"
#include "engine/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/MetaDM.h"
#include "kit/Effect.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/icons/Awards.h"
#include "kit/icons/ItemView.h"
#include "kit/icons/NumberHelper.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double TargetScale = 0.8, PartScale = 0.6;
constexpr double Branches = 320; // width of the lines that join the parts
constexpr Color Short = {226, 92, 10};

} // namespace

Ref<Node> createCostLine(std::string_view caption, double coins) {
    auto line = make<Node>();
    auto* words = place(line->add<Label>(caption, FONTS_SIZE_SMALL, Hue::Brown), {0, 18}, Left);
    Ref<Node> cost =
        createAwardLine({{BAG_KIND_COIN, 0, coins}}, coins > session<Lord>().coin ? Short : Hue::Ink);
    line->addChild(place(cost.get(), {words->size().width + 8, 18}));
    line->setAnchor(Center);
    line->setSize({words->size().width + 8 + cost->size().width, 36});
    return line;
}

MergeInfoView::MergeInfoView(Size size, std::string_view title, int64_t metaId,
                             std::function<void(const Award&)> opened)
    : metaId_(metaId)
    , opened_(std::move(opened)) {
    setAnchor(Center);
    setSize(size);
    place(add<NinePatch>(commonImage("info_bg_76.png"), size), middleOf(this));
    place(add<Label>(title, FONTS_SIZE_SMALL, Hue::Ink), {size.width / 2, size.height - 26}, Center);
    Ref<Node> cost = createCostLine(text("HeroText", 105), MetaDM::getMetaMergeCost(metaId));
    addChild(place(cost.get(), {size.width / 2, 28}));
    addParts();
    showCounts();
    for (std::string_view event : {MaterialEvent, PieceEvent})
        NotificationData::bindUpdate(this, event, [this] { showCounts(); });
}

void MergeInfoView::dropCallbacks() {
    opened_ = {};
    Node::dropCallbacks();
}

void MergeInfoView::addParts() {
    const std::vector<Award>& recipe = MetaDM::getMergeTable(metaId_);
    double middle = size().width / 2, height = size().height;
    if (recipe.size() == 1) {
        double row = height / 2 + 12;
        target_ = place(add<ItemView>(BAG_KIND_CAILIAO, metaId_), {middle - 96, row});
        place(add<Sprite>(commonImage("arrow_4.png")), {middle + 2, row})->setMirrored(true);
        addPart(recipe[0], {middle + 96, row}, TargetScale);
    } else {
        target_ = place(add<ItemView>(BAG_KIND_CAILIAO, metaId_), {middle, height - 98});
        auto* lines = add<Sprite>(
            commonImage("merge_" + std::to_string(std::clamp<size_t>(recipe.size(), 2, 4)) + ".png"));
        place(lines, {middle, height - 178})->setScale(Branches / std::max(lines->size().width, 1.0), 0.9);
        double pitch = Branches / static_cast<double>(recipe.size());
        for (size_t i = 0; i < recipe.size(); ++i)
            addPart(recipe[i], {middle - Branches / 2 + pitch * (static_cast<double>(i) + 0.5), height - 240},
                    PartScale);
    }
    target_->setScale(TargetScale);
    target_->showTip();
}

void MergeInfoView::addPart(const Award& need, Vec2 at, double scale) {
    auto view = make<ItemView>(need.kind, need.id);
    ItemView* shown = view.get();
    if (opened_) {
        auto* button = place(add<ScaleButton>(view), at);
        button->setScale(scale);
        button->whenTapped([this, need] {
            if (auto opened = opened_) opened(need);
        });
    } else {
        addChild(place(shown, at));
        shown->setScale(scale);
        shown->showTip();
    }
    auto* count = place(add<Node>(), at - Vec2{0, scale * shown->size().height / 2 + 16});
    parts_.push_back({need, shown, count});
}

void MergeInfoView::showCounts() {
    for (const Part& part : parts_) {
        part.count->removeAllChildren();
        double held = BagBO::count(part.need.kind, part.need.id);
        Ref<Node> words = NumberHelper::createMergeNumberView(held, part.need.count);
        part.count->addChild(place(words.get(), {}, Center));
    }
}

bool MergeInfoView::getUpgrateFlag() const {
    return !parts_.empty() && std::all_of(parts_.begin(), parts_.end(), [](const Part& part) {
        return BagBO::count(part.need.kind, part.need.id) >= part.need.count;
    });
}

void MergeInfoView::mergeSuccCallback(std::function<void()> ended) {
    constexpr double Flight = 0.3;
    for (const Part& part : parts_) {
        auto* copy = add<ItemView>(part.need.kind, part.need.id);
        copy->setScale(PartScale);
        copy->setPosition(fromScreen(part.view->toScreen(middleOf(part.view))));
        copy->run(sequence({moveTo(Flight, target_->position(), Ease::SineIn), removeSelf()}));
    }
    after(Flight, [this, ended = std::move(ended)] {
        playEffect(this, target_->position(), {"cailiao_mc", "ui_material_merge"}, ended)->setScale(1.7);
    });
}
