#include "items/RecipeSheet.h"

#include "engine/Label.h"
#include "engine/NinePatch.h"
#include "gamedata/Lord.h"
#include "items/MergeInfoView.h"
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

#include <algorithm>

namespace {

constexpr Color Short = {226, 92, 10};

/// "升级花费: 500" with its coin, orange when the player can't pay it.
Ref<Node> createCostLine(std::string_view caption, double coins) {
    auto line = make<Node>();
    auto* words = place(line->add<Label>(caption, FONTS_SIZE_SMALL, Hue::Brown), {0, 18}, Left);
    double width = words->size().width + 8;
    Ref<Node> cost =
        createAwardLine({{BAG_KIND_COIN, 0, coins}}, coins > session<Lord>().coin ? Short : Hue::Ink);
    line->addChild(place(cost.get(), {width, 18}));
    line->setAnchor(Center);
    line->setSize({width + cost->size().width, 36});
    return line;
}

bool isShort(const Award& need) {
    return BagBO::count(need.kind, need.id) < need.count;
}

} // namespace

RecipeSheet::RecipeSheet(Size size, std::string_view title, std::string_view costCaption, double coins,
                         Opened opened)
    : opened_(std::move(opened)) {
    setAnchor(Center);
    setSize(size);
    place(add<NinePatch>(commonImage("info_bg_76.png"), size), middleOf(this));
    place(add<Label>(title, FONTS_SIZE_SMALL, Hue::Ink), {size.width / 2, size.height - 26}, Center);
    addChild(place(createCostLine(costCaption, coins).get(), {size.width / 2, 28}));
    for (std::string_view event : {MaterialEvent, PieceEvent})
        NotificationData::bindUpdate(this, event, [this] {
            for (const Part& part : parts_) showCount(part);
        });
}

void RecipeSheet::dropCallbacks() {
    opened_ = {};
    Node::dropCallbacks();
}

void RecipeSheet::addPart(const Award& need, Vec2 at, double scale) {
    auto view = make<ItemView>(need.kind, need.id);
    if (opened_) {
        auto* button = place(add<ScaleButton>(view), at);
        button->setScale(scale);
        button->whenTapped([this, need] {
            if (auto opened = opened_) opened(need);
        });
    } else {
        addChild(place(view.get(), at));
        view->setScale(scale);
        view->showTip();
    }
    auto* count = place(add<Node>(), at - Vec2{0, scale * view->size().height / 2 + 14});
    parts_.push_back({need, view.get(), count});
    showCount(parts_.back());
}

void RecipeSheet::showCount(const Part& part) {
    part.count->removeAllChildren();
    Ref<Node> words =
        NumberHelper::createMergeNumberView(BagBO::count(part.need.kind, part.need.id), part.need.count);
    part.count->addChild(place(words.get(), {}, Center));
}

bool RecipeSheet::complete() const {
    return !parts_.empty() && !lastShort();
}

Node* RecipeSheet::lastShort() const {
    auto part =
        std::find_if(parts_.rbegin(), parts_.rend(), [](const Part& part) { return isShort(part.need); });
    return part == parts_.rend() ? nullptr : part->view;
}
