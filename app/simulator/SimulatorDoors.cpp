#include "simulator/SimulatorDoors.h"

#include "shell/Doors.h"
#include "simulator/SimulatorScene.h"
#include "simulator/TestData.h"
#include "simulator/TestStartView.h"

void setSimulatorDoors() {
    Doors::set("SimulatorScene", Doors::maker<SimulatorScene>());
    Doors::set("TestStartView", [](const Value&, const Doors::Answer&) {
        TestData::init();
        return Ref<Node>(make<TestStartView>());
    });
}
