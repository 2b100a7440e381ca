#include "campaign/CampaignDoors.h"

#include "campaign/ChoseLevelView.h"
#include "campaign/chooser/ChapterListView.h"
#include "campaign/chooser/CountryView.h"
#include "campaign/chooser/EliteScrollPage.h"
#include "campaign/encounters/NewTriggerView.h"
#include "campaign/encounters/TriggerView.h"
#include "shell/Doors.h"

namespace {

/// Other ways to choose a stage than the map's, which no screen offers yet.
void setChooserDoors() {
    auto tell = [](const Doors::Answer& answer) {
        return [answer](int64_t combatId) {
            if (answer) answer(combatId);
        };
    };
    Doors::set("ChapterListView", [tell](const Value&, const Doors::Answer& answer) {
        return Ref<Node>(make<ChapterListView>(tell(answer)));
    });
    Doors::set("EliteScrollPage", [tell](const Value&, const Doors::Answer& answer) {
        return Ref<Node>(make<EliteScrollPage>(Rect{0, 0, 860, 480}, tell(answer)));
    });
    Doors::set("CountryView", Doors::maker<CountryView>());
}

} // namespace

void setCampaignDoors() {
    setChooserDoors();
    Doors::set("ChoseLevelView",
               [](const Value& data, const Doors::Answer&) { return Ref<Node>(make<ChoseLevelView>(data)); });
    Doors::set("TriggerView", Doors::maker<TriggerView>());
    Doors::set("NewTriggerView",
               [](const Value& data, const Doors::Answer&) { return Ref<Node>(make<NewTriggerView>(data)); });
}
