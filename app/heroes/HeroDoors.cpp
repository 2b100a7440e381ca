#include "heroes/HeroDoors.h"

#include "heroes/HeroUpgradeView.h"
#include "heroes/HeroView.h"
#include "player/HeroBO.h"
#include "shell/Doors.h"

namespace {

/// {itemId} to feed heroes with, {heroId} to stand first; both may be absent.
Ref<Node> heroView(const Value& data, const Doors::Answer&) {
    return make<HeroView>(HeroView::Options{data["itemId"].toInt(), data["heroId"].toInt()});
}

/// {heroId} for one of the player's own; {hero, owner} for another lord's: the hero as the server told it, the
/// lord as {portrait, level, name}.
Ref<Node> heroUpgradeView(const Value& data, const Doors::Answer&) {
    int64_t heroId = data["heroId"].toInt();
    if (heroId > 0) return make<HeroUpgradeView>(heroId, std::vector<int64_t>{heroId});
    const Value& owner = data["owner"];
    ShownHero::Owner lord = {static_cast<int>(owner["portrait"].toInt()),
                             static_cast<int>(owner["level"].toInt()), owner["name"].toText()};
    return make<HeroUpgradeView>(ShownHero(HeroBO::parseHeroTable(data["hero"]), lord));
}

} // namespace

void setHeroDoors() {
    Doors::set("HeroView", heroView);
    Doors::set("HeroUpgradeView", heroUpgradeView);
}
