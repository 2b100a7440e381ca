#include "campaign/CampaignDoors.h"

#include "campaign/ChoseLevelView.h"
#include "campaign/encounters/NewTriggerView.h"
#include "campaign/encounters/TriggerView.h"
#include "shell/Doors.h"

void setCampaignDoors() {
    Doors::set("ChoseLevelView",
               [](const Value& data, const Doors::Answer&) { return Ref<Node>(make<ChoseLevelView>(data)); });
    Doors::set("TriggerView", Doors::maker<TriggerView>());
    Doors::set("NewTriggerView",
               [](const Value& data, const Doors::Answer&) { return Ref<Node>(make<NewTriggerView>(data)); });
}
