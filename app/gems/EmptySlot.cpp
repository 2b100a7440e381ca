#include "gems/EmptySlot.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"
#include "shell/Global.h"
#include "tables/Texts.h"

Ref<Sprite> createEmptySlot(const char* frame, int words) {
    auto slot = make<Sprite>(commonImage(frame));
    auto* hint = slot->add<Label>(coloredText("GemText", words), FONTS_SIZE_BIG);
    hint->setOutline({48, 32, 22}, 2);
    hint->setBox({70, 0});
    hint->setAlign(Align::Center);
    place(hint, middleOf(slot.get()), Center);
    return slot;
}
