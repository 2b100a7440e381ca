#include "heroes/HeroDoors.h"

#include "gamedata/heroes/HeroKind.h"
#include "heroes/HeroTujianDescView.h"
#include "heroes/HeroUpgradeView.h"
#include "heroes/HeroView.h"
#include "heroes/dialogs/RecruitAwardDlg.h"
#include "player/heroes/HeroRecord.h"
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
    HeroTable shown = HeroRecord::parseHeroTable(data["hero"]);
    if (shown.heroId == 0) return {};
    const Value& owner = data["owner"];
    ShownHero::Owner lord = {owner["portrait"].toInt32(), owner["level"].toInt32(), owner["name"].toText()};
    return make<HeroUpgradeView>(ShownHero(shown, lord));
}

/// {id, souls}: the hero, and the souls that came in its place if the player had it already.
Ref<Node> recruitAwardDlg(const Value& won, const Doors::Answer& closed) {
    auto tell = [closed] {
        if (closed) closed({});
    };
    return make<RecruitAwardDlg>(won["id"].toInt(), won["souls"].toReal(), tell);
}

/// {heroId, width, height}: a hero as a catalogue would show it.
Ref<Node> heroTujianDescView(const Value& page, const Doors::Answer&) {
    HeroTable hero;
    hero.kind = &heroKind(hero.heroId = page["heroId"].toInt(1));
    return make<HeroTujianDescView>(hero, Size{page["width"].toReal(500), page["height"].toReal(440)});
}

} // namespace

void setHeroDoors() {
    Doors::set("HeroView", heroView);
    Doors::set("HeroUpgradeView", heroUpgradeView);
    Doors::set("RecruitAwardDlg", recruitAwardDlg);
    Doors::set("HeroTujianDescView", heroTujianDescView);
}
