#include "kit/icons/RecipeSheet.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/icons/Awards.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

constexpr double Branches = 320;                                  // width of the lines that join the parts
constexpr double TargetRow = 88, BranchRow = 160, PartsRow = 222; // from the upper edge
constexpr Color TooDear = {250, 121, 37};

bool isShort(const Award& need) {
    return BagBO::count(need.kind, need.id) < need.count;
}

} // namespace

RecipeSheet::RecipeSheet(Size size, const ColoredText& title, Opened opened)
    : opened_(std::move(opened)) {
    setAnchor(Center);
    setSize(size);
    place(add<NinePatch>(commonImage("info_bg_76.png"), size), middleOf(this));
    place(add<Label>(title, FONTS_SIZE_SMALL), {size.width / 2, size.height - 24}, Center);
}

void RecipeSheet::addCost(std::string_view caption, double coins) {
    auto* line = add<Node>();
    auto show = [this, line, caption = std::string(caption), coins](bool tooDear) {
        line->removeAllChildren();
        auto* words = line->add<Label>(caption, FONTS_SIZE_SMALL, Hue::Brown);
        Ref<Node> cost = createAwardLine({{BAG_KIND_COIN, 0, coins}}, tooDear ? TooDear : Hue::Ink);
        double width = words->size().width + 8;
        double left = (size().width - width - cost->size().width) / 2;
        place(words, {left, 28}, Left);
        line->addChild(place(cost.get(), {left + width, 28}));
    };
    follow(
        line, [coins] { return coins > session<Lord>().coin; }, std::move(show));
}

std::vector<Vec2> RecipeSheet::addTarget(Ref<Node> target, size_t parts) {
    double middle = size().width / 2, top = size().height;
    addChild(place(target.get(), {middle, top - TargetRow}));
    target->setScale(0.8);
    std::string lines = "merge_" + std::to_string(std::clamp<size_t>(parts, 2, 4)) + ".png";
    auto* branches = place(add<Sprite>(commonImage(lines)), {middle, top - BranchRow});
    branches->setScale(Branches / std::max(branches->size().width, 1.0), 0.9);
    std::vector<Vec2> places;
    double pitch = Branches / static_cast<double>(parts);
    for (size_t i = 0; i < parts; ++i)
        places.push_back({middle - Branches / 2 + pitch * (static_cast<double>(i) + 0.5), top - PartsRow});
    return places;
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
        view->extendItemViewToShowTipInfo();
    }
    auto* count = place(add<Node>(), at - Vec2{0, scale * view->size().height / 2 + 14});
    parts_.push_back({need, view.get()});
    if (need.count <= 0) return;
    follow(
        count, [need] { return BagBO::count(need.kind, need.id); },
        [count, need](double held) {
            count->removeAllChildren();
            Ref<Node> words = NumberHelper::createMergeNumberView(held, need.count);
            count->addChild(place(words.get(), {}, Center));
        });
}

bool RecipeSheet::complete() const {
    return !parts_.empty() && !lastShort();
}

Node* RecipeSheet::lastShort() const {
    auto part =
        std::find_if(parts_.rbegin(), parts_.rend(), [](const Part& part) { return isShort(part.need); });
    return part == parts_.rend() ? nullptr : part->view;
}
