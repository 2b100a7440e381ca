#include "engine/Scene.h"
#include "player/campaign/TriggerBo.h"
#include "tests/play/Play.h"

using TriggerTest = Play;

TEST_F(TriggerTest, AnEncounterShowsItselfAndGoesItsWay) {
    start();
    enterGame();
    size_t before = Scene::running()->children().size();
    server.answerNext("triggerEvent", Value::record({{"result", 1}, {"triggerId", 11051101}}));
    TriggerBo::triggerEvent(1, {1080, 590});
    play("wait 0.4");
    EXPECT_EQ(Scene::running()->children().size(), before + 1);
    play("wait 8");
    EXPECT_EQ(Scene::running()->children().size(), before);
}
