#include "campaign/encounters/EncounterChest.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"
#include "kit/buttons/TouchButton.h"
#include "shell/ManagerSound.h"

namespace {

struct Look {
    const char* shut;
    const char* open;
};
constexpr Look looks[] = {{"trigger/item1b.png", "trigger/item1a.png"},
                          {"trigger/item2.png", "trigger/item2a.png"}};

/// Ducks, hops and lands, then waits.
Action hop() {
    constexpr double Height = 16;
    return sequence({scaleTo(0.12, 1.05, 0.92, Ease::QuadOut),
                     together({scaleTo(0.16, 0.97, 1.05), moveBy(0.16, {0, Height}, Ease::QuadOut)}),
                     moveBy(0.14, {0, -Height}, Ease::QuadIn), scaleTo(0.08, 1.05, 0.94),
                     scaleTo(0.18, 1, Ease::BackOut), delay(1.1)});
}

} // namespace

EncounterChest::EncounterChest(Kind kind, bool open, std::function<void()> touched)
    : kind_(kind)
    , button_(add<TouchButton>(looks[kind].shut)) {
    button_->whenPressed([touched = std::move(touched)](Vec2) {
        if (touched) touched();
    });
    if (open)
        showOpen();
    else
        button_->run(repeatForever(hop()));
}

void EncounterChest::showOpen() {
    button_->setPicture(make<Sprite>(commonImage(looks[kind_].open)));
    button_->setEnabled(false);
}

double EncounterChest::open() {
    constexpr double Shake = 0.06, Degrees = 5, Duck = 0.1, Rise = 0.3, LookAtIt = 0.5;
    // It may be in the air.
    button_->stopAllActions();
    button_->run(together({moveTo(Shake, {}), scaleTo(Shake, 1)}));
    ManagerSound::playSound("ui_get_box");
    Action shake =
        sequence({rotateBy(Shake, Degrees), rotateBy(2 * Shake, -2 * Degrees), rotateBy(Shake, Degrees)});
    run(sequence({repeat(2, shake), scaleTo(Duck, 0.85, Ease::QuadOut), call([this] { showOpen(); }),
                  scaleTo(Rise, 1, Ease::BackOut)}));
    return 8 * Shake + Duck + Rise + LookAtIt;
}
