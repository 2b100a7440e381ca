#include "player/battle/LineupRelay.h"

#include "engine/world/Node.h"
#include "player/UserData.h"
#include "shell/Session.h"

#include <algorithm>
#include <vector>

namespace {

using LineupRelay::Part;

struct Widget {
    Part part;
    Handle<Node> node;
    std::function<void(const FightEvent&)> listener;
};

struct Widgets {
    std::vector<Widget> all;
    Handle<Node> lineup;
    LineupRelay::Places places;
};

/// The listeners may open and close widgets.
void tellAll(const FightEvent& event, std::initializer_list<Part> parts) {
    const std::vector<Widget> widgets = session<Widgets>().all;
    for (Part part : parts)
        for (const Widget& widget : widgets)
            if (widget.part == part && widget.node) widget.listener(event);
}

bool isForFight(FightEventKind kind) {
    return kind == FightEventOnHeroForFightInHeroListView || kind == FightEventOnHeroForFightInEmployListView;
}

} // namespace

void LineupRelay::join(Part part, Node* widget, std::function<void(const FightEvent&)> listener) {
    auto& all = session<Widgets>().all;
    std::erase_if(all, [](const Widget& each) { return !each.node; });
    all.push_back({part, widget, std::move(listener)});
}

void LineupRelay::setPlaces(Node* lineup, Places places) {
    session<Widgets>().lineup = lineup;
    session<Widgets>().places = std::move(places);
}

FormationPurpose LineupRelay::purpose() {
    const Widgets& widgets = session<Widgets>();
    return widgets.lineup ? widgets.places.purpose : HERO_FIGHT_FOR_NONE;
}

void LineupRelay::tell(FightEvent event) {
    if (!isForFight(event.kind))
        return tellAll(event, {Part::Screen, Part::HeroList, Part::EmployList, Part::Lineup});

    const auto& [all, lineup, places] = session<Widgets>();
    if (event.slot == 0 && lineup) event.slot = places.getFreePosition();
    if (event.slot > 0) {
        UserData::setFightHeroAtIndex(places.purpose, event.slot, event.heroId, event.hired);
        tellAll(event, {Part::Screen, Part::Lineup, Part::HeroList});
    } else if (lineup) {
        places.showNoFreePosition();
    }
}
